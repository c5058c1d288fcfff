import { TextInputField } from '@/Components/Inputs/TextInputField';
import { useDebounced } from '@/Components/useDebounced';
import { currencyUnits } from '@/Data/enumQueries';
import type { CurrencyUnit } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm, type Input } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { enumOptions } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { createCurrencyAccount } from '../queries';

type Values = { currencyUnit: Choice; creditLine?: string };

/** As much of the text as is an amount: no sign, two decimals at most. */
const amountIn = (text = '') => /^(0|[1-9]\d*)(\.\d{1,2})?/.exec(text)?.[0] ?? '';

/** Puts right what was typed once typing has rested. */
function CreditLineField({ unit, ...input }: Input<string | undefined> & { unit?: string }) {
  const correct = useDebounced((text: string) => input.onChange(amountIn(text)), 1000);
  return (
    <TextInputField
      {...input}
      unit={unit}
      keyboardType="numeric"
      onChange={(text) => {
        input.onChange(text);
        correct(text);
      }}
    />
  );
}

const CurrencyAccountForm = defineForm<Values>()({
  composeGpl: [currencyUnits],
  fields: [
    {
      name: 'currencyUnit',
      label: '货币单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('currencyUnits')),
    },
    {
      name: 'creditLine',
      label: '信用额度',
      placeholder: '请填写信用额度',
      render: ({ input, form }) => (
        <CreditLineField {...input} unit={form.getFieldValue('currencyUnit')?.label} />
      ),
    },
  ],
});

/** Lets a customer owe in a further currency. */
export const CreateCurrencyAccount = withData(
  [createCurrencyAccount],
  function CreateCurrencyAccount({ createCurrencyAccount, route }) {
    const { customerId, refetch } = route.params ?? {};
    const form = useForm<Values>();
    const { submit, submitting } = useSubmit({
      form,
      send: ({ currencyUnit, creditLine }) => {
        // Who is quick saves before the field has put itself right.
        const amount = amountIn(creditLine);
        const input = {
          currencyUnit: currencyUnit.value as CurrencyUnit,
          creditLine: amount ? Number(amount) : null,
          customerId,
        };
        return createCurrencyAccount({ variables: { input } });
      },
      success: '更新成功',
      refetch,
      leave: route.key,
    });
    const Fields = createFormElement(form, CurrencyAccountForm);
    return (
      <FormScreen
        inHeader
        title="创建货币账户"
        action="保存"
        busyTitle="保存中..."
        onAction={submit}
        busy={submitting}
      >
        <Fields />
      </FormScreen>
    );
  },
);
