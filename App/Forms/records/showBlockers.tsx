import { DestroyFailedModal } from '@/Components/Sheets/DestroyFailedModal';
import { navigate } from '@/Store/navigation';
import { type DialogWindow, dialog, dialogs } from '@/Utilities/dialog';

/** What the list of blocking records is opened with. */
export type Blocked = {
  id: string;
  /** The kind of the record that can't be voided, such as "Order". */
  destroyingType: string;
  key?: string;
  /** The user wants its rolls to go with it. */
  withBatchCloths?: boolean;
  /** The record stands in such a list itself: its own blockers are shown above it. */
  OtherDeleteList?: boolean;
  /** Only a line of the record was to go: the record isn't voided from the list. */
  lineOnly?: boolean;
};

const Window: DialogWindow = ({ dialog, children }) => (
  <DestroyFailedModal
    modalDeleteVisible
    closeDeleteModal={() => dialogs.close(dialog)}
    gotoDeleteRoute={() => dialogs.close(dialog, dialog.buttons[1])}
  >
    {children}
  </DestroyFailedModal>
);

/** Says that other records depend on this one, and leads to them. */
export async function showBlockers(blocked: Blocked) {
  if (!(await dialog.confirm({ title: '作废失败', Window }))) return;
  // The stack opens no screen above one of its own name: the blockers of a blocker have another, and theirs none.
  navigate(blocked.OtherDeleteList ? 'OtherDeleteList' : 'DeleteList', blocked);
}
