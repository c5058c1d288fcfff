/*
 * Lists what was used of the goods at a factory, under a bar with the sums. The rows come from a
 * query of this component, while `total` is handed in from the caller's query, so bar and list can
 * fill at different times. In an approval the cards are no links.
 */
import { View } from 'react-native';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import type { FactoryQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import type { Factory } from '../factoryQueries';
import { fetchFactoryUsages, type GoodsShown } from '../factoryQueries';
import { UsageCard, usedInAll } from '../UsageCard';

type Props = {
  factory: Factory;
  factoryId: string;
  goods: GoodsShown;
  total?: FactoryQuery['rawClothsUsagesMeta'];
  isAuditing: boolean;
};

/** What production plans took of the goods at the factory. */
export const FactoryUsages = withData(
  [fetchFactoryUsages, props<Props>()],
  function FactoryUsages({ used, total, isAuditing }) {
    const rows = allRows(used, used.factory?.rawClothsUsages);
    // Undefined while there are no rows and 0 for an empty list. Both leave the heading out.
    const count = rows.data?.length;
    return (
      <View style={{ flex: 1 }}>
        <SummaryBar content={usedInAll(total)} />
        <PaginatedList
          {...rows}
          renderItem={(usage) => <UsageCard usage={usage} namesGoods isLink={!isAuditing} />}
          ListHeaderComponent={count ? <ListHeading>{`投料记录 ( ${count} )`}</ListHeading> : undefined}
        />
      </View>
    );
  },
);
