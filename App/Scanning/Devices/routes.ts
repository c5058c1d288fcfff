import { defineRoutes } from '@/Store/routes';

export default defineRoutes({
  DevicesManager: {
    getComponent: () => require('./DevicesManager').DevicesManager,
    options: { headerShown: false },
  },
  DevicesLinkManager: {
    getComponent: () => require('./DevicesLinkManager').DevicesLinkManager,
    options: ({ route }) => ({ title: route.params?.title ?? '' }),
  },
});
