import type { WorkPictureName } from '@/Images/WorkPicture';

export type MenuEntry = {
  icon: WorkPictureName;
  text: string;
  route: string;
  params?: { defaultFilterValue?: object; [name: string]: unknown };
};

/**
 * The entries of the Work menu that every company has, beside those made of its order types and production categories.
 * Each area adds its own when their screens are there. They show in this order, to roles that may open their routes.
 */
export const workTab: Record<
  'sample' | 'order' | 'purchase' | 'produce' | 'storage' | 'finance',
  MenuEntry[]
> = {
  sample: [],
  order: [],
  purchase: [],
  produce: [],
  storage: [],
  finance: [],
};
