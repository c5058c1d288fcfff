import { type ComponentType, useState } from 'react';
import { currencyUnits } from '@/Data/enumQueries';
import type { CurrencyUnit } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import type { Upload } from '@/Data/Upload';
import { type Data, type Wrapper, withData } from '@/Data/withData';
import type { Screen } from '@/Store/nav';
import { paramsOf, type RouteName, type RouteParams } from '@/Store/navigation';
import type { Label } from '@/Utilities/labels';
import type { Amount } from '@/Utilities/money';
import { getExchangeRate, type Numeric } from '@/Utilities/numbers';
import { createFormElement } from '../createFormElement';
import { type Choice, defineForm } from '../defineForm';
import { FormScreen } from '../FormScreen';
import { useNewChoices } from '../fields/newChoices';
import { pictureUploads } from '../fields/pictures';
import { enumOptions } from '../recordOptions';
import type { Take } from '../takes';
import { useEditForm } from '../useForm';
import { useSubmit } from '../useSubmit';
import { inCents, type MoneyField, type MoneyHost, paymentSign } from './moneyFields';
import type { MoneyName, MoneyValues } from './moneyValues';

// Every screen that books money is one call: cards of fields from `moneyFields.tsx`, and a function from what the route was
// opened with to what the screen does then.
//
//   export const RefundRecordForm = moneyForm<'CreateReceivableItemFromRefund'>()({
//     data: [createReceivableItem],
//     cards: [[paymentSign, ...askedCurrency, amountField('退款金额'), moneyAccount, noteField], [dayField('receivedAt', '退款日期')]],
//     mode: ({ refundId, customerId }, { createReceivableItem }) => ({
//       title: '创建退款记录',
//       success: '退款成功',
//       send: ({ receivedAt }, money) =>
//         createReceivableItem({ variables: { input: { ...money, refundId, customerId, deduction: true } } }),
//     }),
//   });
//
// Nothing can be sent before the company's currencies and the record that the money belongs to are known.

/** What the input of every such change has. */
export type Money = {
  /** With its sign. */
  amount: number;
  currencyUnit: CurrencyUnit;
  exchangeRate?: number;
  accountId?: string;
  note: string;
  images: Upload[];
};

type Query = { loading: boolean; error?: Error; refetch: () => unknown };

type Mode = {
  title: string;
  /** The fields that this form has no use for. */
  without?: readonly MoneyName[];
  /** What the caller has settled, and the user can't change. */
  fixed?: readonly MoneyName[];
  start?: MoneyValues;
  /** What the money is in, where the record that it belongs to says so: null while that is on its way. */
  currency?: Choice | null;
  /** What the currency waits for: the bills that are paid. */
  waitsFor?: Query;
  /** What the money is taken from: what is open on a bill, unless it is named. The whole amount, unless told otherwise. */
  takes?: (values: MoneyValues, money: Money) => Promise<Open | undefined>;
  /** How much of that was left as the user has seen it. */
  seen?: Numeric;
  /** Whose documents the form offers, where that is settled. */
  formParams?: MoneyHost['formParams'];
  /** What to mind here. */
  notice?: string;
  check?: (values: MoneyValues) => string | undefined;
  send: (values: MoneyValues, money: Money) => Promise<unknown>;
  success: string;
  /** In place of the server's words. */
  failure?: string;
  /** What the caller does once it is booked. */
  booked?: () => void;
};

type Open = Pick<Take, 'left' | 'unit'> & Partial<Take>;

/** Whoever owes 440.8 pays 441. */
const roundedUp = 1;

/** What is open on several bills. Nobody books in several currencies at once. */
export const openIn = ([first]: readonly Amount[] = []) => ({
  left: first?.value ?? 0,
  unit: first?.currencyUnitLabel,
  more: roundedUp,
});

type Bill = { remainderAmount: number; currencyUnitLabel: Label };
export const openOn = (bill: Bill | null | undefined): Open | undefined =>
  bill ? { left: bill.remainderAmount, unit: bill.currencyUnitLabel, more: roundedUp } : undefined;

type Described<P, W extends readonly Wrapper[]> = {
  data: W;
  cards: readonly (readonly MoneyField[])[];
  mode: (params: P, data: Data<W>) => Mode;
  /** "保存", unless told otherwise. */
  action?: string;
  /** What it says while that is being sent. */
  busyTitle?: string;
  /** At the end of the header, as most have it; else it is a button at the foot. */
  inHeader?: boolean;
};

/** What goes back is taken from a credit. */
const paidBack = ({ left, by, seen, ...take }: Take): Take => ({
  ...take,
  name: '待退金额',
  left: -Number(left),
  by: -Number(by),
  seen: -Number(seen),
});

/** The amount as it counts: a sign that was typed does so, too. */
export const signed = (typed: string | undefined, isPositive = true) =>
  Number(inCents(typed)) * (isPositive ? 1 : -1) || 0;

export const moneyForm =
  <N extends RouteName>() =>
  <const W extends readonly Wrapper[]>(
    about: Described<RouteParams[N], W>,
  ): ComponentType<Partial<Screen>> => {
    const fields = about.cards.flat();
    const definition = defineForm<MoneyValues>()({
      layout: about.cards.map((card) => card.map(({ name }) => name)),
      fields: fields as never,
    });

    function MoneyForm({
      route,
      currencySetting,
      currencyUnits: units,
      ...data
    }: Data<[typeof fetchCurrencySetting, typeof currencyUnits]> & Screen) {
      const params = paramsOf<N>(route);
      const mode = about.mode(params as RouteParams[N], data as never);
      /** Dates start with the day on which the form was opened, unless its mode says otherwise. */
      const [days] = useState(() => {
        const today = new Date();
        return Object.fromEntries(
          fields.flatMap(({ type, name }) => (type?.startsWith('date') ? [[name, today]] : [])),
        );
      });
      const multiCurrency = !!currencySetting.multiCurrency?.flag;
      const mainCurrency = currencySetting.mainCurrencyUnit?.val ?? 'rmb';
      const main = enumOptions(units)?.find(({ value }) => value === mainCurrency);
      const without = mode.without ?? [];
      const isChosen =
        multiCurrency && fields.some(({ name }) => name === 'currencyUnit' && !without.includes(name));
      const currency = mode.currency ?? (isChosen ? undefined : main);

      /** As it was when the user began: what has loaded anew since, he hasn't reckoned with. */
      const [began] = useState<Pick<Take, 'seen'>>({});
      began.seen ??= mode.seen;

      /** More was paid on a bill than is owed, or goods came back: so the money goes back, until nothing is left of that. */
      const isCredit = !!mode.waitsFor && Number(began.seen) < 0;

      // A company whose settings are still on their way would be taken for one with a single currency.
      const isReady = !!currencySetting.mainCurrencyUnit && !!main && mode.currency !== null;
      const form = useEditForm<MoneyValues, { start: MoneyValues }>(
        {
          start: isReady
            ? { ...days, ...(isCredit && { amountType: paymentSign.options[1] }), ...mode.start }
            : undefined,
          refetch: null,
        },
        ({ start }) => start,
      );

      /** Of a credit, 减少 is chosen already: who types "-382.2" as the bill shows it doesn't mean the contrary. */
      const amountOf = ({ debt, amountType }: MoneyValues) =>
        isCredit && !amountType?.value ? -Math.abs(signed(debt)) : signed(debt, amountType?.value);

      const moneyOf = (values: MoneyValues): Money => ({
        amount: amountOf(values),
        currencyUnit: (currency?.value ?? values.currencyUnit?.value ?? mainCurrency) as CurrencyUnit,
        exchangeRate: isChosen ? getExchangeRate(values.exchangeRate) : undefined,
        accountId: values.account?.value,
        note: values.note ?? '',
        images: pictureUploads(values.images),
      });
      const { resolveLogistics } = useNewChoices();
      /** A carrier whose name was typed is made first, and stands in the field from then on. */
      const withCarrier = async (values: MoneyValues) => {
        let { LogisticsCompany: carrier } = values;
        await resolveLogistics({ logisticsCompanyId: carrier }, ({ logisticsCompanyId }) => {
          carrier = logisticsCompanyId;
          form.setFieldsValue({ LogisticsCompany: carrier });
        });
        return { ...values, LogisticsCompany: carrier };
      };
      const sending = useSubmit({
        form,
        check: mode.check,
        takes: async (values) => {
          const money = moneyOf(values);
          const open = await mode.takes?.(values, money);
          if (!open) return [];
          const take = { id: 'money', name: '剩余金额', by: money.amount, ...began, ...open };
          return [isCredit && Number(take.by) < 0 ? paidBack(take) : take];
        },
        send: async (values) => mode.send(await withCarrier(values), moneyOf(values)),
        success: mode.success,
        failure: mode.failure,
        callback: () => mode.booked?.(),
      });

      const Fields = createFormElement(form, definition) as ComponentType<
        MoneyHost & { hidden: readonly string[] }
      >;
      const missing = [currencySetting, units, mode.waitsFor].find((query) => query?.error ?? query?.loading);
      return (
        <FormScreen
          title={mode.title}
          action={about.action ?? '保存'}
          busyTitle={about.busyTitle ?? (about.action ? '提交中...' : '保存中...')}
          inHeader={about.inHeader}
          notice={mode.notice}
          // Of a bill that is gone, its query says so.
          query={missing ?? mode.waitsFor}
          {...sending}
        >
          <Fields
            hidden={without}
            fixed={mode.fixed}
            formParams={mode.formParams}
            currency={currency}
            multiCurrency={multiCurrency}
            mainCurrency={mainCurrency}
            mainLabel={main?.label}
          />
        </FormScreen>
      );
    }

    return withData([...about.data, fetchCurrencySetting, currencyUnits], MoneyForm as never) as never;
  };
