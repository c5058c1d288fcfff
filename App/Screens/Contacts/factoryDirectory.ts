import type { ContactSegment } from './contactSegment';

/** The factories among the contacts. */
export const factoryDirectory: ContactSegment[] = [
  {
    value: 'factory',
    label: '工厂',
    change: 'createFactory',
    getComponent: () => require('@/Screens/Factories/FactoryList').FactoryList,
  },
];
