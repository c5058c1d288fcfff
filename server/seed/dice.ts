import { chance } from '../engine/chance.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';

export type Dice = ReturnType<typeof dice>;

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

/** The same, but never later than now. */
export function past(offset: number, time?: string) {
  const wanted = day(offset, time);
  return offset < 0 || Date.parse(wanted) < Date.now() ? wanted : day(-1, time);
}

/** `CK260309002`, as the company numbers its documents: the day and the day's running number. */
export function numbers(prefix: string) {
  const given = new Map<number, number>();
  return (offset: number) => {
    const next = (given.get(offset) ?? 0) + 1;
    given.set(offset, next);
    return `${prefix}${date(offset).replaceAll('-', '').slice(2)}${String(next).padStart(3, '0')}`;
  };
}

/** How many days ago a time lies, as a negative number. */
export const offsetOf = (time: string) =>
  Math.round((Date.parse(time.slice(0, 10)) - Date.parse(date(0))) / 86_400_000);

/** The day on which work on something begun at `start` was done: so many days later, or sooner if that is still to come. */
export const doneBy = (start: number, days: number) =>
  Math.min(start + days, Math.round((start * (45 - days)) / 45));

/**
 * Keeps a record as it stands, without the rules for new ones: quick enough for many thousands. What today's work would
 * bring only later counts as made just now, so that new records stand above it.
 */
export function add(company: Company, type: string, values: object): Row {
  const row: Row = { __typename: type, id: company.newId(), ...values };
  const now = company.now();
  return company.records.put(row.createdAt > now ? { ...row, createdAt: now } : row);
}

/**
 * Lets a member of the staff do something as a phone asks for it, at a time that has passed: what comes of it is what the
 * company's rules make of it.
 *
 *   const seller = by(company, employee, day(-3, '13:20:00'));
 *   const { refund } = seller('createRefund', { … });
 */
export function by(company: Company, viewer: Row, time: string) {
  const now = company.now();
  const then: Company = Object.assign(company.as({ viewer }), { now: () => (time < now ? time : now) });
  return (change: string, input: object): any => company.shape.rules[`Mutation.${change}`]!(input, then, {});
}

/** Who leads the company decides on what waits for approval. */
export const boss = (company: Company) =>
  company.all('Employee').find((employee) => company.read(employee, 'role.name') === 'root')!;
