/*
 * Lists dye vats across receptions under a header with filters. The list hook supplies both the
 * rows and the header's props, and scrolling the rows drives the shrinking of the header. The
 * switch at the foot replaces this route instead of adding one, so going back and forth between
 * the views doesn't pile up screens.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { paramsOf, replace } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { fetchReceptionDyeVats } from '../queries';
import { type ReceptionDyeVat, ReceptionDyeVatCard } from './ReceptionDyeVatCard';
import { ReceptionViews } from './ReceptionViews';
import { dyeVatFilters } from './receptionFilters';

/** The goods of receptions, one dye vat at a time. Takes the place of the view from which it was opened. */
export const ReceptionDyeVats = withData(
  [fetchReceptionDyeVats],
  function ReceptionDyeVats({ receptionDyeVats, route }) {
    // The list of receptions passes its own name and params, so that it can be put back as it was
    // opened. Without them the switch leads to IncomingStorageList.
    const { prevRouteName = 'IncomingStorageList', prevParams } = paramsOf<'ReceptionDyeVats'>(route);
    // Nothing is preset: this list starts without a segment or a sort order.
    const list = useNarrowedList(receptionDyeVats, 'receptionDyeVats', {});
    const { header: shrinking, onScroll } = useShrinkingHeader();
    const filters = useFilters(dyeVatFilters);
    // Kept the same between renders, so that scrolling and the shrinking header don't give the
    // list a new renderItem.
    const drawVat = useCallback((vat: ReceptionDyeVat) => <ReceptionDyeVatCard data={vat} />, []);
    return (
      <View style={orderListStyles.container}>
        <NavBar title="入仓单缸号视图" />
        <FilterHeader belowNavBar {...list.header} {...shrinking} filterHeaderConfig={filters} />
        <PaginatedList
          {...list.rows}
          data={list.rows.data as readonly ReceptionDyeVat[] | undefined}
          renderItem={drawVat}
          onScroll={onScroll}
        />
        <ReceptionViews current="dyeVats" onSwitch={() => replace(route.key, prevRouteName, prevParams)} />
      </View>
    );
  },
);
