import { type Events, events } from '@/Utilities/events';
import { watched } from '@/Utilities/watched';

/** How long a notice stays. */
const stay = 1500;

export type Banner = Events['showDropdownAlert'] | { type: 'short'; title?: undefined; message: string };

/** The one notice on screen. It is kept here, so that it outlives the modal over which it appeared. */
export const banner = watched<Banner | undefined>(undefined);

let timer: ReturnType<typeof setTimeout> | undefined;

function show(next: Banner) {
  clearTimeout(timer);
  timer = setTimeout(() => banner.set(undefined), stay);
  banner.set(next);
}

events.on('showDropdownAlert', show);
events.on('showShortToast', (message) => show({ type: 'short', message }));
