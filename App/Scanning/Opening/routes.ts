/*
 * Registers both scan screens, each behind a function, so that its module loads only when that is
 * called.
 */
import { defineRoutes, page } from '@/Store/routes';
import { scannerOptions } from './scannerOptions';

export default defineRoutes({
  QrCodeScan: page(() => require('./QrCodeScan').QrCodeScan),
  QrCodeScanWithCallback: {
    getComponent: () => require('./QrCodeScanWithCallback').QrCodeScanWithCallback,
    options: scannerOptions,
  },
});
