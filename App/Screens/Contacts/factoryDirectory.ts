/*
 * Offers the factory list as one tab; it names no `page`, so it is open to all.
 */
import type { ContactSegment } from './contactSegment';

/** The factories among the contacts. */
export const factoryDirectory: ContactSegment[] = [
  {
    value: 'factory',
    label: '工厂',
    getComponent: () => require('@/Screens/Factories/FactoryList').FactoryList,
  },
];
