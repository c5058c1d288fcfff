/*
 * Edits or creates a product category with one form for both cases. The route decides which: a
 * `categoryId` leads to the update, its absence to a new category under `parentId`. What the route
 * and the query know of the category fills the fields, and the submit hook turns them into the
 * mutation's input.
 */
import type { ProductCategoryQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { createProductCategory, fetchProductCategory, updateProductCategory } from '../queries';

type Values = { name: string; code?: string };

const categoryFields = defineForm<Values>()({
  fields: [
    { name: 'name', label: '名称', required: true },
    { name: 'code', label: '代号' },
  ],
});

export type NamedCategory = Pick<NonNullable<ProductCategoryQuery['productCategory']>, 'name' | 'code'>;

/** A category below the one in `parentId`, or the one in `category`. */
export const CategoryForm = withData(
  [createProductCategory, updateProductCategory, fetchProductCategory],
  function CategoryForm({ createProductCategory, updateProductCategory, productCategory, route }) {
    const { parentId = '', categoryId, category } = paramsOf<'CreateOrUpdateProductCategory'>(route);
    // Without a category in the route there is nothing to fill in. The query result is spread
    // last, so a category it holds replaces the one that came with the route.
    const form = useEditForm<Values, { productCategory: NamedCategory | null }>(
      !!category && { productCategory: category, ...productCategory },
      ({ productCategory: held }) => held && { name: held.name, code: held.code },
    );

    const sending = useSubmit({
      form,
      send: ({ name, code }): Promise<unknown> => {
        // A code that was emptied or never entered is sent as null, not as an empty text.
        const input = { name, code: code || null };
        // Only a new category is given a parent; an update sends name and code alone and leaves
        // the place in the tree out.
        return categoryId
          ? updateProductCategory({ variables: { input: { ...input, id: categoryId } } })
          : createProductCategory({ variables: { input: { ...input, parentId } } });
      },
      success: '更新成功',
    });

    return <FormScreen inHeader title="创建产品类目" action="保存" fields={categoryFields} {...sending} />;
  },
);
