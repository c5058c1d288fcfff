import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  PrintSizeSetting: page(() => require('./PrintSizeSetting').PrintSizeSetting),
  VoiceBroadcastSetting: page(() => require('./VoiceBroadcastSetting').VoiceBroadcastSetting),
  ProductPrintSettingSubmit: page(() => require('./ProductPrintSettingSubmit').ProductPrintSettingSubmit),
  ProductVariantPrintSettingSubmit: page(
    () => require('./ProductVariantPrintSettingSubmit').ProductVariantPrintSettingSubmit,
  ),
  PrintProductionLabel: page<{ productionId: string }>(
    () => require('./PrintProductionLabel').PrintProductionLabel,
  ),
});
