/*
 * Edits the date on which the goods of a refund come back. The fetched text becomes a Date for the
 * form and is formatted back into text for the mutation, so a date that isn't touched is sent as
 * it came, such as 2026-09-01.
 */
import type { RefundQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { returnedAtField } from '../Create/refundFields';
import { fetchRefund, updateRefund } from '../queries';

type Values = { returnedAt?: Date };

const fields = defineForm<Values>()({ fields: [returnedAtField] });

/** When the goods come back. */
export const UpdateRefund = withData(
  [fetchRefund, updateRefund],
  function UpdateRefund({ refund: query, updateRefund, route }) {
    const { data } = paramsOf<'UpdateRefund'>(route);
    const form = useEditForm<Values, RefundQuery>(
      query,
      ({ refund }) => refund && { returnedAt: toDate(refund.returnedAt) },
    );
    const sending = useSubmit({
      form,
      // The id comes from the route's data, where fetchRefund also looks when the route has no id
      // of its own.
      send: ({ returnedAt }) =>
        updateRefund({ variables: { input: { id: data.id, returnedAt: formatDate(returnedAt) } } }),
      success: '更新成功',
    });
    return <FormScreen title="编辑退货单" fields={fields} query={query} {...sending} />;
  },
);
