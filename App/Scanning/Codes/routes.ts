/*
 * Registers the two code-reading pages; their components are required inside functions, and the
 * second page has a see-through header with snow-coloured text.
 */
import { defineRoutes, page } from '@/Store/routes';
import { Colors } from '@/Theme/Themes';

export default defineRoutes({
  QrCodeScan: page(() => require('./QrCodeScan').QrCodeScan),
  QrCodeScanWithCallback: {
    getComponent: () => require('./QrCodeScanWithCallback').QrCodeScanWithCallback,
    options: {
      title: '扫描二维码',
      headerTransparent: true,
      headerStyle: { backgroundColor: 'rgba(0,0,0,0.2)' },
      headerTitleStyle: { color: Colors.snow },
      headerTintColor: Colors.snow,
    },
  },
});
