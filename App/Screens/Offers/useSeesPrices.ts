import { isPermitted } from '@/Data/permits';
import { productPermission } from '@/Data/settingQueries';
import { useData } from '@/Data/withData';

/** Whether the role is told for how much products are offered; who isn't fills carts without it, too. */
export const useSeesPrices = () =>
  isPermitted(useData([productPermission], {}).productPermission, 'view_price');
