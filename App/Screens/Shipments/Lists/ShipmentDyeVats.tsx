/*
 * Shows dye vats in a list that can be filtered, while what gets selected are their shipments. The
 * shipments are drawn from the loaded rows and given to `useBatch`, whose state goes both to the
 * cards and to the bar below. `merges` isn't passed, so this view offers no merging.
 */
import { useCallback, useMemo } from 'react';
import { View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import type { ShipmentCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import orderListStyles from '@/Theme/orderListStyles';
import { fetchShipmentDyeVats } from '../queries';
import { ShipmentBar } from './ShipmentBar';
import { type ShipmentDyeVat, ShipmentDyeVatCard } from './ShipmentDyeVatCard';
import { dyeVatFilters } from './shipmentFilters';

/** What has left the warehouses, one dye vat at a time. */
export const ShipmentDyeVats = withData(
  [fetchShipmentDyeVats],
  function ShipmentDyeVats({ shipmentDyeVats }) {
    const list = useNarrowedList(shipmentDyeVats, 'shipmentDyeVats', {});
    const rows = list.rows.data as readonly ShipmentDyeVat[] | undefined;
    const { header: shrinking, onScroll } = useShrinkingHeader();
    const filters = useFilters(dyeVatFilters);
    // Vats without a shipment add nothing, and a shipment appears once for each of its vats: two
    // vats of s1 and one without give [s1, s1].
    const shipments = useMemo(
      () => rows?.flatMap(({ shipmentItem }) => shipmentItem?.shipment ?? []),
      [rows],
    );
    const { startBatch, endBatch, ...batch } = useBatch<ShipmentCardFragment>(shipments, true);
    // Rebuilt when selecting begins or ends and when the checked shipments change. `batch` itself
    // can't be the dependency: the rest pattern above makes a new object on each render.
    const drawVat = useCallback(
      (vat: ShipmentDyeVat) => <ShipmentDyeVatCard data={vat} {...batch} />,
      [batch.batchOperate, batch.checkedValues],
    );
    return (
      <View style={orderListStyles.container}>
        <NavBar
          title={batch.batchOperate ? `已选 ${batch.checkedValues.length} 个出仓单` : '出仓单缸号视图'}
        />
        <FilterHeader belowNavBar {...list.header} {...shrinking} filterHeaderConfig={filters} />
        <PaginatedList {...list.rows} data={rows} renderItem={drawVat} onScroll={onScroll} />
        <ShipmentBar batch={{ ...batch, startBatch, endBatch }} />
      </View>
    );
  },
);
