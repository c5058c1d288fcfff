/*
 * Describes the staff segment of the contacts, whose list screen is required only when
 * getComponent is called.
 */
import type { ContactSegment } from '@/Screens/Contacts/contactSegments';

/** The staff among the contacts. */
export const staffDirectory: ContactSegment[] = [
  {
    value: 'employee',
    label: '员工',
    page: 'EmployeeList',
    change: 'createEmployee',
    getComponent: () => require('./EmployeeList').EmployeeList,
  },
];
