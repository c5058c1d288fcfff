/*
 * Names the screens of this folder, each of whose modules is loaded when its component is first
 * asked for.
 */
import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  WorkTabSetting: page(() => require('./WorkTabSetting').WorkTabSetting),
  SwitchCompany: {
    getComponent: () => require('./SwitchCompany').SwitchCompany,
    options: { title: '切换公司' },
  },
});
