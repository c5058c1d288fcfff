/*
 * Loads two lists of one customer side by side, then hands them to the callback first and to the
 * draft second.
 */
import type { Dispatch, ListenerEffectAPI } from '@reduxjs/toolkit';
import type Api from '@/Data/connection/Api';
import type { Reply } from '@/Data/connection/Api';
import outStorageOrderDraft from '@/Store/Drafts/outStorageOrderDraft';

type Request = ReturnType<typeof outStorageOrderDraft.outStorageOrderDraftOrgRelatedRequest>;
type Task = Pick<ListenerEffectAPI<unknown, Dispatch>, 'dispatch' | 'pause'>;

const recordsOf = ({ ok, data }: Reply) => (ok ? (data.data ?? []) : []);

/** Asks for the addresses and contacts of the chosen customer. `pause` ends the task when it is out of date. */
export async function getOutStorageOrgRelatedSource(
  api: Pick<typeof Api, 'getAddressesByOrgId' | 'getContactsByOrgId'>,
  { id, callback }: Request,
  { dispatch, pause }: Task,
) {
  // Nothing below runs until both answers are in. If the task was cancelled meanwhile, this
  // rejects, and neither the callback nor the draft gets anything.
  const [addresses, contacts] = await pause(
    Promise.all([api.getAddressesByOrgId(id), api.getContactsByOrgId(id)]),
  );
  callback({ address: recordsOf(addresses), contacts: recordsOf(contacts) });
  const save = outStorageOrderDraft.outStorageOrderDraftSourceSuccess;
  // A failed request gives the callback an empty list but leaves the draft's field alone: if only
  // the contacts fail, the callback gets `contacts: []` and just `address` is saved.
  if (addresses.ok) dispatch(save('address', recordsOf(addresses)));
  if (contacts.ok) dispatch(save('contacts', recordsOf(contacts)));
}
