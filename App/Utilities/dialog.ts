import type { ComponentType, ReactNode } from 'react';
import { isRepeated } from '@/Platform/TapGuard';
import { watched } from './watched';

type DialogButton = {
  text: string;
  onPress?: () => void;
  /** The button that leaving the dialog without a choice stands for. */
  cancel?: boolean;
  /** Does what can't be undone. */
  danger?: boolean;
};

export type Dialog = {
  id: number;
  title: string;
  message: string;
  buttons: DialogButton[];
  /** A window of its own look, which draws the toasts it is given above itself. */
  Window?: DialogWindow;
};

export type DialogWindow = ComponentType<{ dialog: Dialog; children: ReactNode }>;

let lastId = 0;
const open = watched<readonly Dialog[]>([]);
const closing = new Map<number, () => void>();

type Asked = {
  title?: string;
  message?: string;
  Window?: DialogWindow;
  /** Once it is aborted there is nothing left to ask: the dialog closes without a choice. */
  gone?: AbortSignal;
};

/** What `dialog.confirm` asks; `danger` marks what can't be undone. */
export type Question = Asked & {
  confirm?: string;
  cancel?: string;
  danger?: boolean;
  /** Tells what colleagues have done: the screens behind have to show it to whoever says no. */
  isNews?: boolean;
};

/** Settles when the dialog has closed. */
function ask({ title = '', message = '', Window, gone }: Asked, buttons: DialogButton[]): Promise<void> {
  const asked: Dialog = { id: ++lastId, title, message, buttons, Window };
  gone?.addEventListener('abort', () => dialogs.close(asked));
  return new Promise((resolve) => {
    closing.set(asked.id, resolve);
    open.set([...open.get(), asked]);
  });
}

/** Questions and messages that wait for the user. Those asked together are shown one after the other. */
export const dialog = {
  alert({ buttons = [{ text: '确认' }], ...texts }: Asked & { buttons?: DialogButton[] }) {
    void ask(texts, buttons);
  },

  /**
   * Gives the value of the touched answer, nothing when the user leaves. A double tap asks once: its second question
   * counts as left without a choice.
   */
  async choose<T>({
    answers,
    cancel = '取消',
    danger,
    ...texts
  }: Asked & {
    /** "danger": it does what can't be undone. */
    answers: readonly (readonly [text: string, value: T, look?: 'danger'])[];
    cancel?: string;
    /** Each answer does that: they are red. */
    danger?: boolean;
  }): Promise<T | undefined> {
    const { title = '', message = '', Window } = texts;
    const isAsked = (shown: Dialog) =>
      shown.title === title && shown.message === message && shown.Window === Window;
    if (isRepeated() && open.get().some(isAsked)) return undefined;
    let chosen: T | undefined;
    await ask(texts, [
      { text: cancel, cancel: true },
      ...answers.map(([text, value, look]) => ({
        text,
        danger: danger || look === 'danger',
        onPress: () => void (chosen = value),
      })),
    ]);
    return chosen;
  },

  async confirm({ confirm = '确认', ...texts }: Question) {
    return !!(await dialog.choose({ ...texts, answers: [[confirm, true]] }));
  },
};

/** For the host that draws the dialogs: the shown one, and how it is told of changes and of the user's choice. */
export const dialogs = {
  shown: () => open.get()[0],
  watch: open.watch,
  /** Closes a dialog; without a button the user left it without a choice. */
  close({ id, buttons }: Dialog, button = buttons.find(({ cancel }) => cancel)) {
    if (!closing.has(id)) return;
    const settle = closing.get(id);
    closing.delete(id);
    open.set(open.get().filter((dialog) => dialog.id !== id));
    try {
      button?.onPress?.();
    } finally {
      settle?.();
    }
  },
};
