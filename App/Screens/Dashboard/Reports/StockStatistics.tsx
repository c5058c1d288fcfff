/*
 * Lists products with their stock movements, one kind of goods at a time, and unfolds a product
 * into its colours. The kind comes in as the prop segment; it goes into the query as the category
 * and decides here which filters the header offers. The warehouse chosen in those filters is
 * handed on to the colours, so that their figures and those of the product above them speak of the
 * same stock. Totals, products and colours all pass through movements and so show the same four
 * figures in the same order.
 */
import { type ReactNode, useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { LoadingPicture } from '@/Components/LoadingPicture';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import type {
  ProductsRawQuery,
  ProductsRawQueryVariables,
  StockHistoryFragment,
} from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import {
  colorFilter,
  type ListFilters,
  patternFilter,
  textFilter,
  useFilters,
  warehouseFilter,
} from '@/Forms/listFilters';
import { goBack } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { fetchProductForFinancialReport, fetchProductsRaw } from './queries';

type Filters = ListFilters<ProductsRawQueryVariables>;

const inWarehouse = warehouseFilter('warehouseId');

/**
 * Finished and intermediary goods share this very array; hasColours below compares by identity, so
 * a copy for one of them would take away its unfolding.
 */
const ofColours: Filters = [
  textFilter('货号或品名', 'nameOrTitleCont'),
  patternFilter.byText('patternColorCodeCont'),
  colorFilter.byText('colorCodeCont'),
  textFilter('别名', 'aliasNameCont'),
  {
    dropDownTitle: '合计过滤',
    inputType: 'searchView',
    filterValue: 'filterAllZero',
    optionsData: [
      { label: '不显示全零', value: true },
      { label: '都显示', value: null },
    ],
  },
  inWarehouse,
];

const ofRawCloths: Filters = [textFilter('坯布', 'name', { placeholder: '请输入坯布名' }), inWarehouse];

const ofMaterials: Filters = [
  textFilter('物料', 'name', { placeholder: '请输入物料名' }),
  textFilter('颜色', 'colorPyCodeCont'),
  inWarehouse,
];

/**
 * The ids do double duty: they make up the type Segment and are sent to the server as the variant
 * category, so they must be values that the server knows.
 */
const segments = [
  { id: 'finished', title: '成品', filters: ofColours },
  { id: 'raw', title: '坯布', filters: ofRawCloths },
  { id: 'intermediary', title: '半成品', filters: ofColours },
  { id: 'material', title: '物料', filters: ofMaterials },
] as const;

export type Segment = (typeof segments)[number]['id'];
type Product = ProductsRawQuery['products']['nodes'][number];

/**
 * A missing record, null and an empty string all become '0', so four pairs come out in any case:
 * with only inQuantity '12', the values are 0, 12, 0, 0.
 */
const movements = (moved: StockHistoryFragment | null | undefined) =>
  [
    ['期初结余', moved?.previousQuantity || '0'],
    ['本期入库', moved?.inQuantity || '0'],
    ['本期出库', moved?.outQuantity || '0'],
    ['剩余库存', moved?.remainderQuantity || '0'],
  ] as const;

/** Only stock is told by kinds of goods. */
export type Tabbed = { tabs: ReactNode; segment: Segment; onSegment: (segment: Segment) => void };

/** What came and went of each product in this month. */
export const StockStatistics = withData(
  [fetchProductsRaw, props<Tabbed>()],
  function StockStatistics({ productsRaw: query, tabs, segment, onSegment }) {
    const list = useNarrowedList(query, 'products', {});
    // Renamed, as filters means the offered filters of the segment on the next line.
    const { filters: chosen } = list.state;
    // Segment is derived from the ids of segments, so there is a match for each value that the
    // type allows.
    const { title: kind, filters } = segments.find(({ id }) => id === segment)!;
    // Hooks must run in the same order at each render, so all three sets are prepared and the
    // header then picks one. Intermediary goods take the set of the finished ones.
    const entries = {
      finished: useFilters(ofColours),
      raw: useFilters(ofRawCloths),
      material: useFilters(ofMaterials),
    };
    const hasColours = filters === ofColours;
    // Null, as well as no choice at all, becomes undefined, which is what the optional prop of
    // Colours accepts.
    const warehouseId: string | undefined = chosen?.warehouseId ?? undefined;
    // The dependencies name kind instead of hasColours: each segment has its own title, so kind
    // changes whenever hasColours does. Without warehouseId, unfolded colours would keep the
    // figures of the warehouse chosen before.
    const draw = useCallback(
      (product: Product) => (
        <RecordCard
          record={product}
          title={product.name}
          images={product.images.slice(0, 1)}
          rows={[['品名', product.title], ...movements(product.warehouseHistoryMeta)]}
          unfolds={{
            count: hasColours ? product.variantsCount : 0,
            products: true,
            // Created only when the card calls for it; the query of the colours belongs to this
            // component and not to the list.
            draw: () => <Colours id={product.id} warehouseId={warehouseId} />,
          }}
        />
      ),
      [kind, warehouseId],
    );
    // Without an answer the count is 0 and the summary stays away. For 3 products with only
    // inQuantity '12' it reads 共计3个产品，期初结余 0，本期入库 12，本期出库 0，剩余库存 0.
    const { totalCount = 0, warehouseHistoryMeta: total } = query.products ?? {};
    return (
      <>
        <BackFilterHeader
          {...list.bar}
          filterHeaderConfig={entries[segment === 'intermediary' ? 'finished' : segment]}
          onLeftIconClick={goBack}
        />
        {tabs}
        <SegmentedButtons
          headerStyle={styles.segments}
          buttons={segments.map(({ id, title }) => ({
            id,
            title,
            isSelected: id === segment,
            onClick: () => onSegment(id),
          }))}
        />
        {!query.loading && totalCount > 0 && (
          <SummaryBar
            long
            content={`共计${totalCount}个产品，${movements(total)
              .map((figure) => figure.join(' '))
              .join('，')}`}
          />
        )}
        <PaginatedList {...list.rows} renderItem={draw} />
      </>
    );
  },
);

/** The stock figures of each colour, loaded when somebody asks for them. */
const Colours = withData(
  [fetchProductForFinancialReport, props<{ id: string; warehouseId?: string }>()],
  function Colours({ productForFinancialReport: query }) {
    // Looked at before loading and error, so colours already there stay visible during a reload.
    // An empty array counts as an answer and draws nothing; only a missing one leads to the
    // picture or the retry.
    const colours = query.product?.skus.nodes;
    if (!colours) {
      return query.loading ? (
        <LoadingPicture />
      ) : (
        <ListFailedView error={query.error} onRetry={() => query.refetch()} />
      );
    }
    return colours.map((colour) => (
      <View key={colour.id} style={styles.colour}>
        <View style={styles.facts}>
          <Text style={styles.code}>{colour.variantCode}</Text>
          {!!colour.rawCloth && <LabelledRow label="坯布">{colour.rawCloth.name}</LabelledRow>}
          {movements(colour.warehouseHistoryMeta).map(([label, value]) => (
            <LabelledRow key={label} label={label}>
              {value}
            </LabelledRow>
          ))}
        </View>
        {!!colour.images?.length && <ImageGallery images={[colour.images[0]!.url]} photoWidth={50} />}
      </View>
    ));
  },
);

const styles = StyleSheet.create({
  segments: { marginTop: 10 },
  colour: {
    flexDirection: 'row',
    gap: 10,
    marginBottom: 8,
    padding: 12,
    borderRadius: 4,
    backgroundColor: Colors.background,
  },
  facts: { flex: 1 },
  code: { fontSize: 14, fontWeight: 'bold', color: Colors.content },
});
