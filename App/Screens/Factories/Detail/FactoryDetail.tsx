/*
 * Shows one factory with a search header above its tabs. Header and tabs narrow the same query by
 * refetching it with other variables, and the ref to the filter bar keeps the header in step when
 * the change comes from the tabs. Without a factory `MissingRecord` takes the place of the tabs.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { MissingRecord } from '@/Components/MissingRecord';
import { useNamed } from '@/Components/useOffers';
import { withData } from '@/Data/withData';
import type { ListFilters } from '@/Forms/listFilters';
import { textFilter, useFilters } from '@/Forms/listFilters';
import { goBack } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { fetchFactoryById, type GoodsShown } from '../factoryQueries';
import { FactoryMenu } from './FactoryMenu';
import { FactoryTabs } from './FactoryTabs';

const filters: ListFilters<GoodsShown> = [
  textFilter('产品或坯号', 'rawNumOrProductVariantRawClothNameCont', { placeholder: '请输入关键词' }),
];

/** A factory with the company's goods that lie there, and all that came and went. */
export const FactoryDetail = withData([fetchFactoryById], function FactoryDetail({ factory: query }) {
  const { factory } = query;
  useNamed(factory);
  const bar = useRef<FilterBarRef>(null);

  /** Only one filter narrows the goods at a time, and the header shows which. */
  const show = (goods: Partial<GoodsShown>) =>
    void query.refetch({ stockId: null, rawNumOrProductVariantRawClothNameCont: null, ...goods });
  // Empties the header together with the variables, so that no old search text stays in view.
  // Turning to 'raw' asks for that kind with stock and text both null, because `show` sets the
  // nulls first and spreads `goods` over them.
  const showAll = (goods: Partial<GoodsShown> = {}) => {
    bar.current?.clearFilterState();
    show(goods);
  };
  return (
    <View style={TabbedDetailStyles.container}>
      <BackFilterHeader
        ref={bar}
        filterHeaderConfig={useFilters(filters)}
        onChange={show}
        clearFilter={showAll}
        onLeftIconClick={goBack}
        rightElement={factory && <FactoryMenu id={factory.id} />}
      />
      {factory ? (
        <FactoryTabs
          query={query}
          factory={factory}
          onTurn={(variantCategory) => showAll({ variantCategory })}
          onChoose={({ value, label }, variantCategory) => {
            // The stock is looked up by its id, while the header shows its label where a typed
            // text would stand. The label is not sent as a search text here. The kind goes along
            // so that the chosen segment fits the stock.
            show({ stockId: value, variantCategory });
            bar.current?.setFilterState({
              filterValue: { rawNumOrProductVariantRawClothNameCont: label },
            });
          }}
        />
      ) : (
        <MissingRecord query={query} />
      )}
    </View>
  );
});
