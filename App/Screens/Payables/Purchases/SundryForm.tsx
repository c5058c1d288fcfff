/*
 * Serves both creating and editing an extra cost of a purchase, on one route. `SundryForm` looks
 * at the route parameters: with an existing item it shows the shared payable editor, otherwise the
 * creation form defined here. That form takes its payee from the purchase and sends the result
 * through `createPayable`.
 */
import { notNegative } from '@/Forms/fields/notNegative';
import {
  amountField,
  chosenCurrency,
  dayField,
  moneyField,
  noteField,
  payableTypeField,
  productField,
  reasonField,
  voucherField,
} from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { EditPayable } from '../Bills/EditPayable';
import { createPayable } from '../queries';

/** What a purchase costs beside its goods. */
const NewSundry = moneyForm<'CreatePayOthers'>()({
  data: [createPayable],
  inHeader: true,
  cards: [
    [
      moneyField({ name: 'shipperName', label: '收款方', placeholder: '收款方', isLocked: () => true }),
      payableTypeField('应付类型', '请选择收应付类型'),
      moneyField({ ...amountField('应付总额'), rules: [notNegative('应付总额')] }),
      productField,
      ...chosenCurrency,
    ],
    [
      dayField('debtDate', '交易日期', true, 'datetime'),
      dayField('repayDate', '应付日期', false, 'datetime'),
    ],
    [
      moneyField({ ...reasonField, type: 'note' }),
      moneyField({ ...noteField, type: 'note' }),
      moneyField({ ...voucherField, label: '图片', maxFiles: 5 }),
    ],
  ],
  // The payee's name is filled in from the purchase and its field is locked, so it is for display;
  // the payee that is sent comes from the purchase's shipper fields.
  mode: ({ rawClothsReception: purchase }, { createPayable }) => ({
    title: '创建应付杂费',
    start: { shipperName: purchase.shipperName ?? '' },
    // `money` is spread first so that the fields after it win, among them the amount passed
    // through `floatNumberToFixed`. `payeeType` and `payeeId` tie the cost to this purchase, and
    // `isSundry` marks it as an extra cost. A missing shipper type or id is sent as an empty
    // string, while an unchosen product stays undefined.
    send: (values, money) =>
      createPayable({
        variables: {
          input: {
            ...money,
            amount: floatNumberToFixed(money.amount),
            receiverType: purchase.shipperType ?? '',
            receiverId: purchase.shipperId ?? '',
            payeeType: 'RawClothsReception',
            payeeId: purchase.id,
            isSundry: true,
            payableTypeId: values.payableTypeId?.value,
            productId: values.product?.value,
            reason: values.reason ?? '',
            debtAt: formatTime(values.debtDate),
            dueAt: formatTime(values.repayDate),
          },
        },
      }),
    success: '创建成功',
  }),
});

export function SundryForm(screen: Screen) {
  const { item } = paramsOf<'CreatePayOthers'>(screen.route);
  return item ? <EditPayable {...screen} title="更新应付杂费" isSundry /> : <NewSundry {...screen} />;
}
