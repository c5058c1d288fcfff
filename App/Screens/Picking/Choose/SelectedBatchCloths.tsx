/*
 * Shows what is chosen in the picker and lets the user take entries out or submit. It keeps no
 * copy: each render calls the functions in the params for the lists and the tip. A touch goes to
 * the picker, whose tipChanged event makes this screen draw again with the shorter list.
 */
import { useEffect, useReducer } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { Screen } from '@/Store/nav';
import { leave } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { events } from '@/Utilities/events';
import { useNewest } from '@/Utilities/useNewest';
import { PickableClothTile, type StockRoll } from './PickableClothTile';
import { type PickablePackage, PickablePackageTile } from './PickablePackageTile';
import { PrintPageMenu } from './PrintPageMenu';
import { ChosenLine } from './StockRolls';

/** What is chosen in the picker below, which owns it: a touch takes a roll or a package out again. */
export function SelectedBatchCloths({ route }: Screen) {
  const { selectStatus, selectBatch, changeStatusBar, getTipTitle, submit } = route.params ?? {};
  // The counter's value is unused; raising it forces a render, which is needed because the
  // picker's state is no state of this screen.
  const [, redraw] = useReducer((times: number) => times + 1, 0);
  useEffect(() => events.on('tipChanged', redraw), []);
  // Without params both lists are empty and the screen still draws.
  const {
    cloths = [],
    packages = [],
  }: { cloths?: readonly StockRoll[]; packages?: readonly PickablePackage[] } = selectBatch?.() ?? {};
  // The two kinds share one callback with fixed places, the package first and the roll second; the
  // place not meant stays undefined, and the picker skips it.
  const takeOut = useNewest((roll: StockRoll) => changeStatusBar?.(undefined, roll));
  const takePackageOut = useNewest((pack: PickablePackage) => changeStatusBar?.(pack, undefined));

  return (
    <View style={FormScreenStyles.container}>
      <NavBar
        title="已选布匹"
        leftClick={() => leave(route.key)}
        rightElement={<PrintPageMenu rolls={cloths} />}
      />
      <ChosenLine>{getTipTitle?.()}</ChosenLine>
      {selectStatus === 'batchCloth' ? (
        <PaginatedList
          data={cloths}
          numColumns={4}
          noRefresh
          listStyle={styles.grid}
          renderItem={(roll) => <PickableClothTile item={roll} selected clickBatchCloth={takeOut} />}
        />
      ) : (
        <PaginatedList
          data={packages}
          noRefresh
          renderItem={(pack) => <PickablePackageTile item={pack} selected clickBatchCloth={takePackageOut} />}
        />
      )}
      <ScreenFooter>
        <Button
          title="确定配货"
          onPress={() => {
            // The picker reports over its own screen, and closes it.
            leave(route.key);
            // Taken from the params of this render, so it can still be called after the screen has
            // been left.
            void submit?.();
          }}
        />
      </ScreenFooter>
    </View>
  );
}

const styles = StyleSheet.create({
  grid: { paddingHorizontal: 5 },
});
