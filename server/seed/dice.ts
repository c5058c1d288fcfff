import { chance } from '../engine/chance.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';

export function dice(seed: number) {
  const roll = chance(seed);
  return {
    /** A whole number between the two, both included. */
    between: (least: number, most: number) => least + Math.floor(roll() * (most - least + 1)),
    one: <T>(of: readonly T[]) => of[Math.floor(roll() * of.length)],
    some<T>(of: readonly T[], count: number) {
      const left = [...of];
      return Array.from(
        { length: Math.min(count, of.length) },
        () => left.splice(roll() * left.length, 1)[0],
      );
    },
    chance: (share: number) => roll() < share,
  };
}

const days = new Map<number, string>();

/** `2026-03-09`, so many days from today on the company's calendar. */
export function date(offset: number) {
  let found = days.get(offset);
  if (!found) {
    found = new Date(Date.now() + (8 + offset * 24) * 3_600_000).toISOString().slice(0, 10);
    days.set(offset, found);
  }
  return found;
}

export const day = (offset: number, time = '09:00:00') => `${date(offset)}T${time}+08:00`;

/** Keeps a record as it stands, without the rules for new ones: quick enough for many thousands. */
export const add = (company: Company, type: string, values: object): Row =>
  company.records.put({ __typename: type, id: company.newId(), ...values });
