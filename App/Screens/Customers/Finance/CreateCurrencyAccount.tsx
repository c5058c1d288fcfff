/*
 * Opens an account in a further currency for the customer whose id the route carries. The form
 * loads the currencies as buttons and reuses the shared credit field; on submit the chosen values
 * become one mutation input, and the hook's result is spread into the screen that draws the form.
 */
import { currencyUnits } from '@/Data/enumQueries';
import type { CurrencyUnit } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { enumOptions } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { creditLineField } from '../creditLineField';
import { createCurrencyAccount } from '../queries';

type Values = { currencyUnit: Choice; creditLine?: string };

const CurrencyAccountForm = defineForm<Values>()({
  composeGpl: [currencyUnits],
  fields: [
    {
      name: 'currencyUnit',
      label: '货币单位',
      required: true,
      type: 'buttons',
      // The list is read under the name of the query in composeGpl, so the two have to change
      // together. The unit beside the credit follows the button chosen here and is undefined until
      // then.
      options: ({ getProps }) => enumOptions(getProps('currencyUnits')),
    },
    { ...creditLineField, unit: ({ form }) => form.getFieldValue('currencyUnit')?.label },
  ],
});

/** Lets a customer owe in a further currency. */
export const CreateCurrencyAccount = withData(
  [createCurrencyAccount],
  function CreateCurrencyAccount({ createCurrencyAccount, route }) {
    const { customerId } = paramsOf<'CreateCurrencyAccount'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      send: ({ currencyUnit, creditLine }) => {
        // The field is required, so a currency is there by now and the cast only narrows its type.
        // An empty credit goes out as an explicit null.
        const input = {
          currencyUnit: currencyUnit.value as CurrencyUnit,
          creditLine: floatNumberToFixedInSubmit(creditLine, 2) ?? null,
          customerId,
        };
        return createCurrencyAccount({ variables: { input } });
      },
      success: '更新成功',
    });
    return (
      <FormScreen
        inHeader
        title="创建货币账户"
        action="保存"
        busyTitle="保存中..."
        fields={CurrencyAccountForm}
        {...sending}
      />
    );
  },
);
