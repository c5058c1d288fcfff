import { storage } from '@/Platform/storage';
import { type Params, replace } from '@/Store/navigation';

/** The rolls one by one, and by dye vat. */
export const rollViews = { RawBatchCloths: '布匹视图', BatchCloths: '缸号视图' };

/** Shows the rolls that way in place of the route with that key. The Work menu opens the view that was chosen last. */
export function openRollView(view: keyof typeof rollViews, key: string, params?: Params) {
  void storage.set('isDyeVat', String(view === 'BatchCloths'));
  replace(key, view, params);
}
