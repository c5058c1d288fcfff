/*
 * Fills the cart, an order draft and the printer setting for one company, then chooses another on
 * the screen and looks at what is left. Both cases run the same steps and differ only in what the
 * server answers after the switch.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { changeSession, readSession } from '@/Data/session';
import { storage } from '@/Platform/storage';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import shoppingCart from '@/Store/shoppingCart';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { company, openScreen, tap } from '../testing';

test.each([
  ['is cleared once the user works for another', true],
  ['stays while the server answers for the same one', false],
])('what was begun for a company %s', async (_, moves) => {
  const [first] = company.all('Company');
  const other = company.create('Company', { name: '柯桥锦绣布业' });
  const role = company.create('Role', { name: 'seller', builtInName: 'seller', companyId: other.id });
  company.update('Employee', company.all('Employee')[0]!.id, { otherRoleIds: [role.id] });
  await changeSession({ companyId: first!.id });
  store.dispatch(shoppingCart.addItems({ 7: { id: '7' } }));
  store.dispatch(orderFormDraft.orderFormDraftSuccess({ note: { value: '急' } }));
  await storage.set('printLocalSetting', '{"printDeviceId":"1"}');

  await openScreen('SwitchCompany');
  expect(await screen.findByRole('radio', { checked: true })).toHaveTextContent(
    '绍兴锦程纺织有限公司 - 超级管理员',
  );
  // When `moves` is true, the first company is voided once the session changes, so the refetch can
  // name the other one.
  const end = events.on('sessionChanged', () => moves && company.void('Company', first!.id));
  await tap('柯桥锦绣布业 - 销售');
  // Leaving is the last step of a choice, so with one route left the clearing is already over.
  await waitFor(() => expect(store.getState().nav.routes).toHaveLength(1));
  end();

  expect((await readSession()).companyId).toBe(other.id);
  const { shoppingCart: cart, orderFormDraft: draft } = store.getState();
  expect(Object.keys(cart.items)).toHaveLength(moves ? 0 : 1);
  expect(!draft.payload).toBe(moves);
  expect(await storage.get('printLocalSetting')).toBe(moves ? '{}' : '{"printDeviceId":"1"}');
});
