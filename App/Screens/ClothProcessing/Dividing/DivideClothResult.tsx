/*
 * Shows a card for each roll passed in through the route and prints a label for the one whose
 * button is pressed. That roll is kept in `printed`, which both fills the print dialog and makes
 * it visible, so submitting and closing can share one function that clears it. The footer button
 * leaves the route, with a title that tells a cut sample from a division.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { PrintBatchClothModal } from '@/Scanning/Printing/PrintBatchClothModal';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { NewClothCard } from '../NewClothCard';
import type { DividedRoll } from '../RollSummary';

/** The rolls that a division has left, each of which needs a new label. */
export function DivideClothResult({ route }: Screen) {
  const { sample = false, isFromSelection = false } = paramsOf<'DivideClothResult'>(route);
  // Without `data` the list is empty, and the footer button still leads out.
  const rolls: readonly DividedRoll[] = paramsOf<'DivideClothResult'>(route).data ?? [];
  const [printed, setPrinted] = useState<DividedRoll>();
  const close = () => setPrinted(undefined);
  return (
    <View style={TabbedDetailStyles.container}>
      <NavBar title="打印标签" />
      <ScrollView contentContainerStyle={styles.list}>
        {rolls.map((roll) => (
          <NewClothCard key={roll.id} roll={roll} print="打印标签" onPrint={() => setPrinted(roll)} />
        ))}
      </ScrollView>
      <ScreenFooter>
        <Button
          title={sample ? '完成剪样' : '完成分匹'}
          onPress={() => leave(route.key, isFromSelection ? 1 : 0)}
        />
      </ScreenFooter>
      <PrintBatchClothModal batchCloth={printed} visible={!!printed} onSubmit={close} onClose={close} />
    </View>
  );
}

const styles = StyleSheet.create({
  list: { padding: 10 },
});
