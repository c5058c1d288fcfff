import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';

/** The pages that are measured, by path. Each loads only what it needs. */
const pages: Record<string, () => ComponentType> = {
  '/collectCodes': () => require('./CollectCodes').CollectCodes,
  '/emptyScreen': () => require('./EmptyScreen').EmptyScreen,
  '/sixteenFields': () => require('./SixteenFields').SixteenFields,
  '/pickRolls': () => require('./PickRolls').PickRolls,
  '/productLine': () => require('./ProductLine').ProductLine,
};

registerRootComponent(pages[location.pathname]!());
