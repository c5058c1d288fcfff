/*
 * Records the code that one factory uses for a colour. The colour comes from the route params, the
 * factory and its code from the form, and useSubmit joins the form to the mutation and supplies
 * the props with which FormScreen sends.
 */
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { paramsOf } from '@/Store/navigation';
import { createOrUpdateFactoryColor } from '../colorQueries';

type Values = { factoryId: Choice; code: string };

const factoryColorFields = defineForm<Values>()({
  fields: [
    { name: 'factoryId', label: '工厂', required: true, type: 'person', of: factoriesGrouped },
    { name: 'code', label: '工厂色号', required: true },
  ],
});

/** The code under which a factory knows a colour. */
export const CreateFactoryColor = withData(
  [createOrUpdateFactoryColor],
  function CreateFactoryColor({ createOrUpdateFactoryColor, route }) {
    // Opened without a colour, the screen sends an explicit null as colorId.
    const { colorId = null } = paramsOf<'CreateFactoryColor'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      // The form holds the factory as a choice, of which only the value is sent.
      send: ({ factoryId, code }) =>
        createOrUpdateFactoryColor({ variables: { input: { colorId, factoryId: factoryId.value, code } } }),
      success: '更新成功',
    });
    return (
      <FormScreen inHeader title="新增工厂色号" action="保存" fields={factoryColorFields} {...sending} />
    );
  },
);
