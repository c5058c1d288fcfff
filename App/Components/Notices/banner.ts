import { type Events, events } from '@/Utilities/events';
import { type Watched, watched } from '@/Utilities/watched';

/** How long a notice stays. */
const stay = 1500;

/** The notices on screen. They are kept here, so that they outlive the modal over which they appeared. */
export const banner = watched<Events['showDropdownAlert'] | undefined>(undefined);
export const shortToast = watched<string | undefined>(undefined);

function showIn<T>(place: Watched<T | undefined>) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let frame = 0;
  return (next: T) => {
    clearTimeout(timer);
    cancelAnimationFrame(frame);
    place.set(next);
    // A phone that is busy with the next screen draws it late.
    frame = requestAnimationFrame(() => {
      timer = setTimeout(() => place.set(undefined), stay);
    });
  };
}

events.on('showDropdownAlert', showIn(banner));
events.on('showShortToast', showIn(shortToast));
