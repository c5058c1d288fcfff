/*
 * Opens the screen that fits a reception's status, handing over the record.
 */
import { navigate } from '@/Store/navigation';
import { receptionRoute } from '@/Utilities/routes';

export const openReception = <R extends { id: string; status: string }>(data: R) =>
  navigate(receptionRoute(data.status), { data });
