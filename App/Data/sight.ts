import { fetchCurrentStaffWithRole } from './currentStaffQueries';
import { isPermitted, seesCustomers } from './permits';
import type { permission } from './settingQueries';
import { useData } from './withData';

// Cards and papers ask by themselves what the role may see, so that no screen has to tell them.

/** Whether records are called by their customers. */
export const useSeesCustomers = () =>
  seesCustomers(useData([fetchCurrentStaffWithRole], {}).currentStaffWithRole.viewer);

/** Whether the role holds a permit: `useIsPermitted(orderItemPermission, 'view_price')`. */
export const useIsPermitted = (resource: ReturnType<typeof permission<string>>, permit: string) =>
  isPermitted(useData([resource], {})[resource.property], permit);
