/** Year, month, day, hour and minute, as people write them. */
type Five<T> = readonly [T, T, T, T, T];

export const toParts = (date: Date): Five<number> => [
  date.getFullYear(),
  date.getMonth() + 1,
  date.getDate(),
  date.getHours(),
  date.getMinutes(),
];

/** What can be chosen for a part after those before it, and the choice that comes nearest to the wanted one. */
export type Choice = { first: number; last: number; part: number };

export function choicesFor(wanted: Five<number>, minDate?: Date): Five<Choice> {
  const least = minDate && toParts(minDate);
  let allLeast = !!least;
  const choose = (column: 0 | 1 | 2 | 3 | 4, lowest: number, last: number): Choice => {
    const first = least && allLeast ? least[column] : lowest;
    const part = Math.min(Math.max(wanted[column], first), last);
    allLeast &&= part === first;
    return { first, last, part };
  };

  const years = [2000, new Date().getFullYear() + 20, wanted[0], least?.[0] ?? wanted[0]];
  const year = choose(0, Math.min(...years), Math.max(...years));
  const month = choose(1, 1, 12);
  const day = choose(2, 1, new Date(year.part, month.part, 0).getDate());
  return [year, month, day, choose(3, 0, 23), choose(4, 0, 59)];
}

export const toDate = ([year, month, day, hour, minute]: Five<Choice>) =>
  new Date(year.part, month.part - 1, day.part, hour.part, minute.part);
