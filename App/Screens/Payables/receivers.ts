import type { FilterVariables } from '@/Components/Filters/filterEntries';
import type { PayableReceiverType } from '@/Data/generated/graphql';

/** The filters that name a receiver, by his kind. */
const filterKinds = {
  factoryId: 'Factory',
  supplierId: 'Supplier',
  employeeId: 'Employee',
  relevanceId: 'Relevance',
  departmentId: 'Department',
  logisticsCompanyId: 'LogisticsCompany',
} as const satisfies { [filter: string]: PayableReceiverType };

export type ReceiverFilter = keyof typeof filterKinds;

const names = Object.keys(filterKinds) as ReceiverFilter[];

const isSet = (value: unknown) => (Array.isArray(value) ? value.length > 0 : !!value);

/** Whom a list is filtered by. Where two filters each name somebody, the later kind counts. */
export function chosenReceiver(filters: FilterVariables) {
  const name = names.findLast((each) => isSet(filters[each]));
  return name && { type: filterKinds[name], id: filters[name] };
}

export function byReceiver(filters: FilterVariables) {
  const receiver = chosenReceiver(filters);
  return { receiverType: receiver?.type, receiverId: receiver?.id as string | undefined };
}
