/** Year, month, day, hour and minute, as people write them. */
export const toParts = (date: Date): readonly number[] => [
  date.getFullYear(),
  date.getMonth() + 1,
  date.getDate(),
  date.getHours(),
  date.getMinutes(),
];

/** What can be chosen for a part after those before it, and the choice that comes nearest to the wanted one. */
export type Choice = { first: number; last: number; part: number };

export function choicesFor(wanted: readonly number[], minDate?: Date): Choice[] {
  const choices: Choice[] = [];
  const least = minDate && toParts(minDate);
  let allLeast = !!least;
  const add = (lowest: number, last: number) => {
    const column = choices.length;
    const first = allLeast ? least![column] : lowest;
    const part = Math.min(Math.max(wanted[column], first), last);
    allLeast &&= part === first;
    choices.push({ first, last, part });
  };

  const years = [2000, new Date().getFullYear() + 20, wanted[0], least?.[0] ?? wanted[0]];
  add(Math.min(...years), Math.max(...years));
  add(1, 12);
  add(1, new Date(choices[0].part, choices[1].part, 0).getDate());
  add(0, 23);
  add(0, 59);
  return choices;
}

export function toDate(choices: readonly Choice[]): Date {
  const [year, month, day, hour, minute] = choices.map(({ part }) => part);
  return new Date(year, month - 1, day, hour, minute);
}
