import { defineRoutes, page } from '@/Store/routes';

const deleteList = page(() => require('./DeleteList').DeleteList);

export default defineRoutes({
  Auditings: page(() => require('./Approvals/ApprovalList').ApprovalList),
  AuditingEdit: page(() => require('./Approvals/AuditingEdit').AuditingEdit),
  DeleteList: deleteList,
  /** What keeps one of the blockers, above the list that shows it. */
  OtherDeleteList: deleteList,
});
