/*
 * Draws a checkbox row followed by links to what is being accepted. It holds no state: a touch
 * reports the opposite of `checked`, and the box changes only when the parent passes the new value
 * back.
 */
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { AreaTexts, TouchableArea } from '@/Components/Touchable';
import { displayName } from '@/Platform/displayName';
import { AGREEMENT_URL, PRIVACY_URL } from '@/Platform/settings';
import type { Screen } from '@/Store/nav';
import { Colors, Texts } from '@/Theme/Themes';

type Props = {
  checked: boolean;
  /**
   * Gets the new value, not the old one. Without it a touch has no effect.
   */
  onChange?: (checked: boolean) => void;
  navigation: Screen['navigation'];
  /** Links instead of those to the user agreement and the privacy policy. */
  configs?: { text: string; onPress: () => void }[];
  /**
   * Lines the row up at its start instead of in the centre.
   */
  flexStart?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** The box by which the user accepts what the links lead to. */
export function AgreementCheck({ checked, onChange, navigation, configs, flexStart, style }: Props) {
  // Returns a handler rather than navigating, so that it can be called while the links are being
  // built.
  const open = (pageTitle: string, url: string) => () => navigation.navigate('WebView', { pageTitle, url });
  // An empty `configs` counts as none, because its length of 0 is falsy, and the two standard
  // links appear. Each link's text is its key, so texts must differ.
  const links = configs?.length
    ? configs
    : [
        { text: `《${displayName}用户协议》`, onPress: open(`${displayName}用户协议`, AGREEMENT_URL) },
        { text: '《隐私政策》', onPress: open(`${displayName}隐私政策`, PRIVACY_URL) },
      ];
  // `style` comes last and so overrides the row's own rules, including the alignment chosen by
  // `flexStart`.
  return (
    <TouchableArea
      role="checkbox"
      label="阅读并同意"
      checked={checked}
      onPress={() => onChange?.(!checked)}
      style={[styles.row, flexStart && styles.start, style]}
    >
      <AreaTexts style={styles.box}>
        <CheckMark checked={checked} size={14} />
        <Text style={styles.text}>阅读并同意</Text>
      </AreaTexts>
      {links.map(({ text, onPress }) => (
        <Text key={text} role="link" style={styles.link} onPress={onPress}>
          {text}
        </Text>
      ))}
    </TouchableArea>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 44,
  },
  box: { flexDirection: 'row', alignItems: 'center' },
  start: { justifyContent: 'flex-start' },
  text: { ...Texts.note, marginLeft: 6 },
  link: { paddingVertical: 8, fontSize: 12, color: Colors.primary },
});
