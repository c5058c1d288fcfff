import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { IconName } from '@/Images/icons';
import type { Press } from '@/Store/press';
import { Colors, Metrics, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';

export type FootButton = {
  title: string;
  icon: IconName;
  onPress: Press;
  /** Stands out, as the view on screen does among the others. */
  active?: boolean;
  disabled?: boolean;
  /** A line parts it from the one before. */
  apart?: boolean;
};

type Props = {
  buttons: readonly FootButton[];
  /** They are views of one list, of which one is shown. */
  views?: boolean;
};

/** Icons over their names, which share the foot of a screen. */
export function FootBar({ buttons, views = false }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View role={views ? 'tablist' : 'toolbar'} style={[styles.bar, { paddingBottom: bottom }]}>
      {buttons.map(({ title, icon, onPress, active, disabled, apart }) => {
        const color = disabled ? Colors.steel : active ? Shades.sky : Colors.description;
        return (
          <Touchable
            key={title}
            role={views ? 'tab' : 'button'}
            selected={views ? active : undefined}
            disabled={disabled}
            onPress={views && active ? undefined : onPress}
            style={[styles.button, apart && styles.apart]}
          >
            <Icon name={icon} size={24} color={color} />
            <Text numberOfLines={1} style={[styles.title, { color }]}>
              {title}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flex: 1, height: 56, alignItems: 'center', justifyContent: 'center', gap: 2 },
  apart: { borderLeftWidth: Metrics.hairlineWidth, borderLeftColor: Colors.darkBorder },
  title: { fontSize: 12 },
});
