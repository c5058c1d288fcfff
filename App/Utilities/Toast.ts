import { events } from './events';

/** Short reports that disappear by themselves. */
export const Toast = {
  /** Whoever stays on the screen goes on with it at once: its header must answer below the report. */
  success: (text: string, { stays = false } = {}) =>
    events.emit('showDropdownAlert', { type: 'success', title: '', message: text, isOpen: stays }),
  fail: (text: string, title = '') =>
    events.emit('showDropdownAlert', { type: 'error', title, message: text }),
  warn: (text: string) => events.emit('showDropdownAlert', { type: 'warn', title: '', message: text }),
  /** A plain one, for what is neither a success nor a failure. */
  short: (text: string) => events.emit('showShortToast', text),
};
