import type { ContactSegment } from '../Customers/contactSegments';

/** The suppliers among the contacts. */
export const supplierDirectory: ContactSegment[] = [];
