import { useState } from 'react';
import { ProductCategoryField } from '@/Components/Pickers/ProductCategoryField';
import type { ChosenCategory } from '@/Components/Pickers/ProductCategoryPicker';
import { props, withData } from '@/Data/withData';
import type { Choice, Input } from '@/Forms/defineForm';
import { categoryLevel } from '@/Forms/queryOptions';
import { useSubmit } from '@/Forms/useSubmit';
import { Toast } from '@/Utilities/Toast';
import { createProductCategory, fetchAllProductCategories } from '../queries';

type New = Extract<ChosenCategory, { type: 'new' }>;

/** The category of a product. One that isn't there yet is made at once, where the user stands in the tree. */
export const NewCategoryField = withData(
  [fetchAllProductCategories, createProductCategory, props<Input<Choice | undefined>>()],
  function NewCategoryField({ productCategories, createProductCategory, ...input }) {
    const [search, setSearch] = useState('');
    const level = categoryLevel(productCategories);

    const { submit: create } = useSubmit({
      send: async ({ label, parentId, prefixLabel }: New): Promise<Choice> => {
        const name = label.trim();
        const parent = parentId == null ? undefined : String(parentId);
        // Who types the whole name of one that is there means that one.
        const beside = await productCategories.ask({ productCategoryAncestorId: parent });
        const made =
          beside.productCategories.find((category) => category.name === name) ??
          (await createProductCategory({ variables: { input: { name, parentId: parent } } }))
            .createProductCategory.productCategory;
        if (!made) throw new Error('没有创建成功，请重试');
        return { value: made.id, label: [prefixLabel, made.name].filter(Boolean).join(' > ') };
      },
      busy: '正在创建分类...',
      callback: input.onChange,
    });

    const choose = (category?: ChosenCategory) => {
      // Who has only looked around keeps what was chosen before.
      if (!category) Toast.warn('未选中产品分类');
      else if ('type' in category) void create(category);
      else input.onChange({ value: String(category.value), label: category.label });
    };
    return (
      <ProductCategoryField
        {...input}
        {...level}
        optionsData={level.optionsData?.filter(({ label }) => label.includes(search))}
        onChangeText={setSearch}
        onChange={choose}
      />
    );
  },
);
