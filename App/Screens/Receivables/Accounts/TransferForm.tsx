/*
 * Records a transfer between two accounts that may be in different currencies. Choosing either
 * account runs renewRate, which keeps, clears or fetches the rate, and the converted amount is
 * worked out from amount and rate whenever it is drawn. On submit the source account's balance is
 * asked for first, then the transfer is sent with the amount in the source's currency.
 */
import { TextInputField } from '@/Components/Inputs/TextInputField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { AccountsQuery } from '@/Data/generated/graphql';
import { type Data, withData } from '@/Data/withData';
import { type Choice, defineForm, type Tools } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import type { Form } from '@/Forms/form';
import { AccountPickerField } from '@/Forms/money/AccountPickerField';
import { wellFormed } from '@/Forms/money/moneyFields';
import { whenOpened } from '@/Forms/queryOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { round } from '@/Utilities/numbers';
import { createAccountTransfer, fetchAccountById } from '../accountQueries';
import { latestExchangeRate } from '../queries';

/**
 * The choice carries the whole account as data, which is where its currency is read from without
 * another request.
 */
type Account = Choice<AccountsQuery['accounts']['nodes'][number]>;
type End = 'fromAccountId' | 'toAccountId';

type Values = {
  fromAccountId: Account;
  toAccountId: Account;
  amount: string;
  /** How much of the target's currency one of the source's is worth. */
  rate?: string;
  /** Only shown. */
  displayAmount?: string;
  reason?: string;
  images?: readonly PictureEntry[];
  transferedAt: Date;
};

type Rates = Data<[typeof latestExchangeRate]>;
/**
 * Names just the tools that the change handler uses, plus the newly chosen account.
 */
type Change = Pick<Tools<Values, object, Rates>, 'form' | 'getProps'> & { value: Account };

const currencyOf = (account: Account | undefined) => account?.data?.currencyUnit;
/**
 * Takes the end first and the form later, so the unit is read from whichever account is chosen at
 * the time of drawing.
 */
const unitOf = (end: End) => (form: Form<Values>) =>
  typeToLabel(form.getFieldValue(end)?.data?.currencyUnitLabel);

/** The rate of two accounts that were chosen before holds for these no longer, unless they are in the same currencies. */
async function renewRate(form: Form<Values>, { latestExchangeRate }: Rates, chosen: Partial<Values>) {
  // This must still be the state before the choice, which is why the new value comes in separately
  // as "chosen". Were the form already updated, both sides of the comparison below would be equal.
  const before = form.getFieldsValue();
  const { fromAccountId: from, toAccountId: to } = { ...before, ...chosen };
  const [currencyUnit, toCurrencyUnit] = [currencyOf(from), currencyOf(to)];
  const isKept =
    currencyUnit === currencyOf(before.fromAccountId) && toCurrencyUnit === currencyOf(before.toAccountId);
  // With the currencies unchanged, a rate that was typed by hand survives. An empty one is looked
  // up again.
  if (isKept && before.rate) return;
  // Two accounts whose currency is unknown are both undefined, and must not pass for the same
  // currency.
  const isSame = !!currencyUnit && currencyUnit === toCurrencyUnit;
  // The old rate goes before the request starts, so it cannot be submitted with the new accounts
  // while the answer is on its way.
  form.setFieldsValue({ rate: isSame ? '1' : undefined });
  if (isSame || !currencyUnit || !toCurrencyUnit) return;
  // A failed request counts as no answer. The rate stays empty, and since it is required the user
  // has to type one.
  const answer = await latestExchangeRate.ask({ currencyUnit, toCurrencyUnit }).catch(() => undefined);
  // Accounts may be chosen again, or a rate typed, while the request runs. A late answer is
  // dropped unless both accounts are still the same choices and the rate is still empty.
  const isMeant =
    form.getFieldValue('fromAccountId') === from &&
    form.getFieldValue('toAccountId') === to &&
    !form.getFieldValue('rate');
  // If no rate is known, '0' is filled in, which the rule of the rate field refuses until the user
  // corrects it.
  if (answer && isMeant) form.setFieldsValue({ rate: String(answer.latestExchangeRate?.exchangeRate ?? 0) });
}

/**
 * The amount is rounded before it is multiplied, as it is when sent. 720 at 0.1389 makes 100.008,
 * shown as 100.01. An empty or unreadable amount or rate gives undefined, and the field then shows
 * its placeholder.
 */
function converted(form: Form<Values>) {
  const [amount, rate] = [form.getFieldValue('amount'), form.getFieldValue('rate')];
  // The amount as it will be booked.
  const value = round(Number(amount), 2) * Number(rate);
  return amount && rate && Number.isFinite(value) ? round(value, 2).toFixed(2) : undefined;
}

/**
 * Both ends differ only in name and label. The const type parameter keeps the name a literal, so
 * it still fits the keys of Values.
 */
const accountEnd = <const N extends End>(name: N, label: string) =>
  ({
    name,
    label,
    placeholder: `请填${label}`,
    required: `请填写${label}`,
    // The handler does not wait for the rate, hence the void. A failed request is already caught
    // inside renewRate.
    onChange: ({ form, getProps, value }: Change) =>
      void renewRate(form, { latestExchangeRate: getProps('latestExchangeRate') }, { [name]: value }),
    render: ({ input }: { input: any }) => <AccountPickerField {...input} />,
  }) as const;

const transferFields = defineForm<Values>()({
  composeGpl: [latestExchangeRate],
  layout: [
    ['fromAccountId', 'toAccountId', 'amount', 'rate', 'displayAmount', 'reason', 'images', 'transferedAt'],
  ],
  fields: [
    accountEnd('fromAccountId', '转出账户'),
    accountEnd('toAccountId', '转入账户'),
    {
      name: 'amount',
      label: '金额',
      required: true,
      type: 'number',
      unit: ({ form }) => unitOf('fromAccountId')(form),
      rules: wellFormed('金额'),
    },
    {
      name: 'rate',
      label: '汇率',
      required: '请填汇率',
      type: 'number',
      rules: [{ check: (rate) => Number(rate) > 0, message: '汇率不允许为 0 或为负数' }],
    },
    {
      name: 'displayAmount',
      label: '换算金额',
      placeholder: '请填写汇率和金额',
      // The value is computed here and not stored in the form, so it follows each change of amount
      // or rate and plays no part in what is sent.
      render: ({ form, input }) => (
        <TextInputField {...input} value={converted(form)} unit={unitOf('toAccountId')(form)} disable />
      ),
    },
    { name: 'reason', label: '原因', placeholder: '请填写备注' },
    { name: 'images', label: '底单', placeholder: '点击上传图片', type: 'pictures' },
    {
      name: 'transferedAt',
      label: '转账日期',
      placeholder: '请选择转账付款日期',
      required: '请填写转账日期',
      type: 'date',
    },
  ],
});

/** Moves money from one of the company's accounts to another. */
export const TransferForm = withData(
  [createAccountTransfer, whenOpened(fetchAccountById)],
  function TransferForm({ createAccountTransfer, account }) {
    const form = useForm<Values>({ transferedAt: new Date() });
    const sending = useSubmit({
      form,
      // Asks for the source account's present balance at submit time. The amount is rounded just
      // as in send, so the check and the booking speak of the same sum.
      takes: async ({ fromAccountId: { value: id, label }, amount }) => {
        const { account: now } = await account.ask({ id });
        const name = `${label} 的余额`;
        return [{ id, name, left: now?.amount, by: round(Number(amount), 2), unit: now?.currencyUnitLabel }];
      },
      // The form holds amount and rate as text, and both become numbers here. The converted amount
      // is left out.
      send: (values) =>
        createAccountTransfer({
          variables: {
            input: {
              fromAccountId: values.fromAccountId.value,
              toAccountId: values.toAccountId.value,
              amount: round(Number(values.amount), 2),
              exchangeRate: Number(values.rate),
              reason: values.reason ?? '',
              images: pictureUploads(values.images),
              transferedAt: formatDate(values.transferedAt),
            },
          },
        }),
      success: '创建成功',
    });
    return (
      <FormScreen
        inHeader
        title="创建转账记录"
        action="保存"
        busyTitle="保存中..."
        fields={transferFields}
        {...sending}
      />
    );
  },
);
