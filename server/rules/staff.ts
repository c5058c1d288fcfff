/*
 * Rules for employees, their roles and permissions, settings and traces, in a table whose keys
 * name a query, mutation, field or filter. The helpers ahead of the table do the shared work: one
 * lists the permits of a resource with the values a role has, and two checks throw a Refusal when
 * a change to a person may not go through. The mutations run these checks before they write. When
 * somebody leaves, the rows that name them are rewritten first, and the employee is marked as left
 * at the end.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { businessStats } from './businessStats.ts';
import { grouped } from './customers.ts';
import { grants, isRoot, permits } from './permits.ts';
import { appRoutes, webRoutes } from './routes.ts';
import { settingOf } from './shared.ts';

const label = (company: Company, resource: string) => company.shape.textOf('PermissionResource', resource);

/** What can be permitted for a resource, with what the role was given. */
function permission(company: Company, resource: string, role?: Row) {
  // Without a role, or when the role has no row for this resource, `given` is undefined. The entry
  // then takes the resource itself as its id, so there is an id either way.
  const given = role && company.list(role, 'permissions').find((each) => each.resource === resource);
  return {
    id: given?.id ?? resource,
    resource,
    description: label(company, resource),
    permits: Object.entries(permits[resource] ?? {}).map(([name, text]) => ({
      name,
      label: text,
      value: grants(company, role, resource, name),
    })),
  };
}

/** Who is in charge of what: whoever takes over from a leaver stands there in their place. */
const inherited: [type: string, key: string][] = [
  ['Customer', 'connectorIds'],
  ['Order', 'sellerIds'],
  ['Shipment', 'sellerIds'],
  ['SpotOrderShipment', 'sellerIds'],
  ['Production', 'producerIds'],
  ['Production', 'trackerIds'],
  ['Procedure', 'assigneeIds'],
  ['StrikeOff', 'sellerIds'],
  ['StrikeOff', 'producerIds'],
  ['RawClothsReception', 'buyerIds'],
  ['Factory', 'connectorIds'],
  ['Supplier', 'connectorIds'],
  ['Warehouse', 'managerIds'],
  ['OrderStatus', 'approverIds'],
  ['Auditing', 'approverIds'],
];

/** People sign in with their number, so no two of them have the same. */
function checkMobile(company: Company, mobile: string | undefined, id?: string) {
  // People who have left don't count, so their number can be given out again. The employee's own
  // id is left out, so an update that sends the unchanged number passes. On creation `id` is
  // undefined and nobody is left out.
  const isTaken = ({ leftAt, ...other }: Row) => !leftAt && other.mobile === mobile && other.id !== id;
  // An absent or empty number isn't compared, so several employees can go without one.
  if (mobile && company.all('Employee').some(isTaken)) throw new Refusal('该手机号已被其他员工使用');
}

/** Somebody has to be able to let people in again. */
function checkLeaders(company: Company, id: string) {
  const leads = (employee: Row) => !employee.leftAt && company.read(employee, 'role.name') === 'root';
  // This says only that nobody else leads, which also holds when the employee with this id is no
  // leader. The next line therefore asks about that employee too. With two present root employees
  // either may go, and then the one who remains is refused.
  const isLast = !company.all('Employee').some((employee) => employee.id !== id && leads(employee));
  if (isLast && leads(company.need('Employee', id))) throw new Refusal('至少需要保留一名管理员');
}

export const staff: Rules = {
  /** Everybody changes their own photo and notifications, and nobody their own role. */
  'may updateEmployee': (input, company) =>
    isRoot(company) ||
    (input.id === company.viewer?.id &&
      Object.keys(input).every((name) => ['id', 'avatar', 'setting'].includes(name))),

  'Query.setting': ({ code }, company) => settingOf(company, code),
  'Mutation.updateSetting': ({ code, ...changes }, company) => {
    // `code` serves to find the setting and is kept out of `changes`, so the update, which goes by
    // id, doesn't write it.
    const setting = settingOf(company, code)!;
    company.update('Setting', setting.id, changes);
  },

  'Employee?left': ({ leftAt }, wanted) => !!leftAt === wanted,
  'Query.employeesGrouped': (args, company) =>
    grouped(
      company.search('Employee', 'employeesGrouped', args).map((employee) => ({
        id: employee.id,
        name: employee.name,
        number: employee.code ?? null,
        mobile: employee.mobile ?? null,
        department_name: company.read(employee, 'department.name') ?? null,
        role_name:
          company.read(employee, 'role.builtInNameLabel')?.zh_CN ??
          company.read(employee, 'role.name') ??
          null,
      })),
    ),

  'Query.businessStats': ({ employeeId, startDate, endDate, designedAtStart, designedAtEnd }, company) => [
    businessStats(company, employeeId, [startDate, endDate], [designedAtStart, designedAtEnd]),
  ],

  'Query.permission': ({ resource }, company) =>
    permission(company, resource, company.read(company.viewer!, 'role')),

  'Role.appRoutes': () => JSON.stringify(appRoutes),
  'Role.webRoutes': () => JSON.stringify(webRoutes),
  'Role.allPermissionsJson': (role, company) =>
    Object.keys(permits).map((resource) => {
      // The walk goes over the known resources, not over the rows of the role, so a resource the
      // role was never given still gets an entry.
      const each = permission(company, resource, role);
      return { ...each, resourceLabel: { name: resource, zh_CN: each.description } };
    }),
  'Permission.description': ({ resource }, company) => label(company, resource),
  'Permission.permits': ({ resource, ...row }, company) =>
    row.roleId ? permission(company, resource, company.find('Role', row.roleId)).permits : row.permits,

  'Employee.gender': ({ gender }) =>
    typeof gender === 'number' ? ['male', 'female'][gender] : (gender ?? null),
  'Employee.company': (_, company) => company.all('Company')[0],
  'Employee.setting': ({ setting }, company) => ({
    visibility: [],
    notification: [],
    propertyVisibility: company
      .all('Property')
      .filter(({ attachedModel }) => attachedModel === 'ProductVariant')
      .map(({ id, name }) => ({ id, name, value: null })),
    ...setting,
  }),
  /** The newest first. */
  'Employee.repayPayables': (employee, company) =>
    company.records.leadingTo('Payable', 'employeeId', employee.id).toReversed(),
  'Employee.pendingRepayPayablesCount': (employee, company) =>
    company.list(employee, 'repayPayables.creationAuditing.status').filter((status) => status === 'pending')
      .length,

  'Mutation.createEmployee': (input, company) => {
    // Checked before the row is created, so a refusal leaves no employee behind.
    checkMobile(company, input.mobile);
    return { employee: company.create('Employee', input) };
  },
  'Mutation.updateEmployee': ({ id, ...changes }, company) => {
    checkMobile(company, changes.mobile, id);
    // Sending the role somebody already has is no change, so even the last root employee can save
    // a form that repeats it.
    if (changes.roleId && changes.roleId !== company.need('Employee', id).roleId) checkLeaders(company, id);
    return { employee: company.update('Employee', id, changes) };
  },
  'Mutation.updateEmployeeLeft': ({ id, handoverId }, company) => {
    // A second leaving is refused, so `leftAt` keeps its first date and the handover isn't run
    // again.
    if (company.need('Employee', id).leftAt) throw new Refusal('该员工已离职');
    checkLeaders(company, id);
    const heir = handoverId && company.need('Employee', handoverId).id;
    // This has to come before the loop: thrown later, it would leave some rows already handed
    // over.
    if (heir && company.need('Employee', heir).leftAt) throw new Refusal('工作交接人已离职，请另选一位');
    // Rows are fetched anew for each pair because `put` is given the whole row. Production comes
    // up twice, and a row fetched before its `producerIds` changed would bring the old ones back
    // when `trackerIds` is written.
    for (const [type, key] of inherited) {
      // With no heir there is nothing to walk through: the leaver stays named in these rows, and
      // only `leftAt` is set.
      for (const row of heir ? company.records.leadingTo(type, key, id) : []) {
        const ids = row[key].map((each: string) => (each === id ? heir : each));
        // The heir may already be in the list, and the Set keeps one of them. With leaver a and
        // heir b, [a, c, b] becomes [b, c, b] and then [b, c].
        company.records.put({ ...row, [key]: [...new Set(ids)] });
      }
    }
    company.update('Employee', id, { leftAt: company.today() });
  },

  'Mutation.createOrUpdatePermissions': ({ roleId, permissions }, company) => {
    const role = company.need('Role', roleId);
    // Leads from a resource to the id of the row the role already has, which decides between
    // update and create below. Rows for resources that weren't sent stay as they are.
    const known = new Map(company.list(role, 'permissions').map((each) => [each.resource, each.id]));
    for (const sent of permissions) {
      const id = known.get(sent.resource);
      if (id) company.update('Permission', id, sent);
      else company.create('Permission', { roleId, ...sent });
    }
  },

  'Mutation.createTrace': ({ action, trace }, company) => {
    // `operatorId` stands after the spread, so the viewer is written even if `trace` brings an
    // operator of its own.
    company.create('Trace', { action, ...trace, operatorId: company.viewer!.id });
  },
  'Query.latestTraces': (_, company) => {
    const traces = company.all('Trace').toSorted((one, other) => (one.createdAt < other.createdAt ? -1 : 1));
    // A Map keeps the last value set for a key, so the traces must come oldest first for the
    // newest of each operator to remain.
    const latest = new Map(traces.map((trace) => [trace.operatorId, trace]));
    // Filtered after the choice: an operator whose newest trace has no longitude is left out, and
    // no older trace steps in.
    return [...latest.values()].filter(({ longitude }) => longitude !== undefined);
  },
};
