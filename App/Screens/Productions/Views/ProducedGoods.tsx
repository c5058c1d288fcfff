/*
 * Two screens of goods in production, one by product and one by variant, that share a card. In
 * both, the query result passes through `useDocumentList`, each row gets the id of its goods, and
 * a single tab with the totals replaces the list's own. When drawn, a row is split into the goods
 * and their figures. A touch on a product opens its variants, and a touch on a variant opens the
 * detail filtered for it.
 */
import { useCallback, useMemo } from 'react';
import { Badges } from '@/Components/Display/Badges';
import { RecordCard } from '@/Components/Display/RecordCard';
import { FootBar } from '@/Components/Tabs/FootBar';
import type {
  ProductionProductsQuery,
  ProductionProductsQueryVariables,
  ProductionProductVariantsQuery,
  ProductionProductVariantsQueryVariables,
} from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  categoryFilter,
  colorFilter,
  customerFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  staffFilter,
  textFilter,
} from '@/Forms/listFilters';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { navigate } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { planViews } from '../planViews';
import { fetchProductionProducts, fetchProductionProductVariants } from '../queries';

const productFilters: ListFilters<ProductionProductsQueryVariables> = [
  textFilter('货号', 'nameCont', { placeholder: '请输入货号' }),
  textFilter('品名', 'titleCont', { placeholder: '请输入品名' }),
  patternFilter.byText('factoryPatternCodeCont', { dropDownTitle: '花号' }),
  colorFilter.byText('colorCodeCont'),
  categoryFilter('productCategoryId'),
  textFilter('坯布', 'rawClothNameCont', { placeholder: '请输入坯布名' }),
  textFilter('别名', 'aliasNameCont', { placeholder: '请输入别名' }),
  orderFilter.byText('orderNumber'),
  staffFilter('sellerId'),
  customerFilter('customerId'),
];

/**
 * Name, title, category and alias, which `productFilters` has, are absent here.
 */
const variantFilters: ListFilters<ProductionProductVariantsQueryVariables> = [
  patternFilter.byText('factoryPatternCodeCont', { dropDownTitle: '花号' }),
  colorFilter.byText('colorCodeCont'),
  textFilter('坯布', 'rawClothNameCont', { placeholder: '请输入坯布名' }),
  orderFilter.byText('orderNumber'),
  staffFilter('sellerId'),
  customerFilter('customerId'),
];

/**
 * Picked from the query of products, yet the rows of variants are passed as these figures too.
 * Both queries therefore have to select the same fields in compatible types, or the second screen
 * no longer compiles.
 */
type Figures = Pick<
  ProductionProductsQuery['productionProducts']['nodes'][number],
  | 'productionsCount'
  | 'productionQuantities'
  | 'productionPendingQuantities'
  | 'productionWorkingQuantities'
  | 'productionToShipQuantities'
  | 'productionShippedQuantities'
>;

/**
 * The shape that the shared card needs. A product fits as it comes; a variant is first given
 * `images` from its `availableImages`, and `rows`.
 */
type Goods = {
  id: string;
  /**
   * Null and empty both show as 暂无 in the title of the card.
   */
  name?: string | null;
  /**
   * Without it the row for 品名 is left out rather than shown empty.
   */
  title?: string | null;
  images: readonly { url: string }[];
  /** What tells a variant from the others. */
  rows?: readonly (readonly [label: string, value: string])[];
};

type Props = { goods: Goods; figures: Figures; onPress: () => void };

/** Goods in production: how many plans there are for them, and how much is how far. */
const ProducedCard = ({ goods, figures, onPress }: Props) => (
  <RecordCard
    record={goods}
    title={goods.name || '暂无'}
    badges={[[`生产计划数 ${figures.productionsCount}`, 'orange']]}
    labelWidth="narrow"
    rows={[goods.title && ['品名', goods.title], ...(goods.rows ?? [])]}
    images={goods.images}
    onPress={onPress}
  >
    <Badges
      badges={[
        [`任务数量 ${figures.productionQuantities ?? 0}`],
        [`排单中 ${figures.productionPendingQuantities ?? 0}`],
        [`生产中 ${figures.productionWorkingQuantities ?? 0}`],
        [`待出厂 ${figures.productionToShipQuantities ?? 0}`],
        [`已出厂 ${figures.productionShippedQuantities ?? 0}`],
      ]}
    />
  </RecordCard>
);

/** One tab with the number of all: a touch lifts the filter. */
const onlyTab = (title: string, list: { clear: () => void }) => [
  [{ id: 'all', title, isSelected: true, onClick: () => list.clear() }],
];

/** Rows that are no records are known by the goods that they are about. */
const useNamed = <Row extends object>(rows: readonly Row[] | null | undefined, idOf: (row: Row) => string) =>
  useMemo(() => rows?.map((row) => ({ ...row, id: idOf(row) })), [rows]);

/**
 * One row of the result: a product together with its figures, not the product alone.
 */
type Product = ProductionProductsQuery['productionProducts']['nodes'][number];

/** What is being made, product by product. */
export const ProductionProducts = withData(
  [fetchProductionProducts],
  function ProductionProducts({ productionProducts, route }) {
    const list = useDocumentList(productionProducts, 'productionProducts', {});
    // Both counts are 0 as long as there is no result, so the tab can be drawn before the data is
    // there.
    const { totalCount = 0, totalProductVariantsCount = 0 } = productionProducts.productionProducts ?? {};
    // Not used on this screen, only handed on to the variants together with the key of this route.
    const productionParams: object | undefined = route.params?.productionParams;
    // With no dependencies, `draw` keeps the `productionParams` and route key of the first render;
    // anything that changes while the screen is open would have to be listed. `figures` takes all
    // of the row but the product, including the `id` added by `useNamed`, which the card doesn't
    // read.
    const draw = useCallback(
      ({ product, ...figures }: Product) => (
        <ProducedCard
          goods={product}
          figures={figures}
          onPress={() =>
            navigate('ProductionProductVariants', {
              productId: product.id,
              productionParams,
              routeKey: route.key,
            })
          }
        />
      ),
      [],
    );
    // With 12 products in 40 variants this reads 产品（ 12 ）规格（ 40 ）.
    const title = `产品（ ${totalCount} ）规格（ ${totalProductVariantsCount} ）`;
    // A row about product '5' becomes the same row with `id: '5'`. The result is remembered by the
    // rows alone, so the function passed here must depend on nothing but its row. Two rows about
    // the same product would share an id.
    const data = useNamed<Product>(list.rows.data, ({ product }) => product.id);
    // Only `data` and `tabs` are replaced; the spreads carry over everything else that the list
    // needs, so they have to come first.
    return (
      <DocumentList
        list={{ ...list, rows: { ...list.rows, data }, tabs: onlyTab(title, list) }}
        filters={productFilters}
        draw={draw}
      >
        <FootBar views buttons={planViews(route)} />
      </DocumentList>
    );
  },
);

type Variant = ProductionProductVariantsQuery['productionProductVariants']['nodes'][number];

/** The colours and patterns of one product that are being made. */
export const ProductionProductVariants = withData(
  [fetchProductionProductVariants],
  function ProductionProductVariants({ productionProductVariants }) {
    const list = useDocumentList(productionProductVariants, 'productionProductVariants', {});
    const total = productionProductVariants.productionProductVariants?.pageInfo.totalCount ?? 0;
    // The spread supplies the id and name of the variant, and the added rows tell it from its
    // siblings. The label of the second row isn't fixed but comes from the variant's own type,
    // with its code as the value.
    const draw = useCallback(
      ({ productVariant: variant, ...figures }: Variant) => (
        <ProducedCard
          goods={{
            ...variant,
            images: variant.availableImages,
            rows: [
              ['坯布', variant.rawCloth?.name || '暂无'],
              [typeToLabel(variant.variantTypeLabel), variant.variantCode || '暂无'],
            ],
          }}
          figures={figures}
          onPress={() =>
            navigate('ProductionProductVariantDetail', {
              defaultFilterValue: { productVariantId: variant.id, status: undefined },
            })
          }
        />
      ),
      [],
    );
    // Here the id is that of the variant, since the rows of this screen are about variants.
    const data = useNamed<Variant>(list.rows.data, ({ productVariant }) => productVariant.id);
    return (
      <DocumentList
        list={{ ...list, rows: { ...list.rows, data }, tabs: onlyTab(`规格（ ${total} ）`, list) }}
        filters={variantFilters}
        draw={draw}
      />
    );
  },
);
