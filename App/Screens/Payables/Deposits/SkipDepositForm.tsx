/*
 * Sends a request to skip a payment of an order, either the deposit or the one due before the
 * goods leave. The order and isPurchase come from the route and reach the fields as the host. From
 * them `pressed` finds the type that is chosen at first, and the reason shown is read from the
 * order to suit that type.
 */
import { depositType } from '@/Data/enumQueries';
import type { DepositType } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf, type RouteParams } from '@/Store/navigation';
import { createSkipDepositsApplication } from '../depositQueries';

type Order = RouteParams['CreateSkipDepositsApplication']['order'];

/**
 * Only applicationType and note are sent. The customer, the order and the reason are locked and
 * there just to be read.
 */
type Values = { customer?: string; order?: string; applicationType: Choice; note?: string; reason?: string };

/**
 * The order holds a reason for each of the two payments: 'normal' reads depositReason, any other
 * type purchaseDepositReason. A null becomes undefined, as the form's value is optional.
 */
const reasonOf = (order: Order, type: string) =>
  (type === 'normal' ? order.depositReason : order.purchaseDepositReason) ?? undefined;

type Host = { of: Order; isPurchase?: boolean };

/** The payment from which the user came: "normal" is the deposit, any other one is paid before the goods leave. */
const pressed = ({
  depositType,
  isPurchase = false,
}: Host & { depositType: Parameters<typeof enumOptions>[0] }) =>
  enumOptions(depositType)?.find(({ value }) => (value !== 'normal') === isPurchase);

const fields = defineForm<Values>()({
  composeGpl: [depositType, props<Host>()],
  defaults: {
    applicationType: pressed,
    // Works out the type anew through `pressed`, from the same data as the default above, so the
    // two agree. With isPurchase true, 'normal' is passed over and the first other type is taken,
    // and with it purchaseDepositReason. If no type matches, there is no reason either.
    reason: (known) => {
      const type = pressed(known);
      return type && reasonOf(known.of, type.value);
    },
  },
  fields: [
    { name: 'customer', label: '客户', placeholder: '暂无客户', isLocked: () => true },
    { name: 'order', label: '订单', isLocked: () => true },
    {
      name: 'applicationType',
      label: '项目类型',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => plainOptions(getProps('depositType'), enumOptions(getProps('depositType'))),
      // Keeps the reason in step with the type. As the user can't edit that field, nothing typed
      // is overwritten.
      onChange: ({ form, getProps, value }) =>
        form.setFieldsValue({ reason: reasonOf(getProps('of'), value.value) }),
    },
    { name: 'note', label: '备注' },
    { name: 'reason', label: '事由', placeholder: '事由', type: 'note', isLocked: () => true },
  ],
});

/** Asks to let an order go on without the money that is due first. */
export const SkipDepositForm = withData(
  [createSkipDepositsApplication],
  function SkipDepositForm({ createSkipDepositsApplication, route }) {
    const { order, isPurchase } = paramsOf<'CreateSkipDepositsApplication'>(route);
    // The form starts with just the customer and the order number; the type and the reason come
    // from the defaults of the fields.
    const form = useForm<Values>({ customer: order.customer?.name, order: order.orderNumber });
    const sending = useSubmit({
      form,
      send: ({ applicationType, note }) =>
        createSkipDepositsApplication({
          variables: {
            input: {
              orderId: order.id,
              applicationType: applicationType.value as DepositType,
              note: note ?? '',
            },
          },
        }),
      success: '提交成功',
    });
    return (
      <FormScreen
        title={isPurchase ? '创建提货款' : '创建定金'}
        fields={fields}
        host={{ of: order, isPurchase }}
        {...sending}
      />
    );
  },
);
