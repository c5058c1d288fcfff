/*
 * Plays changes of a role's rights through the real screens and compares them with what the test
 * company then holds. Each test opens a settings screen, ticks boxes by their label, saves, and
 * reads the role anew. Updates made directly on `company` stand for a colleague at work at the
 * same time, so their place between opening, ticking and saving is what each test is about.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, signInAs, tap } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';
import { defineRoutes } from '@/Store/routes';

const roleNamed = (name: string) => company.called('Role', name);
const tick = async (name: string) => fireEvent.press(await screen.findByRole('checkbox', { name }));
/**
 * `reports` grows throughout a test, so `times` counts the saves since its start, not since the
 * last call. As the whole list is compared, an error among the reports fails here too.
 */
const saved = async (times: number) => {
  await waitFor(() => expect(reports).toEqual(Array(times).fill('success 更新配置成功')));
  await secondThought();
};

test('a page taken away is gone from the role, and from the menu at the next start', async () => {
  const keeper = roleNamed('warehouse_keeper');
  // Somebody gave it twice.
  company.update('Role', keeper.id, { appMenuAllowed: ['StockCheck', 'Package', 'Order', 'Order'] });
  await openScreen('PermissionSettings');
  await tap('仓管');
  await tick('订单');
  await tap('保存');
  await saved(1);
  // Both entries of `Order` are gone after a single untick; removing just the first would leave
  // the page allowed.
  expect(roleNamed('warehouse_keeper').appMenuAllowed).toEqual(['StockCheck', 'Package']);

  // Opened again it shows what is saved, so that the next change doesn't undo one of a colleague.
  company.update('Role', keeper.id, { appMenuAllowed: ['Package'] });
  await act(async () => goBack());
  await tap('仓管');
  expect(await screen.findByRole('checkbox', { name: '订单' })).not.toBeChecked();
  await tick('产品');
  await tap('保存');
  await saved(2);
  // The newly ticked page is added behind what the colleague left, and `StockCheck`, which the
  // colleague removed, doesn't return.
  expect(roleNamed('warehouse_keeper').appMenuAllowed).toEqual(['Package', expect.any(String)]);
  await screen.unmount();

  // With no order type of this name, its absence from the menu at the end would prove nothing.
  company.create('OrderStatus', {
    name: '待确认',
    orderTypeId: company.create('OrderType', { name: '大货订单' }).id,
  });
  const work = defineRoutes({ Work: { getComponent: () => require('@/Shell/Work/Work').Work } });
  await signInAs('马小军');
  await openScreen('Work', undefined, work);
  // Waits for a page that is still allowed, since a menu not yet drawn would pass the next check
  // as well.
  await screen.findAllByText('产品');
  expect(screen.queryByText('大货订单')).toBeNull();
});

test('what a colleague has changed while a role was open stays when it is saved', async () => {
  const seller = () => roleNamed('seller');
  company.update('Role', seller().id, { appMenuAllowed: ['StockCheck', 'Order'] });
  await openScreen('PermissionSettings');
  await tap('销售');
  await tick('订单');
  company.update('Role', seller().id, { appMenuAllowed: ['Order', 'Colors'] });
  await tap('保存');
  await saved(1);
  // Opened with `StockCheck` and `Order`, changed meanwhile to `Order` and `Colors`: only the
  // untick of `Order` is applied to the newer list, which leaves `Colors`.
  expect(seller().appMenuAllowed).toEqual(['Colors']);

  // Given, saved, and taken away by a colleague: the next change doesn't bring it back.
  await tick('订单');
  await tap('保存');
  await saved(2);
  expect(seller().appMenuAllowed).toEqual(['Colors', 'Order']);
  company.update('Role', seller().id, { appMenuAllowed: ['Colors'] });
  await tick('产品');
  await tap('保存');
  await saved(3);
  // The pattern is anchored, so only the exact name `Order` is refused as the second entry.
  expect(seller().appMenuAllowed).toEqual(['Colors', expect.not.stringMatching(/^Order$/)]);
  expect(await screen.findByRole('checkbox', { name: '订单' })).not.toBeChecked();
});

test('a permit that was given and saved can be taken away again', async () => {
  // A function, so that each call reads the role as it is stored at that moment.
  const permits = () =>
    company.list(roleNamed('seller'), 'permissions').find(({ resource }) => resource === 'RawCloth')?.permits;
  await openScreen('SeniorSettings');
  await tap('销售');
  await tick('创建坯布');
  await tap('保存');
  await saved(1);
  expect(permits()).toEqual([{ name: 'create', value: true }]);
  await tick('创建坯布');
  await tap('保存');
  await saved(2);
  // Taking a permit away stores it as `false`; its entry doesn't vanish.
  expect(permits()).toEqual([{ name: 'create', value: false }]);
  const { input } = hooks.asked('createOrUpdatePermissions');
  // The array must match in length, so this also proves that unchanged sets weren't sent.
  expect(input).toMatchObject({ permissions: [{ resource: 'RawCloth' }] });
});
