import type { LabelStyleFragment } from '@/Data/generated/graphql';
import { storage } from '@/Platform/storage';

const KEY = 'labelStyleIds';

/** A label size: a preset one, or a label style of the company with its id as `value`. */
export type Size = { value: string; label: string; images?: string[]; data?: LabelStyleFragment };

/** The styles in which this phone prints the labels of packages. */
export const packageLabelStyles = {
  read: async (): Promise<Size[]> => JSON.parse((await storage.get(KEY)) || '[]'),
  write: (styles: readonly Size[]) => storage.set(KEY, JSON.stringify(styles)),
};
