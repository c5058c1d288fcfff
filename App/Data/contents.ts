import { Upload } from './Upload';

/** What tells one booking from another: ids, names and codes, and figures. */
export type Contents = { texts: readonly string[]; figures: readonly number[] };

/** Who fills a form in again may choose another day, or word his note otherwise. */
function valuesIn(value: unknown): (string | number)[] {
  if (typeof value === 'number') return value ? [value] : [];
  if (typeof value === 'string') return !value || /^\d{4}-\d\d-\d\d/.test(value) ? [] : [value];
  if (!value || typeof value !== 'object' || value instanceof Upload) return [];
  return Object.entries(value).flatMap(([key, each]) => (/note|reason/i.test(key) ? [] : valuesIn(each)));
}

export function contentsOf(variables: unknown): Contents {
  const values = valuesIn(variables);
  return {
    texts: values.filter((each) => typeof each === 'string'),
    figures: values.filter((each) => typeof each === 'number'),
  };
}

const isWithin = (some: Contents, all: Contents) => some.figures.every((each) => all.figures.includes(each));

/** The second time a figure may be left out, such as the number of rolls beside their length. */
export const areAlike = (one: Contents, other: Contents) =>
  one.texts.join('\n') === other.texts.join('\n') && (isWithin(one, other) || isWithin(other, one));
