import type { ContactSegment } from '../Customers/contactSegments';

/** The factories among the contacts. */
export const factoryDirectory: ContactSegment[] = [];
