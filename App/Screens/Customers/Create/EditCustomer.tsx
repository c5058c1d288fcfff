/*
 * Edits a stored customer that the route hands over. `valuesOf` turns the record into form values,
 * and on sending, `form.changes` works out with `inputOf` what goes to `updateCustomer` beside the
 * id. The company's own properties bring further fields, which are read, shown and sent along with
 * the fixed ones. Beside the form, `DuplicateWarning` watches the name.
 */
import { useMemo } from 'react';
import type { CustomerFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { propertyValues } from '@/Forms/customFields/properties';
import { FormScreen } from '@/Forms/FormScreen';
import { namedOption, unitOption } from '@/Forms/recordOptions';
import { type Known, useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { customerLevel, customerVisibility } from '@/Utilities/optionConstants';
import { billingIntervalPermission, customerProperties, fetchCustomerById, updateCustomer } from '../queries';
import { type CustomerValues, customerFields, onlyForNew } from './customerFields';
import { customerInput } from './customerInput';
import { DuplicateWarning } from './DuplicateWarning';

/**
 * The own properties are spread first, so a fixed field wins over one of the same name. Level and
 * visibility are looked up among the options, and a value that isn't there leaves the field
 * undefined. The interval becomes text, 30 turning into '30', and is made a number again on
 * sending.
 */
const valuesOf = (customer: CustomerFragment): Known<CustomerValues> => ({
  ...propertyValues(customer.properties),
  name: customer.name,
  aliasName: customer.aliasName,
  number: customer.number,
  phone: customer.phone,
  landline: customer.landline,
  email: customer.email,
  fax: customer.fax,
  note: customer.note,
  taxInclusive: customer.taxInclusive,
  connectorIds: customer.connectors.map(namedOption),
  visibleEmployeeIds: customer.visibleEmployees.map(namedOption),
  tags: customer.tags.map(namedOption),
  customerType: customer.customerTypeLabel && unitOption(customer.customerTypeLabel),
  level: customerLevel.find(({ value }) => value === customer.level),
  visibility: customerVisibility.find(({ value }) => value === customer.visibilityLabel?.name),
  billingInterval: customer.billingInterval?.toString(),
});

/** The customer's own data; addresses, contacts and accounts are changed where the detail shows them. */
export const EditCustomer = withData(
  [updateCustomer, customerProperties, billingIntervalPermission, fetchCustomerById],
  function EditCustomer({ updateCustomer, customer: stored, route, ...settings }) {
    const customer = paramsOf<'CreateCustomer'>(route).customer!;
    // The form starts from the record in the route; `refetch` asks for the same customer by his
    // id.
    const form = useEditForm<CustomerValues, { customer: CustomerFragment | null }>(
      { customer, refetch: () => stored.ask({ id: customer.id }) },
      (held) => held.customer && valuesOf(held.customer),
    );
    const properties = settings.customerProperties.properties?.nodes;
    // Memoized so that the list of fields stays the same object until the properties change.
    // Without properties it is undefined, and only the fixed fields are shown.
    const ownFields = useMemo(() => properties?.map(getSimpleInputFormField), [properties]);
    const maySetDebtDays = isPermitted(settings.billingIntervalPermission, 'update_billing_interval');

    const { submit, submitting } = useSubmit({
      form,
      record: `客户 ${customer.name}`,
      send: (values) => {
        // Defined in here because it needs the loaded properties. '45' becomes 45, but an emptied
        // interval becomes undefined, since `Number('')` would make it 0 days.
        const inputOf = (held: Partial<CustomerValues>) => ({
          ...customerInput(held, properties),
          billingInterval: held.billingInterval ? Number(held.billingInterval) : undefined,
        });
        const changes = form.changes(values, inputOf);
        return updateCustomer({ variables: { input: { id: customer.id, ...changes } } });
      },
      success: '更新成功',
    });

    // The fields that belong to a new customer alone are hidden in either case; the interval joins
    // them if the user may not set it. The customer's own id goes to the warning so that his
    // present name isn't reported as taken.
    const Fields = createFormElement(form, customerFields);
    return (
      <>
        <FormScreen title="编辑客户" submit={submit} submitting={submitting}>
          <Fields
            fields={ownFields}
            hidden={maySetDebtDays ? onlyForNew : [...onlyForNew, 'billingInterval']}
          />
        </FormScreen>
        <DuplicateWarning form={form} own={customer.id} submitting={submitting} />
      </>
    );
  },
);
