/*
 * Fills the inbox and the history: to-dos from a table, approvals waiting for the manager,
 * activities on recent records, and messages about orders. It works on the last rows of many
 * kinds, so it needs the seeds that create them to have run. People are chosen by their place
 * among the current staff.
 */
import type { Company } from '../engine/company.ts';
import { lowerFirst } from '../engine/names.ts';
import { openApproval, tell } from '../rules/approvals.ts';
import { add, day, dice } from './dice.ts';

/** Approvals that are asked for elsewhere than at an order: the newest records of their kind. */
const requests: [type: string, field: string, count: number, reason: string][] = [
  ['Customer', 'creationAuditing', 3, '新客户，账期 30 天'],
  ['Product', 'creationAuditing', 2, '新品建档'],
  ['Pattern', 'creationAuditing', 2, '新花型'],
  ['Shipment', 'delAuditing', 2, '客户改期，作废重开'],
  ['BatchCloth', 'delAuditing', 3, '布面破损，申请作废'],
  ['StockCheck', 'creationAuditing', 2, '盘点差异'],
  ['Production', 'creationAuditing', 2, '加急生产'],
  ['Deposit', 'creationAuditing', 2, '核对到账'],
  ['Receivable', 'creationAuditing', 2, '核对金额'],
  ['ReceivableItem', 'creationAuditing', 2, '核对到账'],
  ['SkipDepositsApplication', 'creationAuditing', 3, '老客户，信用良好'],
];

/** The history on the newest records of each kind. */
const events: [type: string, count: number, text: string][] = [
  ['Customer', 300, '创建了客户'],
  ['BatchCloth', 300, '完成了质检打卷'],
  ['Production', 200, '创建了生产计划'],
  ['Reception', 100, '创建了入仓单'],
  ['Shipment', 200, '创建了出仓单'],
];

/**
 * Both `dueInDays` and `done` count days from today, with negative numbers in the past. Without
 * `done` the to-do is still open.
 */
type Todo = [
  name: string,
  /** Places in the staff: the owner, the manager, a seller, then the others. */
  by: number,
  shared: number[],
  dueInDays?: number,
  more?: { urgent?: true; done?: number },
];

const todos: Todo[] = [
  ['和鸿运印染确认大货染色排期', 0, [7], 0, { urgent: true }],
  ['给云裳寄 3 月新色卡', 2, [0], 2],
  ['核对 A 区库存差异', 0, [10], -3],
  ['面料展样布清单', 1, [0, 2], 9],
  ['催外贸订单船期', 2, [], 1, { urgent: true }],
  ['华纺坯布涨价 3%，下周一前和采购一起定新的报价', 1, [0], -1, { urgent: true }],
  ['补贴 B 区 3 号货架的布卷标签', 4, [0, 5]],
  ['整理上季度退货原因，分客户列出来，周会上讨论怎么减少色差和缸差引起的退货', 0, [1, 2], 5],
  ['约打印机厂家来换打印头', 0, []],
  ['更新报价单模板', 0, [], undefined, { done: -2 }],
  ['给新来的质检员讲一遍评分标准', 1, [0], -6, { done: -6 }],
  ['检查消防栓和仓库通道', 0, [4], -8, { urgent: true, done: -9 }],
];

/** What waits for somebody, and what has been going on. */
export function seedTodos(company: Company) {
  const chance = dice(59);
  const staff = company.all('Employee').filter(({ leftAt }) => !leftAt);
  const [boss, manager, seller, ...others] = staff;

  for (const [name, by, shared, due, more] of todos) {
    // The first place is the creator, the rest are assigned. With `by` 1 and `shared` [0, 2], the
    // manager asks the owner and the seller; an empty `shared` gives no assignments.
    const [{ id: creatorId }, ...assignees] = [by, ...shared].map((place) => staff[place]);
    const assignments = assignees.map((employee) => ({ employeeId: employee.id }));
    const dueAt = due === undefined ? undefined : day(due, '18:00:00');
    // Created four days before the earliest of the due day, the day it was done and today. Due on
    // day -8 and done on -9 gives -13, while due on day 9 gives -4.
    const createdAt = day(Math.min(due ?? 0, more?.done ?? 0, 0) - 4);
    const completedAt = more?.done === undefined ? undefined : day(more.done, '16:20:00');
    const priority = more?.urgent ? 'urgent' : 'normal';
    company.create('Todo', {
      name,
      desc: name,
      priority,
      creatorId,
      dueAt,
      createdAt,
      completedAt,
      assignments,
    });
  }

  // Only unfinished orders whose status names approvers can wait for approval, and the last six of
  // them do.
  const waiting = company
    .all('Order')
    .filter((order) => !order.completedAt && company.read(order, 'status.approverIds')?.length)
    .slice(-6);
  for (const order of waiting) {
    // The approval is opened with the seller as viewer and the manager as approver, then linked by
    // storing its id on the order.
    const approval = openApproval(company.as({ viewer: seller }), order, [manager.id], '大货投产前审核');
    company.records.put({ ...order, creationAuditingId: approval.id });
  }
  for (const [type, field, count, reason] of requests) {
    for (const row of company.all(type).slice(-count)) {
      const approval = openApproval(company.as({ viewer: seller }), row, [manager.id], reason);
      // The field name becomes the link: `delAuditing` is stored as `delAuditingId`. If a kind has
      // fewer rows than `count`, all of them get a request.
      company.records.put({ ...row, [`${field}Id`]: approval.id });
    }
  }
  for (const [type, count, text] of events) {
    for (const row of company.all(type).slice(-count)) {
      // For `BatchCloth` the key is `batchCloth.create`, whatever the text beside it says.
      const key = `${lowerFirst(type)}.create`;
      const about = { trackableId: row.id, trackableType: type, routableId: row.id, routableType: type };
      add(company, 'Activity', { key, text, ownerId: row.creatorId, ...about, createdAt: row.createdAt });
    }
  }
  // The viewer is drawn from `others`, so none of the three who receive the message is also the
  // one it comes from.
  for (const order of company.all('Order').slice(-14)) {
    const text = `订单 ${order.orderNumber} 已到「${company.read(order, 'status.name')}」`;
    tell(
      company.as({ viewer: chance.one(others) }),
      [boss.id, manager.id, seller.id],
      order,
      'order.pass',
      text,
    );
  }
}
