/** Chance that falls the same way in every run. */
export function dice(seed: number) {
  let state = seed;
  const roll = () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4_294_967_296;
  };
  return {
    roll,
    /** A whole number between the two, both included. */
    between: (least: number, most: number) => least + Math.floor(roll() * (most - least + 1)),
    one: <T>(of: readonly T[]) => of[Math.floor(roll() * of.length)],
    some: <T>(of: readonly T[], count: number) => [...of].sort(() => roll() - 0.5).slice(0, count),
    chance: (share: number) => roll() < share,
  };
}

/** A time on the company's wall clock, so many days from today. */
export function day(offset: number, time = '09:00:00') {
  const date = new Date(Date.now() + (8 + offset * 24) * 3_600_000).toISOString().slice(0, 10);
  return `${date}T${time}+08:00`;
}

export const date = (offset: number) => day(offset).slice(0, 10);
