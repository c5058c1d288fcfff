/*
 * Makes one more address for an owner that the route names by `id` and `type`. The typed values
 * become the input of `createAddress`, and the address in the answer is what the route's callback
 * receives.
 */
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { type AddressValues, addressFields, addressInput } from '@/Forms/fields/addressFields';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { createAddress } from './contactQueries';

const fields = defineForm<AddressValues>()({
  fields: [
    ...Object.values(addressFields),
    { name: 'street', label: '详细地址', placeholder: '请填写客户详细地址', required: true, type: 'note' },
  ],
});

/** A further address of a customer. */
export const AddressForm = withData([createAddress], function AddressForm({ createAddress, route }) {
  const { id, type, callback } = paramsOf<'CreateAddress'>(route);
  const form = useForm<AddressValues>();
  const sending = useSubmit({
    form,
    // The owner is spread last, so it wins over a value of the same name from the form.
    send: async (values) => {
      const owner = { addressableId: id, addressableType: type };
      const answer = await createAddress({ variables: { input: { ...addressInput(values), ...owner } } });
      return answer.createAddress?.address;
    },
    success: '创建成功',
    failure: '创建失败',
    // An answer without an address isn't handed on.
    callback: (address) => address && callback?.(address),
  });
  return <FormScreen title="创建联系地址" action="创建联系地址" fields={fields} {...sending} />;
});
