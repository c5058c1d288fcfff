/*
 * Ties each screen name to a function that requires its module when called, so that defining the
 * table loads none of these screens by itself. The type arguments state which parameters a route
 * must be opened with.
 */
import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  PrintSizeSetting: page(() => require('./PrintSizeSetting').PrintSizeSetting),
  VoiceBroadcastSetting: page(() => require('./VoiceBroadcastSetting').VoiceBroadcastSetting),
  ProductPrintSettingSubmit: page<{ attachedModel: 'Product'; productId: string }>(
    () => require('./ProductPrintSettingSubmit').ProductPrintSettingSubmit,
  ),
  ProductVariantPrintSettingSubmit: page<{ attachedModel: 'ProductVariant'; productVariantId: string }>(
    () => require('./ProductVariantPrintSettingSubmit').ProductVariantPrintSettingSubmit,
  ),
  PrintProductionLabel: page<{ productionId: string }>(
    () => require('./PrintProductionLabel').PrintProductionLabel,
  ),
});
