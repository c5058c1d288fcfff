import type { Data } from '@/Data/withData';
import { customersGrouped } from '@/Screens/Customers/queries';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchOrdersIndex } from '@/Screens/Orders/queries';
import { fetchProductionSn } from '@/Screens/Productions/queries';
import { fetchMaterials } from '@/Screens/RawCloths/queries';
import { fetchAllLogisticsCompanies } from '@/Screens/Shipments/queries';
import { suppliersGrouped } from '@/Screens/Suppliers/queries';

/** What the company's own fields choose from. Each is asked only when such a field is opened. */
export const dynamicGPLCompose = [
  customersGrouped,
  factoriesGrouped,
  suppliersGrouped,
  fetchProductionSn,
  fetchOrdersIndex,
  fetchAllLogisticsCompanies,
  fetchMaterials,
] as const;

export type Lists = Data<typeof dynamicGPLCompose>;
