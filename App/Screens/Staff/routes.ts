import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  EmployeeDetail: page(() => require('./Detail/EmployeeDetail').EmployeeDetail),
  /** Makes a new one, or edits one. */
  CreateEmployee: page(() => require('./CreateEmployee').CreateEmployee),
  UpdateEmployeeLeft: page(() => require('./UpdateEmployeeLeft').UpdateEmployeeLeft),
  CreateRole: page(() => require('./CreateRole').CreateRole),
  StaffLocation: page(() => require('./Map/StaffLocation').StaffLocation),
  /** Which pages a role may open. */
  PermissionSettings: page(() => require('./Rights/PermissionSettings').PermissionSettings),
  PermissionSettingSubmit: page(() => require('./Rights/PermissionSettingSubmit').PermissionSettingSubmit),
  /** What a role may do with each kind of record. */
  SeniorSettings: page(() => require('./Rights/SeniorSettings').SeniorSettings),
  SeniorSettingSubmit: page(() => require('./Rights/SeniorSettingSubmit').SeniorSettingSubmit),
  AppSettings: {
    getComponent: () => require('./Settings/AppSettings').AppSettings,
    options: { title: '设置' },
  },
  /** Of which changes the signed-in staff member is told. */
  NotificationManager: {
    getComponent: () => require('./Settings/NotificationManager').NotificationManager,
    options: { title: '设置推送接受范围' },
  },
  DestroyAccount: {
    getComponent: () => require('./Settings/DestroyAccount').DestroyAccount,
    options: { title: '注销账号' },
  },
  FactoryBroadcasts: page(() => require('./Settings/FactoryBroadcasts').FactoryBroadcasts),
  /** Writes a new one, or edits the one in `data`. */
  CreateFactoryBroadcast: page(() => require('./Settings/CreateFactoryBroadcast').CreateFactoryBroadcast),
});
