/*
 * Shows the products page by page and lets the user narrow them, search by photo or delete several
 * at once. `useNarrowedList` holds the state of the search and yields both the rows and the props
 * of the filter header. `useBatch` holds the selection: its values go to every card and to
 * `useBulkVoid`, which deletes by `batchDeleteProducts` and leaves batch mode through `endBatch`.
 * The header follows that mode, offering either the menu or cancel and delete.
 */
import { useCallback } from 'react';
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { SegmentedButtons } from '@/Components/Tabs/SegmentedButtons';
import { TextButton } from '@/Components/TextButton';
import type { ProductsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  categoryFilter,
  colorFilter,
  type ListFilters,
  patternFilter,
  tagFilter,
  textFilter,
  useFilters,
} from '@/Forms/listFilters';
import { useBulkVoid } from '@/Forms/records/useBulkVoid';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import { like } from '@/Store/press';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Toast } from '@/Utilities/Toast';
import { batchDeleteProducts, fetchAllProductsPaginationWithoutVariants, fetchProductTags } from '../queries';
import { usePhotoSearch } from '../usePhotoSearch';
import { type ListedProduct, ProductCard } from './ProductCard';

/**
 * The quoted names are variables of the products query, and the type of the list ties them to it.
 * The date range fills two of them, its start and its end.
 */
const filters: ListFilters<ProductsQueryVariables> = [
  textFilter('模糊查询', 'anyCont', { placeholder: '请输入模糊查询关键字' }),
  textFilter('货号或品名', 'nameOrTitleCont'),
  patternFilter.byText('factoryPatternCodeCont', { dropDownTitle: '花号' }),
  colorFilter.byText('colorCodeCont'),
  categoryFilter('productCategoryId'),
  textFilter('坯布', 'rawClothNameCont', { placeholder: '请输入坯布名' }),
  textFilter('别名', 'aliasNameCont'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
  tagFilter(fetchProductTags, 'tagIds'),
];

/**
 * The part of the list's state that isn't a filter; undefined means that no photo is being
 * searched for.
 */
type Photo = { image?: string };

/** The products of one kind of goods, searched by one filter at a time or by a photo. */
export const ProductList = withData(
  [fetchAllProductsPaginationWithoutVariants, batchDeleteProducts],
  function ProductList({ products, batchDeleteProducts, navigation, route }) {
    const { defaultFilterValue, isSample } = paramsOf<'Products'>(route);
    // The kinds come from the filter that the screen was opened with and may be missing, one value
    // or a list.
    const kinds = (defaultFilterValue as ProductsQueryVariables | undefined)?.variantCategories;

    const start: Photo = {};
    // The state becomes variables here. Without a photo `image` is an explicit null, since
    // undefined would be left out when the variables are written as JSON.
    const list = useNarrowedList(products, 'products', start, ({ image }) => ({ image: image ?? null }));
    const entries = useFilters(filters);
    // Drops the photo together with the filters. The header's clear button and the segment with
    // the totals share it.
    const showAll = () => list.clear({ image: undefined });

    // The first argument is true only while a list with a photo is loading, not during other
    // loading. The photo that comes back clears the filters, just as a chosen filter drops the
    // photo.
    const searchByPhoto = usePhotoSearch(!!list.state.image && products.loading, (image) =>
      list.clear({ image }),
    );

    // The two functions are taken out because the rest is spread into each card as its selection.
    const { startBatch, endBatch, ...batch } = useBatch<ListedProduct>(list.rows.data);
    const { voidChosen } = useBulkVoid({
      chosen: batch.checkedValues,
      destroyingType: 'Product',
      nameOf: ({ name }) => name,
      question: { title: '请确认', message: '确定删除选中产品吗？', confirm: '确定' },
      by: batchDeleteProducts,
      success: '删除成功',
      leave: endBatch,
    });
    // With nothing chosen the user gets a warning and `voidChosen` isn't called, so no question is
    // asked about an empty selection.
    const deleteChosen = like(voidChosen, () =>
      batch.checkedValues.length ? voidChosen() : Toast.warn('未选中任意产品'),
    );

    // A new product can have one category, so the first kind is taken: a list of two gives its
    // first, a single value gives itself, and no kinds give undefined.
    const createProduct = opens('CreateNewProduct', () => ({
      variantCategory: [kinds ?? []].flat()[0],
    }));

    // Renewed when batch mode or the selection changes, so that the cards show their new state.
    // `isSample` travels on to the product page, where it goes into the cart along with the
    // variants.
    const drawProduct = useCallback(
      (product: ListedProduct) => (
        <ProductCard
          {...batch}
          product={product}
          onPress={() => navigate('ProductDetail', { productId: product.id, isSample })}
        />
      ),
      [isSample, batch.batchOperate, batch.checkedValues],
    );

    // Until the first answer there is no page information, and both totals in the segment read 0.
    const { totalCount = 0 } = products.products?.pageInfo ?? {};
    const { totalProductVariantsCount = 0 } = products.products ?? {};
    return (
      <View style={ListScreenStyles.container}>
        <BackFilterHeader
          {...list.bar}
          onChange={(chosen) => list.narrow({ filters: chosen, image: undefined })}
          clearFilter={showAll}
          filterHeaderConfig={entries}
          onLeftIconClick={navigation.goBack}
          leftElement={batch.batchOperate && <TextButton title="取消" onPress={endBatch} />}
          rightElement={
            batch.batchOperate ? (
              <TextButton title="删除" onPress={deleteChosen} />
            ) : (
              <PopoverMenu
                data={[
                  { label: '以图搜图', onPress: searchByPhoto },
                  { label: '创建产品', onPress: createProduct },
                  { label: '批量删除', onPress: startBatch('batchDeleteProducts') },
                ]}
              />
            )
          }
        />
        <SegmentedButtons
          buttons={[
            {
              id: 'all',
              title: `产品（ ${totalCount} ）规格（ ${totalProductVariantsCount} ）`,
              isSelected: true,
              onClick: showAll,
            },
          ]}
        />
        <PaginatedList {...list.rows} renderItem={drawProduct} endSpace={130} />
      </View>
    );
  },
);
