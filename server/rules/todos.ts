/*
 * Rules for to-dos, approvals, the activity log, notifications and comments, kept in one table
 * whose keys name a filter, a field, a permission, a query or a mutation. A to-do is shared
 * through assignment rows, which decide who besides its creator sees it. An approval is decided
 * once: the mutation writes a history row, sets the status, voids the record or hands it to the
 * `decided` rule of its type, and then tells the people concerned. Comments end up as activities
 * through the same `tell`, and the activity fields look up the record they are about.
 */
import type { Company } from '../engine/company.ts';
import { contains, page } from '../engine/filters.ts';
import { lowerFirst } from '../engine/names.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { decides, tell } from './approvals.ts';
import { picturesOrNull } from './shared.ts';

/** The records that tell what has happened to them. */
const withHistory = [
  'BatchCloth',
  'Customer',
  'Order',
  'Preorder',
  'Production',
  'RawClothsShipment',
  'Reception',
  'Refund',
  'Shipment',
  'SpotOrderShipment',
  'StrikeOff',
  'TransferShipment',
];

/**
 * Compares the times as text, which gives the order in time as long as they share one format. The
 * sort is stable, so the histories hand in a reversed list: of two activities with the same time,
 * the later one in the store then comes first.
 */
const newestFirst = (activities: readonly Row[]) =>
  activities.toSorted((a, b) => String(b.createdAt).localeCompare(String(a.createdAt)));

/** What an activity tells of its record, whatever kind that is; voided ones, too. */
function recordOf(company: Company, type: string | undefined, id: string | undefined) {
  // A missing type or id ends in null here, before any lookup, so an activity about nothing has no
  // record.
  const row = type && id && company.records.get(type, id);
  if (!row) return null;
  // A customer is its own customer; any other record leads to one by customerId, or shows no name.
  const customer = type === 'Customer' ? row : company.find('Customer', row.customerId);
  return {
    id: row.id,
    deleted: !!row.deletedAt,
    status: typeof row.status === 'string' ? row.status : null,
    receptionId: row.receptionId ?? null,
    customerName: customer?.name ?? null,
    images: company.shape.relation(type, 'images') ? company.list(row, 'images') : [],
  };
}

/**
 * Whole days past the due day, for both `overdue` and `overdueDays`. Nothing due, or something
 * already completed, gives 0.
 */
const daysLate = (company: Company, { dueAt, completedAt }: { dueAt?: string; completedAt?: string }) => {
  // Phones send the time of another zone.
  const dueOn = dueAt && company.timeOf(Date.parse(dueAt)).slice(0, 10);
  // Days are compared, not moments: due on 1 March and today 4 March gives 259,200,000 ms, which
  // is 3 days. Something due later today still gives 0.
  const late = dueOn ? Date.parse(company.today()) - Date.parse(dueOn) : 0;
  return completedAt ? 0 : Math.max(0, Math.round(late / 86_400_000));
};

/**
 * Updating, assigning and deleting are for the creator alone. Those it is shared with may see it
 * and tick it off, but not change it.
 */
const isOwn = ({ id }: Record<string, any>, company: Company) =>
  company.need('Todo', id).creatorId === company.viewer?.id;

const endSharing = (todo: Row, company: Company) => {
  for (const { id } of company.list(todo, 'assignments')) company.void('TodoAssignment', id);
};

/**
 * Marking everything as read and counting by category both start from this list, so they cover the
 * same notifications.
 */
const unread = (company: Company) =>
  company.all('Notification').filter((notification) => !notification.read && company.sees(notification));

/**
 * A filter (`?`) gets the row and the wanted value, a field (`.`) gets the row, and `may` and
 * `Mutation` entries get the arguments.
 */
export const todos: Rules = {
  'sees Todo': (todo, company) =>
    todo.creatorId === company.viewer?.id ||
    company.list(todo, 'assignments').some(({ employeeId }) => employeeId === company.viewer?.id),
  'Todo?completed': (todo, wanted) => !!todo.completedAt === wanted,
  'Todo.overdue': (todo, company) => daysLate(company, todo) > 0,
  'Todo.overdueDays': (todo, company) => daysLate(company, todo),
  'TodoPage.incompletedCount': (_, company) =>
    company.all('Todo').filter((todo) => !todo.completedAt && todos['sees Todo'](todo, company)).length,
  'new Todo': () => ({ priority: 'normal' }),
  'parts Todo': ['assignments'],
  'Todo?sharedByOthers': ({ creatorId }, wanted, { viewer }) => (creatorId !== viewer?.id) === wanted,
  'Todo?nameOrDescOrAssigneesNameCont': (todo, text, company) => {
    // The path walks from the to-do over its assignments to the employees' names. A missing name
    // or description is dropped before the text is looked for.
    const texts = [todo.name, todo.desc, ...company.list(todo, 'assignments.employee.name')];
    return contains(text)(texts.filter(Boolean));
  },
  'may updateTodo': isOwn,
  'may assignTodo': isOwn,
  'may deleteTodo': isOwn,
  'Mutation.updateTodo': ({ id, ...input }, company) => {
    // Any update ends the sharing, whichever fields it changes, so assigning has to follow an
    // update and not precede it.
    endSharing(company.update('Todo', id, input), company);
  },
  'Mutation.assignTodo': ({ id, employeeIds }, company) => {
    // The new list replaces the old one, and voiding comes first so that it can't hit the new
    // rows. Shared with 1 and 2, then assigned to [2, 2, 3], the to-do ends up with 2 and 3, one
    // row each; an empty list leaves it unshared.
    endSharing(company.need('Todo', id), company);
    for (const employeeId of new Set(employeeIds)) {
      company.create('TodoAssignment', { todoId: id, employeeId });
    }
  },
  'Mutation.toggleTodo': ({ id }, company) => {
    const todo = company.need('Todo', id);
    if (!company.sees(todo)) throw new Refusal('您无权操作此待办', 40001);
    // completedAt is both the mark and the time, so reopening a to-do also forgets when it was
    // done.
    company.update('Todo', id, { completedAt: todo.completedAt ? null : company.now() });
  },

  'new Auditing': () => ({ status: 'pending' }),
  /** An approval ends with its record. */
  'sees Auditing': (auditing, company) =>
    decides(auditing, company) &&
    (!auditing.auditableId || !!company.find(auditing.auditableType, auditing.auditableId)),
  'Auditing.images': picturesOrNull,
  'Auditing.canApprove': (auditing, company) => auditing.status === 'pending' && decides(auditing, company),
  'Mutation.updateAuditingStatus2': ({ id, event, opinion, noticeIds, images }, company) => {
    const approval = company.need('Auditing', id);
    if (approval.status !== 'pending') {
      // Of two who may decide, the second one learns what the first has said.
      const by = company.list(approval, 'histories').at(-1)?.operatorId;
      // Without an employee to name, the refusal tells only the status.
      const who = company.find('Employee', by)?.name ?? '';
      throw new Refusal(`该审核已处理：${who}${company.shape.textOf('AuditingStatus', approval.status)}`);
    }
    // The status is known to be pending here, so a false canApprove can only mean that the viewer
    // isn't one who decides. Nothing has been written yet.
    if (!company.read(approval, 'canApprove')) throw new Refusal('您不是审核人');
    company.create('AuditingHistory', { auditingId: id, operatorId: company.viewer!.id, opinion, images });
    const status = event === 'approve' ? 'approved' : 'refused';
    // Whatever event isn't 'approve' counts as a refusal. The updated row is kept because the
    // `decided` rule gets it along with the record.
    const decided = company.update('Auditing', id, { status });
    if (!approval.auditableId) return;

    const record = company.need(approval.auditableType, approval.auditableId);
    const type = record.__typename;
    // An approval named in delAuditingId was about deleting the record, so approving it voids the
    // record. A refused deletion goes to the `decided` rule like everything else, and a type
    // without such a rule changes nothing more.
    if (event === 'approve' && record.delAuditingId === id) company.void(type, record.id);
    else company.shape.rules[`decided ${type}`]?.(record, decided, company);
    const people = [approval.creatorId, ...(noticeIds ?? [])].filter(Boolean);
    // Record types name themselves in different fields; the first one that is set is used.
    const name = record.name ?? record.number ?? record.orderNumber ?? record.sn ?? record.code;
    const words = [company.shape.textOf('AuditingStatus', status), name, opinion && `「${opinion}」`];
    tell(company, people, record, `${lowerFirst(type)}.${event}`, words.filter(Boolean).join(' '));
  },

  'Query.activities': (args, company) =>
    page(newestFirst(company.search('Activity', 'activities', args)), args),
  ...Object.fromEntries(
    withHistory.map((type) => [
      `${type}.activities`,
      ({ id }: Row, company: Company) =>
        newestFirst(company.records.leadingTo('Activity', 'trackableId', id).toReversed()),
    ]),
  ),
  'sees Notification': ({ receiverId }, { viewer }) => receiverId === viewer?.id,
  /** The newest first. */
  'Query.notifications': (args, company) =>
    page(company.search('Notification', 'notifications', args).toReversed(), args),
  'Mutation.markNotificationAsRead': ({ id }, company) => {
    company.update('Notification', id, { read: true });
  },
  'Mutation.markAllNotificationAsRead': (_, company) => {
    for (const { id } of unread(company)) company.update('Notification', id, { read: true });
  },
  'Query.notificationsMeta': (_, company) => {
    // Two unread of one category and one of another give counts of 2 and 1; a category with
    // nothing unread isn't listed.
    const counts = Map.groupBy(unread(company), ({ category }) => category);
    return { categoryCounts: [...counts].map(([name, { length }]) => ({ name, count: length })) };
  },
  'Mutation.createComment': ({ commentableType, commentableId, content, notifierIds, images }, company) => {
    const record = company.need(commentableType, commentableId);
    // Some records list what was said about them apart from what happened.
    if (company.shape.relation(commentableType, 'comments')) {
      // The comment is a row of its own, and the record keeps its id at the end of commentIds, so
      // the list stays in the order of writing.
      const { id } = company.create('Comment', { content, images });
      company.records.put({ ...record, commentIds: [...(record.commentIds ?? []), id] });
    }
    const activity = tell(
      company,
      notifierIds ?? [],
      record,
      `${lowerFirst(commentableType)}.comment`,
      content,
    );
    // `tell` takes no pictures, so they are added to the activity it gave back.
    if (images?.length) company.update('Activity', activity.id, { recipientImages: images });
  },
  'Activity.trackable': ({ trackableType, trackableId }, company) =>
    recordOf(company, trackableType, trackableId),
  'Activity.routable': ({ routableType, routableId }, company) => recordOf(company, routableType, routableId),
  'Activity.notificationText': ({ notificationText, text }) => notificationText ?? text,
};
