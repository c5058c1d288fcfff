/*
 * Lists the stock grouped by variant, with a header that changes the scope or view and a filter
 * bar above the cards. The filters go two ways: into the query for the groups, and through each
 * card into the list of a pressed vat. The screen also owns the set of unfolded ids, which the
 * cards change in place.
 */
import { useCallback, useMemo, useState } from 'react';
import { View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import orderListStyles from '@/Theme/orderListStyles';
import { fetchGroupedBatchCloths } from '../listQueries';
import { beyondStock, groupFilters } from '../rollFilters';
import { type DyeVatGroup, DyeVatGroupItem } from './DyeVatGroupItem';
import { RollListHeader, type RollScope } from './RollListHeader';

/** The rolls in stock by variant and dye vat. Each vat leads to its rolls. */
export const DyeVatList = withData(
  [fetchGroupedBatchCloths],
  function DyeVatList({ groupedBatchCloths, route }) {
    // What beyondStock derives from the filters is added to the variables of the query. The cards
    // below get the same addition, so that a vat opens with the conditions it was counted under.
    const list = useNarrowedList(groupedBatchCloths, 'groupedBatchCloths', {}, ({ filters = {} }) =>
      beyondStock(filters),
    );
    const { header: shrinking, onScroll } = useShrinkingHeader();
    const { data } = list.rows;
    // Rows get an id from their variant, or an empty one without a variant. While there is no
    // data, groups stays undefined.
    const groups = useMemo(
      () => data?.map((group) => ({ ...group, id: group.productVariant?.id ?? '' })),
      [data],
    );

    const { stockPositionId } = route.params?.data ?? {};
    const { variantCategory, sample }: RollScope = route.params?.defaultFilterValue ?? {};
    const { filters } = list.state;
    // The initializer runs once, so the cards share one set for as long as the screen is mounted.
    // A set made while rendering would forget what was unfolded.
    const [unfoldedIds] = useState(() => new Set<string | undefined>());
    // A new function is made when the filters change, so that the cards hand on the current ones
    // and not those of the first render.
    const drawGroup = useCallback(
      (group: DyeVatGroup) => (
        <DyeVatGroupItem
          data={group}
          unfoldedIds={unfoldedIds}
          stockPositionId={stockPositionId}
          variantCategory={variantCategory}
          sample={sample}
          filterValue={{ ...filters, ...beyondStock(filters ?? {}) }}
        />
      ),
      [filters],
    );

    return (
      <View style={orderListStyles.container}>
        <RollListHeader route={route} view="BatchCloths" />
        <FilterHeader {...list.header} {...shrinking} filterHeaderConfig={useFilters(groupFilters)} />
        <PaginatedList
          {...list.rows}
          data={groups}
          renderItem={drawGroup}
          onScroll={onScroll}
          endSpace={60}
        />
      </View>
    );
  },
);
