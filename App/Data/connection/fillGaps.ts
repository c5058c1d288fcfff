import { gaps } from '../generated/gaps';
import { gap } from './guesses';

/**
 * Puts something into the gaps of an answer. The company's server may leave out what the contract calls never null: a
 * missing figure counts as 0 then, a text as empty, a yes as no, a list as empty, and a list loses its missing rows. A
 * missing record stays missing. Of what was left out, as the server doesn't know it, only a list is made up.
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
    if (value === null) {
      const standIn = known?.[name];
      if (standIn !== undefined) record[name] = Array.isArray(standIn) ? [] : standIn;
    } else if (typeof value === 'object') {
      if (Array.isArray(value) && value.includes(null)) record[name] = value.filter((row) => row !== null);
      fillGaps(record[name]);
    }
  }
}
