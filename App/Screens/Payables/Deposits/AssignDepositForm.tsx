/*
 * Builds two forms that give part of a deposit to a document; they differ only in the document
 * fields they are given. The deposit comes from the route's params, the sum and the document from
 * the form. documentOf turns the document fields into a type and an id, which `check` looks at and
 * `send` passes on.
 */
import { amountField, type MoneyField } from '@/Forms/money/moneyFields';
import { moneyForm } from '@/Forms/money/moneyForm';
import { whenOpened } from '@/Forms/queryOptions';
import { unitOption } from '@/Forms/recordOptions';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { assignDeposit, fetchDeposits } from '../depositQueries';
import { boughtDocuments, documentOf, holdTypeField, orderField } from './depositFields';

/** Gives a part of a deposit to a document. */
const assignment = (...documents: MoneyField[]) =>
  moneyForm<'AssignDeposit'>()({
    data: [assignDeposit, whenOpened(fetchDeposits)],
    action: '提交',
    cards: [[amountField('定金金额'), ...documents]],
    mode: (
      { id, amount, depositAmount, currencyUnitLabel, customer, receiverId, receiverType },
      { assignDeposit, deposits },
    ) => ({
      title: '分配定金',
      currency: unitOption(currencyUnitLabel),
      seen: amount,
      // Asks for up to 100 deposits of the same customer and original sum, then finds this one by
      // its id. For a deposit of 1000 with 400 left it asks with 1000 and gives 400 as `left`. If
      // the deposit isn't among the answers, the result is undefined.
      takes: async () => {
        const customerIds = customer && [customer.id];
        const alike = await deposits.ask({ customerIds, amount: depositAmount, perPage: 100 });
        const deposit = alike.deposits.nodes.find((each) => each.id === id);
        return deposit && { name: '未分配金额', left: deposit.amount, unit: currencyUnitLabel };
      },
      start: { debt: amount ? numberText(amount) : undefined },
      formParams: {
        receiverId,
        receiverType,
        customerId: customer?.id,
        currencyUnit: currencyUnitLabel?.name,
      },
      // The `!` on depositableId in `send` relies on this having refused a form without a
      // document.
      check: (values) => (documentOf(values).depositableId ? undefined : '请填写关联单号'),
      send: (values, { amount }) => {
        const { depositableType, depositableId } = documentOf(values);
        return assignDeposit({
          variables: {
            input: { id, depositableType, depositableId: depositableId!, amount: floatNumberToFixed(amount) },
          },
        });
      },
      success: '提交成功',
    }),
  });

/** What a customer paid goes to his orders. */
export const AssignReceivedDeposit = assignment(holdTypeField('Order'), orderField);

/** What the company paid. */
export const AssignPaidDeposit = assignment(
  holdTypeField('RawClothsReception', 'Production', 'Reception', 'Sample'),
  ...boughtDocuments('rawClothNameCont'),
);
