/*
 * Fills a whole shipment from the rolls and packages that the server proposes. The first proposal
 * of rolls is taken over as chosen, after which the user takes entries out or turns to packages.
 * Rolls and packages have separate choices that survive a change of tab, and just the kind on show
 * is counted and sent. What is chosen is compared with the ids on offer, so entries that vanish
 * from a refreshed offer fall out of totals and submission by themselves.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { useSubmit } from '@/Forms/useSubmit';
import { leave, paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import {
  fetchBatchClothMetaForShipmentPicking,
  fetchBatchClothsForShipmentPicking,
  fetchPackagesForShipmentPicking,
} from '../queries';
import { type PackingType, PackingTypeTabBar, packingTypes } from './PackingTypeTabBar';
import { PickablePackageTile } from './PickablePackageTile';
import { PickingBatchClothItem } from './PickingBatchClothItem';
import { useChosen } from './useChosen';
import { usePickMany } from './usePickMany';
import { totalsIn, totalsText, useTotals } from './useTotals';

/**
 * Ids are enough here, because the choice may contain entries whose page has not been loaded and
 * of which nothing else is known.
 */
type Chosen = ReturnType<typeof useChosen<{ id: string }>>;

/** What is chosen of all that the server offers, loaded or not. What it no longer offers somebody else has taken. */
function useOffered(ids: readonly string[] | undefined, { chosen, set }: Chosen) {
  // While the ids are still undefined the set is empty, so nothing counts as selected yet.
  const offered = useMemo(() => new Set(ids), [ids]);
  // Choosing a, b and c when a, c and d are on offer gives a and c: b is gone, and d was not
  // chosen. The order is that of choosing.
  const selected = useMemo(() => chosen.flatMap(({ id }) => (offered.has(id) ? id : [])), [chosen, offered]);
  return {
    selected,
    /** Lifts the choice, or chooses everything. */
    turn: () => set(selected.length > 0 ? [] : (ids ?? []).map((id) => ({ id }))),
  };
}

/** Fills a whole shipment from what the server proposes for it. */
export const ShipmentPackagePicking = withData(
  [
    fetchBatchClothsForShipmentPicking,
    fetchBatchClothMetaForShipmentPicking,
    fetchPackagesForShipmentPicking,
  ],
  function ShipmentPackagePicking({ batchCloths, batchClothsMeta, packages, route }) {
    const { data } = paramsOf<'ShipmentPackagePicking'>(route);
    const shipmentId: string = data?.shipmentId;
    const [selectStatus, setSelectStatus] = useState<PackingType>('batchCloth');
    const isOfPackages = selectStatus === 'package';
    const pick = usePickMany();

    const proposed = batchClothsMeta.batchClothsMeta?.ids;
    const chosenCloths = useChosen();
    const chosenPackages = useChosen();
    const cloths = useOffered(proposed, chosenCloths);
    const packs = useOffered(packages.packages?.allIds, chosenPackages);
    const { selected, turn } = isOfPackages ? packs : cloths;

    // Makes the takeover happen once. A later refetch brings a new array and runs the effect
    // again, which without this flag would choose again what the user had taken out. An empty
    // proposal does not use up the flag.
    const isTakenOver = useRef(false);
    useEffect(() => {
      if (isTakenOver.current || !proposed?.length) return;
      isTakenOver.current = true;
      chosenCloths.set(proposed.map((id) => ({ id })));
    }, [proposed]);

    // The proposal came with its own totals.
    const isAll = !isOfPackages && selected.length === proposed?.length;
    // Undefined when there is nothing to ask for: with the full proposal, whose totals are known,
    // or with an empty selection. Comparing lengths is enough for the first case, since selected
    // holds just ids from the proposal.
    const choice = useMemo(() => {
      if (isAll || !selected.length) return undefined;
      const none = { ids: undefined, stockStatus: undefined, exceptShipmentOrderId: undefined };
      return isOfPackages
        ? { ...none, packageIds: selected, packed: true }
        : { ids: selected, packed: false };
    }, [isAll, isOfPackages, selected]);
    const asked = useTotals(batchClothsMeta.ask, choice);
    // Stands in until the totals are there. Three rolls count as 3, no packages as 0, but for two
    // packages the count stays undefined, as their ids do not tell how many rolls they hold.
    const waiting = { counts: isOfPackages && selected.length > 0 ? undefined : selected.length };
    const totals = isAll ? totalsIn(batchClothsMeta) : (asked ?? waiting);

    const changeTab = (next: PackingType) => {
      // Packages are fetched at the first turn to their tab if they are not there yet; once there
      // is data, turning back and forth asks for nothing.
      if (next === 'package' && !packages.packages) void packages.refetch();
      setSelectStatus(next);
    };

    // With something selected, check returns a question to confirm, otherwise the text of a
    // message. Unlike for a single line, both kinds are booked on the shipment here, by ids alone.
    const { submit, submitting } = useSubmit<void, unknown>({
      check: () =>
        selected.length > 0
          ? { title: '请确认', message: '确认配货吗？', confirm: '确定' }
          : '请至少选择一匹布',
      send: () =>
        isOfPackages ? pick.packages(selected, shipmentId) : pick.rollsForShipment(selected, shipmentId),
      success: '配货成功',
      leave: route.key,
    });

    const rolls = pagedRows(batchCloths, 'batchCloths');
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="自动配货"
          leftClick={() => leave(route.key)}
          rightElement={<TextButton title={selected.length > 0 ? '反选' : '全选'} onPress={turn} />}
        />
        <PackingTypeTabBar buttons={packingTypes} selectStatus={selectStatus} onChange={changeTab} />
        <SummaryBar
          content={`当前已选中 ${isOfPackages ? `${selected.length} 包, ` : ''}${totalsText(totals, '匹布')}`}
        />
        {isOfPackages ? (
          <PaginatedList
            key="package"
            {...pagedRows(packages, 'packages')}
            renderItem={(pack) => (
              <PickablePackageTile
                item={pack}
                selected={chosenPackages.has(pack)}
                clickBatchCloth={chosenPackages.toggle}
              />
            )}
          />
        ) : (
          <PaginatedList
            key="batchCloth"
            {...rolls}
            // A touch before it is known what is proposed would pass for the whole choice.
            data={proposed && rolls.data}
            onFetch={(page) => {
              // The proposed ids are asked for anew together with the first page. Refreshing the
              // rows alone would leave the old ids in force, and the selection is measured against
              // those.
              if (page === 1) void batchClothsMeta.refetch();
              return batchCloths.loadMoreEntries(page);
            }}
            numColumns={4}
            listStyle={styles.grid}
            renderItem={(roll) => (
              <PickingBatchClothItem
                item={roll}
                selected={chosenCloths.has(roll)}
                onPress={chosenCloths.toggle}
              />
            )}
          />
        )}
        <ScreenFooter>
          <Button title="确定配货" busy={submitting} onPress={sendsHere(() => submit())} />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  grid: { paddingHorizontal: 5 },
});
