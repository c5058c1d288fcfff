/*
 * Offers the staff list as one tab, tied to the page `EmployeeList`, which a role may be denied.
 */
import type { ContactSegment } from './contactSegment';

/** The staff among the contacts. */
export const staffDirectory: ContactSegment[] = [
  {
    value: 'employee',
    label: '员工',
    page: 'EmployeeList',
    getComponent: () => require('@/Screens/Staff/EmployeeList').EmployeeList,
  },
];
