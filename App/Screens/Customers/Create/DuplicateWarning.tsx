import { useEffect, useRef } from 'react';
import { useDebounced } from '@/Components/useDebounced';
import { useData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { useFieldValue } from '@/Forms/useForm';
import { formatDate } from '@/Utilities/dates';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { fetchCustomerById } from '../queries';
import type { CustomerValues } from './customerFields';

type Props = {
  form: Form<CustomerValues>;
  /** The customer that is being edited, who bears his name by right. */
  own?: string;
  /** It is being sent: from then on the customer of that name may be this very one. */
  submitting: boolean;
};

/** Asks in the name of no screen: the one for an edit names its own customer, who is known already. */
const nowhere = { route: { key: '', name: '' } };

/** Says that there is a customer of the name in the form, once typing has rested. The form can be sent all the same. */
export function DuplicateWarning({ form, own, submitting }: Props) {
  const { customer: customers } = useData([fetchCustomerById], nowhere);
  const name = useFieldValue(form, 'name')?.trim();
  const known = useRef(name);

  const isSent = useNewest(() => submitting);
  const check = useDebounced(async () => {
    if (!name || name === known.current) return;
    known.current = name;
    const answer = await customers.peek({ name });
    const found = answer?.customer;
    if (!found || found.id === own || isSent() || form.getFieldValue('name')?.trim() !== name) return;
    const sellers = found.connectors.map((seller) => seller.name).join('、');
    Toast.warn(
      `检测到客户 ${found.name} 已经存在，对接人为 ${sellers}, 创建人为 ${found.creator?.name ?? ''}, ` +
        `创建于 ${formatDate(found.createdAt)}。请不要创建重复的客户！`,
    );
  }, 800);
  useEffect(() => {
    if (!submitting) check();
    return check.cancel;
  }, [name, submitting]);
  return null;
}
