import { type Events, events } from '@/Utilities/events';
import { type Watched, watched } from '@/Utilities/watched';

/** How long a notice stays. Why something was refused may take two lines, with figures in them. */
const stayOf = (text: string) => Math.min(1500 + 100 * Math.max(0, text.length - 20), 6000);

/** The notices on screen. They are kept here, so that they outlive the modal over which they appeared. */
export const banner = watched<Events['showDropdownAlert'] | undefined>(undefined);
export const shortToast = watched<string | undefined>(undefined);

function showIn<T>(place: Watched<T | undefined>, textOf: (next: T) => string) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;
  return (next: T) => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
    place.set(next);
    // A phone that is busy with the next screen draws it late.
    frame = requestAnimationFrame(() => {
      timer = setTimeout(() => place.set(undefined), stayOf(textOf(next)));
    });
  };
}

events.on(
  'showDropdownAlert',
  showIn(banner, ({ title, message }) => title + message),
);
events.on('showShortToast', showIn(shortToast, String));
