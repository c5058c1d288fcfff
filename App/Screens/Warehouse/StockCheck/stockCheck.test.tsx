/*
 * Drives the stock check screens from the position form to the approval, with a simulated company
 * behind them. Each test first puts records into `company`, then opens a screen, shoots codes and
 * taps buttons, and at last compares the texts on screen, the messages in `reports` and the
 * records that are left. `hooks` loses, holds or refuses the answer to a named operation, so it
 * has to be set before the tap or shot that sends that operation. The positions made in
 * `beforeEach` are shared by all tests.
 */
import { act, screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, secondThought, shoot, signInAs, tap } from '@/Shell/testing';
import { goBack } from '@/Store/navigation';

const [here, elsewhere] = ['8000000001', '8000000002'];

const code = (number: number) => String(2_609_000_000 + number);
/**
 * The second argument is the first number, not the last: `codes(19, 21)` runs from 21 to 39.
 */
const codes = (count: number, from = 1) => Array.from({ length: count }, (_, at) => code(from + at));

/**
 * The rolls of one call share a new product variant. The default position stands in only for an
 * omitted argument, so an explicit `null` makes rolls that are booked at no position.
 */
function rolls(count: number, from = 1, stockPositionId: string | null = here) {
  const { id: productVariantId } = company.create('ProductVariant', { name: '府绸', quantityUnit: 'meter' });
  // Inside the callback `code` is a string from the list and hides the helper of the same name.
  return codes(count, from).map((code) =>
    company.create('BatchCloth', {
      code,
      productVariantId,
      stockStatus: 'in_stock',
      stockPositionId,
      unifieldLabelValue: 50,
      unifieldLabelUnit: 'meter',
    }),
  );
}

const boss = () => company.called('Employee', '周雅琴').id;

// The warehouse comes first because its positions need its id. They are named by their last digit,
// so `here` shows up as `A-1` and `elsewhere` as `A-2`.
beforeEach(() => {
  const { id: warehouseId } = company.create('Warehouse', { name: '成品仓', managerIds: [boss()] });
  for (const id of [here, elsewhere])
    company.create('StockPosition', { id, name: `A-${id.at(-1)}`, warehouseId });
});

const checks = () => company.all('StockCheck');
/**
 * Puts a check straight into the records without passing through the form, as if it had been
 * started before the test.
 */
const begun = () => company.create('StockCheck', { stockPositionId: here, checkerIds: [boss()] });

/** `12 / 10 +2 -0`: counted, in store, surplus and losses. */
function figures() {
  // Only the first check is read, so this suits tests that have a single one.
  const [check] = checks();
  const read = (field: string) => company.read(check!, field);
  const found = `+${read('overcheckedBatchClothsCount')} -${read('uncheckedBatchClothsCount')}`;
  return `${read('checkedCount')} / ${read('inStoreCount')} ${found}`;
}
/**
 * Codes are still being worked off after `shoot`, and lost answers are asked for again, so the
 * figures get far more time than the one second that `waitFor` grants by default.
 */
const become = (expected: string) => waitFor(() => expect(figures()).toBe(expected), { timeout: 60_000 });

/**
 * Goes on with a check that exists already and ends on the counting screen. Rolls are created
 * before this call.
 */
const resume = async () => {
  await openScreen('CreateStockCheck', {
    stockCheckId: begun().id,
    stockPositionId: here,
  });
  await tap('下一步');
  await screen.findByText('盘点匹数 / 在库匹数');
};

test('counts a position at the speed of the gun, and submits what it has read', async () => {
  rolls(40);
  const [stray] = rolls(1, 41, elsewhere);
  await openScreen('StockCheck');
  await tap('创建');
  await screen.findByLabelText('使用码枪或手动输入仓库码');
  // No position has this code, so it is reported and stays marked as failed until a valid one
  // follows.
  await shoot('8000000009');
  await waitFor(() => expect(reports).toEqual(['error 您输入的仓位码无法找到对应仓位，请检查后重试']));
  expect(screen.getByLabelText(/未成功/)).toBeOnTheScreen();
  await shoot(here);
  await screen.findByText('A-1');
  expect(screen.queryByLabelText(/未成功/)).toBeNull();
  // The check is created but its answer gets lost. Together with going back and forth below, this
  // could leave a second check; the comparison with a list of one would then fail.
  hooks.next({ lost: true }, 'createStockCheck');
  await tap('下一步');
  await screen.findByText('盘点匹数 / 在库匹数');

  // Who looks at the position once more goes on with the same check.
  await act(async () => goBack());
  await secondThought();
  await tap('下一步');
  await screen.findByText('盘点匹数 / 在库匹数');
  expect(checks()).toMatchObject([{ stockPositionId: here, checkerIds: [boss()] }]);

  // Roll 20 is shot twice and counts once; roll 40 is left out. That makes 20 + 1 + 19 = 40
  // counted rolls.
  await shoot(...codes(20), code(20), code(41), ...codes(19, 21));
  await tap('提交');
  await screen.findByText(`该布匹账目中不在本仓，请确认是否调至本仓？\n编号：${code(41)}`);
  await tap('确认');
  await waitFor(() => expect(reports.at(-1)).toBe('success 提交成功'), { timeout: 60_000 });
  // Moving roll 41 here raises the stock from 40 to 41 and keeps it from being a surplus. The one
  // loss is roll 40.
  expect(figures()).toBe('40 / 41 +0 -1');
  expect(company.need('BatchCloth', stray!.id).stockPositionId).toBe(here);
  expect(checks()[0]!.completedAt).toBeTruthy();
  await screen.findByText('待审核 ( 1 )');
  await screen.findByText('盘点中 ( 0 )');
});

test('who counts a roll that its customer has bought is told so before it is in stock again', async () => {
  const [sold] = rolls(1, 1, null);
  // `rolls` makes everything `in_stock`, so the sale is written over the record afterwards.
  company.records.put({ ...sold!, stockStatus: 'delivered' });
  await resume();
  await shoot(code(1));
  await screen.findByText(`该布匹账目中不在本仓，请确认是否调至本仓？\n编号：${code(1)}，已确认收货`);
  // Declining only leaves the roll where it is booked. It is counted all the same, and as nothing
  // is in store here, it is a surplus: `1 / 0 +1 -0`.
  await tap('取消');
  await become('1 / 0 +1 -0');
});

test('each position keeps the check that was begun there', async () => {
  await openScreen('CreateStockCheck');
  // The third round returns to the first position and has to find the check of the first round
  // instead of starting another.
  for (const position of [here, elsewhere, here]) {
    await screen.findByLabelText('使用码枪或手动输入仓库码');
    await shoot(position);
    await screen.findByText(`A-${position.at(-1)}`);
    await tap('下一步');
    await screen.findByText('盘点匹数 / 在库匹数');
    await act(async () => goBack());
    await secondThought();
  }
  const checked = checks().map(({ stockPositionId }) => stockPositionId);
  // The length rules out a duplicate, which the set alone would swallow; the set shows that both
  // positions have their check.
  expect([checked.length, new Set(checked)]).toEqual([2, new Set([here, elsewhere])]);
});

// The number is how many checks there are afterwards: joining keeps the one, counting separately
// adds a second.
test.each([
  ['一起盘点', 1],
  ['另建盘点', 2],
])('who begins to count where somebody counts already is asked: %s', async (answer, count) => {
  begun();
  // Unlike `resume`, this passes no `stockCheckId`, so the form has to come upon the running check
  // by itself.
  await openScreen('CreateStockCheck');
  await screen.findByLabelText('使用码枪或手动输入仓库码');
  await shoot(here);
  await screen.findByText('A-1');
  await tap('下一步');
  await screen.findByText(/^周雅琴 .* 开始，已盘点 0 匹。/);
  await tap(answer);
  await screen.findByText('盘点匹数 / 在库匹数');
  expect(checks()).toHaveLength(count);
});

test('other checkers hold as long as nothing is counted, and are turned down afterwards', async () => {
  rolls(2);
  const [one, other] = ['陈思远', '冯大勇'];
  // Returns to the form, picks one more checker and goes on. It doesn't wait for the next screen,
  // because that is the count in one case and a refusal in the other.
  const back = async (name: string) => {
    await act(async () => goBack());
    await secondThought();
    await tap('盘仓人');
    await tap(name);
    await tap('完成');
    await tap('下一步');
  };
  const checkers = () => checks().map(({ checkerIds }) => checkerIds);
  await openScreen('CreateStockCheck');
  await screen.findByLabelText('使用码枪或手动输入仓库码');
  await shoot(here);
  await screen.findByText('A-1');
  await tap('下一步');
  await screen.findByText('盘点匹数 / 在库匹数');
  await back(one!);
  await screen.findByText('盘点匹数 / 在库匹数');
  const agreed = [[boss(), company.called('Employee', one!).id]];
  expect(checkers()).toEqual(agreed);

  await shoot(code(1));
  // The count must have arrived before the form is opened again, for it is what locks the
  // checkers.
  await become('1 / 2 +0 -1');
  await back(other!);
  await screen.findByText('已盘点 1 匹，盘仓人和盘点时间不能再修改。');
  await tap('按原信息继续');
  await screen.findByText('盘点匹数 / 在库匹数');
  // The second colleague was picked in the form but never reaches the record.
  expect(checkers()).toEqual(agreed);
});

test('a roll that stays booked elsewhere is a surplus', async () => {
  rolls(2);
  rolls(1, 3, null);
  await resume();
  await shoot(code(3));
  await tap('取消');
  // A surplus doesn't make up for a loss: roll 3 is counted, while rolls 1 and 2 are both still
  // missing.
  await become('1 / 2 +1 -2');
  await waitFor(() => expect(reports).toEqual(['success 盘仓成功']));
});

test('counts everything once while answers get lost and the connection comes and goes', async () => {
  rolls(12);
  await resume();
  hooks.forgetful = true;
  // Two rolls are counted without the app learning of it. It sends them again, which must not
  // raise the count.
  hooks.next({ lost: true, times: 2 }, 'checkBatchCloth');
  await shoot(...codes(6));
  hooks.down = true;
  // Rolls 7 to 12 are read while there is no connection.
  await shoot(...codes(6, 7));
  await tap('提交');
  await waitFor(() => expect(reports).toContain('short 与服务器断开连接，请检查您的网络状态'));
  // Set before the connection returns, because the submission that is waiting then goes out
  // without another tap.
  hooks.next({ lost: true }, 'completeStockCheck');
  hooks.down = false;
  await waitFor(() => expect(reports.at(-1)).toBe('success 提交成功'), { timeout: 60_000 });
  expect(figures()).toBe('12 / 12 +0 -0');
});

test('submits nothing over a roll that has failed meanwhile, until the user has seen it', async () => {
  rolls(2);
  await resume();
  // The count of roll 1 stays unanswered until `refuse()` is called, so the tap on submit comes
  // while its outcome is open.
  const refuse = hooks.hold('checkBatchCloth', { message: '该布匹正在配货' });
  await shoot(code(1));
  await tap('提交');
  refuse();
  await waitFor(() => expect(reports).toEqual(['error 该布匹正在配货']));
  await secondThought();
  expect(checks()[0]!.completedAt).toBeFalsy();
  // The failure has been shown by now, so the second tap goes through although roll 1 was never
  // counted.
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 提交成功'));
});

test('who submits what a colleague has just submitted is done, too', async () => {
  await resume();
  // Written behind the screen's back: the app still takes the check for open when it submits.
  company.records.put({ ...checks()[0]!, completedAt: company.now() });
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 提交成功']));
  await waitFor(() => expect(screen.queryByText('盘点匹数 / 在库匹数')).toBeNull());
});

test('who leaves before all is counted submits nothing, and goes on with the rest later', async () => {
  rolls(8);
  await resume();
  await shoot(code(1));
  await become('1 / 8 +0 -7');
  await secondThought();
  // Holds the lookups of rolls 2 to 8, so that all seven are pending when the user submits and
  // leaves.
  const answer = hooks.hold('clothToCount', { times: 7 });
  await shoot(...codes(7, 2));
  await tap('提交');
  await act(async () => goBack());
  await waitFor(() => expect(reports.at(-1)).toBe('warn 您已离开，还有 7 个编号未处理'));
  answer();
  await tap('下一步');
  await screen.findByLabelText('手动输入布匹码');
  // The codes that were dropped on leaving are shot again. The earlier tap on submit must not take
  // effect once they are through, hence the look at `completedAt`.
  await shoot(...codes(7, 2));
  await become('8 / 8 +0 -0');
  expect(checks()[0]!.completedAt).toBeFalsy();
  await act(async () => goBack());
});

test('a check that was begun can be discarded, with what was counted only after a yes', async () => {
  company.update('StockCheck', begun().id, { checkedCount: 12 });
  await openScreen('StockCheck');
  await tap('仓位：');
  await tap('重置');
  await screen.findByText('已盘点 12 匹，重置后需要重新盘点。');
  await tap('取消');
  expect(checks()).toHaveLength(1);
  await tap('重置');
  // The check is deleted although the answer is lost, and the user is still told of a success.
  hooks.next({ lost: true }, 'deleteStockCheck');
  await tap('确认重置');
  await waitFor(() => expect(reports.at(-1)).toBe('success 重置成功'));
  await screen.findByText('盘点中 ( 0 )');
  expect(checks()).toEqual([]);
});

describe('what a check has found', () => {
  /** Rolls 1 and 2 are missing, 3 and 4 were found though they lie elsewhere. */
  async function counted(status: 'pending' | 'approved') {
    rolls(2);
    // Only the surplus was counted, so the same two ids serve as counted and as surplus below. The
    // check starts at `2 / 2 +2 -2`.
    const surplus = rolls(2, 3, elsewhere).map(({ id }) => id);
    const approval = company.create('Auditing', { status, approverIds: [boss()] });
    const check = company.records.put({
      ...begun(),
      checkedCount: 2,
      checkedBatchClothIds: surplus,
      overcheckedBatchClothIds: surplus,
      completedAt: company.now(),
      creationAuditingId: approval.id,
    });
    // Approval and check refer to each other: the approval is made first for its id and completed
    // once the check has one.
    company.records.put({ ...approval, auditableId: check.id, auditableType: 'StockCheck' });
    await openScreen('StockCheck');
    await tap('已审核 ( 1 )');
    await tap('仓位：');
    await screen.findByText(`ID: ${code(4)}`);
  }
  // Turns codes back into the short numbers, `2609000003` into 3. Voided rolls are no longer among
  // the records.
  const left = () => company.all('BatchCloth').map((roll) => Number(roll.code) - 2_609_000_000);

  // `voided` and `counted` are the rolls settled singly. In both rows that leaves 2 and 4 for the
  // batch, one to be voided and one to be counted.
  test.each([
    // Until it is decided, a surplus was a mistake of the count, and a loss was overlooked.
    { status: 'pending', voided: 3, counted: 1, one: '2 / 2 +1 -1', all: '2 / 2 +0 -0', stay: [1, 2] },
    // Then the losses are gone, and the surplus belongs here.
    { status: 'approved', voided: 1, counted: 3, one: '2 / 2 +1 -1', all: '2 / 2 +0 -0', stay: [3, 4] },
  ] as const)('is settled one by one and all at once: $status', async (row) => {
    await counted(row.status);
    await tap(`盘仓 ${code(row.counted)}`);
    await screen.findByText('是否盘仓该布匹？');
    await tap('确认');
    await waitFor(() => expect(reports).toEqual(['success 盘仓成功']));
    await tap(`作废 ${code(row.voided)}`);
    await screen.findByText('是否删除该布匹？');
    await tap('确认');
    await waitFor(() => expect(reports.at(-1)).toBe('success 删除布匹成功'));
    expect(figures()).toBe(row.one);
    await waitFor(() => expect(screen.queryByText(`ID: ${code(row.voided)}`)).toBeNull());

    await tap('批量操作');
    await tap('提交');
    // An empty selection asks nothing.
    expect(screen.queryByText(/^确定提交批量操作吗？/)).toBeNull();
    for (const tile of [2, 4]) await tap(`ID: ${code(tile)}`);
    // The voided ones leave the selection, although the others couldn't be counted.
    hooks.next({ message: '操作失败' }, 'batchCheckBatchCloths');
    // Voiding is sent before counting, so the refused count leaves one roll voided and the other
    // still to do.
    await tap('提交');
    await screen.findByText('确定提交批量操作吗？\n作废 1 匹，盘仓 1 匹');
    await tap('确定');
    await waitFor(() => expect(reports.at(-1)).toBe('error 操作失败'));
    await secondThought();
    await tap('提交');
    await tap('确定');
    await waitFor(() => expect(reports.at(-1)).toBe('success 批量操作成功'));
    expect(figures()).toBe(row.all);
    expect(left()).toEqual(row.stay);
  });

  test('who may count, and void nothing, selects only what is counted', async () => {
    const role = company.create('Role', {
      name: 'mover',
      appMenu: [],
      appMenuAllowed: ['TransferShipments'],
    });
    // Signing in comes before `counted`, which opens the screen.
    await signInAs(company.create('Employee', { name: '新人', roleId: role.id }).name);
    await counted('pending');
    await tap('批量操作');
    // While the check is pending, rolls 3 and 4 could only be voided, so just 1 and 2 can be
    // selected.
    expect(screen.getAllByRole('checkbox')).toHaveLength(2);
    await tap(`ID: ${code(1)}`);
    await tap('提交');
    await screen.findByText('确定提交批量操作吗？\n盘仓 1 匹');
    await tap('确定');
    await waitFor(() => expect(reports.at(-1)).toBe('success 批量操作成功'));
  });

  test('a roll is asked about again once a colleague has decided the check', async () => {
    await counted('pending');
    // Approval turns roll 3 from one to be voided into one to be counted. The tap reads the lists
    // anew, notices this and warns instead of asking.
    company.update('Auditing', company.all('Auditing')[0]!.id, { status: 'approved' });
    await tap(`作废 ${code(3)}`);
    await waitFor(() => expect(reports).toEqual(['warn 同事刚刚审核了该盘点单，请重新确认']));
    expect(screen.queryByText('是否删除该布匹？')).toBeNull();
    await screen.findByLabelText(`盘仓 ${code(3)}`);
    expect(left()).toEqual([1, 2, 3, 4]);
  });

  test('a missing roll that was picked meanwhile leaves the selection, so that the others can be voided', async () => {
    await counted('approved');
    await tap('批量操作');
    for (const tile of [1, 2]) await tap(`ID: ${code(tile)}`);
    const { id: shipmentItemId } = company.create('ShipmentItem', {});
    const picked = company.all('BatchCloth').find((roll) => roll.code === code(1))!;
    // Roll 1 is picked after it was selected. It blocks the whole batch, so roll 2 isn't voided
    // either at the first attempt.
    company.update('BatchCloth', picked.id, { shipmentItemId, allocStatus: 'picked' });
    await tap('提交');
    await screen.findByText('确定提交批量操作吗？\n作废 2 匹');
    // A seller holds the other one meanwhile.
    const held = company.all('BatchCloth').find((roll) => roll.code === code(2))!;
    // Changed after the first question, so only the second one can mention that the roll is held.
    company.update('BatchCloth', held.id, { allocStatus: 'holding' });
    await tap('确定');
    await waitFor(() => expect(reports).toEqual([`error 布匹 ${code(1)} 已配货，不能作废`]));
    await waitFor(() => expect(screen.getAllByRole('checkbox', { checked: true })).toHaveLength(1));
    await secondThought();
    await tap('提交');
    await screen.findByText('该布匹已预占，确定提交批量操作吗？\n作废 1 匹');
    await tap('确定');
    await waitFor(() => expect(reports.at(-1)).toBe('success 批量操作成功'));
    expect(left()).toEqual([1, 3, 4]);
  });

  test('is approved, which takes it off the list of those that wait', async () => {
    await counted('pending');
    await act(async () => goBack());
    await tap('待审核 ( 1 )');
    await tap('仓位：');
    await tap('审批通过');
    await tap('提交');
    await waitFor(() => expect(reports.at(-1)).toBe('success 审核通过'));
    await waitFor(() => expect(screen.queryByText('待审核 ( 1 )')).toBeNull());
    await screen.findByText('盘点中 ( 0 )');
    // This legend belongs to the details, so its absence shows that approving has closed them.
    expect(screen.queryByText('绿色代表盘盈，红色代表盘亏')).toBeNull();
  });
});

test('only who may count is asked for codes while a check waits for its approval', async () => {
  const { id: creationAuditingId } = company.create('Auditing', { approverIds: [boss()] });
  const { id } = company.create('StockCheck', { stockPositionId: here, creationAuditingId });
  const { id: roleId } = company.create('Role', { name: 'accountant', appMenu: [], appMenuAllowed: [] });
  const looker = company.create('Employee', { name: '方会计', roleId });
  for (const [name, isAsked] of [
    ['周雅琴', true],
    [looker.name, false],
  ] as const) {
    await signInAs(name);
    await openScreen('StockCheckDetail', { stockCheckId: id });
    // Waits until the lists are drawn; before that, the input would be absent for everybody.
    await screen.findByText('没有盘亏');
    expect(!!screen.queryByLabelText('手动输入布匹码')).toBe(isAsked);
    // Takes the first user's screen away before the next one signs in.
    await screen.unmount();
  }
});
