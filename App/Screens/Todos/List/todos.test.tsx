/*
 * Runs the to-do list and the form for creating and editing against the test company, whose
 * records are read back to see what was really stored. Each test writes its to-dos, opens a
 * screen, taps by visible text or label, and then compares the messages in reports, the variables
 * last asked for, or the records. The hooks hold back, fail or count requests, which makes the
 * moments between a tap and its answer testable.
 */
import { screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import { page } from '@/Store/routes';
import { events } from '@/Utilities/events';
import type { Row } from '../../../../server/engine/records.ts';
import { TodoList } from './TodoList';

/**
 * The mock of the image picker, typed as such so that a test can choose the photo to be picked.
 */
const photos: typeof import('../../../../__mocks__/expo-image-picker') = require('expo-image-picker');

const staff = (name: string) => company.called('Employee', name);

/**
 * Name and description get the same text. More is spread last, so it can add fields or replace
 * these.
 */
function write(desc: string, by = '周雅琴', more: object = {}) {
  return company.create('Todo', { name: desc, desc, creatorId: staff(by).id, ...more });
}

/**
 * Hands the list in as a route of its own, so it opens directly and without the other tabs.
 */
const openList = () => openScreen('TodoList', {}, { TodoList: page(() => TodoList) });
/**
 * Reads the record anew by its id, so that a test compares what is stored now.
 */
const now = ({ id }: Row) => company.need('Todo', id);
const asked = () => hooks.asked('todoList');

test('those ticked one after the other are all done, each once, and the badge hears of it', async () => {
  const todos = ['寄色卡', '对账'].map((text) => write(text));
  const badge = jest.fn();
  const end = events.on('updateTodoBadge', badge);
  await openList();
  // Others may have shared some since the number was last asked for.
  await screen.findByText('寄色卡');
  expect(badge).toHaveBeenCalled();
  badge.mockClear();
  // Keeps the first toggle waiting until resolve is called, so that the further taps fall into the
  // time before its answer.
  const { promise: both, resolve } = Promise.withResolvers<void>();
  answerOnce('toggleTodo', (send) => both.then(send));
  // The first to-do is tapped twice on purpose. A second request for it would undo the tick; the
  // count of 2 below shows that one went out for each to-do.
  for (const text of ['寄色卡', '寄色卡', '对账']) await tap(`完成：${text}`);
  // Must be set before resolve, since the finished toggles make the list load again. Holding those
  // answers leaves the old rows on the screen long enough to look at their boxes.
  const show = hooks.hold('todoList', { times: 2 });
  resolve();
  await waitFor(() => expect(reports).toEqual(['success 完成任务成功', 'success 完成任务成功']));
  // Until the list has come anew, they must not look as if they had to be ticked once more.
  for (const box of screen.getAllByRole('checkbox')) expect(box).toBeChecked();
  show();
  await screen.findByText('您还没有创建任务哦');
  expect(todos.map((todo) => !!now(todo).completedAt)).toEqual([true, true]);
  expect(hooks.count('toggleTodo')).toBe(2);
  expect(badge).toHaveBeenCalled();
  end();

  // This opens the segment of completed to-dos, where the same label takes the tick off again.
  await tap('完成');
  await tap('完成：对账');
  await waitFor(() => expect(reports.at(-1)).toBe('success 取消完成任务成功'));
  expect(now(todos[1]!).completedAt).toBeNull();
});

test('what whoever shares it has ticked meanwhile stays done', async () => {
  const todo = write('寄色卡');
  await openList();
  await screen.findByText('寄色卡');
  // Changes the record behind the screen's back, so the row still looks open when it is tapped. A
  // blind toggle would reopen the to-do.
  company.update('Todo', todo.id, { completedAt: company.now() });
  await tap('完成：寄色卡');
  await waitFor(() => expect(reports).toEqual(['success 完成任务成功']));
  await screen.findByText('您还没有创建任务哦');
  expect(now(todo).completedAt).toBeTruthy();
});

test('a tick is taken off also where hundreds have the same words', async () => {
  const completedAt = company.now();
  // The 101 to-dos are one more than the 100 a page that the list's check asks for, so its answer
  // has two pages.
  for (let day = 0; day < 101; day++) write('对账', '周雅琴', { completedAt });
  const todo = write('对账单', '周雅琴', { completedAt });
  // Name and description now differ: the check searches by the name, which 102 to-dos match, while
  // the tap below finds this one by its description.
  company.update('Todo', todo.id, { name: '对账' });
  await openList();
  await tap('完成');
  await tap('完成：对账单');
  await waitFor(() => expect(now(todo).completedAt).toBeNull());
});

test('a keyword and the filters take turns, and both hold in either part', async () => {
  write('寄色卡');
  await openList();
  await screen.findByText('寄色卡');
  await tap('紧急');
  await waitFor(() => expect(asked()).toMatchObject({ priority: 'urgent', completed: false }));
  // The keyword drops the filter, so priority goes back to null while completed stays false.
  await tap('搜索');
  await type('请输入关键字', '色卡');
  await waitFor(() =>
    expect(asked()).toMatchObject({ priority: null, nameOrDescOrAssigneesNameCont: '色卡' }),
  );
  await screen.findByText('寄色卡');
  await tap('关闭搜索');
  // Changing the segment keeps the keyword; what changes is completed and the order.
  await tap('完成');
  const done = { completed: true, orderBy: { field: 'CompletedAt', direction: 'DESC' } };
  await waitFor(() => expect(asked()).toMatchObject({ ...done, nameOrDescOrAssigneesNameCont: '色卡' }));
  // Now the filter drops the keyword, and the segment of completed to-dos stays.
  await tap('我的创建');
  await waitFor(() =>
    expect(asked()).toMatchObject({ ...done, sharedByOthers: false, nameOrDescOrAssigneesNameCont: null }),
  );
});

test('only its author may change or delete a to-do; who shares it may complete it', async () => {
  const assignments = [{ employeeId: staff('周雅琴').id }];
  // One to-do of one's own and one by a colleague that is assigned to the signed-in person, so
  // both are listed.
  const [own, shared] = [write('寄色卡'), write('核对库存', '陈思远', { assignments })];
  await openList();
  await screen.findByText('核对库存');
  // Two rows, but one delete action: the colleague's row has nothing behind it.
  expect(screen.getAllByText('删除')).toHaveLength(1);
  await tap('删除');
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['success 删除成功']));
  expect(company.find('Todo', own.id)).toBeUndefined();

  await tap('核对库存');
  await screen.findByText('任务详情');
  await tap('标记已完成');
  await waitFor(() => expect(now(shared).completedAt).toBeTruthy());
  await waitFor(() => expect(currentRoute()?.name).toBe('TodoList'));
});

test('a role without the page sees neither to-dos nor the way to a new one', async () => {
  const me = staff('周雅琴');
  // As the outcome shows, a name in appMenu takes that page away from the role. Signing in follows
  // the change, so that the session starts with it.
  company.update('Role', me.roleId, { appMenu: ['Todo'] });
  await signInAs('周雅琴');
  await openList();
  await screen.findByText('您无权查看此页面');
  expect(screen.queryByText('创建任务')).toBeNull();
});

test('a new to-do that could not be shared is there once, and is shared by the next try', async () => {
  await openScreen('CreateTodo', { editable: true });
  await tap('创建');
  expect(reports).toEqual(['error 待办事项内容不能为空']);
  await type('写下你的任务', '约打印机厂家');
  await tap('紧急');
  photos.choose('色差');
  await tap('添加图片');
  await tap('从照片图库中选择...');
  await screen.findByLabelText('查看图片 1');
  await tap('分享给');
  await tap('陈思远');
  await tap('完成');
  // Lets the sharing fail once, after the to-do itself has been created.
  hooks.next({ message: '系统繁忙' }, 'assignTodo');
  await tap('创建');
  await waitFor(() => expect(reports.at(-1)).toBe('error 系统繁忙'));

  await type('写下你的任务', '约打印机厂家来换打印头');
  await secondThought();
  await tap('创建');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  // Two tries must leave a single to-do, and it must carry the text as changed between them, not
  // that of the first try.
  const [todo, ...others] = company.all('Todo');
  expect(others).toEqual([]);
  const text = '约打印机厂家来换打印头';
  expect(todo).toMatchObject({ name: text, desc: text, priority: 'urgent', dueAt: null });
  expect(company.list(todo!, 'images')).toHaveLength(1);
  expect(company.list(todo!, 'assignments.employee.name')).toEqual(['陈思远']);
});

test('an edited one loses its due day, its picture and its last reader', async () => {
  const todo = write('寄色卡', '周雅琴', {
    dueAt: '2030-03-01T10:00:00+08:00',
    images: [{ url: '/price-list.jpg' }],
  });
  // The form gets its to-do as a route parameter, so images and assignments have to be nested in
  // it as a query would give them.
  const data = {
    ...todo,
    images: company.list(todo, 'images'),
    assignments: [{ employee: { id: staff('陈思远').id, name: '陈思远' } }],
  };
  // The same assignment has to exist in the company too, or there would be nothing for the update
  // to remove.
  company.create('TodoAssignment', { todoId: data.id, employeeId: staff('陈思远').id });
  await openScreen('CreateTodo', { data, editable: true });
  await screen.findByText('截止日期：2030年03月01日');
  await tap('清除截止日期');
  await tap('查看图片 1');
  await tap('删除');
  await tap('确定');
  await tap('分享给');
  // He is already chosen, so this tap takes him off the list.
  await tap('陈思远');
  await tap('完成');
  await tap('更新');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  expect(now(data).dueAt).toBeNull();
  expect(company.list(now(data), 'images')).toEqual([]);
  expect(company.list(now(data), 'assignments')).toEqual([]);
  // Taking off the last reader must not go through assignTodo.
  expect(hooks.count('assignTodo')).toBe(0);
});
