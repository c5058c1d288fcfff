/*
 * Draws the body of a raw cloth's detail page: a usage summary, a head, swipeable tabs of records
 * and a window with the full description. Purchases, receptions and offers come from queries of
 * their own, while shipments, usages and factory stocks arrive inside the variant that the parent
 * screen has already fetched. The parent's query is handed in as well, because the stock filter
 * refetches it with a chosen number. Pressing the head opens the window, whose rows are built from
 * the same variant.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Info, InfoWindow } from '@/Components/Display/InfoWindow';
import { RecordHead } from '@/Components/Display/RecordHead';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { SelectField } from '@/Components/Pickers/SelectField';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type { RawClothProductQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { usedInAll } from '@/Screens/Factories/UsageCard';
import { paramsOf } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { counted, namesOf } from '@/Utilities/texts';
import {
  GramWeightUnitConversion,
  PriceUnitConversion,
  WidthUnitCNConversion,
} from '@/Utilities/unitConversions';
import type { fetchRawClothProduct } from '../queries';
import {
  fetchRawClothsReceptionPurchaseItems,
  fetchReceptionItemsByProductVariant,
  rawClothOffers,
} from '../queries';
import { RawClothOffers } from './RawClothOffers';
import { drawHeld, drawPurchased, drawReceived, drawSent, drawUsed } from './rawClothRecords';

/**
 * The variant with null and undefined taken out, so code typed with it relies on the caller having
 * checked that the record exists. Its rawCloth may still be missing.
 */
type Variant = NonNullable<RawClothProductQuery['productVariant']>;

/** A measure with its unit, or nothing. */
const measured = (
  value: number | null | undefined,
  unit: string | null | undefined,
  units: Record<string, string>,
) => (value ? `${value} ${(unit && units[unit]) ?? ''}`.trim() : '');

/** All that is known of a raw cloth. */
function rowsOf({ rawCloth: cloth, product }: Variant): Info[] {
  // A variant without a raw cloth gives no rows. Width and gram weight are read from the product,
  // the default finished measures from the cloth. A measure of null or 0 becomes an empty text,
  // and one whose unit has no entry in the table keeps its bare number: 150 with an unknown unit
  // gives "150", as trim drops the trailing space. A loss rate is a fraction, so 0.05 is shown as
  // 5 percent, while 0 or null reads 暂无. Custom properties without a value are left out.
  if (!cloth) return [];
  const { lossRate, price } = cloth;
  return [
    ['规格', cloth.spec],
    ['纱支', cloth.yarnCount],
    ['门幅', measured(product?.width, product?.widthUnit, WidthUnitCNConversion)],
    ['克重', measured(product?.gramWeight, product?.gramWeightUnit, GramWeightUnitConversion)],
    ['成分', cloth.compositionsNote],
    ['密度', cloth.density],
    ['供应商', namesOf(cloth.suppliers, '/')],
    ['价格', measured(price?.value, price?.type, PriceUnitConversion)],
    ['预警数量', cloth.warningQuantity || ''],
    ['额定损耗率', lossRate ? `${floatNumberToFixed(lossRate * 100)} %` : '暂无'],
    ['英文成分', cloth.compsNote],
    ['备注', cloth.note],
    ['默认成品门幅', measured(cloth.variantWidth, cloth.variantWidthUnit, WidthUnitCNConversion)],
    [
      '默认成品克重',
      measured(cloth.variantGramWeight, cloth.variantGramWeightUnit, GramWeightUnitConversion),
    ],
    ['默认成品规格', cloth.variantSpec],
    ['默认成品英文成分', cloth.variantCompsNote],
    ['默认成品成分', cloth.variantCompositionsNote],
    ...cloth.properties.flatMap(({ name, value }) => (value ? [[name ?? '', value] as const] : [])),
  ];
}

/**
 * Both come from the same fetch: variant is the part already known to exist, and query stays along
 * for its usage totals and its refetch.
 */
type Props = { query: NonNullable<(typeof fetchRawClothProduct)['gives']>; variant: Variant };

/** A raw cloth and its way: bought, received, sent to factories, used there, and what is left. */
export const RawClothBody = withData(
  [fetchRawClothsReceptionPurchaseItems, fetchReceptionItemsByProductVariant, rawClothOffers, props<Props>()],
  function RawClothBody({ rawClothsReceptionPurchaseItems: purchases, receptionItems, ...given }) {
    // The component's own props arrive in the same object as the query results, so they are
    // unpacked here from what the first destructuring left over.
    const { rawClothOffers: offers, query, variant, route } = given;
    // Set by pressing the head and reset by the window's onClose, so the full description stays
    // out of sight until asked for.
    const [showsAll, setShowsAll] = useState(false);
    const cloth = variant.rawCloth;
    // The route's data carries the cloth's id beside the variant's id. It may be absent, and then
    // the offers tab is not added, since its page needs the id.
    const clothId = paramsOf<'RawClothDetail'>(route).data.rawClothId;

    // The filter's choices, with duplicates removed and a missing number counted as an empty text:
    // A1, null, A1 gives A1 and one empty entry, labelled 暂无. They are read from
    // allRawClothsStocks, not from the rawClothsStocks that the tab lists, because choices taken
    // from the listed rows could offer no number beyond those on show. Picking one refetches the
    // parent's query with it, and clearing the choice sends null.
    const numbers = [...new Set(variant.allRawClothsStocks.map(({ rawNum }) => rawNum ?? ''))];
    return (
      <>
        <SummaryBar content={usedInAll(query.rawClothsUsagesMeta)} />
        <RecordHead
          title={cloth?.name ?? variant.name}
          notes={[
            [cloth?.spec, cloth?.yarnCount, cloth?.density].filter(Boolean).join(' · '),
            cloth?.compositionsNote,
          ]}
          badges={(cloth?.tags ?? []).map(({ name }) => [name] as const)}
          images={variant.availableImages}
          onPress={() => setShowsAll(true)}
        />
        <SwipeTabs
          pages={[
            {
              id: 'purchases',
              title: counted('采购记录', purchases.rawClothsReceptionItems?.pageInfo.totalCount),
              page: (
                <PaginatedList
                  {...pagedRows(purchases, 'rawClothsReceptionItems')}
                  renderItem={drawPurchased}
                  endSpace={20}
                />
              ),
            },
            {
              id: 'receptions',
              title: counted('入仓记录', receptionItems.receptionItems?.pageInfo.totalCount),
              page: (
                <PaginatedList
                  {...pagedRows(receptionItems, 'receptionItems')}
                  renderItem={drawReceived}
                  endSpace={20}
                />
              ),
            },
            {
              id: 'shipments',
              title: counted('入厂记录', variant.rawClothsShipmentItems.length),
              page: <Listed data={variant.rawClothsShipmentItems} draw={drawSent} />,
            },
            {
              id: 'usages',
              title: counted('投料记录', variant.rawClothsUsages.length),
              page: <Listed data={variant.rawClothsUsages} draw={drawUsed} />,
            },
            {
              id: 'stocks',
              title: counted('在厂库存', variant.rawClothsStocks.length),
              page: (
                <View style={styles.page}>
                  <Listed data={variant.rawClothsStocks} draw={drawHeld} />
                  <SelectField
                    filedStyle="button"
                    label="坯号筛选"
                    filedContainerStyle={styles.filter}
                    filedLabelStyle={styles.filterText}
                    optionsData={numbers.map((value) => ({ value, label: value || '暂无' }))}
                    onChange={(number) => void query.refetch({ rawNum: number?.value || null })}
                  />
                </View>
              ),
            },
            // Dyes and other materials are made of no raw cloth that suppliers could name a price for.
            ...(clothId
              ? [
                  {
                    id: 'offers' as const,
                    title: counted('报价记录', offers.rawClothOffers?.length),
                    page: <RawClothOffers offers={offers} rawClothId={clothId} />,
                  },
                ]
              : []),
          ]}
        />
        <InfoWindow
          visible={showsAll}
          onClose={() => setShowsAll(false)}
          title={cloth?.name ?? variant.name}
          rows={rowsOf(variant)}
        />
      </>
    );
  },
);

/**
 * Ties the row type of the data to the function that draws a row, so a list cannot be paired with
 * the drawing function of another record. Listed also asks for an id on the row and turns
 * refreshing off, as these rows have no query of their own to run again.
 */
type List<Row> = { data: readonly Row[]; draw: (row: Row) => React.ReactElement };

/** Records that came with the raw cloth itself. */
const Listed = <Row extends { id: string }>({ data, draw }: List<Row>) => (
  <PaginatedList data={data} renderItem={draw} noRefresh endSpace={20} />
);

/**
 * The page style lets the stock tab fill its space, so that the list and the filter button of
 * height 44 below it share one column.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  filter: {
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Colors.primary,
  },
  filterText: { fontSize: 16, color: Colors.snow },
});
