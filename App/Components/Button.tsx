import { createContext, use } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import type { IconName } from '@/Images/icons';
import { isRed, type Press } from '@/Store/press';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { Icon } from './Icon';
import { Touchable } from './Touchable';
import { useOffers } from './useOffers';
import { usePress } from './usePress';

type Props = {
  title: string;
  /** While the promise it returns is open, the button is busy and ignores further presses. */
  onPress?: Press;
  /** "danger" is for what can't be undone, and comes by itself where the touch sends that. */
  look?: 'primary' | 'ghost' | 'danger';
  icon?: IconName;
  busy?: boolean;
  /** Stands in for the title while busy, such as "提交中...". */
  busyTitle?: string;
  disabled?: boolean;
  /** It is somebody else's turn, as a `ScreenFooter` then says: see `turnOf`. */
  others?: boolean;
  /** Lies at the foot of a screen or a dialog and reaches from edge to edge, alone or beside another one. */
  foot?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Whether buttons share a given width: three of them stand side by side on small phones, where each letter counts. */
export const SharedWidth = createContext(false);

export function Button(props: Props) {
  const { title, icon, busyTitle = title, disabled = false, foot = false, style } = props;
  const look = isRed(props.onPress) ? 'danger' : (props.look ?? 'primary');
  const { running, press } = usePress(props.onPress);
  const isOffered = useOffers()(props.onPress);
  const shares = use(SharedWidth) || foot;
  const busy = props.busy || running;
  const off = disabled || busy;
  const color = look === 'primary' ? Colors.snow : off ? Colors.label : textColors[look];
  if (!isOffered) return null;
  return (
    <Touchable
      onPress={press}
      disabled={off}
      style={[
        styles.button,
        styles[look],
        off && styles[`${look}Off`],
        shares && styles.shares,
        foot && styles.foot,
        style,
      ]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={color} style={!icon && styles.wheel} />
      ) : (
        icon && <Icon name={icon} size={18} color={color} />
      )}
      <Text numberOfLines={1} style={[styles.title, { color }, busy && !icon && styles.besideWheel]}>
        {busy ? busyTitle : title}
      </Text>
    </Touchable>
  );
}

const textColors = { ghost: Colors.primary, danger: Colors.fire };

const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    minHeight: 44,
    paddingHorizontal: 16,
    borderRadius: Metrics.buttonRadius,
    borderWidth: 1,
  },
  // Their last word tells them apart.
  shares: { paddingHorizontal: 6 },
  foot: { minHeight: 48, borderRadius: 0 },
  primary: { backgroundColor: Colors.primary, borderColor: Colors.primary },
  primaryOff: { backgroundColor: Colors.lightPrimary, borderColor: Colors.lightPrimary },
  ghost: { backgroundColor: Colors.snow, borderColor: Colors.primary },
  ghostOff: { borderColor: Colors.steel },
  danger: { backgroundColor: Colors.snow, borderColor: Colors.fire },
  dangerOff: { borderColor: Colors.steel },
  // The wheel takes its room from the sides: the title stays whole, and the button as wide as it was.
  wheel: { marginLeft: -13 },
  besideWheel: { marginRight: -13 },
  title: { flexShrink: 1, fontSize: Fonts.size.medium },
});
