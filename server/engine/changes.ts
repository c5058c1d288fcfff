import type { Company } from './company.ts';
import { singular } from './names.ts';
import type { Row } from './records.ts';
import { StoredFile } from './StoredFile.ts';
import type { Shape } from './shape.ts';

type Values = Record<string, any>;
/** What an input writes into the record itself, and what else it does once the record is there. */
type Effect = { values?: Values; after?: (row: Row) => void };
export type Slot = (value: any, row: Row, company: Company) => Effect;

/** Finds where an input belongs by its name, or undefined when the type has no place for it. */
export function slotFor(shape: Shape, type: string, name: string): Slot | undefined {
  const relation = shape.relation(type, name);
  if (relation) {
    const { target, many, key, back } = relation;
    const owner = back?.[1];
    if (!key && !owner) return undefined;
    return (value, row, company) => {
      const sent: unknown[] = [value ?? []].flat();
      const make = (each: any, more: Values) => {
        if (each instanceof StoredFile) return company.keep(each).id;
        if (typeof each === 'string') return company.named(target.name, each, `${type}.${name}`).id;
        const values = { ...each, ...more };
        return (each.id ? company.update(target.name, each.id, values) : company.create(target.name, values))
          .id;
      };
      if (!key) return { after: ({ id }) => sent.forEach((each) => make(each, { [`${owner}Id`]: id })) };
      const ids = sent.map((each) => make(each, {}));
      if (!many) return { values: { [key]: ids[0] ?? null } };
      // Files are added to those that are there, also none at all; any other list replaces the old one.
      const adds = target.name === 'Attachment' && sent.every((each) => each instanceof StoredFile);
      return { values: { [key]: adds ? [...(row[key] ?? []), ...ids] : ids } };
    };
  }
  if (shape.fields(type)[name] || shape.keeps(type, name)) {
    return (value, _row, company) => ({
      values: { [name]: value instanceof StoredFile ? company.keep(value).url : value },
    });
  }
  const removed = /^(.+Id)sToDelete$/.exec(name)?.[1];
  if (removed && shape.keeps(type, `${removed}s`)) {
    const key = `${removed}s`;
    return (ids, row) => ({ values: { [key]: (row[key] ?? []).filter((id: string) => !ids?.includes(id)) } });
  }
  const related = /^(.+)Ids$/.exec(name)?.[1];
  const list = related && Object.keys(shape.fields(type)).find((field) => singular(field) === related);
  const [from, through] = (list && shape.relation(type, list)?.back) || [];
  if (!from) return undefined;
  return (ids, _row, company) => ({
    after: ({ id }) => ids?.forEach((each: string) => company.update(from, each, { [`${through}Id`]: id })),
  });
}
