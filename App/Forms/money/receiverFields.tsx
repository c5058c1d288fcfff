/*
 * Lets the user name a payee in two steps, first the kind and then one of that kind, and reads the
 * answer back from the form's values. The kind is held under `receiverType`, and each further
 * field bears the name of one kind and shows only while that kind is chosen. Since field names and
 * kinds are the same strings, `receiverOf` uses the kind as the key to the chosen record. A kind
 * that is offered without a field of its name would leave nothing to pick, and `receiverOf` would
 * throw on it.
 */
import { SelectField } from '@/Components/Pickers/SelectField';
import { fetchPayableReceiverTypes } from '@/Data/enumQueries';
import type { PayableReceiverType } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { fetchRelevance } from '@/Screens/Customers/queries';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { departments } from '@/Screens/Staff/queries';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';
import type { Choice, Input } from '../defineForm';
import { logisticsCompanyField } from '../fields/newChoices';
import { plainOptions, whenOpened } from '../queryOptions';
import { enumOptions, namedOption } from '../recordOptions';
import { moneyField } from './moneyFields';
import type { MoneyName, MoneyValues } from './moneyValues';
import { offering } from './offering';

// Whom the company pays: the kind first, then one of that kind. The field of each kind bears its name.

type Held = Choice | null | undefined;
type Drawn = { input: Input<Held> };

function ReceiverTypeField({ input }: Drawn) {
  const { payableReceiverTypes: types } = useData([whenOpened(fetchPayableReceiverTypes)], {});
  // What customers are owed is a credit among the receivables.
  const offered = enumOptions(types)?.filter(({ value }) => value !== 'Customer');
  return <SelectField {...input} {...plainOptions(types, offered)} />;
}

function DepartmentField({ input }: Drawn) {
  const { departments: list } = useData([whenOpened(departments)], {});
  return <SelectField {...input} {...plainOptions(list, list.departments?.map(namedOption))} />;
}

/**
 * Leaves out the kind that `ReceiverTypeField` filters from its options, so the two change
 * together. Casts to this type check nothing at run time.
 */
export type ReceiverKind = Exclude<PayableReceiverType, 'Customer'>;

type Form = { form: { getFieldValue: (name: 'receiverType') => Held } };

/**
 * Spread after `logisticsCompanyField` below, so that this name, `required` and `showIf` win over
 * those of the shared field.
 */
const ofKind = (kind: PayableReceiverType) => ({
  name: kind as ReceiverKind,
  required: true,
  // Before a kind is chosen the left side is undefined and matches no field.
  showIf: ({ form }: Form) => form.getFieldValue('receiverType')?.value === kind,
});

export const receiverFields = [
  moneyField({
    name: 'receiverType',
    label: '收款方类型',
    placeholder: '请选择收款方类型',
    required: true,
    // Drawn as an element and not called as a function, so that `useData` runs inside a component
    // of its own.
    render: (drawing: Drawn) => <ReceiverTypeField {...drawing} />,
  }),
  moneyField({
    ...ofKind('Relevance'),
    label: '往来公司',
    placeholder: '请选择往来公司',
    render: offering({
      from: fetchRelevance,
      place: 'relevances',
      option: namedOption,
      search: 'pyNameCont',
    }),
  }),
  moneyField({
    ...ofKind('Department'),
    label: '部门',
    placeholder: '请选择部门',
    render: (drawing: Drawn) => <DepartmentField {...drawing} />,
  }),
  moneyField({ ...ofKind('Factory'), label: '加工厂', type: 'person', of: factoriesGrouped }),
  moneyField({ ...ofKind('Employee'), label: '员工', type: 'person' }),
  moneyField({ ...ofKind('Supplier'), label: '供应商', type: 'person', of: suppliersGrouped }),
  moneyField({ ...logisticsCompanyField, ...ofKind('LogisticsCompany') }),
] as const;

/** The fields that name a receiver, for a form whose caller has said who it is. */
export const receiverNames: readonly MoneyName[] = receiverFields.map(({ name }) => name);

/** Whom the user has chosen. */
export function receiverOf(values: MoneyValues) {
  // Call this only once the form's checks have passed: without a kind, or without a record of that
  // kind, it throws.
  const receiverType = values.receiverType!.value as ReceiverKind;
  // With `receiverType` at 'Supplier' and `Supplier` at { value: '7' }, this gives 'Supplier' and
  // '7'. What is still held under another kind is ignored.
  return { receiverType, receiverId: values[receiverType]!.value };
}
