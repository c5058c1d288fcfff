/*
 * Shows a short form for a factory and a delivery date, and sends both with the action 'sampling'
 * for the task named in the route's params. The proposed date comes from those params too, so the
 * screen runs no query of its own.
 */
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { paramsOf } from '@/Store/navigation';
import { momentOf, toDate } from '@/Utilities/dates';
import { updateStrikeOffStatus } from '../queries';

/**
 * `factoryId` isn't optional here because its field is required; `send` relies on this and reads
 * its `value` without a check. The date may be left empty.
 */
type Values = { factoryId: Choice; dueAt?: Date };

const pendingStrikeOffFormDefinition = defineForm<Values>()({
  fields: [
    {
      name: 'factoryId',
      label: '工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      creator: 'CreateFactory',
    },
    { name: 'dueAt', label: '交付时间', type: 'date' },
  ],
});

/** Says which factory makes the sample, and until when. */
export const PendingStrikeOffEdit = withData(
  [updateStrikeOffStatus],
  function PendingStrikeOffEdit({ updateStrikeOffStatus, route }) {
    const { id, dueAt } = paramsOf<'PendingStrikeOffEdit'>(route);
    // Only the date is filled in beforehand; the factory has to be picked each time.
    const form = useForm<Values>({ dueAt: toDate(dueAt) });
    const sending = useSubmit({
      form,
      send: (values) => {
        const sample = { factoryId: values.factoryId.value, dueAt: momentOf(values.dueAt) };
        return updateStrikeOffStatus({ variables: { input: { id, action: 'sampling', sample } } });
      },
      // A task that is scheduled can't be scheduled again.
      doubt: false,
      success: '更新成功',
    });
    return (
      <FormScreen title="生产计划排单" action="提交排单" fields={pendingStrikeOffFormDefinition} {...sending}>
        <FormProgressBar total={2} current={1} />
      </FormScreen>
    );
  },
);
