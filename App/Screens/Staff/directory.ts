import type { ContactSegment } from '../Customers/contactSegments';

/** The staff among the contacts. */
export const staffDirectory: ContactSegment[] = [];
