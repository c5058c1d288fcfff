import type { Api, Reply } from '@/Data/connection/Api';
import outStorageOrderDraft from '@/Store/Drafts/outStorageOrderDraft';

type Request = ReturnType<typeof outStorageOrderDraft.outStorageOrderDraftOrgRelatedRequest>;
type Rest = Pick<typeof Api, 'getAddressesByOrgId' | 'getContactsByOrgId'>;

const recordsOf = ({ ok, data }: Reply) => (ok ? (data?.data ?? []) : []);

/** Asks for the addresses and contacts of the chosen customer. `pause` ends the task when it is out of date. */
export async function getOutStorageOrgRelatedSource(
  api: Rest,
  { id, callback }: Request,
  {
    dispatch,
    pause,
  }: { dispatch: (action: { type: string }) => void; pause: <T>(wait: Promise<T>) => Promise<T> },
) {
  const [addresses, contacts] = await pause(
    Promise.all([api.getAddressesByOrgId(id), api.getContactsByOrgId(id)]),
  );
  callback({ address: recordsOf(addresses), contacts: recordsOf(contacts) });
  const save = outStorageOrderDraft.outStorageOrderDraftSourceSuccess;
  if (addresses.ok) dispatch(save('address', recordsOf(addresses)));
  if (contacts.ok) dispatch(save('contacts', recordsOf(contacts)));
}
