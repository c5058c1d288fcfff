/*
 * Drives the warehouse screens as a user does, by tapping and typing what is visible. The records
 * behind them are made through company, by setup for a warehouse and by order for an order with
 * its rolls. A test then reads the outcome from the current route, from the messages in reports or
 * from the records themselves.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import { storage } from '@/Platform/storage';
import { blank, company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';

/** A warehouse with one zone, whose shelves are described by how many positions they have. */
function setup(name: string, ...shelves: number[]) {
  const warehouse = company.create('Warehouse', { name });
  const zone = company.create('StockZone', { name: `${name} A 区`, warehouseId: warehouse.id });
  // Positions come back in one flat list, shelf by shelf. The counts 2, 1, 0, 0 make the shelves
  // A-0 to A-3 and the positions A-0-0, A-0-1 and A-1-0, so positions[1] is A-0-1. A count of 0
  // still makes a shelf, but an empty one.
  const positions = shelves.flatMap((count, row) => {
    const shelf = company.create('Shelf', { name: `A-${row}`, zoneId: zone.id });
    return Array.from({ length: count }, (_, place) => {
      const own = `A-${row}-${place}`;
      return company.create('StockPosition', {
        name: own,
        shelfId: shelf.id,
        warehouseId: warehouse.id,
        stockFullName: `${name} ${own}`,
      });
    });
  });
  return { warehouse, zone, positions };
}

/**
 * Reads the first text inside each tab, in the order of the screen. A tab without any text makes
 * this throw.
 */
const tabs = () =>
  screen.getAllByRole('tab').map((tab) => tab.queryAll(({ type }) => type === 'Text')[0]!.children[0]);

test('leads from the warehouses to the rolls of a position, which take their place', async () => {
  const { positions } = setup('成品仓', 2, 1, 0, 0);
  company.create('Warehouse', { name: '新仓' });
  company.create('BatchCloth', { code: 'R1', stockPositionId: positions[1]!.id });
  await openScreen('Warehouses', undefined, { BatchCloths: blank });
  await screen.findByText('成品仓 A 区');
  expect(tabs()).toEqual(['成品仓 ( 1 )', '新仓 ( 0 )']);
  await tap('成品仓 A 区');
  await screen.findByText(positions[1]!.id);
  // Here the number behind a name counts the positions of that shelf, as they were given to setup.
  expect(tabs()).toEqual(['A-0 ( 2 )', 'A-1 ( 1 )', 'A-2 ( 0 )', 'A-3 ( 0 )']);
  await tap('A-0-1');
  await waitFor(() => expect(currentRoute()?.name).toBe('BatchCloths'));
  const data = { stockPositionId: positions[1]!.id, stockPositionName: 'A-0-1' };
  expect(currentRoute()?.params).toEqual({ data });
  await act(async () => goBack());
  // Going back from the rolls must show neither the list of warehouses nor that of positions,
  // which proves that BatchCloths replaced both steps instead of lying on top of them.
  expect(screen.queryByText('仓库列表')).toBeNull();
  expect(screen.queryByText('仓位列表')).toBeNull();
});

test.each([
  ['缸号视图', 'BatchCloths', 'true'],
  ['布匹视图', 'RawBatchCloths', 'false'],
])('%s shows all rolls, and stays the view of the Work menu', async (view, name, isDyeVat) => {
  setup('成品仓', 1);
  const params = { defaultFilterValue: { variantCategory: 'finished' } };
  await openScreen('Warehouses', params, { [name]: blank });
  await tap('更多');
  await tap(view);
  await waitFor(() => expect(currentRoute()).toMatchObject({ name, params }));
  // The choice of view is stored as text, so 'false' has to be compared as a string; as a bare
  // condition it would count as true.
  expect(await storage.get('isDyeVat')).toBe(isDyeVat);
});

describe('a position that is chosen by hand', () => {
  // While the picker is open, the screen's own button has the same name 确定. The last match is the
  // picker's; the first would submit the screen.
  const wheels = async () => userEvent.press(screen.getAllByRole('button', { name: '确定' }).at(-1)!);

  test('belongs to the warehouse that shows', async () => {
    setup('成品仓', 1);
    // This warehouse is made second, so a screen that ignored initialValue and took the first one
    // would show 成品仓 and fail the test.
    const { warehouse, positions } = setup('坯布仓', 1);
    const chosen: unknown[] = [];
    const initialValue = { warehouse: { label: '坯布仓', value: warehouse.id } };
    const selectPosition = (choice: unknown) => chosen.push(choice);
    await openScreen('SelectStockPosition', { initialValue, selectPosition });
    await tap('仓位');
    await secondThought();
    await wheels();
    await screen.findByText('坯布仓 A 区 A-0 A-0-0');
    await tap('仓库');
    await tap('成品仓');
    await tap('完成');
    // Another warehouse empties the position, because A-0-0 of 坯布仓 doesn't lie in 成品仓. Confirming
    // now must report an error.
    await screen.findByText('请选择仓位');
    await tap('确定');
    await waitFor(() => expect(reports).toEqual(['error 请选择仓位']));

    await tap('仓库');
    await tap('坯布仓');
    await tap('完成');
    // Switching back brings the earlier position back without another choice.
    await screen.findByText('坯布仓 A 区 A-0 A-0-0');
    await secondThought();
    await tap('确定');
    // A list with exactly one entry also proves that the refused attempt above didn't call
    // selectPosition.
    await waitFor(() => expect(chosen).toEqual([{ stock_position: positions[0]!.id }]));
    expect(screen.queryByText('选择仓位')).toBeNull();
  });

  test('lies in the first warehouse at first, also when the warehouses are known', async () => {
    setup('成品仓', 1);
    // The second round opens the screen when the warehouses have already been loaded once, so the
    // default must not depend on their first arrival.
    for (const _ of [1, 2]) {
      await openScreen('SelectStockPosition');
      await screen.findByText('成品仓');
    }
  });
});

describe('the rolls of an order', () => {
  // Makes one product, variant, order line and roll for each line, numbered from 10: index 0 is
  // JC10 with C10, index 20 is JC30 with C30. Every roll starts in the first position, and places
  // looks them up anew at each call, so it shows what a submit has moved.
  function order(lines = 2) {
    const { positions } = setup('成品仓', 2);
    const made = company.create('Order', { orderNumber: 'XS1' });
    const items = Array.from({ length: lines }, (_, index) => {
      const product = company.create('Product', { name: `JC${index + 10}` });
      const code = { variantCode: `C${index + 10}`, variantType: 'color', quantityUnit: 'meter' };
      const variant = company.create('ProductVariant', {
        name: product.name,
        productId: product.id,
        ...code,
      });
      const line = company.create('OrderItem', {
        orderId: made.id,
        productVariantId: variant.id,
        quantity: 1,
        quantityUnit: 'meter',
      });
      const roll = company.create('BatchCloth', {
        code: `R${index}`,
        orderId: made.id,
        productVariantId: variant.id,
        possibleOrderItemId: line.id,
        stockPositionId: positions[0]!.id,
      });
      return {
        id: line.id,
        productName: product.name,
        productVariant: { ...code, rawCloth: null, availableImages: [] },
        roll: roll.id,
      };
    });
    const placeOf = ({ roll }: { roll: string }) => company.find('BatchCloth', roll)?.stockPositionId;
    return { order: { id: made.id, items }, places: () => items.map(placeOf), positions };
  }
  // Returns the step instead of running it, hence the second pair of parentheses at each call.
  const put = (code: string) => async () => {
    await tap('入仓位置');
    await type('编辑入仓位置', code);
    await tap('保存');
  };

  test('are put into one position, all of them or those of some lines', async () => {
    const { order: opened, places, positions } = order();
    const [here, there] = positions.map(({ id }) => id);
    await openScreen('PutOrderBatchClothsIntoStock', { order: opened });
    await tap('提交');
    await waitFor(() => expect(reports).toEqual(['error 请输入入仓位置']));

    await put('nowhere')();
    await tap('提交');
    await waitFor(() => expect(reports.at(-1)).toBe('error 创建失败'));
    await secondThought();
    await put(there!)();
    await tap('产品');
    await tap('C11 (暂无坯布)');
    await tap('完成');
    await tap('提交');
    await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
    // Just the line of C11 was chosen, so the second roll moves and the first stays where it was.
    expect(places()).toEqual([here, there]);
    expect(screen.queryByText('布匹批量入仓')).toBeNull();

    await openScreen('PutOrderBatchClothsIntoStock', { order: opened });
    await put(there!)();
    await tap('提交');
    await waitFor(() => expect(places()).toEqual([there, there]));
    // Without a chosen product the request names the order and the position but no lines, and both
    // rolls move, also the one that is already there.
    const input = { stockPositionCode: there, orderId: opened.id };
    expect(hooks.asked('putOrderBatchClothsIntoStock')).toEqual({ input });
  });

  test('are those of lines that are found by their products', async () => {
    const { id, items } = order(25).order;
    const [raw, ...others] = items;
    // A line may lack a product name; the search below has to get past it without failing.
    const lines = [{ ...raw, productName: null }, ...others];
    await openScreen('PutOrderBatchClothsIntoStock', { order: { id, items: lines } });
    await tap('产品');
    await screen.findByText('C10 (暂无坯布)');
    // The 25 lines run from C10 to C34, and the list doesn't show them all at once. C30 appears
    // through the search, which ignores case and looks at the product name: jc30 finds JC30.
    expect(screen.queryByText('C30 (暂无坯布)')).toBeNull();
    await type('请选择产品', 'jc30');
    await screen.findByText('C30 (暂无坯布)');
    expect(screen.queryByText('C10 (暂无坯布)')).toBeNull();
  });
});
