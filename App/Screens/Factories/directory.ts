/*
 * Adds factories to the contacts; the list screen is loaded only when asked for.
 */
import type { ContactSegment } from '@/Screens/Contacts/contactSegments';

/** The factories among the contacts. */
export const factoryDirectory: ContactSegment[] = [
  {
    value: 'factory',
    label: '工厂',
    change: 'createFactory',
    getComponent: () => require('./FactoryList').FactoryList,
  },
];
