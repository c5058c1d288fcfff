/*
 * Lists the company's product variants page by page under a filter header and lets several be
 * ticked for a cart or a merge. The query result goes through `useNarrowedList`, whose `bar` feeds
 * the header and whose `rows` feed both the paginated list and `useBatch`. The ticks held by
 * `useBatch` reach the cards, the cart bar and `merge`. Batch mode can be started where
 * `useCartKinds` yields at least one kind, and it brings up the bar at the bottom.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import { TextButton } from '@/Components/TextButton';
import type { ProductVariantsQueryVariables } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { productPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import {
  categoryFilter,
  colorFilter,
  type ListFilters,
  orderFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
  tagFilter,
  textFilter,
  useFilters,
} from '@/Forms/listFilters';
import { sends } from '@/Store/press';
import orderListStyles from '@/Theme/orderListStyles';
import { typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { getTextWithPrefix } from '@/Utilities/texts';
import { useCartKinds } from '../../Cart/useCartKinds';
import { barButton, CartBar } from '../CartBar';
import { fetchProductTags } from '../queries';
import { fetchAllProductVariants } from '../variantQueries';
import { type ListedVariant, ProductVariantCard } from './ProductVariantCard';

/**
 * Ties the inputs of the header to variables of the query by name; the date range fills two of
 * them, `startDate` and `endDate`. The array stands outside of the component, so `useFilters` gets
 * the same one on every render.
 */
const filters: ListFilters<ProductVariantsQueryVariables> = [
  productFilter('productId'),
  patternFilter('factoryPatternId', { dropDownTitle: '花号' }),
  colorFilter('colorId'),
  categoryFilter('productCategoryId'),
  rawClothFilter('rawClothId'),
  orderFilter('orderId'),
  textFilter('别名', 'productAliasNameCont'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  tagFilter(fetchProductTags, 'tagIds'),
  textFilter('门幅', 'productWidth', { keyboardType: 'numeric' }),
  textFilter('克重', 'productGramWeight', { keyboardType: 'numeric' }),
  textFilter('规格', 'productSpecificationCont'),
];

/** Every variant of the company. Several can be collected for a cart, or merged. */
export const ProductVariantList = withData(
  [fetchAllProductVariants, productPermission],
  function ProductVariantList({ productVariants, productPermission, navigation }) {
    const list = useNarrowedList(productVariants, 'productVariants', {});
    const entries = useFilters(filters);
    const kinds = useCartKinds();
    // The four actions stay with the screen, while the remainder, with `batchOperate` and
    // `checkedValues` in it, is spread into the cards.
    const { startBatch, endBatch, checkAll, uncheckAll, ...batch } = useBatch(
      list.rows.data,
      true,
      list.gone,
    );
    const { batchOperate, checkedValues } = batch;

    const isViewPrice = isPermitted(productPermission, 'view_price');
    const isViewCost = isPermitted(productPermission, 'view_cost');
    // `batch` is a new object on every render, so listing it here would defeat the memo. The mode
    // and the ticks are listed in its place, so that the cards are redrawn when one of them
    // changes.
    const drawVariant = useCallback(
      (variant: ListedVariant) => (
        <ProductVariantCard data={variant} isViewPrice={isViewPrice} isViewCost={isViewCost} {...batch} />
      ),
      [isViewPrice, isViewCost, batchOperate, checkedValues],
    );

    // The button is disabled only at zero ticks, so the lower bound of two is checked here. With
    // one tick the toast appears and the mode and the tick stay. With two, both go on as `{ value,
    // label, unit }`, and the type tells the next screen that they are variants.
    const merge = () => {
      if (checkedValues.length < 2) {
        Toast.fail('请选择至少两个规格进行合并');
        return;
      }
      navigation.navigate('MergeCustomers', {
        customers: checkedValues.map((variant) => ({
          value: variant.id,
          label: variant.name + getTextWithPrefix(variant.variantCode),
          unit: typeToLabel(variant.quantityUnitLabel),
        })),
        type: 'productVariant',
        title: '选择规格',
      });
      endBatch();
    };

    // Counted by the query and not from the rows loaded so far, so it can exceed what the list
    // holds. A missing connection counts as 0.
    const count = productVariants.productVariants?.pageInfo.totalCount ?? 0;
    return (
      <View style={orderListStyles.container}>
        <BackFilterHeader
          {...list.bar}
          filterHeaderConfig={entries}
          leftElement={batchOperate && <TextButton title="取消" onPress={endBatch} />}
          onLeftIconClick={navigation.goBack}
          rightElement={
            batchOperate ? (
              <TextButton title="全选" onPress={checkAll} />
            ) : (
              kinds.length > 0 && <TextButton title="批量操作" onPress={startBatch(undefined)} />
            )
          }
        />
        <SegmentedButtons
          buttons={[
            { id: 'all', title: `规格（ ${count} ）`, isSelected: true, onClick: () => list.clear() },
          ]}
        />
        <PaginatedList {...list.rows} renderItem={drawVariant} endSpace={130} />
        {batchOperate && (
          <CartBar chosen={checkedValues} onAdded={uncheckAll}>
            <Button
              title="合并"
              look="ghost"
              disabled={!checkedValues.length}
              onPress={sends('mergeProductVariants', merge, { opens: true })}
              style={barButton}
            />
          </CartBar>
        )}
      </View>
    );
  },
);
