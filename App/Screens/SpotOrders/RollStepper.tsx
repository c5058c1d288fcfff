/*
 * Shows one roll with its quantity and dye vat and lets the user move to its neighbours. The
 * component keeps no state: the owner holds the rolls and the position, gets a new pair through
 * onStep and passes it back in. That pair is first made by looking up the touched roll among all
 * lines.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { InfoRow } from '@/Components/Display/InfoRow';
import { TextButton } from '@/Components/TextButton';
import { Fonts, Shades } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { type YardLine, type YardRoll, yardRolls } from './yardRolls';

/** The rolls of a line, as they were when one of them was touched. */
export type RollsToStep = { rolls: readonly YardRoll[]; at: number };

/**
 * With lines [r1, r2] and [r3, r4, r5], touching r4 gives the second list and at 1. A roll that no
 * line holds gives an empty list and at -1, for which the panel shows neither button.
 */
export function rollsToStep(lines: readonly YardLine[], { id }: YardRoll): RollsToStep {
  const rolls = lines.map(yardRolls).find((of) => of.some((roll) => roll.id === id)) ?? [];
  return { rolls, at: rolls.findIndex((roll) => roll.id === id) };
}

/**
 * onStep has to store what it receives, or the panel stays on the same roll.
 */
export type StepperProps = { onStep: (next: RollsToStep) => void; onClose: () => void };

/** One roll of a line with its dye vat, and the way to those before and after it. */
export function RollStepper({ rolls, at, onStep, onClose }: RollsToStep & StepperProps) {
  // Undefined when at is -1, so everything read from it below allows for that.
  const roll = rolls[at];
  // Does not check bounds itself; the buttons do, by being left out at the first and last roll.
  const turn = (by: 1 | -1) => () => onStep({ rolls, at: at + by });
  return (
    <View style={styles.panel}>
      <View style={styles.head}>
        <View style={styles.side}>
          {at > 0 && <TextButton title="上一匹" fontSize={14} onPress={turn(-1)} />}
        </View>
        <Text style={styles.quantity}>{roll && figure(roll, 'unifieldLabelValue')}</Text>
        <View style={[styles.side, styles.right]}>
          {at < rolls.length - 1 && <TextButton title="下一匹" fontSize={14} onPress={turn(1)} />}
        </View>
      </View>
      <InfoRow extra={roll?.dyeVat?.value}>缸号</InfoRow>
      <InfoRow index={1} extra={roll?.dyeVat?.vatCount == null ? null : String(roll.dyeVat.vatCount)}>
        卷号
      </InfoRow>
      <Button title="取消" look="ghost" onPress={onClose} style={styles.close} />
    </View>
  );
}

/**
 * Both sides take equal width even when empty, which keeps the quantity centred when a button is
 * missing.
 */
const styles = StyleSheet.create({
  panel: { padding: 15 },
  head: { height: 40, flexDirection: 'row', alignItems: 'center' },
  side: { flex: 1, alignItems: 'flex-start' },
  right: { alignItems: 'flex-end' },
  quantity: { fontSize: Fonts.size.medium, fontWeight: '500', color: Shades.ink },
  close: { marginTop: 12 },
});
