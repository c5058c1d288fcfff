import { defineRoutes, page } from '@/Store/routes';

const deleteList = page(() => require('./DeleteList').DeleteList);

export default defineRoutes({
  Auditings: page(() => require('./Approvals/ApprovalList').ApprovalList),
  AuditingEdit: page(() => require('./Approvals/AuditingEdit').AuditingEdit),
  CreateTodo: page(() => require('./List/CreateTodo').CreateTodo),
  CreateComment: page(() => require('./Comments/CreateComment').CreateComment),
  /** Of one step of a production plan: `id` is the step's, `productionId` that of its plan. */
  ProcedureComments: page(() => require('./Comments/ProcedureComments').ProcedureComments),
  Notifications: page(() => require('./Notices/NotificationList').NotificationList),
  Activities: page(() => require('./Notices/ActivityFeed').ActivityFeed),
  DeleteList: deleteList,
  /** What keeps one of the blockers, above the list that shows it. */
  OtherDeleteList: deleteList,
});
