/*
 * Builds the screen on which an employee claims back an expense, as two cards of fields and one
 * `createPayable` call. The employee comes in with the navigation parameters and not from a field,
 * so the payable is owed to whoever the opening screen named. `repay: true` is what sets such a
 * payable apart in the input.
 */
import {
  amountField,
  askedCurrency,
  dayField,
  moneyField,
  payableTypeField,
  reasonField,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { valuesIn } from '@/Forms/recordOptions';
import { formatDate } from '@/Utilities/dates';
import { orderField } from '../Deposits/depositFields';
import { createPayable } from '../queries';

/** Claims back what somebody laid out for the company; it has to be approved. */
export const ReimbursementForm = moneyForm<'CreateRepayPayable'>()({
  data: [createPayable],
  inHeader: true,
  busyTitle: '保存中……',
  cards: [
    [
      payableTypeField('报销类型', '请选择报销类型'),
      moneyField({ ...orderField, showIf: undefined }),
      ...askedCurrency,
      amountField('报销金额'),
      moneyField({ ...reasonField, label: '原因' }),
      moneyField({ name: 'noticerIds', label: '抄送人', type: 'people' }),
      moneyField({ ...voucherField, label: '附件' }),
    ],
    [dayField('debtDate', '报销日期', true)],
  ],
  mode: ({ employeeId }, { createPayable }) => ({
    title: '创建报销记录',
    // The second argument holds the amount, currency, rate and images as the form has prepared
    // them; the other fields are read from `values`. An empty image list becomes `undefined`, so
    // that no empty list is sent.
    send: (values, { amount, currencyUnit, exchangeRate, images }) =>
      createPayable({
        variables: {
          input: {
            receiverType: 'Employee',
            receiverId: employeeId,
            repay: true,
            payableTypeId: values.payableTypeId?.value,
            payeeType: 'Order',
            payeeId: values.orderId?.value,
            amount,
            currencyUnit,
            exchangeRate,
            reason: values.reason ?? '',
            noticerIds: valuesIn(values.noticerIds),
            images: images.length ? images : undefined,
            debtAt: formatDate(values.debtDate),
          },
        },
      }),
    success: '更新成功',
  }),
});
