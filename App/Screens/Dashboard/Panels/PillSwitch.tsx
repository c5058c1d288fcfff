/*
 * Draws options as a radio group of pills and reports a press on one that is not chosen yet. It
 * holds no choice of its own: the parent has to pass the new `value` back before the highlight
 * moves.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { Colors, Shades } from '@/Theme/Themes';

type Props<Value> = {
  configs: readonly { label: string; value: Value }[];
  value: Value;
  onChange: (value: Value) => void;
};

/** A few options over the blue head of a panel. */
export const DashboardPillSwitch = <Value extends string>({ configs, value, onChange }: Props<Value>) => (
  <View role="radiogroup" style={styles.row}>
    {configs.map((option) => {
      // Options are told apart by their value alone, which is also the React key, so no two in
      // `configs` may share one.
      const chosen = option.value === value;
      return (
        <Touchable
          key={option.value}
          role="radio"
          checked={chosen}
          onPress={() => !chosen && onChange(option.value)}
          style={styles.area}
        >
          <View style={[styles.pill, chosen && styles.chosen]}>
            <Text style={[styles.text, chosen && styles.chosenText]}>{option.label}</Text>
          </View>
        </Touchable>
      );
    })}
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  area: { height: 44, justifyContent: 'center', paddingHorizontal: 2 },
  pill: { width: 52, height: 26, borderRadius: 13, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: Colors.snow },
  text: { fontSize: 14, color: Colors.ricePaper },
  chosenText: { color: Shades.azure },
});
