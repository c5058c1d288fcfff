import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { Colors, Metrics } from '@/Theme/Themes';

const views = [
  { id: 'receptions', title: '入仓视图', icon: 'list' },
  { id: 'dyeVats', title: '缸号视图', icon: 'drop' },
] as const;

type Props = { current: (typeof views)[number]['id']; onSwitch: () => void };

/** The two ways to look at what comes in: by reception, and by dye vat. */
export function ReceptionViews({ current, onSwitch }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View role="tablist" style={[styles.bar, { paddingBottom: bottom }]}>
      {views.map(({ id, title, icon }) => {
        const isCurrent = id === current;
        const color = isCurrent ? '#57A2FF' : Colors.description;
        return (
          <Touchable
            key={id}
            role="tab"
            selected={isCurrent}
            onPress={isCurrent ? undefined : onSwitch}
            style={styles.view}
          >
            <Icon name={icon} size={20} color={color} />
            <Text style={[styles.title, { color }]}>{title}</Text>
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
  view: { flex: 1, height: 52, alignItems: 'center', justifyContent: 'center', gap: 3 },
  title: { fontSize: 12 },
});
