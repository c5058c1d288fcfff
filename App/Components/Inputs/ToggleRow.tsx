/*
 * Draws a settings row with an optional icon, a title and a switch that shares its state with the
 * row through `useOnOff`. What a touch on the title does depends on `onClick`: with it the touch
 * reports a destination, without it the touch turns the switch. The switch itself works in both
 * cases.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { IconName } from '@/Images/icons';
import { Colors, Texts } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable, TouchableArea } from '../Touchable';
import { Switch } from './Switch';
import { type OnOff, useOnOff } from './useOnOff';

type Props = Pick<OnOff, 'checked' | 'initialValue' | 'onChange'> & {
  title?: string;
  titleSize?: number;
  labelColor?: string;
  /**
   * An empty name counts as no icon.
   */
  leftIcon?: IconName | '';
  leftIconColor?: string;
  backgroundColor?: string;
  /** Called by a touch beside the switch, with `navigate` and `navigateProps`. */
  onClick?: (navigate: string, navigateProps: object) => void;
  navigate?: string;
  navigateProps?: object;
};

/** A row of a settings list with a switch at its end. */
export function ToggleRow(props: Props) {
  const { title = '', titleSize = 14, labelColor = Colors.label, leftIcon, onClick, onChange } = props;
  const { navigate = '', navigateProps = {}, backgroundColor = Colors.snow } = props;
  // Presence decides, not the value: `checked={undefined}` still passes on `checked`, and
  // `initialValue` is then dropped. Spreading both keys would hide from the hook which one the
  // caller gave.
  const state = 'checked' in props ? { checked: props.checked } : { initialValue: props.initialValue };
  const [on, turn] = useOnOff({ ...state, onChange });

  // Built once, because both kinds of touch area below wrap the same content.
  const name = (
    <>
      {!!leftIcon && (
        <View style={ToggleRowStyles.leftIcon}>
          <Icon name={leftIcon} size={20} color={props.leftIconColor ?? Colors.primary} />
        </View>
      )}
      <Text
        style={[
          ToggleRowStyles.labelText,
          !leftIcon && styles.alone,
          { fontSize: titleSize, color: labelColor },
        ]}
      >
        {title}
      </Text>
    </>
  );
  // The switch stands beside the touch area, not in it, so with `onClick` the row can lead
  // elsewhere and still be turned at its end.
  return (
    <View style={[ToggleRowStyles.labelView, { backgroundColor }]}>
      {onClick ? (
        <Touchable onPress={() => onClick(navigate, navigateProps)} style={styles.name}>
          {name}
        </Touchable>
      ) : (
        <TouchableArea role="switch" onPress={turn} style={styles.name}>
          {name}
        </TouchableArea>
      )}
      <Switch value={on} onChange={turn} label={title} color={Colors.primary} />
    </View>
  );
}

/** Also for rows that end in a text or an icon instead of a switch. */
export const ToggleRowStyles = StyleSheet.create({
  labelView: {
    width: '100%',
    height: 45,
    paddingRight: 15,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Colors.border,
  },
  leftIcon: { marginHorizontal: 15 },
  labelText: { ...Texts.label, flexShrink: 1, textAlign: 'justify' },
  rightView: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  rightText: Texts.label,
  rightIcon: { marginLeft: 5 },
});

/**
 * `alone` gives a title without an icon the same 15 of space at the left that the icon would have.
 */
const styles = StyleSheet.create({
  alone: { marginLeft: 15 },
  name: { flex: 1, height: '100%', flexDirection: 'row', alignItems: 'center' },
});
