import type { ChannelType, CustomerType } from '@/Data/generated/graphql';
import { propertyInputs } from '@/Forms/customFields/properties';
import type { Choice } from '@/Forms/defineForm';
import { addressInput } from '@/Forms/fields/addressFields';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { amountIn } from '../CreditLineField';
import type { CustomerValues } from './customerFields';

type Properties = Parameters<typeof propertyInputs>[0];
type Held = { tags: readonly unknown[]; visibleEmployees: readonly unknown[] };

const ids = (choices: readonly Choice[] = []) => choices.map(({ value }) => value);

/** What creating and changing a customer have in common. `held` is what the changed record had. */
export function customerInput(values: CustomerValues, properties: Properties, held?: Held) {
  const { name, aliasName, number, phone, landline, email, fax, note, taxInclusive } = values;
  /** An empty list takes away the last one; where there was none, there is nothing to say. */
  const list = (chosen: string[], before: readonly unknown[] = []) =>
    chosen.length || before.length ? chosen : undefined;
  return {
    name,
    aliasName,
    number,
    phone,
    landline,
    email,
    fax,
    note,
    taxInclusive,
    connectorIds: ids(values.connectorIds),
    visibleEmployeeIds: list(ids(values.visibleEmployeeIds), held?.visibleEmployees),
    visibility: values.visibility?.value,
    customerType: values.customerType?.value as CustomerType | undefined,
    level: values.level?.value,
    tags: list(
      (values.tags ?? []).map(({ label }) => label),
      held?.tags,
    ),
    properties: propertyInputs(properties, values),
  };
}

export const newCustomerInput = (values: CustomerValues, properties: Properties) => ({
  ...customerInput(values, properties),
  channel: values.channel?.value as ChannelType | undefined,
  creditLine: floatNumberToFixedInSubmit(amountIn(values.creditLine), 2),
  addresses: values.street ? [{ ...addressInput(values), enAddress: values.enAddress }] : undefined,
});
