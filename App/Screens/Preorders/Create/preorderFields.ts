import type { fetchShipmentBatchCategory } from '@/Data/enumQueries';
import type { Data } from '@/Data/withData';
import type { Choice } from '@/Forms/defineForm';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { enumOptions } from '@/Forms/recordOptions';
import type { fetchWarehouses } from '@/Screens/Warehouse/queries';

/** What is told of every preorder, however it was begun. */
export type PreorderValues = {
  organization_connector?: Choice | null;
  connector_phone?: Choice | null;
  receiver_address?: Choice | null;
  warehouseId?: Choice | null;
  /** Goods or samples. */
  batchCategory?: Choice | null;
  note?: string;
};

type Known = Data<readonly [typeof fetchWarehouses, typeof fetchShipmentBatchCategory]>;
type Drawing = { getProps: <K extends keyof Known>(key: K) => Known[K] };

/** For a form that has the warehouses from `fetchWarehouses` and the categories from `fetchShipmentBatchCategory`. */
export const goodsFields = [
  {
    name: 'warehouseId',
    label: '仓库',
    required: true,
    type: 'choice',
    options: ({ getProps }: Drawing) => warehouseOptions(getProps('warehouses')),
  },
  {
    name: 'batchCategory',
    label: '产品类别',
    required: true,
    type: 'choice',
    options: ({ getProps }: Drawing) => enumOptions(getProps('shipmentBatchCategory')),
  },
  { name: 'note', label: '备注' },
] as const;

/** Most companies have one warehouse, and keep goods for their customers rather than samples. */
export const goodsDefaults = {
  warehouseId: firstWarehouse,
  batchCategory: ({ shipmentBatchCategory, isSample }: Known & { isSample?: boolean }) =>
    enumOptions(shipmentBatchCategory)?.[isSample ? 1 : 0],
};
