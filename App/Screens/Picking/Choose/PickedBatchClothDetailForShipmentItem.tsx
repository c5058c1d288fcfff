/*
 * Fills one line of a shipment with single rolls or with whole packages, one kind at a time. Both
 * choices live in the main component, while the two lists below draw the stock and toggle entries
 * in them. A change of the choice asks for new totals, and the resulting text is announced by an
 * event, on which the review screen reads the choice again through functions in its params.
 * Submitting sends the kind whose tab is shown; the reload step then drops from the choice what is
 * no longer free.
 */
import { type ReactNode, useEffect, useMemo, useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { props, withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { useAskUnsent } from '@/Forms/useAskUnsent';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { fill } from '@/Theme/fill';
import { dialog } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { useNewest } from '@/Utilities/useNewest';
import { fetchBatchCloths } from '../../BatchCloths/listQueries';
import { fetchBatchClothMetaForPickedBatchClothDetail, fetchPackages } from '../queries';
import { type PackingType, PackingTypeTabBar, packingTypes } from './PackingTypeTabBar';
import type { StockRoll } from './PickableClothTile';
import { type PickablePackage, PickablePackageTile } from './PickablePackageTile';
import { PickerFilterHeader } from './PickerFilterHeader';
import { fetchStillFree } from './queries';
import { ChosenLine, StockRolls } from './StockRolls';
import { lineStockFilters, packageFilters, packageVariables } from './stockFilters';
import { useChosen } from './useChosen';
import { usePickMany } from './usePickMany';
import { totalsText, useTotals } from './useTotals';

/** Fills a line of a shipment with what lies in its warehouse: single rolls, or whole packages. */
export const PickedBatchClothDetailForShipmentItem = withData(
  [fetchBatchClothMetaForPickedBatchClothDetail, fetchStillFree],
  function PickedBatchClothDetailForShipmentItem({ batchClothsMeta, stillFree, route }) {
    const opened = paramsOf<'PickedBatchClothDetailForShipmentItem'>(route);
    const { shipmentItemId, defaultFilterValue = {} } = opened;
    const { shipmentId = '' }: { shipmentId?: string } = defaultFilterValue;
    const [selectStatus, setSelectStatus] = useState<PackingType>('batchCloth');
    const isOfPackages = selectStatus === 'package';
    const pick = usePickMany();
    const cloths = useChosen<StockRoll>();
    const packages = useChosen<PickablePackage>();
    const isEmpty = !cloths.chosen.length && !packages.chosen.length;

    // Rolls go by ids and packages by packageIds with packed set; an empty choice gives undefined.
    // Memoized on the two arrays, so a render that leaves them alone keeps the same object, on
    // which the event effect below depends.
    const choice = useMemo(() => {
      if (cloths.chosen.length) return { ids: cloths.chosen.map(({ id }) => id) };
      if (packages.chosen.length) return { packageIds: packages.chosen.map(({ id }) => id), packed: true };
    }, [cloths.chosen, packages.chosen]);
    const totals = useTotals(batchClothsMeta.ask, choice);
    // Starts from the number of single rolls and adds the rolls in the packages: two packages of
    // 12 and 8 give 0 + 12 + 8 = 20. A package without a count adds 0.
    const counts = packages.chosen.reduce((sum, pack) => sum + (pack.batchCount ?? 0), cloths.chosen.length);

    // Until there are totals, the locally counted rolls stand in, so the line has a number from
    // the first touch on.
    const tip = `${isOfPackages ? `${packages.chosen.length} 包，` : ''}${totalsText(totals ?? { counts })}`;
    // Handed to the review screen once, yet it has to give the text of the moment in which it is
    // called.
    const getTipTitle = useNewest(() => tip);
    // The review of the choice is drawn from here.
    useEffect(() => events.emit('tipChanged'), [choice, tip]);

    const changeTab = async (next: PackingType) => {
      const question = {
        title: '提示',
        message: '切换打包类型将重置已选布匹，请确认切换？',
        confirm: '确认切换',
      };
      // Refusing the question leaves the tab and the choice as they were; with nothing chosen the
      // tab turns without asking.
      if (!isEmpty && !(await dialog.confirm(question))) return;
      // Both are emptied before the tab turns. Leftover rolls would win in choice above, and the
      // totals would then be those of rolls while packages are shown.
      cloths.set([]);
      packages.set([]);
      setSelectStatus(next);
    };

    // Other lists of rolls pick at the first touch.
    useAskUnsent(
      !isEmpty && `已选择的 ${isOfPackages ? `${packages.chosen.length} 包` : `${counts} 匹`}布`,
      '重新选择',
    );

    /** What somebody else has taken would be refused again, with all that was chosen beside it. */
    async function dropTaken() {
      const ids = cloths.current().map(({ id }) => id);
      const free = await stillFree.ask({ ids, shipmentId, ofPackages: isOfPackages });
      const isFree = ({ id }: { id: string }) =>
        !!(free.packages?.allIds ?? free.batchClothsMeta?.ids)?.includes(id);
      // Reads the choice again after the wait instead of reusing the ids from before it, so what
      // was taken out meanwhile does not come back.
      if (isOfPackages) packages.set(packages.current().filter(isFree));
      else cloths.set(cloths.current().filter(isFree));
    }

    // An empty choice is stopped by check before anything is sent. The two kinds have different
    // targets: rolls are booked on the line by shipmentItemId, packages on the shipment by
    // shipmentId.
    const { submit, submitting } = useSubmit<void, unknown>({
      check: () => !isEmpty,
      send: () =>
        isOfPackages
          ? pick.packages(
              packages.current().map(({ id }) => id),
              shipmentId,
            )
          : pick.rollsForLine(cloths.current(), shipmentItemId),
      success: '出仓成功',
      reload: dropTaken,
      leave: route.key,
    });

    const review = () =>
      navigate('SelectedBatchCloths', {
        selectStatus,
        // The review gets functions and no copy of the lists, so one choice serves both screens.
        // Taking a roll out there toggles it here, which changes the tip, emits tipChanged and
        // makes the review call this again.
        selectBatch: () => ({ cloths: cloths.current(), packages: packages.current() }),
        changeStatusBar: (pack?: PickablePackage, cloth?: StockRoll) => {
          if (cloth) cloths.toggle(cloth);
          if (pack) packages.toggle(pack);
        },
        getTipTitle,
        submit,
      });

    const line = <ChosenLine>{tip}</ChosenLine>;
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="选择布匹" />
        <PackingTypeTabBar
          buttons={packingTypes}
          selectStatus={selectStatus}
          onChange={(id) => void changeTab(id)}
        />
        {isOfPackages ? (
          <Packages chosen={packages}>{line}</Packages>
        ) : (
          <Cloths chosen={cloths}>{line}</Cloths>
        )}
        <ScreenFooter>
          <Button title="查看已选" look="ghost" disabled={isEmpty || submitting} onPress={review} />
          <Button title="确定配货" disabled={isEmpty} busy={submitting} onPress={sendsHere(() => submit())} />
        </ScreenFooter>
      </View>
    );
  },
);

type Choosing<Row extends { id: string }> = {
  chosen: ReturnType<typeof useChosen<Row>>;
  children: ReactNode;
};

/**
 * Mounted just while its tab is shown, so the choice must come in from the parent. The order of
 * the rolls is taken from the params with which the screen was opened.
 */
const Cloths = withData(
  [fetchBatchCloths, props<Choosing<StockRoll>>()],
  function Cloths({ batchCloths, chosen, children, route }) {
    return (
      <StockRolls
        rolls={batchCloths}
        filters={lineStockFilters}
        sort={paramsOf<'PickedBatchClothDetailForShipmentItem'>(route).batchClothsOrderBy}
        leavesOrder
        chosen={chosen}
        onPress={chosen.toggle}
      >
        {children}
      </StockRolls>
    );
  },
);

/**
 * The counterpart for packages: the header's filters become query variables through
 * packageVariables, and a touch on a row toggles the whole package.
 */
const Packages = withData(
  [fetchPackages, props<Choosing<PickablePackage>>()],
  function Packages({ packages, chosen, children }) {
    const list = useNarrowedList(packages, 'packages', {}, ({ filters }) => packageVariables(filters));
    const entries = useFilters(packageFilters);
    return (
      <View style={fill}>
        <PickerFilterHeader {...list.header} filterHeaderConfig={entries} />
        {children}
        <PaginatedList
          {...list.rows}
          renderItem={(pack) => (
            <PickablePackageTile item={pack} selected={chosen.has(pack)} clickBatchCloth={chosen.toggle} />
          )}
        />
      </View>
    );
  },
);
