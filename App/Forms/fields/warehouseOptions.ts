import type { WarehousesQuery } from '@/Data/generated/graphql';
import type { Choice } from '../defineForm';
import { plainOptions } from '../queryOptions';
import { namedOption } from '../recordOptions';

type Warehouse = WarehousesQuery['warehouses'][number];
type Warehouses = { warehouses?: readonly Warehouse[] };
type Person = Parameters<typeof namedOption>[0];

/** A warehouse as forms keep it, with its managers. */
export const warehouseOption = (warehouse: Warehouse): Choice<Warehouse> => ({
  ...namedOption(warehouse),
  data: warehouse,
});

/** What a form starts with, as one of its `defaults`: most companies have one warehouse. */
export const firstWarehouse = ({ warehouses: { warehouses } }: { warehouses: Warehouses }) =>
  warehouses?.[0] && warehouseOption(warehouses[0]);

/**
 * For a field of the type "choice" on `fetchWarehouses`; they are searched on the phone.
 *
 *     { name: 'warehouseId', label: '仓库', type: 'choice', options: ({ getProps }) => warehouseOptions(getProps('warehouses')) }
 */
export const warehouseOptions = (list: Parameters<typeof plainOptions>[0] & Warehouses) =>
  plainOptions(list, list.warehouses?.map(warehouseOption));

/**
 * Whom goods that leave a warehouse are told to: the people that the company has set, then the warehouse's managers.
 * Nobody stands twice in a row.
 */
export const noticersOf = (people: readonly Person[], warehouse: Choice<Warehouse> | null | undefined) =>
  [...people, ...(warehouse?.data?.managers ?? [])]
    .map(namedOption)
    .filter(({ value }, index, all) => value !== all[index - 1]?.value);
