import { registerRootComponent } from 'expo';
import type { ComponentType } from 'react';

/**
 * The pages that are measured, by path. Each runs only what it needs. The whole app is among them so that all come in a
 * bundle of its size: phones hold the app compiled, and there its size costs nothing at the start.
 */
const pages: Record<string, () => ComponentType> = {
  '/collectCodes': () => require('./CollectCodes').CollectCodes,
  '/emptyScreen': () => require('./EmptyScreen').EmptyScreen,
  '/sixteenFields': () => require('./SixteenFields').SixteenFields,
  '/pickRolls': () => require('./PickRolls').PickRolls,
  '/app': () => require('../../App/Shell/App').App,
  '/productLine': () => require('./ProductLine').ProductLine,
};

registerRootComponent(pages[location.pathname]!());
