/*
 * Creates a payable by hand, or hands over to the edit form when the route carries a payableId.
 * moneyForm gets the fields and a `mode`, which reads the route's params to decide which fields to
 * leave out and what to send. The receiver comes from the route's factory or else from the form;
 * the payee comes only from the route.
 */
import type { ColorTag } from '@/Data/generated/graphql';
import {
  amountField,
  colourField,
  dayField,
  debtSign,
  noteField,
  payableTypeField,
  productField,
  reasonField,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { receiverFields, receiverNames, receiverOf } from '@/Forms/money/receiverFields';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { createPayable } from '../queries';
import { EditPayable } from './EditPayable';

/** These the company's server gives to its own bills. */
const ownTypes = ['采购应付', '加工应付', '采购退款'];

/** What is owed by hand, in the company's main currency. */
const NewPayable = moneyForm<'CreatePayable'>()({
  data: [createPayable],
  inHeader: true,
  cards: [
    [
      payableTypeField('款项类型', '请填写款项类型', (type) => !ownTypes.includes(type)),
      ...receiverFields,
      debtSign,
      amountField('应付金额'),
      productField,
      noteField,
      reasonField,
      colourField,
      voucherField,
    ],
    [dayField('debtDate', '交易日期', true), dayField('repayDate', '应付日期')],
  ],
  // A factory in the params settles the receiver, so its fields are left out and receiverOf isn't
  // asked.
  mode: ({ order, sampleId, factoryId }, { createPayable }) => ({
    title: '创建应付记录',
    without: factoryId ? receiverNames : [],
    // `money` is spread first, so a key named below it wins over the same key in it. An order goes
    // before a sample: with both in the params the payee is the order, and with neither no payee
    // is sent.
    send: (values, money) =>
      createPayable({
        variables: {
          input: {
            ...money,
            ...(factoryId ? { receiverType: 'Factory', receiverId: factoryId } : receiverOf(values)),
            ...(order
              ? { payeeType: 'Order', payeeId: order.id }
              : sampleId && { payeeType: 'Sample', payeeId: sampleId }),
            payableTypeId: values.payableTypeId?.value,
            productId: values.product?.value,
            reason: values.reason ?? '',
            colorTag: (values.colorTag?.value ?? null) as ColorTag | null,
            debtAt: formatDate(values.debtDate),
            dueAt: formatDate(values.repayDate),
          },
        },
      }),
    success: '创建成功',
  }),
});

export function PayableForm(screen: Screen) {
  const { payableId } = paramsOf<'CreatePayable'>(screen.route);
  return payableId ? <EditPayable {...screen} title="更新应付记录" /> : <NewPayable {...screen} />;
}
