import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { createProductCategory, updateProductCategory } from '../queries';

type Values = { name: string; code?: string };

const categoryFields = defineForm<Values>()({
  fields: [
    { name: 'name', label: '名称', required: true },
    { name: 'code', label: '代号' },
  ],
});

/** A category below the one in `parentId`, or the one in `category`. */
export const CategoryForm = withData(
  [createProductCategory, updateProductCategory],
  function CategoryForm({ createProductCategory, updateProductCategory, route }) {
    const { parentId = '', categoryId, category, refetch } = route.params ?? {};
    const form = useEditForm<Values>(category ?? false, ({ name, code }) => ({ name, code }));

    const { submit, submitting } = useSubmit({
      form,
      send: ({ name, code }): Promise<unknown> => {
        const input = { name, code: code || null };
        return categoryId
          ? updateProductCategory({ variables: { input: { ...input, id: categoryId } } })
          : createProductCategory({ variables: { input: { ...input, parentId } } });
      },
      success: '更新成功',
      refetch,
      leave: route.key,
    });

    const Fields = createFormElement(form, categoryFields);
    return (
      <FormScreen inHeader title="创建产品类目" action="保存" onAction={submit} busy={submitting}>
        <Fields />
      </FormScreen>
    );
  },
);
