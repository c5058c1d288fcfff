import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  IncomingStorageList: page(() => require('./Lists/ReceptionList').ReceptionList),
  ReceptionDyeVats: page(() => require('./Lists/ReceptionDyeVats').ReceptionDyeVats),
  UpdateReception: page(() => require('./Detail/UpdateReception').UpdateReception),
  IncomingStorageDetail: page(() => require('./Detail/ReceptionDetail').ReceptionDetail),
  /** While the goods are on their way. */
  IncomingStorageShippedDetail: page(() => require('./Detail/DeliveryDetail').DeliveryDetail),
  ReceptionItemInfoEdit: page(() => require('./Rolls/ReceptionItemInfoEdit').ReceptionItemInfoEdit),
});
