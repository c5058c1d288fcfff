import { gaps } from '../generated/gaps';
import { gap } from './guesses';

/** Sums of decimals are a hair off in binary: 99.89999999999999 is 99.9, and who compares it with what was typed finds no other. */
const meant = (value: number) => (Number.isInteger(value) ? value : Number(value.toPrecision(12)));

/**
 * Puts something into the gaps of an answer. The company's server may leave out what the contract calls never null: a
 * missing figure counts as 0 then, a text as empty, a yes as no, a list as empty, and a list loses its missing rows. A
 * missing record stays missing. Of what was left out, as the server doesn't know it, only a list is made up. Figures come as
 * they were meant.
 */
export function fillGaps(answer: unknown) {
  if (Array.isArray(answer)) return answer.forEach(fillGaps);
  if (typeof answer !== 'object' || !answer) return;
  const record = answer as Record<string, unknown>;
  const known = gaps[record.__typename as string];
  for (const name in record) {
    const value = record[name];
    if (name.startsWith(gap)) {
      const left = name.slice(gap.length);
      record[left] = Array.isArray(gaps[value as string]?.[left]) ? [] : null;
      delete record[name];
      continue;
    }
    if (typeof value === 'number') {
      record[name] = meant(value);
    } else if (value === null) {
      const standIn = known?.[name];
      if (standIn !== undefined) record[name] = Array.isArray(standIn) ? [] : standIn;
    } else if (typeof value === 'object') {
      if (Array.isArray(value) && value.includes(null)) record[name] = value.filter((row) => row !== null);
      fillGaps(record[name]);
    }
  }
}
