/*
 * Walks one order through a status change and the completion of a sub-step, then goes back to the
 * list it came from. The numbers on two tabs are read before and after with the same helper, so
 * the result doesn't depend on how many orders the company starts with.
 */
import { appForTests, button, see, signIn, tapOn } from './openApp';

const app = appForTests({ width: 360 });

test('an order moves on, its first step is done, and the list behind has followed', async () => {
  const { page, company, hooks } = app;
  await signIn(app);
  await tapOn(see(page, '大货订单').first());
  const tab = async (status: string) => {
    const title = see(page, new RegExp(`^${status} \\(`)).first();
    // Number turns the one-element match into its figure: "备坯 (12)" gives ["12"], then 12. A title
    // without digits gives null, and so 0.
    return Number((await title.innerText()).match(/\d+/));
  };
  const before = [await tab('待确认'), await tab('备坯')];
  const number = await see(page, /^XS\d+/)
    .first()
    .innerText();

  await tapOn(see(page, number));
  await button(page, '切换状态').click();
  await tapOn(see(page, '陈思远'));
  await button(page, '完成').click();
  // The connection breaks before the answer, and the browser sends the change again by itself.
  hooks.next({ lost: true }, 'passOrderStatus');
  await button(page, '确认').click();
  await see(page, '订单状态切换成功').waitFor();

  await button(page, '流程管理').click();
  await button(page, '标记完成').click();
  await see(page, '更新成功').waitFor();
  // The report drops over the close button.
  await see(page, '更新成功').waitFor({ state: 'detached' });
  expect(company.all('Trace').at(-1)).toMatchObject({
    action: 'Order_complete_sub_status',
    longitude: 120.58,
  });
  await button(page, '关闭').click();
  await see(page, /^备坯 - /)
    .first()
    .waitFor();

  await button(page, '返回').click();
  // The number leaves this tab when the list has caught up. Counts read earlier could still be the
  // old ones.
  await see(page, number).waitFor({ state: 'detached' });
  // The change was sent twice but must count once: 5 and 3 become 4 and 4.
  expect([await tab('待确认'), await tab('备坯')]).toEqual([before[0]! - 1, before[1]! + 1]);
});
