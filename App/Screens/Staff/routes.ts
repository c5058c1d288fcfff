import type { Choice } from '@/Forms/defineForm';
import { defineRoutes, form, page } from '@/Store/routes';
import type { Employee } from './Detail/EmployeeHead';
import type { AppRights } from './Rights/PermissionSettingSubmit';
import type { SeniorRights } from './Rights/SeniorSettingSubmit';
import type { Broadcast } from './Settings/FactoryBroadcasts';

export default defineRoutes({
  EmployeeDetail: page<{ id: string; startDate?: string; endDate?: string }>(
    () => require('./Detail/EmployeeDetail').EmployeeDetail,
  ),
  /** Makes a new staff member, or edits one. */
  CreateEmployee: form<{ employee?: Employee; callback?: () => unknown }>(
    'createEmployee',
    () => require('./CreateEmployee').CreateEmployee,
  ),
  UpdateEmployeeLeft: form<{ employee: Employee }>(
    'updateEmployeeLeft',
    () => require('./UpdateEmployeeLeft').UpdateEmployeeLeft,
  ),
  CreateRole: form<{ createCallBack?: (made: { roleId: Choice }) => unknown }>(
    'createRole',
    () => require('./CreateRole').CreateRole,
  ),
  StaffLocation: page<{ longitude?: number; latitude?: number }>(
    () => require('./Map/StaffLocation').StaffLocation,
  ),
  /** Which pages a role may open. */
  PermissionSettings: form('updateRole', () => require('./Rights/PermissionSettings').PermissionSettings),
  PermissionSettingSubmit: form<AppRights>(
    'updateRole',
    () => require('./Rights/PermissionSettingSubmit').PermissionSettingSubmit,
  ),
  /** What a role may do with each kind of record. */
  SeniorSettings: form('createOrUpdatePermissions', () => require('./Rights/SeniorSettings').SeniorSettings),
  SeniorSettingSubmit: form<SeniorRights>(
    'createOrUpdatePermissions',
    () => require('./Rights/SeniorSettingSubmit').SeniorSettingSubmit,
  ),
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
  /** Writes a new message for the factory's board, or edits the one in `data`. */
  CreateFactoryBroadcast: form<{ data?: Broadcast }>(
    'createBroadcast',
    () => require('./Settings/CreateFactoryBroadcast').CreateFactoryBroadcast,
  ),
});
