/*
 * Asks for one required phone number and stores it on an existing customer. The route supplies the
 * customer's id and a callback, and useSubmit joins the form, the mutation and the messages into
 * the props that FormScreen takes.
 */
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { updateCustomer } from './queries';

type Values = { phone: string };

const fields = defineForm<Values>()({
  fields: [{ name: 'phone', label: '联络电话', required: true, type: 'phone' }],
});

/** Gives a customer a phone number from within another flow. */
export const CustomerPhoneForm = withData(
  [updateCustomer],
  function CustomerPhoneForm({ updateCustomer, route }) {
    const { id, callback } = paramsOf<'CreateCustomerPhone'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      // Resolves to the number itself, not to the mutation's answer, and only after the update has
      // succeeded; a rejected update never reaches the return.
      send: async ({ phone }) => {
        await updateCustomer({ variables: { input: { id, phone } } });
        return phone;
      },
      success: '创建成功',
      failure: '创建失败',
      callback,
    });
    return <FormScreen title="创建联络人" action="创建联络人" fields={fields} {...sending} />;
  },
);
