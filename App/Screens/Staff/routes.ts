import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, page, record } from '@/Store/routes';
import type { Employee } from './Detail/EmployeeHead';
import type { AppRights } from './Rights/PermissionSettingSubmit';
import type { SeniorRights } from './Rights/SeniorSettingSubmit';
import type { Broadcast } from './Settings/FactoryBroadcasts';

export default defineRoutes({
  EmployeeDetail: page<{ id: string; startDate?: string; endDate?: string }>(
    () => require('./Detail/EmployeeDetail').EmployeeDetail,
  ),
  /** Makes a new staff member, or edits one. */
  CreateEmployee: page<{ employee?: Employee; callback?: () => unknown }>(
    () => require('./CreateEmployee').CreateEmployee,
  ),
  UpdateEmployeeLeft: page<{ employee: Employee }>(() => require('./UpdateEmployeeLeft').UpdateEmployeeLeft),
  CreateRole: page<{ createCallBack?: (made: { roleId: Choice }) => unknown }>(
    () => require('./CreateRole').CreateRole,
  ),
  StaffLocation: page<{ longitude?: number; latitude?: number }>(
    () => require('./Map/StaffLocation').StaffLocation,
  ),
  /** Which pages a role may open. */
  PermissionSettings: page(() => require('./Rights/PermissionSettings').PermissionSettings),
  PermissionSettingSubmit: page<AppRights>(
    () => require('./Rights/PermissionSettingSubmit').PermissionSettingSubmit,
  ),
  /** What a role may do with each kind of record. */
  SeniorSettings: page(() => require('./Rights/SeniorSettings').SeniorSettings),
  SeniorSettingSubmit: page<SeniorRights>(() => require('./Rights/SeniorSettingSubmit').SeniorSettingSubmit),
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
  FactoryBroadcasts: record(
    'createBroadcast',
    () => require('./Settings/FactoryBroadcasts').FactoryBroadcasts,
  ),
  /** Writes a new message for the factory's board, or edits the one in `data`. */
  CreateFactoryBroadcast: page<{ data?: Broadcast }>(
    () => require('./Settings/CreateFactoryBroadcast').CreateFactoryBroadcast,
  ),
});
