/*
 * Lets the user pick one factory and stores it on the step type that the route names. Once the
 * mutation has gone through, the choice is handed back by way of the updateFactory function that
 * the opening screen may have passed along.
 */
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { paramsOf } from '@/Store/navigation';
import { updateProcedureType } from '../queries';

const factoryFields = defineForm<{ factoryId: Choice }>()({
  fields: [{ name: 'factoryId', label: '工厂', required: true, type: 'person', of: factoriesGrouped }],
});

/** Names the factory to which plans go for a step. */
export const UpdateProcedureFactory = withData(
  [updateProcedureType],
  function UpdateProcedureFactory({ updateProcedureType, route }) {
    const { procedureType, updateFactory } = paramsOf<'UpdateProcedureFactory'>(route);
    // Starts empty, whatever factory the step has had so far.
    const form = useForm<{ factoryId: Choice }>();
    const sending = useSubmit({
      form,
      send: async ({ factoryId }) => {
        await updateProcedureType({
          variables: { input: { id: procedureType.id, factoryId: factoryId.value } },
        });
        // The whole choice, label included, because updateFactory takes a Choice and not just an
        // id.
        return factoryId;
      },
      doubt: false,
      success: '更新成功',
      callback: updateFactory,
    });
    return <FormScreen title="更新工序工厂" action="保存" fields={factoryFields} {...sending} />;
  },
);
