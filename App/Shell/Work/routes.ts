import { defineRoutes } from '@/Store/routes';

export default defineRoutes({
  WorkTabSetting: {
    getComponent: () => require('./WorkTabSetting').WorkTabSetting,
    options: { headerShown: false },
  },
  SwitchCompany: {
    getComponent: () => require('./SwitchCompany').SwitchCompany,
    options: { title: '切换公司' },
  },
});
