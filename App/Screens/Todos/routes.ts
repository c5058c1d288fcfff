import { defineRoutes, page } from '@/Store/routes';

const deleteList = page(() => require('./DeleteList').DeleteList);

export default defineRoutes({
  DeleteList: deleteList,
  /** What keeps one of the blockers, above the list that shows it. */
  OtherDeleteList: deleteList,
});
