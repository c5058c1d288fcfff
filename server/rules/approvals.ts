import type { Company } from '../engine/company.ts';
import { lowerFirst } from '../engine/names.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import { isRoot } from './permits.ts';

/** Asks people to approve something about a record. */
export function openApproval(company: Company, record: Row, approverIds: readonly string[], reason?: string) {
  const approval = company.create('Auditing', { approverIds, reason });
  const text = reason ? `提交了审核：${reason}` : '提交了审核';
  tell(company, approverIds, record, `${lowerFirst(record.__typename)}.create_audit`, text);
  return company.records.put({ ...approval, auditableId: record.id, auditableType: record.__typename });
}

export const decides = ({ approverIds }: Row, company: Company) =>
  approverIds?.includes(company.viewer?.id) || isRoot(company);

/** Refuses to void what waits for a decision on that, and what is to be kept: only who decided so may think again. */
export function checkVoid(company: Company, record: Row, name: string) {
  const approval = company.find('Auditing', record.delAuditingId);
  if (approval?.status === 'pending') throw new Refusal(`${name}作废正在等待审核`);
  if (approval?.status === 'refused' && !decides(approval, company)) {
    throw new Refusal(`${name}的作废申请已被拒绝，请联系审核人`);
  }
}

const categories: [RegExp, string][] = [
  [/^Order/, 'order'],
  [/^(Production|Procedure|QualityControl|BatchCloth)/, 'production'],
  [/^Reception/, 'reception'],
  [/Shipment/, 'shipment'],
  [/^(RawCloths(Reception|Stock)|PurchaseRefund)/, 'purchase'],
  [/able(Item)?$|^Deposit/, 'finance'],
];

/** Some records are looked at where they belong. */
const places: Record<string, string> = { ReceivableItem: 'customer', FactoryPattern: 'pattern' };

/** Writes an activity of a record and notifies people of it; nobody is told of what they did themselves. */
export function tell(company: Company, people: readonly string[], record: Row, key: string, text: string) {
  // One of a kind that the contract doesn't name would keep all lists shut in which it stands.
  if (!company.shape.enumValues('ActivityTrackableType').includes(record.__typename))
    throw new Error(`ActivityTrackableType has no ${record.__typename}`);
  const trackable = { trackableId: record.id, trackableType: record.__typename };
  const shown = (places[record.__typename] && company.read(record, places[record.__typename])) || record;
  const routable = { routableId: shown.id, routableType: shown.__typename };
  const activity = company.create('Activity', {
    key,
    text,
    ownerId: company.viewer?.id,
    ...trackable,
    ...routable,
  });
  const category = key.endsWith('.create_audit')
    ? 'auditing'
    : (categories.find(([type]) => type.test(record.__typename))?.[1] ?? 'order');
  for (const receiverId of new Set(people)) {
    if (receiverId !== company.viewer?.id) {
      company.create('Notification', { receiverId, category, read: false, activityId: activity.id });
    }
  }
  return activity;
}
