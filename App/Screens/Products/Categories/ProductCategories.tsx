/*
 * Shows the categories of one level with a search field above them, and leads to the forms and to
 * deeper levels. The route's `categoryId` picks the query whose rows are listed: the children of
 * that category, or the top level without one. Searching sends no request from here; it narrows
 * the rows that the chosen query has already brought.
 */
import { useRef, useState } from 'react';
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterEntry } from '@/Components/Filters/filterEntries';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { PaginatedList, type PaginatedListRef } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { textFilter } from '@/Forms/listFilters';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { deleteProductCategory, fetchProductCategories, fetchProductCategorySimple } from '../queries';
import { CategoryRow, type ListedCategory } from './CategoryRow';

const filters: FilterEntry<'pyNameOrNumberCont'>[] = [
  textFilter('名字', 'pyNameOrNumberCont', { placeholder: '请输入名字或编号' }),
];

/** One level of the category tree; the level below opens above it. */
export const ProductCategories = withData(
  [fetchProductCategories, fetchProductCategorySimple, deleteProductCategory],
  function ProductCategories({ productCategories, productCategory, navigation, route, ...given }) {
    const categoryId: string | undefined = paramsOf<'ProductCategories'>(route).categoryId;
    // The query that `allRows` is given must be the one that the rows below come from, so both
    // choices hang on the same condition.
    const level = categoryId ? productCategory : productCategories;
    const categories = categoryId
      ? productCategory.productCategory?.children
      : productCategories.productCategories;

    const [text, setText] = useState('');
    const bar = useRef<FilterBarRef>(null);
    const list = useRef<PaginatedListRef>(null);
    // The list is reset before the new word narrows it. Without an argument the word becomes
    // empty, which shows every row again.
    const search = (name = '') => {
      list.current?.onReset();
      setText(name);
    };

    // Compared in lower case with name and code joined by a space, so "c1" finds a category with
    // the code "C1". An empty word is part of any text and keeps all rows.
    const word = text.trim().toLowerCase();

    const create = (parentId: string) => opens('CreateOrUpdateProductCategory', { parentId });
    // The target is always the other of the two route names: the top level opens the nested one,
    // and that opens the first name again with the new id.
    const openBelow = ({ id }: ListedCategory) =>
      navigate(route.name === 'ProductCategories' ? 'ProductCategoriesNested' : 'ProductCategories', {
        categoryId: id,
      });

    return (
      <View style={FormScreenStyles.container}>
        <BackFilterHeader
          ref={bar}
          filterHeaderConfig={filters}
          onChange={({ pyNameOrNumberCont }) => search(pyNameOrNumberCont)}
          clearFilter={() => {
            // The bar is emptied through its ref and the word that filters the rows by `search`;
            // one without the other would leave field and list at odds.
            bar.current?.clearFilterState();
            search();
          }}
          onLeftIconClick={navigation.goBack}
          rightElement={<TextButton title="创建" onPress={create(categoryId ?? '')} />}
        />
        <PaginatedList
          ref={list}
          {...allRows(
            level,
            categories?.filter(({ name, code }) => `${name} ${code ?? ''}`.toLowerCase().includes(word)),
          )}
          noRefresh
          renderItem={(category, index) => (
            <CategoryRow
              category={category}
              index={index}
              deleteCategory={given.deleteProductCategory}
              onAdd={create(category.id)}
              onOpen={openBelow}
            />
          )}
        />
      </View>
    );
  },
);
