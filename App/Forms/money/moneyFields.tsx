import { MemberSelectField } from '@/Components/Members/MemberSelectField';
import { useData } from '@/Data/withData';
import { customersGrouped } from '@/Screens/Customers/queries';
import { fetchPayableTypes } from '@/Screens/Payables/queries';
import { fetchAllProductsSimple } from '@/Screens/Products/queries';
import { fetchFundTypes } from '@/Screens/Receivables/queries';
import { debounce } from '@/Utilities/debounce';
import { deduction, receivableItemDeduction } from '@/Utilities/optionConstants';
import type { Field, Input } from '../defineForm';
import { type Currencies, currencyFields, emptyCurrencyFields } from '../fields/CurrencyField';
import { colorTagField } from '../fields/colorTagField';
import { groupedPeople } from '../queryOptions';
import { namedOption, productOption } from '../recordOptions';
import { accountField } from './AccountPickerField';
import type { Flag, Held, MoneyName, MoneyValues } from './moneyValues';
import { offering } from './offering';

// The fields of all forms that book money. A form picks those that it needs, see `moneyForm.tsx`.

/** What the screen tells its fields. */
export type MoneyHost = Currencies & {
  /** What the company's main currency is called. */
  mainLabel?: string;
  /** What the amounts are in, where the form doesn't let the user choose. */
  currency?: Held;
  /** Fields that show what the caller has settled. */
  fixed?: readonly MoneyName[];
  /** Whose documents are offered: all, unless somebody is named. */
  formParams?: {
    receiverId?: string | null;
    receiverType?: string | null;
    customerId?: string;
    /** What they have to be in, where that is settled, too. */
    currencyUnit?: string;
  };
};

export type MoneyField = Field<MoneyValues, object, MoneyHost>;

/** Keeps the types of a field that stands outside its form. */
export const moneyField = <const F extends MoneyField>(field: F): F => field;

const flags = (yes: string, no: string): readonly [Flag, Flag] => [
  { value: true, label: yes },
  { value: false, label: no },
];

const signField = (options: readonly [Flag, Flag]) =>
  moneyField({
    name: 'amountType',
    label: '操作类型',
    required: '请填写操作类型',
    initialValue: options[0],
    type: 'buttons',
    options,
  });

/** For what is owed. */
export const debtSign = signField(flags('正', '负'));
/** For what is paid. */
export const paymentSign = signField(flags('增加', '减少'));

/** No money is booked in less than a hundredth: further decimals are left out. */
export const inCents = (typed = '') => typed.replace(/(\.\d\d)\d+$/, '$1');

/** Shows what will be booked, once typing has rested. */
const correctCents = debounce(
  (
    form: { setFieldsValue: (values: MoneyValues) => void },
    name: 'debt' | 'deductionAmount',
    typed?: string,
  ) => form.setFieldsValue({ [name]: inCents(typed) }),
  1000,
);

const amountPattern = /^[-+]?\d+(\.\d*)?$/;
/** Refuses what only begins like a number, such as "12,5". */
export const wellFormed = (label: string) => [{ pattern: amountPattern, message: `请填写正确的${label}` }];

/** An amount in the currency of the form. */
export const amountField = (label: string) =>
  moneyField({
    name: 'debt',
    label,
    required: true,
    type: 'number',
    unit: ({ form, getProps }) => (getProps('currency') ?? form.getFieldValue('currencyUnit'))?.label,
    rules: wellFormed(label),
    onChange: ({ form, value }) => correctCents(form, 'debt', value),
  });

/** A currency and its rate, where the company has several. The main one is chosen at first. */
export const chosenCurrency = [
  moneyField(currencyFields.currencyUnit),
  moneyField({ ...currencyFields.exchangeRate, required: '请填写对主货币汇率' }),
] as const;

/** The same where the user has to say which it is. */
export const askedCurrency = [
  moneyField(emptyCurrencyFields.currencyUnit),
  moneyField({
    ...emptyCurrencyFields.exchangeRate,
    required: '请填写对主货币汇率',
    unit: ({ form, getProps }) => {
      const chosen = form.getFieldValue('currencyUnit');
      return chosen ? `${chosen.label} 兑 ${getProps('mainLabel') ?? ''}` : undefined;
    },
  }),
] as const;

/** The rate alone, for money that has its currency already. */
export const agreedRate = moneyField({
  ...currencyFields.exchangeRate,
  required: false,
  showIf: ({ getProps }) => getProps('multiCurrency'),
});

const isDeduction = ({ form }: { form: { getFieldValue: (name: 'deduction') => Flag | undefined } }) =>
  !!form.getFieldValue('deduction')?.value;

export const receiptKind = moneyField({
  name: 'deduction',
  label: '回款类型',
  required: '请填写回款类型',
  initialValue: receivableItemDeduction[0],
  type: 'buttons',
  options: receivableItemDeduction,
});

export const paymentKind = moneyField({
  name: 'deduction',
  label: '付款类型',
  required: '请填写付款类型',
  initialValue: deduction[0],
  type: 'buttons',
  options: deduction,
});

const [more, less] = flags('增加', '减少');

/** What is deducted together with a receipt: by default it lowers the debt. */
export const deductedToo = [
  moneyField({
    name: 'deductionAmountType',
    label: '抵扣操作类型',
    initialValue: less,
    type: 'buttons',
    options: [more, less],
    showIf: (tools) => !isDeduction(tools),
  }),
  moneyField({
    name: 'deductionAmount',
    label: '抵扣金额',
    type: 'number',
    unit: ({ getProps }) => getProps('currency')?.label,
    rules: wellFormed('抵扣金额'),
    onChange: ({ form, value }) => correctCents(form, 'deductionAmount', value),
    showIf: (tools) => !isDeduction(tools),
  }),
] as const;

/** No account has to do with a deduction. */
export const moneyAccount = moneyField({ ...accountField, showIf: (tools) => !isDeduction(tools) });

type Drawn<T> = { input: Input<T>; getProps: (name: 'fixed') => readonly string[] | undefined };

function CustomerField({ input, isFixed }: { input: Input<Held>; isFixed?: boolean }) {
  const { customersGrouped: list } = useData([customersGrouped], {});
  return (
    <MemberSelectField
      {...input}
      {...groupedPeople(list, 'customersGrouped')}
      disabled={isFixed}
      needClear={!isFixed}
    />
  );
}

export const customerField = moneyField({
  name: 'customer',
  label: '客户',
  placeholder: '请选择客户',
  required: true,
  // Whether his prices include tax, holds for what he owes, too.
  onChange: ({ form, value }) => form.setFieldsValue({ taxInclusive: !!value?.data?.tax_inclusive }),
  render: ({ input, getProps }: Drawn<Held>) => (
    <CustomerField input={input} isFixed={getProps('fixed')?.includes('customer')} />
  ),
});

/** These two the company's server gives to its own bills. */
const isOwnKind = ({ name }: { name: string }) => name === '货款' || name === '退货退款';

/** What the money is for, as the company calls it. */
export const payableTypeField = (label: string, placeholder: string, isOffered?: (type: string) => boolean) =>
  moneyField({
    name: 'payableTypeId',
    label,
    placeholder,
    render: offering({
      from: fetchPayableTypes,
      place: 'payableTypes',
      option: namedOption,
      isOffered: isOffered && (({ name }) => isOffered(name)),
    }),
  });

export const fundTypeField = moneyField({
  name: 'fundTypeId',
  label: '款项类型',
  placeholder: '请填写款项类型',
  render: offering({
    from: fetchFundTypes,
    place: 'fundTypes',
    option: namedOption,
    search: 'nameCont',
    props: { internTrue: false },
    isOffered: (type) => !isOwnKind(type),
  }),
});

export const productField = moneyField({
  name: 'product',
  label: '货号或品名',
  placeholder: '请选择货号或品名',
  render: offering({
    from: fetchAllProductsSimple,
    place: 'products',
    option: productOption,
    search: 'nameOrTitleCont',
    props: { productsPerPage: 50 },
  }),
});

export const colourField = moneyField(colorTagField);
export const noteField = moneyField({ name: 'note', label: '备注' });
export const reasonField = moneyField({ name: 'reason', label: '事由' });
export const voucherField = moneyField({
  name: 'images',
  label: '底单',
  placeholder: '点击上传图片',
  type: 'pictures',
});

/** A day on which money moves or is due. */
export const dayField = <
  const N extends 'receivedAt' | 'payedAt' | 'balanceAt' | 'debtDate' | 'repayDate' | 'settledAt',
>(
  name: N,
  label: string,
  required?: boolean | string,
  type: 'date' | 'datetime' = 'date',
) => moneyField({ name, label, required, type } as MoneyField);
