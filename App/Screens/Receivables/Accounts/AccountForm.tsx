/*
 * Opens a new account or edits the texts of one that the route carries, and the presence of that
 * account decides everything else. A new account gets currency, rate and opening balance fields,
 * and is sent whole through createAccount. An existing one shows just its four texts, and only
 * what changed goes to updateAccount. The host values given to FormScreen are what the showIf
 * conditions of the fields read back through getProps.
 */
import type { AccountQuery, CurrencyUnit } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { type Currencies, emptyCurrencyFields } from '@/Forms/fields/CurrencyField';
import { inCents } from '@/Forms/money/moneyFields';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { createAccount, fetchAccountById, updateAccount } from '../accountQueries';

type Values = {
  name?: string;
  accountName?: string;
  bankName?: string;
  number?: string;
  currencyUnit?: Choice | null;
  exchangeRate?: string;
  initialAmount?: string;
};

/**
 * Serves as a showIf condition by itself and as the first half of the two currency conditions, so
 * a currency can be chosen only while the account is being opened.
 */
const isNew = ({ getProps }: { getProps: (name: 'isNew') => boolean }) => getProps('isNew');

const accountFields = defineForm<Values>()({
  composeGpl: [props<Currencies & { isNew: boolean }>()],
  fields: [
    { name: 'name', label: '账户名称', required: true },
    { name: 'accountName', label: '开户名' },
    { name: 'bankName', label: '开户行' },
    { name: 'number', label: '账号' },
    {
      ...emptyCurrencyFields.currencyUnit,
      // The spread brings its own showIf, which this one replaces, so the original has to be
      // called again here or its condition would be lost.
      showIf: (tools) => isNew(tools) && emptyCurrencyFields.currencyUnit.showIf(tools),
    },
    {
      ...emptyCurrencyFields.exchangeRate,
      // The server keeps none for an account.
      isSent: false,
      showIf: (tools) => isNew(tools) && emptyCurrencyFields.exchangeRate.showIf(tools),
    },
    { name: 'initialAmount', label: '期初余额', type: 'number', showIf: isNew },
  ],
});

type Texts = { [name in 'name' | 'accountName' | 'bankName' | 'number']?: string | null };

/**
 * Turns null and missing texts into empty strings. Start values and changes both pass through it,
 * so a text the server holds as null does not count as changed when its field is left empty.
 */
const textsOf = ({ name, accountName, bankName, number }: Texts) => ({
  name: name ?? '',
  accountName: accountName ?? '',
  bankName: bankName ?? '',
  number: number ?? '',
});

/** Opens an account with what lies in it, or corrects how one is called. */
export const AccountForm = withData(
  [fetchAccountById, fetchCurrencySetting, createAccount, updateAccount],
  function AccountForm({ account: query, currencySetting, createAccount, updateAccount, route }) {
    const { account: opened } = paramsOf<'CreateAccount'>(route);
    const mainCurrency = currencySetting.mainCurrencyUnit?.val;
    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    // The query is spread last, so the account it brings takes the place of the one from the
    // route.
    const form = useEditForm<Values, AccountQuery>(
      // A new one waits for the currencies that it may be in.
      opened ? { account: opened, ...query } : { refetch: null },
      ({ account }) => (opened ? account && textsOf(account) : mainCurrency && {}),
    );
    const sending = useSubmit({
      form,
      send: async (values) => {
        if (opened) {
          const changes = form.changes(values, textsOf);
          // Id and currency go along with every update, even though no field shows them. Renaming
          // a dollar account sends its id, 'usd' and the new name.
          await updateAccount({
            variables: { input: { id: opened.id, currencyUnit: opened.currencyUnit, ...changes } },
          });
          return;
        }
        // Without a chosen currency the main one is used. An opening balance left empty is sent as
        // null, not as 0.
        const input = {
          ...textsOf(values),
          currencyUnit: (values.currencyUnit?.value ?? mainCurrency) as CurrencyUnit,
          initialAmount: values.initialAmount ? Number(inCents(values.initialAmount)) : null,
        };
        await createAccount({ variables: { input } });
      },
      success: '创建成功',
      failure: '创建失败',
    });
    const title = opened ? '编辑账户' : '创建账户';
    return (
      <FormScreen
        title={title}
        action={title}
        fields={accountFields}
        host={{ isNew: !opened, multiCurrency, mainCurrency }}
        query={opened ? query : currencySetting}
        {...sending}
      />
    );
  },
);
