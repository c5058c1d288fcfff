/*
 * Checks how answers about settings, roles and currencies are read, above all where they are
 * missing, null or of the wrong shape. The tests share nothing: each hands literal answers to the
 * functions and compares what comes back.
 */
import {
  currencyToSend,
  hasRole,
  isDenied,
  isOn,
  isOwn,
  isPermitted,
  mayOpen,
  roleText,
  seesCustomers,
  settingValue,
} from './permits';

test('a missing answer switches nothing on and permits nothing', () => {
  expect([isOn(undefined), isOn({ setting: null }), isOn({ setting: { flag: true } })]).toEqual([
    false,
    false,
    true,
  ]);
  const permission = {
    permission: {
      permits: [
        { name: 'view_cost', value: true },
        { name: 'update_price', value: false },
      ],
    },
  };
  expect(isPermitted(permission, 'view_cost')).toBe(true);
  expect(isPermitted(permission, 'update_price')).toBe(false);
  expect(isPermitted(permission, 'view_price')).toBe(false);
  expect(isPermitted(undefined, 'view_cost')).toBe(false);
  // Not denied doesn't mean known: a missing list denies no page, so `seesCustomers` has to look
  // for the staff member as well.
  expect(isDenied(undefined, 'Todo')).toBe(false);
  expect(seesCustomers(undefined)).toBe(false);
  expect(seesCustomers({ role: { appMenu: ['Customers'] } })).toBe(false);
  expect(mayOpen({ role: null }, 'Order')).toBe(false);
  expect(hasRole(null, 'root')).toBe(false);
  // Two missing ids equal each other, so `isOwn` must insist on the staff member's id before it
  // compares.
  expect([isOwn(undefined, undefined), isOwn({ id: '1' }, null), isOwn({ id: '1' }, { id: '1' })]).toEqual([
    false,
    false,
    true,
  ]);
});

// `null` is valid JSON and an object to `typeof`, and the last text holds an object where a list
// is wanted: both must give way to `empty`.
test.each([
  ['["use_net_weight"]', ['use_net_weight']],
  ['', []],
  [null, []],
  ['not json', []],
  ['null', []],
  ['{"value":"complete"}', []],
])('a setting that holds %j reads as the list %j', (val, list) => {
  expect(settingValue({ setting: { val } }, [] as string[])).toEqual(list);
});

test('the lists of a role may arrive as text', () => {
  for (const list of [['EmployeeList', 'Todo'], '["EmployeeList","Todo"]']) {
    expect(isDenied({ role: { appMenu: list } }, 'EmployeeList')).toBe(true);
    // `Employee` is a part of `EmployeeList`, so a search in the bare text would wrongly find it.
    expect(isDenied({ role: { appMenu: list } }, 'Employee')).toBe(false);
    expect(seesCustomers({ role: { appMenu: list } })).toBe(true);
    expect(mayOpen({ role: { appMenuAllowed: list } }, 'Todo')).toBe(true);
  }
  expect(mayOpen({ role: { appMenuAllowed: '' } }, 'Todo')).toBe(false);
});

test('only a company with several currencies sends the picked one', () => {
  const one = { multiCurrency: { flag: false }, mainCurrencyUnit: { val: 'rmb' } };
  const several = { ...one, multiCurrency: { flag: true } };
  expect(currencyToSend(one, 'usd')).toBe('rmb');
  expect(currencyToSend(several, 'usd')).toBe('usd');
  // With several currencies but none picked, the main one steps in.
  expect(currencyToSend(several)).toBe('rmb');
});

test('a built-in role is called by its label', () => {
  expect(roleText({ name: 'root', builtInNameLabel: { zh_CN: '超级管理员' } })).toBe('超级管理员');
  expect(roleText({ name: '验布组', builtInNameLabel: null })).toBe('验布组');
});
