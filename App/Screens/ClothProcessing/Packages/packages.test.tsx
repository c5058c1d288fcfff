/*
 * Runs the package screens against simulated company data, from the history through the detail
 * page to renumbering and unpacking. Each test creates one package holding one roll, then checks
 * what is shown, where the app ends up and what the records say.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, tapInVain, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

function setup() {
  const variant = company.create('ProductVariant', { name: 'JC01', quantityUnit: 'meter' });
  const pack = company.create('Package', { number: 7, status: 'packed' });
  const roll = company.create('BatchCloth', {
    code: '2601000001',
    productVariantId: variant.id,
    unifieldLabelValue: 60,
    unifieldLabelUnit: 'meter',
    sample: false,
  });
  // The roll is stored again with its package, which makes it the package's only content.
  company.records.put({ ...roll, packageId: pack.id });
  return { pack, roll };
}

test('a package gets another number, and is unpacked', async () => {
  const { pack, roll } = setup();
  await openScreen('PackageDetail', { id: pack.id, canEdit: true });
  await screen.findByText('2601000001');
  await tap('编辑');
  await type('包号', '12');
  await tap('提交');
  await screen.findByText('包号: 12');
  // The answer to the unpacking is lost, so success can be reported only after the page has loaded
  // the package again and found it no longer packed.
  hooks.next({ lost: true }, 'unpackBatchCloths');
  await tap('拆包');
  await tap('确认');
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect([reports[0], reports.at(-1)]).toEqual(['success 更新成功', 'success 拆包成功']);
  // The list below is loaded once, when it comes back into sight.
  expect(company.find('BatchCloth', roll.id)?.packageId).toBeNull();
});

test('of the packages made so far those still in force open', async () => {
  const { pack, roll } = setup();
  company.update('Package', pack.id, { packedAt: '2026-03-09T02:05:00Z' });
  // A row opens only if all rolls of its package are in store, so package 7 needs this.
  company.update('BatchCloth', roll.id, { stockStatus: 'in_stock' });
  company.create('Package', { number: 8, status: 'unpacked' });
  await openScreen('PackageHistory');
  await screen.findByText(/^2026-03-09/);
  await tapInVain('包号：8');
  expect(currentRoute()?.name).toBe('PackageHistory');
  await tap('包号：7');
  await tap('拆包');
  await tap('确认');
  await waitFor(() => expect(currentRoute()?.name).toBe('PackageHistory'));
  // The unpacked package stays in the history, but its row can't be touched any more.
  await waitFor(() => expect(screen.getByRole('button', { name: /包号：7/ })).toBeDisabled());
});

test('while shipments are picked a package can only be looked at', async () => {
  const { pack } = setup();
  // Without canEdit the page shows the package but neither editing nor unpacking.
  await openScreen('PackageDetail', { id: pack.id });
  await screen.findByText('包号: 7');
  expect(screen.queryByText('编辑')).toBeNull();
  expect(screen.queryByText('拆包')).toBeNull();
});
