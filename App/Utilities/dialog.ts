export type DialogButton = {
  text: string;
  onPress?: () => void;
  /** The button that leaving the dialog without a choice stands for. */
  cancel?: boolean;
};

export type Dialog = { id: number; title: string; message: string; buttons: DialogButton[] };

let lastId = 0;
let open: readonly Dialog[] = [];
const closing = new Map<number, () => void>();
const watchers = new Set<() => void>();

function change(next: readonly Dialog[]) {
  open = next;
  for (const watcher of watchers) watcher();
}

/** Questions and messages that wait for the user. Those asked together are shown one after the other. */
export const dialog = {
  /** Settles when the dialog has closed. */
  alert({
    title = '',
    message = '',
    buttons = [{ text: '确认' }],
  }: Partial<Omit<Dialog, 'id'>>): Promise<void> {
    const id = ++lastId;
    return new Promise((resolve) => {
      closing.set(id, resolve);
      change([...open, { id, title, message, buttons }]);
    });
  },

  async confirm({
    confirm = '确认',
    cancel = '取消',
    ...texts
  }: {
    title?: string;
    message?: string;
    confirm?: string;
    cancel?: string;
  }): Promise<boolean> {
    let confirmed = false;
    await dialog.alert({
      ...texts,
      buttons: [
        { text: cancel, cancel: true },
        { text: confirm, onPress: () => (confirmed = true) },
      ],
    });
    return confirmed;
  },
};

/** For the host that draws the dialogs: the shown one, and how it is told of changes and of the user's choice. */
export const dialogs = {
  shown: () => open[0],
  watch(watcher: () => void) {
    watchers.add(watcher);
    return () => {
      watchers.delete(watcher);
    };
  },
  /** Closes a dialog; without a button the user left it without a choice. */
  close({ id, buttons }: Dialog, button = buttons.find(({ cancel }) => cancel)) {
    if (!closing.has(id)) return;
    const settle = closing.get(id);
    closing.delete(id);
    change(open.filter((dialog) => dialog.id !== id));
    try {
      button?.onPress?.();
    } finally {
      settle?.();
    }
  },
};
