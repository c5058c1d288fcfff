/*
 * Draws one line with an icon, a name and a value. The same content goes into a touchable row or a
 * plain one, depending on whether there is a handler.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { IconName } from '@/Images/icons';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { Icon } from './Icon';
import { Touchable } from './Touchable';

type Props = { icon: IconName; text: string; value?: string; onPress?: () => void };

/** A setting with its present value; with `onPress` it leads to where that is changed. */
export function SettingRow({ icon, text, value, onPress }: Props) {
  // Built once for both kinds of row, so they can't drift apart; the arrow marks the one that can
  // be touched.
  const parts = (
    <>
      <Icon name={icon} size={20} color={Colors.primary} />
      <Text style={styles.text}>{text}</Text>
      <Text numberOfLines={2} style={styles.value}>
        {value}
      </Text>
      {onPress && <Icon name="ios-arrow-forward" size={18} color={Colors.rightArrow} />}
    </>
  );
  if (!onPress) return <View style={styles.row}>{parts}</View>;
  return (
    <Touchable onPress={onPress} style={styles.row}>
      {parts}
    </Touchable>
  );
}

/**
 * `value` takes the remaining width even when empty, which keeps the arrow at the right edge.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    marginLeft: 15,
    paddingRight: 15,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
  },
  text: Texts.large,
  value: { ...Texts.quiet, flex: 1, textAlign: 'right' },
});
