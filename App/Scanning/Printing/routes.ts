import { defineRoutes } from '@/Store/routes';

const options = { headerShown: false };

export default defineRoutes({
  PrintSizeSetting: { getComponent: () => require('./PrintSizeSetting').PrintSizeSetting, options },
  VoiceBroadcastSetting: {
    getComponent: () => require('./VoiceBroadcastSetting').VoiceBroadcastSetting,
    options,
  },
  ProductPrintSettingSubmit: {
    getComponent: () => require('./ProductPrintSettingSubmit').ProductPrintSettingSubmit,
    options,
  },
  ProductVariantPrintSettingSubmit: {
    getComponent: () => require('./ProductVariantPrintSettingSubmit').ProductVariantPrintSettingSubmit,
    options,
  },
  PrintProductionLabel: {
    getComponent: () => require('./PrintProductionLabel').PrintProductionLabel,
    options,
  },
});
