/*
 * Turns the values of the customer form into mutation input. customerInput builds the part that
 * creation and change share, reducing choices to their values and tags to their labels;
 * newCustomerInput starts from that and adds what only a creation carries: channel, credit line
 * and first address.
 */
import type { ChannelType, CustomerType } from '@/Data/generated/graphql';
import { propertyInputs } from '@/Forms/customFields/properties';
import { addressInput } from '@/Forms/fields/addressFields';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import { floatNumberToFixedInSubmit } from '@/Utilities/numbers';
import type { CustomerValues } from './customerFields';

type Properties = Parameters<typeof propertyInputs>[0];

/** What creating and changing a customer have in common. */
export function customerInput(values: Partial<CustomerValues>, properties: Properties) {
  // These go out just as the form holds them; a key missing from the partial values stays
  // undefined.
  const { name, aliasName, number, phone, landline, email, fax, note, taxInclusive } = values;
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
    visibleEmployeeIds: valuesIn(values.visibleEmployeeIds),
    visibility: values.visibility?.value,
    customerType: values.customerType?.value as CustomerType | undefined,
    level: values.level?.value,
    tags: labelsIn(values.tags),
    properties: propertyInputs(properties, values),
  };
}

/** Where nobody was chosen, there is nothing to say. */
const unlessEmpty = (list: string[]) => (list.length ? list : undefined);

/**
 * Takes the two lists out of the shared input to put them back only when filled: no chosen tags
 * give undefined here, whereas customerInput itself yields the empty list.
 */
export function newCustomerInput(values: CustomerValues, properties: Properties) {
  const { visibleEmployeeIds, tags, ...input } = customerInput(values, properties);
  const address = { ...addressInput(values), enAddress: values.enAddress };
  return {
    ...input,
    name: values.name,
    visibleEmployeeIds: unlessEmpty(visibleEmployeeIds),
    tags: unlessEmpty(tags),
    channel: values.channel?.value as ChannelType | undefined,
    creditLine: floatNumberToFixedInSubmit(values.creditLine, 2),
    addresses: values.street ? [address] : undefined,
  };
}
