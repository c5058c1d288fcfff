import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';

/** Asks people to approve something about a record. */
export function openApproval(company: Company, record: Row, approverIds: readonly string[], reason?: string) {
  const approval = company.create('Auditing', { approverIds, reason });
  return company.records.put({ ...approval, auditableId: record.id, auditableType: record.__typename });
}

const categories: [RegExp, string][] = [
  [/^Order/, 'order'],
  [/^(Production|Procedure)/, 'production'],
  [/^Reception/, 'reception'],
  [/Shipment/, 'shipment'],
  [/^RawClothsReception/, 'purchase'],
  [/able(Item)?$|^Deposit/, 'finance'],
];

/** Writes an activity of a record and notifies people of it; nobody is told of what they did themselves. */
export function tell(company: Company, people: readonly string[], record: Row, key: string, text: string) {
  const trackable = { trackableId: record.id, trackableType: record.__typename };
  const routable = { routableId: record.id, routableType: record.__typename };
  const activity = company.create('Activity', {
    key,
    text,
    ownerId: company.viewer?.id,
    ...trackable,
    ...routable,
  });
  const category = categories.find(([type]) => type.test(record.__typename))?.[1] ?? 'order';
  for (const receiverId of new Set(people)) {
    if (receiverId !== company.viewer?.id) {
      company.create('Notification', { receiverId, category, read: false, activityId: activity.id });
    }
  }
  return activity;
}
