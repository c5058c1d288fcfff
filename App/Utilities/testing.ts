import { dialogs } from './dialog';

/** Presses that button of the open dialog; without a text, the user leaves it without a choice. */
export function choose(text?: string) {
  const shown = dialogs.shown();
  if (!shown) throw new Error('no dialog is open');
  dialogs.close(
    shown,
    shown.buttons.find((button) => button.text === text),
  );
}
