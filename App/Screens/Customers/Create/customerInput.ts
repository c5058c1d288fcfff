import type { ChannelType, CustomerType } from '@/Data/generated/graphql';
import { propertyInputs } from '@/Forms/customFields/properties';
import { addressInput } from '@/Forms/fields/addressFields';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import { amountIn } from '../CreditLineField';
import type { CustomerValues } from './customerFields';

type Properties = Parameters<typeof propertyInputs>[0];
type Held = { tags: readonly unknown[]; visibleEmployees: readonly unknown[] };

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
    connectorIds: valuesIn(values.connectorIds),
    visibleEmployeeIds: list(valuesIn(values.visibleEmployeeIds), held?.visibleEmployees),
    visibility: values.visibility?.value,
    customerType: values.customerType?.value as CustomerType | undefined,
    level: values.level?.value,
    tags: list(labelsIn(values.tags), held?.tags),
    properties: propertyInputs(properties, values),
  };
}

export const newCustomerInput = (values: CustomerValues, properties: Properties) => ({
  ...customerInput(values, properties),
  channel: values.channel?.value as ChannelType | undefined,
  creditLine: floatNumberToFixedInSubmit(amountIn(values.creditLine), 2),
  addresses: values.street ? [{ ...addressInput(values), enAddress: values.enAddress }] : undefined,
});
