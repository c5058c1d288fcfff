/*
 * Defines the two device screens. Each module is required inside a function, and a missing title
 * parameter becomes an empty title.
 */
import { paramsOf } from '@/Store/navigation';
import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  DevicesManager: page(() => require('./DevicesManager').DevicesManager),
  DevicesLinkManager: {
    getComponent: () => require('./DevicesLinkManager').DevicesLinkManager,
    options: ({ route }) => ({ title: paramsOf<'DevicesLinkManager'>(route).title ?? '' }),
  },
});
