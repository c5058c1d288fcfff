import type { TodoFragment } from '@/Data/generated/graphql';
import type { Blocked } from '@/Forms/records/showBlockers';
import { defineRoutes, page, type Scope } from '@/Store/routes';

const deleteList = page<Blocked>(() => require('./DeleteList').DeleteList);

export default defineRoutes({
  Auditings: page<Scope>(() => require('./Approvals/ApprovalList').ApprovalList),
  AuditingEdit: page<{
    auditingId?: string;
    approve?: boolean;
    /** Tells what has changed of the record since it was shown. */
    changes?: () => Promise<string>;
    creator?: { id: string; name: string } | null;
    callback?: () => unknown;
  }>(() => require('./Approvals/AuditingEdit').AuditingEdit),
  CreateTodo: page<{
    data?: TodoFragment;
    editable?: boolean;
    clickToggle?: (todo: TodoFragment | undefined) => unknown;
  }>(() => require('./List/CreateTodo').CreateTodo),
  CreateComment: page<{ commentableId: string; commentableType: string }>(
    () => require('./Comments/CreateComment').CreateComment,
  ),
  /** What was said about one step of a production plan: `id` is the step's, `productionId` that of its plan. */
  ProcedureComments: page<{ id: string; productionId: string }>(
    () => require('./Comments/ProcedureComments').ProcedureComments,
  ),
  Notifications: page(() => require('./Notices/NotificationList').NotificationList),
  Activities: page(() => require('./Notices/ActivityFeed').ActivityFeed),
  DeleteList: deleteList,
  /** What keeps one of the blockers, above the list that shows it. */
  OtherDeleteList: deleteList,
});
