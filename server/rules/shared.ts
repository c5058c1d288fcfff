import { getNamedType } from 'graphql';
import type { Company } from '../engine/company.ts';
import { camelCase, upperFirst } from '../engine/names.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';

/** Where null, and no empty list, says that a record has no pictures of its own. */
export const picturesOrNull = ({ imageIds }: Row, company: Company) =>
  imageIds?.length ? imageIds.map((id: string) => company.records.get('Attachment', id)) : null;

/** What the company has set under a code. */
export const settingOf = (company: Company, code: string) =>
  company.all('Setting').find((setting) => setting.code === code);

/** An address in one line; a municipality, which is its own city, is named once. */
export function addressText(address: Row | undefined) {
  if (!address) return null;
  const { country, province, city, area, street } = address;
  return [country, province, city === province ? '' : city, area, street].filter(Boolean).join('');
}

/** Whoever stands under `…Type` and `…Id` of a record, such as its receiver or its shipper. */
export const partner = (company: Company, type: string | undefined, id: string | undefined) =>
  type && id ? company.records.get(type, id) : undefined;

/** The value of an enumeration with its text, for records that keep it as it was then. */
export const labelOf = (company: Company, type: string, name: string) => ({
  name,
  zh_CN: company.shape.textOf(type, name),
});

/** `2026-03-09 14:05`, as a form tells the time on the company's clock; an empty text is none. */
export const clockTime = (text: string | null | undefined) =>
  text?.length === 16 ? `${text.replace(' ', 'T')}:00+08:00` : text || null;

/** The number on a document, whatever its kind calls it. */
export function numberOf(company: Company, type: string | undefined, id: string | undefined) {
  const record = partner(company, type === 'BaseShipment' ? 'Shipment' : type, id);
  return record ? (record.number ?? record.orderNumber ?? record.sn ?? record.code ?? null) : null;
}

/** The document, if it has one of the statuses from which a step may start. */
export function standing(company: Company, type: string, id: string, ...from: string[]) {
  const document = company.need(type, id);
  if (from.includes(document.status)) return document;
  const { shape } = company;
  // Each type of refund goes a way of its own.
  const statuses = document.refundType
    ? `${type}${upperFirst(document.refundType)}Status`
    : getNamedType(shape.fields(type).status!.type).name;
  const status = shape.textOf(statuses, document.status);
  const name = `${shape.rules[`called ${type}`]} ${document.number}`;
  throw new Refusal(`${name} 目前为“${status}”，不能进行此操作`);
}

/** How far a debt is settled, or a credit, which is below 0. */
export function settled(amount: number, left: number) {
  const [owed, open] = amount < 0 ? [-amount, -left] : [amount, left];
  if (open <= 0) return 'completed';
  return open < owed ? 'partial' : 'pending';
}

export const without = (ids: readonly string[] | undefined, gone: string) =>
  ids?.filter((id) => id !== gone) ?? [];

/** The one that was made last: what a merge has brought to a record leads there after its own. */
export const lastMade = (rows: readonly Row[]): Row | undefined =>
  rows.length ? rows.reduce((last, row) => (row.createdAt >= last.createdAt ? row : last)) : undefined;

/** Rows that share one record, such as the plans of one product. */
export function byRecord(rows: readonly Row[], owner: (row: Row) => Row | undefined) {
  const groups = new Map<Row, Row[]>();
  for (const row of rows) {
    const key = owner(row);
    if (key) groups.set(key, [...(groups.get(key) ?? []), row]);
  }
  return [...groups];
}

/** What is urgent stands on top of a list that asks for it. */
export function urgentFirst(company: Company, rows: readonly Row[], args: { urgentFirst?: boolean }) {
  if (!args.urgentFirst) return rows;
  const [urgent, others] = [true, false].map((wanted) =>
    rows.filter((row) => !!company.read(row, 'urgent') === wanted),
  );
  return [...urgent!, ...others!];
}

export const shared: Rules = {
  'Mutation.createAttachment': ({ file, files, attachableType, attachableId, attribute }, company) => {
    const attachments = (files ?? [file]).map((each: any) => company.keep(each));
    const owner = company.need(attachableType, attachableId);
    const list = company.shape.relation(attachableType, camelCase(attribute));
    if (list?.key) {
      const ids = attachments.map(({ id }: { id: string }) => id);
      company.records.put({
        ...owner,
        [list.key]: list.many ? [...(owner[list.key] ?? []), ...ids] : ids[0],
      });
    }
    return { attachment: attachments[0], attachments };
  },
};

/** What an input tells: fields left empty don't cover what a record takes over from others. */
export const given = (input: object) =>
  Object.fromEntries(Object.entries(input).filter(([, value]) => value != null));
