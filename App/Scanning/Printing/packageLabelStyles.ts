import { storage } from '@/Platform/storage';

const KEY = 'labelStyleIds';

/** A label style that was chosen for packages: `value` is its id. */
export type ChosenStyle = { value: string; label: string; data?: object };

/** The styles in which this phone prints the labels of packages. */
export const packageLabelStyles = {
  read: async (): Promise<ChosenStyle[]> => JSON.parse((await storage.get(KEY)) || '[]'),
  write: (styles: readonly ChosenStyle[]) => storage.set(KEY, JSON.stringify(styles)),
};
