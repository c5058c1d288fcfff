/*
 * Drives the staff screens as a user would and checks both what they show and what the company's
 * records hold afterwards. A test opens a screen, taps by visible label and then waits on reports
 * for notices, on hooks for requests or on the navigation state for the screen on top. A direct
 * company.update plays a colleague who changes a record while a form is open. Many steps depend on
 * the ones before them, as the screens stay open throughout a test.
 */
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { company, hooks, openScreen, reports, signInAs, tap, tapInVain, type } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';
import { defineRoutes } from '@/Store/routes';
import store from '@/Store/store';
import { formatDate } from '@/Utilities/dates';

/**
 * The list isn't among the staff routes, so it is registered here for the tests to open.
 */
const directory = defineRoutes({
  EmployeeList: { getComponent: () => require('./EmployeeList').EmployeeList },
});
const open = () => openScreen('EmployeeList', undefined, directory);

/**
 * Call it again after a submit to read the record as it stands by then.
 */
const named = (name: string) => company.called('Employee', name);
/**
 * The last route lies on top, so this is the screen that the user sees.
 */
const shown = () => store.getState().nav.routes.at(-1)?.routeName;

test('everybody finds and calls a colleague, and only the root role opens one', async () => {
  // Keeps the test from really opening a link, and records the one that was asked for.
  const call = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  await signInAs('陈思远');
  await open();
  await screen.findByText('曹阿姨 - JC022');
  // 高明 has left. His absence is checked only once 曹阿姨 is on the screen, as a list still loading
  // would pass too.
  expect(screen.queryByText(/高明/)).toBeNull();
  await tap('呼叫曹阿姨');
  expect(call).toHaveBeenCalledWith(`tel:${named('曹阿姨').mobile}`);
  // 陈思远 lacks the root role: he may call her, but pressing her row leads nowhere.
  await tapInVain('曹阿姨 - JC022');
  expect(shown()).toBe('EmployeeList');

  await tap('部门');
  await tap('部门：请输入关键词');
  await tap('销售部');
  await tap('完成');
  await waitFor(() => expect(screen.queryByText('曹阿姨 - JC022')).toBeNull());
  await screen.findByText('李晓梅 - JC004');
  // A name takes the place of the department.
  await tap('员工');
  // The pinyin initials of 马小军 are enough to find him.
  await type('员工', 'mxj');
  await screen.findByText('马小军 - JC012');
  expect(screen.queryByText('李晓梅 - JC004')).toBeNull();
});

test('who leaves hands over all that was theirs, and is gone from the list', async () => {
  const [leaver, heir] = [named('陈思远'), named('李晓梅')];
  const customer = company.create('Customer', { name: '杭州云裳服饰', connectorIds: [leaver.id] });
  // The heir already sells this order beside the leaver, so the handover has to merge the two:
  // [leaver, heir] must end as [heir], not as [heir, heir].
  const order = company.create('Order', { sellerIds: [leaver.id, heir.id] });
  const approval = company.create('Auditing', { approverIds: [leaver.id] });
  await open();
  await tap('陈思远 - JC003');
  await screen.findByText('对接客户 ( 1 )');
  await tap('更多');
  await tap('标记离职');
  await tap('请选择工作交接人');
  await tap('陈思远 - JC003');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 工作交接人不能是离职的员工本人']));
  // The form's own check refused, so no request went out.
  expect(hooks.count('updateEmployeeLeft')).toBe(0);

  // A colleague marks somebody as left who was to take over.
  await tap('工作交接人');
  await tap('曹阿姨 - JC022');
  // She leaves after she was chosen, which the form can't know. It sends her id, and the refusal
  // comes with the answer.
  company.update('Employee', named('曹阿姨').id, { leftAt: company.today() });
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error 工作交接人已离职，请另选一位'));

  await tap('工作交接人');
  await tap('李晓梅 - JC004');
  // Only the next request fails. The form keeps its values, so the second submit below succeeds
  // without choosing 李晓梅 again.
  hooks.next({ message: '服务器繁忙' }, 'updateEmployeeLeft');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('error 服务器繁忙'));
  expect(named('陈思远').leftAt).toBeUndefined();

  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 离职成功'));
  expect(company.find('Employee', leaver.id)?.leftAt).toBeTruthy();
  expect(company.find('Customer', customer.id)?.connectorIds).toEqual([heir.id]);
  expect(company.find('Order', order.id)?.sellerIds).toEqual([heir.id]);
  expect(company.find('Auditing', approval.id)?.approverIds).toEqual([heir.id]);
  // The detail lay between the form and the list, and both are gone.
  await waitFor(() => expect(shown()).toBe('EmployeeList'));
  await waitFor(() => expect(screen.queryByText('陈思远 - JC003')).toBeNull());
});

test('the only administrator is asked before leaving, and stays', async () => {
  const { id } = named('周雅琴');
  // No successor is chosen, so the check has a question for whoever is signed in, as soon as the
  // viewer is known.
  await openScreen('UpdateEmployeeLeft', { employee: { id, name: '周雅琴' } });
  // Until it is known who asks, nobody leaves.
  await waitFor(async () => {
    // Taps again only while no dialog is open, since an earlier tap may have come before the
    // viewer was loaded.
    if (!screen.queryByText('确认离职')) await tap('提交');
    expect(screen.getByText('确认离职')).toBeOnTheScreen();
  });
  await tap('确认离职');
  await waitFor(() => expect(reports.at(-1)).toBe('error 至少需要保留一名管理员'));
  expect(named('周雅琴').leftAt).toBeUndefined();
});

test('where no answer came, the detail tells whether somebody has left', async () => {
  await open();
  await tap('陈思远 - JC003');
  await screen.findByText('在 职');
  await tap('更多');
  await tap('标记离职');
  // The change is made but its answer never arrives, which is why the detail shows him as gone
  // further down.
  hooks.next({ lost: true }, 'updateEmployeeLeft');
  await tap('提交');
  // All that was theirs stays with nobody.
  await screen.findByText(/^没有选择工作交接人/);
  await tap('确认离职');
  await waitFor(() => expect(reports.at(-1)).toContain('没有收到服务器的答复'));
  // With the outcome unclear the form stays open, so the test goes back by hand.
  await act(async () => goBack());
  await screen.findByText('离 职');
  // The detail of somebody who has left offers no menu.
  expect(screen.queryByLabelText('更多')).toBeNull();
});

test('a new role comes back chosen, beside all that was typed before', async () => {
  const employee = named('陈思远');
  await open();
  await tap('陈思远 - JC003');
  await screen.findByText('在 职');
  await tap('更多');
  await tap('编辑员工');
  // By a colleague, at the same time.
  company.update('Employee', employee.id, { code: 'JC900', email: 'siyuan@example.com' });
  await type('英文名', 'Simon');
  await tap('创建角色');
  await type('名字', '外贸主管');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['success 创建成功']));
  await screen.findByText('外贸主管');
  // The employee form stayed below the role form, and what was typed there has survived.
  expect(screen.getByDisplayValue('Simon')).toBeTruthy();

  await tap('更新');
  await screen.findByText(/您确认要将 陈思远 的角色从 销售 修改为 外贸主管 吗？/);
  await tap('取消');
  // Cancelling the question about the role sends nothing, and the next press asks again.
  expect(hooks.count('updateEmployee')).toBe(0);
  await tap('更新');
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toBe('success 更新成功'));
  const role = company.all('Role').find(({ name }) => name === '外贸主管');
  // The colleague's code and email still stand. They would be lost if the form sent back all the
  // values it was opened with.
  expect(company.find('Employee', employee.id)).toMatchObject({
    enName: 'Simon',
    roleId: role?.id,
    code: 'JC900',
    email: 'siyuan@example.com',
  });
  // The detail below shows it.
  await screen.findByText('Simon');
});

test('who corrects an address isn’t asked about a role that a colleague has given meanwhile', async () => {
  const employee = named('陈思远');
  await openScreen('EmployeeDetail', { id: employee.id });
  await tap('更多');
  await tap('编辑员工');
  await type('Email', 'siyuan@example.com');
  const { roleId } = named('马小军');
  // The form was opened with the old role. Comparing that with the present one would look like a
  // change made here and bring up the question about roles.
  company.update('Employee', employee.id, { roleId });
  await tap('更新');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  expect(company.find('Employee', employee.id)).toMatchObject({ roleId, email: 'siyuan@example.com' });
});

test('a new colleague has a name and a role, and stands in the list at once', async () => {
  await open();
  await tap('新建员工');
  await tap('创建');
  expect(reports).toEqual(['error 请填写姓名']);
  await type('姓名', '安梦婷');
  for (const [field, choice] of [
    ['职位', '仓管'],
    ['部门', '总经办'],
    ['角色', '超级管理员'],
  ]) {
    await tap(`请选择${field}`);
    await tap(choice!);
    await tap('完成');
  }
  // This number belongs to 陈思远, so the first attempt is refused and the form stays open for
  // another.
  await type('联系方式', named('陈思远').mobile);
  await tap('女');
  await tap('创建');
  await waitFor(() => expect(reports.at(-1)).toBe('error 该手机号已被其他员工使用'));
  // Country code, spaces and hyphen are gone before sending: this becomes 13900001111, as checked
  // below.
  await type('联系方式', '+86 139 0000-1111');
  await tap('创建');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  // Choosing 女 sends a gender of 1, and dates left empty go as null.
  expect(hooks.asked('createEmployee').input).toMatchObject({
    mobile: '13900001111',
    gender: 1,
    birthday: null,
    confirmedAt: null,
  });
  await screen.findByText('安梦婷');
});

test('each kind of work keeps its period, and that of the designs goes with all', async () => {
  const { id } = named('陈思远');
  // Both wheels hold the same day names, so the day is looked for within the wheel of the given
  // label.
  const turn = async (wheel: string, day: number) =>
    fireEvent.press(within(await screen.findByLabelText(wheel)).getByRole('radio', { name: `${day}日` }));
  // toMatchObject ignores variables that aren't named, so each step states only those it is about.
  const asks = (expected: object) =>
    waitFor(() => expect(hooks.asked('businessStats')).toMatchObject(expected));
  await openScreen('EmployeeDetail', { id, startDate: '2026-03-01', endDate: '2026-03-31' });
  await tap('设计');
  await tap('日期筛选：26.03.01-26.03.31');
  await turn('起始日期', 5);
  await tap('确定');
  await asks({ employeeId: id, startDate: '2026-03-05', endDate: '2026-03-31', designedAtStart: null });

  const today = new Date();
  // Picks a day other than today, so that turning the wheel is a real change: the 4th on the 3rd
  // of a month, else the 3rd.
  const day = today.getDate() === 3 ? 4 : 3;
  await tap('设计时间：全部设计时间');
  await turn('起始日期', day);
  await turn('结束日期', day);
  await tap('确定');
  // The design period is picked within the current month, and one day serves as both start and
  // end. On 10 May 2026 both would be 2026-05-03.
  const designedAtStart = formatDate(new Date(today.getFullYear(), today.getMonth(), day));
  await asks({ startDate: '2026-03-05', designedAtStart, designedAtEnd: designedAtStart });
  await tap('销售');
  // Sales still start on the route's 1 March, while the design period chosen on the other tab
  // holds here too.
  await asks({ startDate: '2026-03-01', designedAtStart });
  await tap('设计');
  // Back on the designs, the 5 March chosen there returns.
  await asks({ startDate: '2026-03-05', designedAtStart });
});

test('the places of the staff leave out the owners and those who have left', async () => {
  // Both get a trace, so they are missing below because they are left out and not for want of a
  // place.
  for (const name of ['周雅琴', '高明']) {
    company.create('Trace', { operatorId: named(name).id, action: 'App_open', longitude: 120, latitude: 30 });
  }
  await openScreen('StaffLocation');
  // Once 王建国 is shown the places have loaded, and the absences below mean something.
  await screen.findByText('王建国');
  screen.getByText('东经 120.5800°  北纬 30.0500°');
  expect(screen.queryByText('周雅琴')).toBeNull();
  expect(screen.queryByText('高明')).toBeNull();
});

test('who comes from the dashboard to a colleague only reads there', async () => {
  // He couldn't open her from the list, but this route leads straight to her detail.
  await signInAs('陈思远');
  await openScreen('EmployeeDetail', { id: named('李晓梅').id });
  // Waits for the loaded detail, as a menu not yet drawn would be missing as well.
  await screen.findByText('对接客户 ( 0 )');
  expect(screen.queryByRole('button', { name: '更多' })).toBeNull();
});
