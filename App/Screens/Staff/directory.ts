import type { ContactSegment } from '../Customers/contactSegments';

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
