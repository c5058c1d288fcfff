import { navigate } from '@/Store/navigation';

type Reception = { id: string; status: string };

/** The screen of a reception: what is still on its way is signed for, what has come is turned into rolls. */
export const receptionRoute = ({ status }: Reception) =>
  status === 'delivering' ? 'IncomingStorageShippedDetail' : 'IncomingStorageDetail';

export const openReception = <R extends Reception>(data: R) => navigate(receptionRoute(data), { data });
