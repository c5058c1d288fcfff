import type { SheetAction } from '@/Components/Sheets/SheetActions';
import type { ShipmentsMemosQuery, ShipmentsMemosQueryVariables } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { afterSheet } from './YardDocuments';

type Ask = (about: ShipmentsMemosQueryVariables) => Promise<ShipmentsMemosQuery>;

/** The documents that the company has laid out for a shipment or an offer, to choose from in a sheet. */
export async function memoActions(
  sourceId: string,
  ask: Ask,
  category: 'shipment' | 'offer' = 'shipment',
): Promise<SheetAction[]> {
  const about = { sourceId, category };
  const { memos } = await ask(about);
  return memos.map(({ id, name }) => ({
    label: name ?? '',
    onPress: afterSheet(() => navigate('MemoDetailDocument', { id, ...about })),
  }));
}
