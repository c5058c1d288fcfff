/*
 * Lets the user choose rolls in stock for a package and reports each change at once through the
 * callbacks in the route's params. The outer component turns warehouse and category into a key, so
 * a change of either mounts the inner one afresh with an empty choice. The inner one toggles
 * rolls, changes the scope after a question, and on unmounting hands back what was not submitted.
 * The choice is therefore held twice, here and by the receiver of the callbacks, and the order of
 * the steps keeps both alike.
 */
import { useEffect, useRef } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { Sheet } from '@/Components/Sheets/BottomSheetModal';
import { PickerModal } from '@/Components/Sheets/PickerModal';
import { withData } from '@/Data/withData';
import { useAskUnsent } from '@/Forms/useAskUnsent';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf, setParams } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { dialog } from '@/Utilities/dialog';
import { useNewest } from '@/Utilities/useNewest';
import { fetchBatchCloths } from '../../BatchCloths/listQueries';
import { PackingTypeTabBar } from './PackingTypeTabBar';
import type { StockRoll } from './PickableClothTile';
import { PrintPageMenu } from './PrintPageMenu';
import { ChosenLine, StockRolls } from './StockRolls';
import { unitTotals } from './unitTotals';
import { useChosen } from './useChosen';

const categories = [
  { title: '成品', id: 'finished' },
  { title: '半成品', id: 'intermediary' },
  { title: '物料', id: 'material' },
  { title: '坯布', id: 'raw' },
] as const;

type Warehouse = { id: string; name: string };
type Scope = { warehouseId?: string; variantCategory?: (typeof categories)[number]['id'] };

/** Chooses rolls in stock for a package that is being made up; the screen below hears of each touch. */
export function PickedBatchClothDetailForPackage({ route }: Screen) {
  // A missing part becomes an empty string in the key: warehouse '7' without a category gives '7
  // '.
  const { warehouseId, variantCategory }: Scope = route.params?.defaultFilterValue ?? {};
  // Elsewhere nothing of what was chosen or filtered holds.
  return <StockOfPlace key={`${warehouseId ?? ''} ${variantCategory ?? ''}`} />;
}

const StockOfPlace = withData([fetchBatchCloths], function StockOfPlace({ batchCloths, route }) {
  const { onItemPress, selectAddBatchCloth, clearBatchCloth, ...params } =
    paramsOf<'PickedBatchClothDetailForPackage'>(route);
  const { defaultFilterValue = {}, warehouseName = '', deleteType = false } = params;
  const { warehouseId, variantCategory = 'finished' }: Scope = defaultFilterValue;
  const warehouses: readonly Warehouse[] = params.warehouses ?? [];
  /** What is in the package already ties it to its warehouse and its category. */
  const cloths: readonly string[] = params.cloths ?? [];
  // With rolls already in the package, the title opens no warehouse wheel and the one tab left is
  // the current category, so the scope cannot be turned from here.
  const isFree = !cloths.length;

  const chosen = useChosen<StockRoll>();
  const wheel = useRef<Pick<Sheet, 'show'>>(null);

  const press = useNewest((roll: StockRoll) => {
    // What is shown may be gone with the next answer; a note above the rolls says so.
    if (batchCloths.loading) return;
    // The toggle decides what is reported: 'removed' passes 'delete' on, another change passes the
    // roll alone, and a falsy result reports nothing.
    const change = chosen.toggle(roll);
    if (change) onItemPress?.(roll, change === 'removed' ? 'delete' : undefined);
  });

  // Whichever way the user leaves, the arrow, the back key or a swipe: only what he submits is taken.
  const submitted = useRef(false);
  // Runs as the cleanup of the effect below, so it must read the choice when it is called and not
  // the one of the first render. The rolls go back in one call, as an array, where a touch hands
  // over a single roll.
  const withdraw = useNewest(() => {
    const rolls = chosen.current();
    if (!submitted.current && rolls.length > 0) onItemPress?.(rolls, 'delete');
  });
  useEffect(() => withdraw, []);

  useAskUnsent(deleteType && chosen.chosen.length > 0 && `已选择的 ${chosen.chosen.length} 匹布`, '重新选择');

  const submit = () => {
    // Has to be set before leaving: the unmount runs withdraw, which would otherwise take back the
    // rolls just submitted.
    submitted.current = true;
    leave(route.key);
    selectAddBatchCloth?.();
  };

  async function turnTo(scope: Scope, what: string, name: string = warehouseName) {
    const question = {
      title: '提示',
      message: `切换${what}将重置已选布匹，确认切换吗？`,
      confirm: '确认切换',
    };
    if (chosen.current().length > 0 && !(await dialog.confirm(question))) return;
    // Emptied before the params change, because the new key unmounts this instance and withdraw
    // should then find nothing; clearBatchCloth tells the other side instead. The scope is merged:
    // { variantCategory: 'raw' } over warehouse '7' and 'finished' keeps '7', and the key becomes
    // '7 raw'.
    chosen.set([]);
    setParams({ defaultFilterValue: { ...defaultFilterValue, ...scope }, warehouseName: name }, route.key);
    clearBatchCloth?.();
  }

  const turnToWarehouse = (id: string | undefined) => {
    const warehouse = warehouses.find((each) => each.id === id);
    // Picking the current warehouse again, or an id that is not in the list, changes nothing and
    // asks nothing.
    if (warehouse && id !== warehouseId) void turnTo({ warehouseId: id }, '仓库', warehouse.name);
  };

  return (
    <View style={FormScreenStyles.container}>
      <NavBar
        title={warehouseName}
        titleClick={isFree && warehouses.length > 0 ? () => wheel.current?.show() : undefined}
        rightElement={
          <PrintPageMenu rolls={batchCloths.batchCloths?.nodes.filter(({ id }) => !cloths.includes(id))} />
        }
      />
      <StockRolls rolls={batchCloths} without={cloths} chosen={chosen} onPress={press}>
        <PackingTypeTabBar
          buttons={isFree ? categories : categories.filter(({ id }) => id === variantCategory)}
          selectStatus={variantCategory}
          onChange={(id) => void turnTo({ variantCategory: id }, '产品类型')}
        />
        <ChosenLine>{unitTotals(chosen.chosen)}</ChosenLine>
      </StockRolls>
      {deleteType && (
        <ScreenFooter>
          <Button title="提交" onPress={submit} />
        </ScreenFooter>
      )}
      <PickerModal
        ref={wheel}
        title="仓库选择"
        data={warehouses.map(({ id, name }) => ({ value: id, label: name }))}
        value={warehouseId}
        onSubmit={turnToWarehouse}
      />
    </View>
  );
});
