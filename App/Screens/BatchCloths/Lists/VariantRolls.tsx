/*
 * Shows the rolls of one variant with its details above them and its totals below, and opens the
 * form for adding a roll to it. Two queries feed the screen: one for the rolls, which the filter
 * bar narrows and sorts, and one for the variant, without which a page for missing records is
 * shown. The category of the variant decides how many filters are offered. What the opener passed
 * along is laid over the fetched variant for display only.
 */
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterEntry, FilterVariables } from '@/Components/Filters/filterEntries';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { MissingPage } from '@/Components/MissingRecord';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { BatchClothListItem } from '@/Components/Rolls/BatchClothListItem';
import { TextButton } from '@/Components/TextButton';
import { batchClothQcStatus, batchClothStockStatus } from '@/Data/enumQueries';
import type { BatchClothsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  enumFilter,
  factoryFilter,
  type ListFilters,
  patternFilter,
  productFilter,
  staffFilter,
  textFilter,
  useFilters,
} from '@/Forms/listFilters';
import { variantText } from '@/Forms/recordOptions';
import { fetchProductVariantWithProps } from '@/Screens/Products/variantQueries';
import { opens } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { fetchBatchCloths } from '../listQueries';
import { qualitySorts } from '../rollFilters';
import { kindOf } from './rollKinds';

/**
 * The values are sent as the direction of orderBy, so they must stay the two words that the query
 * knows.
 */
const directions = [
  { value: 'DESC', label: '降序' },
  { value: 'ASC', label: '升序' },
];

/** Sorts stand among the filters here. Of several the first one counts. */
type SortField = (typeof qualitySorts)[number]['key'];

/**
 * Offered for variants of any category. These entries have to stay at the front of the longer list
 * below, as the screen cuts that list to this length for what is not finished.
 */
const always: ListFilters<BatchClothsQueryVariables> = [
  { dropDownTitle: '到货时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  productFilter.byText('productNameCont'),
];

/**
 * The sort fields are added to the type because they are no query variables themselves: each holds
 * a direction, and orderIn turns one of them into orderBy.
 */
const filtersOfFinished: ListFilters<BatchClothsQueryVariables & { [F in SortField]: string }> = [
  ...always,
  factoryFilter('factoryId', { dropDownTitle: '制造工厂' }),
  patternFilter('factoryPatternId', { dropDownTitle: '花号' }),
  colorFilter.byText('colorCodeCont'),
  customerFilter('customerId'),
  staffFilter('sellerId'),
  enumFilter(batchClothQcStatus, 'qcStatus', '品控状态'),
  enumFilter(batchClothStockStatus, 'stockStatus', '库存状态'),
  ...qualitySorts.map(
    ({ key, title }): FilterEntry<SortField> => ({
      dropDownTitle: title,
      inputType: 'dropdown',
      filterValue: key,
      optionsData: directions,
    }),
  ),
  textFilter('编号', 'codeCont', { placeholder: '输入编号' }),
];

/**
 * The first counts by its place in qualitySorts, not by when it was chosen. BalanceLengthValue set
 * to 'ASC' gives { field: 'BalanceLengthValue', direction: 'ASC' }. With no sort chosen the result
 * is undefined.
 */
function orderIn(filters: FilterVariables) {
  const field = qualitySorts.find(({ key }) => filters[key])?.key;
  return field && { field, direction: filters[field] as 'ASC' | 'DESC' };
}

type Roll = Parameters<typeof BatchClothListItem>[0]['item'];

/** The rolls of one variant in stock, and the way to add one. */
export const VariantRolls = withData(
  [fetchBatchCloths, fetchProductVariantWithProps],
  function VariantRolls({ batchCloths, productVariant: query, navigation, route }) {
    // Runs on each state of the filters, so that a chosen direction reaches the query as orderBy.
    const list = useNarrowedList(batchCloths, 'batchCloths', {}, ({ filters = {} }) => ({
      orderBy: orderIn(filters),
    }));
    // The hooks stand above the return for a missing variant, since React needs them called in the
    // same order on each render. That is why the full list is built here and shortened only while
    // drawing.
    const filters = useFilters(filtersOfFinished);
    const drawRoll = useCallback(
      (roll: Roll) => <BatchClothListItem item={roll} normalColor={Colors.lightPrimary} height={90} />,
      [],
    );

    const variant = query.productVariant;
    // The page gets the whole query, not just the fact that no variant is there. Everything below
    // may rely on a variant.
    if (!variant) return <MissingPage title="库存细码" query={query} />;

    const { product, variantCategory } = variant;
    // Taken from the fetched variant, as is all that the form is filled with. The head shows the
    // pictures of the merged variant instead, which may differ.
    const images = variant.availableImages.map(({ url }) => url);
    // The form opens with product and variant already chosen, in the shape of its option fields: a
    // value, a label and, for the variant, the record and its pictures.
    const create = opens('CreateBatchCloth', () => ({
      data: {
        product: { value: product?.id, label: product?.name },
        specification: { value: variant.id, label: variantText(variant), data: variant, images },
      },
      variantCategory,
      createIntermediaryBatchCloth: variantCategory === 'intermediary',
    }));

    /** The variant as the opener knows it, who may have it from an order. */
    const shown: typeof variant = { ...variant, ...route.params?.productVariant };
    return (
      <View style={orderListStyles.container}>
        <BackFilterHeader
          {...list.bar}
          onLeftIconClick={navigation.goBack}
          filterHeaderConfig={variantCategory === 'finished' ? filters : filters.slice(0, always.length)}
          rightElement={<TextButton title="创建布匹" onPress={create} />}
        />
        <PaginatedList
          {...list.rows}
          numColumns={4}
          renderItem={drawRoll}
          ListHeaderComponent={
            <View style={styles.head}>
              <ImageGallery images={shown.availableImages.map(({ url }) => url)} photoWidth={76} />
              <View style={styles.texts}>
                <View style={styles.name}>
                  <Text style={styles.text}>货 号：{shown.name}</Text>
                  <Badge>{kindOf(variantCategory)}</Badge>
                </View>
                <Text style={styles.text}>品 名：{shown.title}</Text>
                <Text style={styles.text}>
                  颜色：{typeToLabel(shown.variantTypeLabel)} {shown.variantCode}
                </Text>
                <Text style={styles.text}>坯 布：{shown.rawCloth?.name}</Text>
              </View>
            </View>
          }
        />
        <View style={styles.foot}>
          <Text style={styles.total}>在库共计 {figure(variant, 'quantityInStock')}</Text>
          <Text style={[styles.total, styles.parted]}>已出仓 {route.params?.data?.totalShipped}</Text>
        </View>
      </View>
    );
  },
);

/**
 * flexShrink lets a long name give way to the badge beside it. The two totals share the foot
 * evenly through flex, with a hairline between them.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: 12, padding: 15, backgroundColor: Colors.snow },
  texts: { flex: 1, gap: 4 },
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  text: { ...Texts.text, flexShrink: 1 },
  foot: {
    flexDirection: 'row',
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  total: { ...Texts.text, flex: 1, paddingVertical: 14, paddingHorizontal: 6, textAlign: 'center' },
  parted: { borderLeftWidth: Metrics.hairlineWidth, borderLeftColor: Colors.darkBorder },
});
