/*
 * Drives the pages of a plan as a user would, against a company held in memory, and then reads
 * that company to see what was really stored. Most tests build a plan with planOf, open a route,
 * tap by the visible labels, and wait for a message in reports or for a changed record. A
 * colleague is played by writing to the company directly while a page or dialog is open, so the
 * page is out of date at that moment. The order of those writes and taps is therefore what is
 * being tested and can't be rearranged.
 */
import { act, cleanup, fireEvent, screen, waitFor } from '@testing-library/react-native';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  reports,
  secondThought,
  shoot,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import { currentRoute, goBack } from '@/Store/navigation';
import { events } from '@/Utilities/events';
import { bring, stockAt } from '../../../../server/rules/factoryStocks.ts';

/**
 * Whatever isn't steps goes straight into the Production record, so a test can set any field of it
 * by name.
 */
type Values = { steps?: string[]; [field: string]: unknown };

/** A plan that an outside factory works at. */
function planOf({ steps = ['染色', '定型'], ...values }: Values = {}) {
  // Each call makes a variant of its own, so two plans share goods only if productVariantId is
  // handed in. The given values are spread last and win over the defaults, as with status or
  // flowType.
  const variant = company.create('ProductVariant', { name: 'JC01', variantCategory: 'finished' });
  const plan = company.create('Production', {
    sn: `SC${company.all('Production').length + 1}`,
    productVariantId: variant.id,
    quantity: 100,
    quantityUnit: 'meter',
    status: 'working',
    flowType: 'outer',
    ...values,
  });
  // Every step gets a new ProcedureType, even if its name was used before. With steps: [] the plan
  // has none, and a test can add its own.
  const procedures = steps.map((name) =>
    company.create('Procedure', {
      productionId: plan.id,
      procedureTypeId: company.create('ProcedureType', { name }).id,
      status: 'pending',
    }),
  );
  return {
    plan,
    procedures,
    // Reads the record anew at each call, so it can be used inside waitFor.
    status: (index: number) => company.need('Procedure', procedures[index]!.id).status,
  };
}

/**
 * The plain detail route is the default; the newer page and the one for approval are named where
 * they are wanted.
 */
const open = (id: string, route = 'ProductionDetail') => openScreen(route, { data: { id } });

test('a step that a colleague has just passed isn’t passed twice', async () => {
  const { plan, procedures, status } = planOf();
  await open(plan.id);
  await tap('切换工序');
  await screen.findByText('您确认要切换工序至定型吗？');
  // The question on the screen was asked while the first step was still open. Confirming it now
  // has to fail, or the plan would be moved on by an outdated answer.
  company.update('Procedure', procedures[0]!.id, { status: 'completed', completedAt: company.now() });
  await tap('确认切换');
  await waitFor(() => expect(reports).toEqual(['error 工序 染色 已完成，请查看最新进度']));
  expect(status(1)).toBe('pending');
  // The page shows by itself how far the plan is.
  await secondThought();
  // With the first step completed, the second is the last one left, so another question is asked,
  // and a second dialog follows before the plan is ready to ship.
  await tap('切换工序');
  await screen.findByText('您确定要完成最后一道工序吗');
  await tap('确认切换');
  await tap('确定');
  await waitFor(() => expect(company.need('Production', plan.id).status).toBe('to_ship'));
});

test('who opens no page looks at a plan that he has found by its code; who is assigned to a step of it works there', async () => {
  const { plan, procedures } = planOf();
  // Filters a fixed list, so the result keeps this order and can be compared as a whole: a button
  // too many fails as well as one that is missing.
  const offered = () =>
    ['切换工序', '投坯', '工厂出厂', '更多'].filter((word) => screen.queryByRole('button', { name: word }));
  const visitor = company.called('Employee', '曹阿姨');
  await signInAs(visitor.name);
  await open(plan.id);
  await waitFor(() => expect(offered()).toEqual(['更多']));
  await tap('更多');
  await screen.findByText('关注');
  await screen.findByText('打印标签');
  // The count shows that following and printing are all that the menu holds for him.
  expect(screen.getAllByRole('menuitem')).toHaveLength(2);
  await cleanup();

  // He is assigned to the second step, yet it is the first that he completes below: the assignment
  // opens work on the plan as a whole, not just on his own step.
  company.update('Procedure', procedures[1]!.id, { assigneeIds: [visitor.id] });
  await open(plan.id);
  await waitFor(() => expect(offered()).toEqual(['切换工序', '投坯', '工厂出厂', '更多']));
  await tap('切换工序');
  await tap('确认切换');
  await waitFor(() => expect(company.need('Procedure', procedures[0]!.id).status).toBe('completed'));
});

test('who is assigned to a step takes it back, and corrects what he has recorded of it, whatever his role opens', async () => {
  const { plan, procedures, status } = planOf();
  const visitor = company.called('Employee', '曹阿姨');
  const done = { status: 'completed', completedAt: company.now(), assigneeIds: [visitor.id] };
  const { id: procedureId } = company.update('Procedure', procedures[0]!.id, done);
  company.create('DyeVatProgress', {
    procedureId,
    producedQuantity: 5,
    isOthers: true,
    creatorId: visitor.id,
  });
  // This record has no creator, unlike the one before. Of the two, one edit button is expected: he
  // corrects his own entry and not this one.
  company.create('DyeVatProgress', { procedureId, producedQuantity: 6, isOthers: true });
  await signInAs(visitor.name);
  await open(plan.id);
  await tap('染色，展开');
  await tap('进度记录');
  await waitFor(() => expect(screen.getAllByRole('button', { name: '编辑' })).toHaveLength(1));
  await tap('编辑');
  await waitFor(() => expect(currentRoute()?.name).toBe('UpdateProcedure'));
  // Two steps back: from the form to the records, and from there to the plan, where the step can
  // be taken back.
  await act(async () => goBack());
  await act(async () => goBack());
  await tap('撤销');
  await tap('确认');
  await waitFor(() => expect(status(0)).toBe('pending'));
});

test('of two who pass a step at the same moment only one takes the plan on', async () => {
  const { plan, procedures, status } = planOf();
  const other = company.create('Employee', { name: '何美玲' });
  await open(plan.id);
  await tap('切换工序');
  // The colleague's completion is written once the request is already on its way, and only then is
  // it let through. A check made before sending can't notice this; the answer itself has to
  // refuse.
  answerOnce('passProduction', (send) => {
    const done = { status: 'completed', completedAt: company.now(), completerId: other.id };
    company.update('Procedure', procedures[0]!.id, done);
    return send();
  });
  await tap('确认切换');
  await waitFor(() => expect(reports).toEqual(['error 工序 染色 已由何美玲完成，请查看最新进度']));
  // The first step is completed by the colleague, and the second is untouched. Had both requests
  // counted, it would be completed, too.
  expect([status(0), status(1)]).toEqual(['completed', 'pending']);
});

test('a step out of turn, its notes, and the way back', async () => {
  const { plan, procedures, status } = planOf();
  await open(plan.id);
  // The second step is completed while the first is still pending, so the order of the steps
  // doesn't bind whoever completes one by itself.
  await tap('定型，展开');
  await tap('完成工序');
  await tap('确认');
  await waitFor(() => expect(status(1)).toBe('completed'));
  await waitFor(() => expect(reports).toEqual(['success 完成工序成功！']));
  // Whether that was the last step is looked up first.
  await screen.findByText('撤销');
  await secondThought();
  // Written behind the open page, to see that the form shows the note as it is now. Both steps get
  // it, so it doesn't matter which of them the form belongs to.
  for (const { id } of procedures) company.update('Procedure', id, { productionRequirement: '勿混缸' });
  await tap('生产要求');
  await screen.findByDisplayValue('勿混缸');
  await type('请填写生产要求', '克重 180');
  // A second change, made after the user has typed. Saving then shows the colleague's text and
  // asks, instead of overwriting it.
  for (const { id } of procedures) company.update('Procedure', id, { productionRequirement: '先定型' });
  await tap('保存');
  await screen.findByText('您填写时，同事修改为：\n先定型');
  await tap('仍要保存');
  await waitFor(() => expect(screen.queryByLabelText('请填写生产要求')).toBeNull());
  // Looks at both steps together, because the note may have been written for either.
  const noted = procedures.map(({ id }) => company.need('Procedure', id).productionRequirement);
  expect(noted).toContain('克重 180');

  await secondThought();
  // Taking a completed step back removes what was recorded of it, which is why a record is made
  // first and none may be left at the end.
  company.create('DyeVatProgress', { procedureId: procedures[1]!.id, producedQuantity: 5, isOthers: true });
  await tap('撤销');
  await tap('确认');
  await waitFor(() => expect(status(1)).toBe('pending'));
  expect(company.all('DyeVatProgress')).toEqual([]);
});

test('the place where a step was completed, which a phone may not have told', async () => {
  const { plan, procedures } = planOf();
  await open(plan.id);
  await tap('切换工序');
  await tap('确认切换');
  // The trace has to be there before the place is looked up, so the test waits for it and not just
  // for the step.
  await waitFor(() => expect(company.need('Procedure', procedures[0]!.id).traceId).toBeTruthy());
  await tap('染色，展开');
  await tap('工序位置');
  await screen.findByText('东经 120.5000°  北纬 30.1000°');
  // Opened without any place, the page has to say that there is none instead of failing.
  await openScreen('ProcedureLocation', {});
  await screen.findByText('暂无');
});

test('on a card, however it was opened, the open step can also be completed by itself, for which nobody has to tell where he is', async () => {
  // The inner planOf makes the plan that this one was scheduled from, and that alone makes it a
  // card. It is opened by the ordinary detail route, and the card's title is expected all the
  // same.
  const { plan, status } = planOf({ scheduledFromId: planOf().plan.id });
  await open(plan.id);
  await screen.findByText('卡号详情');
  await screen.findByText('切换工序');
  await tap('完成工序');
  await tap('确认');
  await waitFor(() => expect(status(0)).toBe('completed'));
});

test('what was recorded of a step that a colleague has taken back already stays', async () => {
  const { plan, procedures } = planOf({ steps: ['染色'] });
  const [step] = procedures;
  const values = { status: 'completed', completedAt: company.now() };
  company.update('Procedure', step!.id, values);
  await open(plan.id);
  await tap('染色，展开');
  await tap('撤销');
  await screen.findByText('您确认要将该工序完成状态撤销吗？');
  // The step is pending again before the user confirms, and a new record is made for it. A refused
  // undo must not delete that record on its way, or fresh work would be lost.
  company.update('Procedure', step!.id, { status: 'pending', completedAt: null });
  const record = company.create('DyeVatProgress', { procedureId: step!.id, producedQuantity: 5 });
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['error 工序 染色 已撤销，请查看最新进度']));
  expect(company.find('DyeVatProgress', record.id)).toBeDefined();
});

test('a second entry for a vat adds to its record, and replaces an amount only when the user says so', async () => {
  const { plan, procedures } = planOf();
  // Kept under no vat number but under isOthers. An entry without a number therefore meets this
  // record instead of starting a second one.
  const record = company.create('DyeVatProgress', {
    procedureId: procedures[0]!.id,
    isOthers: true,
    inputBatchCount: 6,
    note: '第一缸',
  });
  const enter = async (label: string, rolls: string) => {
    await tap('录入进度');
    await type(label, rolls);
    await tap('提交');
  };
  const stored = () => company.need('DyeVatProgress', record.id);
  await open(plan.id);
  await enter('下机匹数', '4');
  await waitFor(() => expect(reports).toEqual(['success 完善成功']));
  // The record had no amount of rolls produced, so 4 fills a gap and nothing is asked. The 6 rolls
  // put in and the note stay.
  expect(stored()).toMatchObject({ inputBatchCount: 6, producedBatchCount: 4, note: '第一缸' });

  await secondThought();
  await enter('下机匹数', '2');
  // Now 2 would replace the stored 4, so both are shown first. The stored amount is still 4 until
  // the user has confirmed.
  await screen.findByText('其他 已有记录：上机匹数 6 匹，下机匹数 4 匹。提交后以本次填写的为准。');
  expect(stored().producedBatchCount).toBe(4);
  await tap('确认');
  await waitFor(() => expect(stored().producedBatchCount).toBe(2));

  // Only the kind that is typed is replaced, and doesn't count twice.
  company.update('DyeVatProgress', record.id, { producedQuantity: 60 });
  await cleanup();
  // The form is opened directly, with the amounts it is otherwise handed by the page before: 60 of
  // 100 metres are already produced.
  await openScreen('UpdateProcedure', {
    id: procedures[0]!.id,
    quantityUnitLabel: '米',
    producedQuantity: 60,
    productionQuantity: 100,
  });
  await tap('提交');
  // An entry without progress, note or picture is refused before it can touch the record.
  await waitFor(() => expect(reports.at(-1)).toBe('error 请填写进度、备注或上传图片'));
  await secondThought();
  await tap('数量');
  await type('下机数量', '80');
  await tap('提交');
  await screen.findByText('其他 已有记录：上机数量 0 米，下机数量 60 米。提交后以本次填写的为准。');
  await tap('确认');
  // 80 replaces the 60 metres and isn't added to them, which would give 140. The 2 rolls stay,
  // because this time only the quantity was typed.
  await waitFor(() => expect(stored()).toMatchObject({ producedBatchCount: 2, producedQuantity: 80 }));
});

test('what was recorded of a step is found and corrected after the company has turned to recording by person, and back', async () => {
  const procedureId = planOf().procedures[0]!.id;
  const operatorId = company.create('Employee', { name: '何美玲' }).id;
  // One record is known by its vat, the other by its operator. Each is then corrected in the mode
  // that it wasn't made for: the vat under digital, the operator's under traditional.
  const vat = company.create('DyeVatProgress', { procedureId, dyeVatNumber: 'G7', producedBatchCount: 3 });
  const own = company.create('DyeVatProgress', {
    procedureId,
    operatorId,
    operatedAt: company.now(),
    producedQuantity: 40,
  });
  const correct = async (name: string, label: string, value: string) => {
    await screen.findByText(name);
    await tap('编辑');
    await type(label, value);
    await tap('提交');
  };

  const step = { id: procedureId, quantityUnitLabel: '米' };
  await openScreen('ProcedureProgressDetail', { ...step, productionMode: 'digital' });
  await screen.findByText('何美玲');
  await correct('缸号 G7', '下机匹数', '5');
  await waitFor(() => expect(company.need('DyeVatProgress', vat.id).producedBatchCount).toBe(5));
  await cleanup();

  // With the vat voided, the operator's record is the one left to correct.
  company.void('DyeVatProgress', vat.id);
  await openScreen('ProcedureProgressDetail', { ...step, productionMode: 'traditional' });
  await correct('何美玲', '完成数量', '45');
  await waitFor(() => expect(company.need('DyeVatProgress', own.id).producedQuantity).toBe(45));
});

test('who pulls the page of a plan down finds its other tabs as new', async () => {
  const { plan } = planOf();
  await open(plan.id);
  await tap('投料记录');
  await waitFor(() => expect(hooks.count('productionUsages')).toBe(1));
  await tap('基础信息');
  // The page is found by its refresh handler, which is called directly in place of the gesture.
  const [page] = screen.root!.queryAll(({ props }) => !!props.refreshControl?.props.onRefresh);
  await act(async () => page!.props.refreshControl.props.onRefresh());
  // The records of what was put in are fetched a second time although another tab is in front.
  // Without that, going back to them would show old data.
  await waitFor(() => expect(hooks.count('productionUsages')).toBe(2));
});

test('what was put in is corrected and taken back, and never emptied', async () => {
  const { plan } = planOf();
  const cloth = company.create('ProductVariant', {
    name: '府绸坯',
    variantCategory: 'raw',
    quantityUnit: 'kg',
  });
  const stock = company.create('RawClothsStock', {
    productVariantId: cloth.id,
    factoryId: company.create('Factory', { name: '兴达' }).id,
    quantity: 60,
    quantityUnit: 'kg',
    batchCount: 2,
  });
  const usage = company.create('RawClothsUsage', {
    productionId: plan.id,
    productVariantId: cloth.id,
    rawClothsStockId: stock.id,
    quantity: 40,
    batchCount: 2,
  });
  await open(plan.id);
  await tap('投料记录');
  await screen.findByText('40 公斤 (共 2 匹)');
  await tap('编辑');
  await screen.findByText('修改投坯数量（公斤）');
  // An emptied amount is refused, not read as 0. Whoever wants the entry gone voids it, as below.
  await type('请填写投坯数量', '');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 请填写投坯数量']));
  await type('请填写投坯数量', '30.5');
  await secondThought();
  await secondThought();
  await tap('保存');
  await waitFor(() => expect(reports.slice(1)).toEqual(['success 更新成功']));
  await screen.findByText('30.5 公斤 (共 2 匹)');
  // The 60 kg of the stock less the 30.5 now used are 29.5. The former 40 no longer count.
  expect(company.need('RawClothsStock', stock.id).quantity).toBe(29.5);

  await secondThought();
  await fireEvent.press(screen.getByText('作废'));
  await tap('确定');
  // A voided record is no longer found, so undefined stands for its having been taken back.
  await waitFor(() => expect(company.find('RawClothsUsage', usage.id)).toBeUndefined());
});

test('what was put into a plan is known where it keeps that from being voided', async () => {
  const { plan } = planOf();
  const cloth = company.create('ProductVariant', { name: '府绸坯', quantityUnit: 'kg' });
  company.create('RawClothsUsage', { productionId: plan.id, productVariantId: cloth.id, quantity: 40.5 });
  await openScreen('DeleteList', { id: plan.id, destroyingType: 'Production' });
  await tap('投坯记录（1）');
  await screen.findByText('府绸坯 40.5 公斤');
});

test('a plan leads to its parts, and a part back to its plan, each above the other', async () => {
  const { plan } = planOf({ sn: 'K1' });
  // A part names its plan twice: as its parent, and as what it was scheduled from. That is how it
  // gets into the list of cards and finds its way back.
  const part = company.create('Production', {
    sn: 'K1-1',
    productVariantId: plan.productVariantId,
    quantity: 40,
    quantityUnit: 'meter',
    flowType: 'outer',
    parentId: plan.id,
    scheduledFromId: plan.id,
    status: 'to_ship',
  });
  await open(plan.id, 'NewProductionDetail');
  await tap('开卡 ( 1 )');
  await screen.findByText('已完成');
  await tap('K1-1');
  await waitFor(() => expect(currentRoute()?.name).toBe('NewSubordinateProductionDetail'));
  await tap('本卡属于生产计划 K1');
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'NewProductionDetail' }));
  expect(part.id).not.toBe(plan.id);
});

test('of goods that a plan goes on with its own colour is proposed, and to a card, which follows nothing, none', async () => {
  const factoryId = company.create('Factory', { name: '锦绣' }).id;
  const goods = { name: 'JC01', variantCategory: 'finished', quantityUnit: 'meter' };
  // Both goods bear the same name and differ in their code alone, so a proposal that went by name
  // could pick the wrong colour.
  const [c18, c10] = ['C0018', 'C0010'].map((variantCode) =>
    company.create('ProductVariant', { ...goods, variantCode }),
  );
  for (const { id } of [c18!, c10!]) {
    const stock = stockAt(company, { factoryId, productVariantId: id, quantityUnit: 'meter', rawNum: '7' });
    bring(company, stock, stock, { quantity: 500, batchCount: 5 });
  }
  // The plan takes over 30 metres of C0010 from another one, while its own quantity stays at the
  // default of 100. This keeps apart what was handed on and what is to be made.
  const follows = { factoryId, productVariantId: c10!.id, parentId: planOf().plan.id, prevQuantity: 30 };
  const { plan } = planOf(follows);
  await open(plan.id);
  await tap('投料记录');
  await tap('投成品');
  await screen.findByText('JC01 - C0010 - 7');
  await screen.findByDisplayValue('30');
  await type('使用数量', '20');
  await tap('完成');
  await tap('确认投料');
  await waitFor(() => expect(reports).toEqual(['success 投料成功']));
  // The list tells the colour, too.
  await screen.findByText('JC01 - C0010 - 7');
  // What is proposed next is the rest of what was handed on, and not of what the plan is to make.
  await tap('投成品');
  // Of the 30 handed on, 20 have been put in, so 10 are proposed. Counted from the plan's own
  // quantity it would be 80.
  await screen.findByDisplayValue('10');

  // Where more was handed on than is to be made, all of it goes in, and nobody is suspected of the rest.
  await cleanup();
  // 105 were handed on for a plan of 100. All 105 are proposed, and no warning may appear.
  const { plan: larger } = planOf({ ...follows, quantity: 100, prevQuantity: 105 });
  await open(larger.id);
  await tap('投料记录');
  await tap('投成品');
  await screen.findByText('JC01 - C0010 - 7');
  await screen.findByDisplayValue('105');
  await tap('完成');
  await secondThought();
  await tap('确认投料');
  await screen.findByText(/^105 米/);
  await secondThought();
  expect(screen.queryByText('请核对')).toBeNull();

  await cleanup();
  // With scheduledFromId the same plan is a card. Its own 12 metres are proposed, not the 30 of
  // prevQuantity, and no goods are chosen beforehand.
  const { plan: card } = planOf({ ...follows, scheduledFromId: follows.parentId, quantity: 12 });
  await open(card.id);
  await tap('投料记录');
  await tap('投成品');
  await screen.findByDisplayValue('12');
  expect(screen.queryByText(/^JC01/)).toBeNull();
});

test('its label and what was said about its steps are found on the plan', async () => {
  const { plan, procedures } = planOf({ steps: ['染色'] });
  const { id } = company.create('Comment', { content: '缸差' });
  // The comment hangs on the step and not on the plan, yet the count on the plan's page includes
  // it.
  company.update('Procedure', procedures[0]!.id, { commentIds: [id] });
  await open(plan.id);
  await tap('评论 ( 1 )');
  await screen.findByText('缸差');
  await act(async () => goBack());
  await tap('更多');
  await tap('打印标签');
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'PrintProductionLabel', params: { productionId: plan.id } }),
  );
});

test('a plan can be gone on with again once the one that followed it is voided', async () => {
  const { plan } = planOf({ status: 'shipped' });
  await open(plan.id);
  await tap('流转创建');
  await waitFor(() => expect(currentRoute()?.name).toBe('CreateProductionFromOrder'));
  // The following plan is made by hand here instead of through the creation page: the first
  // becomes dispatched, and the new one names it as parent.
  company.update('Production', plan.id, { status: 'dispatched' });
  const { plan: next } = planOf({ sn: 'K2', parentId: plan.id, status: 'pending' });
  const { key, params } = currentRoute()!;
  await act(async () => events.emit('changed'));
  // Calls what the creation page was given to call once it is done, with the new plan's id and the
  // key of the route. That leads to the page of the new plan.
  await act(async () => params!.callback(next.id, key));
  await screen.findByText(`本生产计划由 ${plan.sn} 号生产计划流转创建`);
  await tap('更多');
  await tap('作废');
  await tap('确认作废');
  await waitFor(() => expect(currentRoute()?.name).toBe('ProductionDetail'));
  // Back on the first plan, going on is offered again. This shows that voiding the follower has
  // released it from being dispatched.
  await screen.findByText('流转创建');
});

test('whoever approves a plan decides on its own page', async () => {
  const { plan } = planOf({ status: 'pending' });
  const auditing = company.create('Auditing', {
    auditableType: 'Production',
    auditableId: plan.id,
    status: 'pending',
  });
  // The two records point at each other, so the auditing has to exist before its id can be written
  // to the plan.
  company.update('Production', plan.id, { creationAuditingId: auditing.id });
  await open(plan.id, 'AuditingProductionDetail');
  await screen.findByText('生产信息');
  await screen.findByText('动态 ( 0 )');
  await screen.findByText('染色');
  // The steps are shown on this page but can't be passed while the plan still waits for a
  // decision.
  expect(screen.queryByText('切换工序')).toBeNull();
});

/** Raw cloth at a factory. */
function stockOf(quantityUnit: string, quantity: number) {
  // Each call makes its own cloth and its own factory, although the names are the same every time.
  // Two stocks from here look alike by name and differ in their ids.
  const cloth = company.create('ProductVariant', { name: '府绸坯', variantCategory: 'raw', quantityUnit });
  const factoryId = company.create('Factory', { name: '兴达' }).id;
  const stock = stockAt(company, { factoryId, productVariantId: cloth.id, quantityUnit });
  bring(company, stock, stock, { quantity, batchCount: 2 });
  return stock;
}

test('cloth that is kept by weight isn’t put in as metres', async () => {
  const stock = stockOf('kg', 60);
  const { plan } = planOf({ factoryId: stock.factoryId });
  // The same cloth lies at another factory, too.
  stockOf('kg', 80);
  await open(plan.id);
  await tap('投坯');
  await tap('坯布');
  // findByText fails on two matches, and both factories bear the same name. That it finds one
  // shows that just the stock at the plan's own factory is offered.
  await fireEvent.press(await screen.findByText(/^兴达 - 府绸坯.*剩余/));
  await tap('完成');
  // The plan needs 100 metres, but the cloth is counted in kilograms. Proposing 100 would turn
  // metres into kilograms, so the field stays empty and has to be filled in.
  await waitFor(() => expect(screen.queryAllByDisplayValue('100')).toEqual([]));
  await tap('投坯');
  await waitFor(() => expect(reports).toEqual(['error 请填写投坯数量']));
  await type('数量', '42.5');
  await tap('投坯');
  await waitFor(() => expect(reports.slice(1)).toEqual(['success 批量投坯成功']));
  const [usage] = company.all('RawClothsUsage');
  expect(usage).toMatchObject({ productionId: plan.id, quantity: 42.5, rawClothsStockId: stock.id });
  // 60 kg less the 42.5 put in.
  expect(company.need('RawClothsStock', stock.id).quantity).toBe(17.5);
});

test('a plan that a colleague has given its raw cloth takes no more of it unasked', async () => {
  const { plan } = planOf();
  const { id: rawClothsStockId, productVariantId } = stockOf('meter', 300);
  await open(plan.id);
  await tap('投坯');
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^兴达 - 府绸坯.*剩余/));
  await tap('完成');
  // A colleague puts in 60 metres after the user has chosen his cloth. The 40 typed next bring it
  // to exactly 100, which the plan still takes without a question.
  company.create('RawClothsUsage', {
    productionId: plan.id,
    rawClothsStockId,
    productVariantId,
    quantity: 60,
  });
  await type('数量', '40');
  await tap('投坯');
  await waitFor(() => expect(reports).toEqual(['success 批量投坯成功']));
  await secondThought();
  await tap('投坯');
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^兴达 - 府绸坯.*剩余/));
  await tap('完成');
  // Nothing is left to be proposed.
  await type('数量', '100');
  await tap('投坯');
  // 60 and 40 have used up the 100 metres, so 0 are left, and another 100 have to be confirmed. As
  // that is cancelled, there are still two records.
  await screen.findByText(`${plan.sn} 未投坯数量只有 0 米，本次 100 米`);
  await tap('取消');
  expect(company.all('RawClothsUsage')).toHaveLength(2);
});

test('a correction of what was put in asks before its stock falls below 0, or the plan gets more than it needs', async () => {
  const { plan } = planOf();
  const { id: rawClothsStockId, productVariantId } = stockOf('meter', 20);
  const usage = company.create('RawClothsUsage', {
    productionId: plan.id,
    rawClothsStockId,
    productVariantId,
    quantity: 60,
  });
  await open(plan.id);
  await tap('投料记录');
  await tap('编辑');
  await type('请填写投坯数量', '130');
  await tap('保存');
  // Only the difference counts: from 60 to 130 are 70 metres more. The plan lacks 100 less 60, so
  // 40, and the stock holds 20. Both limits are passed, and both are told in one question.
  await screen.findByText(
    `${plan.sn} 未投坯数量只有 40 米，本次 70 米\n府绸坯 - 暂无 在厂库存只有 20 米，本次 70 米`,
  );
  await tap('取消');
  expect(company.need('RawClothsUsage', usage.id).quantity).toBe(60);
});

test('no raw cloth goes into a plan that a colleague has ended meanwhile', async () => {
  const { plan } = planOf();
  stockOf('meter', 300);
  await open(plan.id);
  await tap('投坯');
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^兴达 - 府绸坯.*剩余/));
  await tap('完成');
  // The status changes after the cloth was chosen, so it is the submit itself that has to notice
  // it.
  company.update('Production', plan.id, { status: 'shipped' });
  await tap('投坯');
  await waitFor(() => expect(reports).toEqual([`error 生产计划 ${plan.sn} 目前为“已出厂”，请返回后重试`]));
  expect(company.all('RawClothsUsage')).toEqual([]);
  // The page behind shows how the plan stands.
  await tap('返回');
  await screen.findByText('流转创建');
});

test('progress in metres is still in metres once it is corrected, beside what a colleague has corrected', async () => {
  const { plan, procedures } = planOf();
  const [step] = procedures;
  const record = company.create('DyeVatProgress', {
    procedureId: step!.id,
    dyeVatNumber: 'G1',
    inputQuantity: 100.5,
    producedQuantity: 90,
  });
  await open(plan.id);
  await tap('进度记录');
  await screen.findByText('缸号 G1');
  await tap('编辑');
  await screen.findByDisplayValue('100.5');
  // The colleague changes the input and adds a note while the form still shows 100.5. The user
  // types nothing but the produced quantity.
  company.update('DyeVatProgress', record.id, { inputQuantity: 110, note: '加 10 米' });
  await type('下机数量', '95');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 完善成功']));
  // 110 and the note stay beside the user's 95, because the untouched 100.5 isn't sent back over
  // the newer value.
  expect(company.need('DyeVatProgress', record.id)).toMatchObject({
    dyeVatNumber: 'G1',
    inputQuantity: 110,
    producedQuantity: 95,
    note: '加 10 米',
  });
  await screen.findByText('95 米');
});

test('any progress is made of a plan that has no quantity', async () => {
  // A quantity of 0 must not be read as a limit of 0, or any entry at all would be more than was
  // planned.
  const { plan } = planOf({ quantity: 0 });
  await open(plan.id);
  await tap('录入进度');
  await tap('数量');
  await type('下机数量', '80');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 完善成功']));
});

test('more progress than cloth was put in takes a yes', async () => {
  const { plan, procedures } = planOf();
  company.create('RawClothsUsage', {
    productionId: plan.id,
    productVariantId: company.create('ProductVariant', { name: '府绸坯', variantCategory: 'raw' }).id,
    batchCount: 5,
  });
  await open(plan.id);
  await tap('录入进度');
  await type('下机匹数', '8');
  await tap('提交');
  // 5 rolls were put in and 8 are said to be finished. That is possible, so it is asked and not
  // refused.
  await screen.findByText(/完成进度 8 匹，已超过实际投坯 5 匹/);
  await tap('确认');
  await waitFor(() => expect(reports).toEqual(['success 完善成功']));
  expect(company.all('DyeVatProgress')).toMatchObject([
    { procedureId: procedures[0]!.id, producedBatchCount: 8 },
  ]);
});

test('technology that was written down by the metre is read so, in whatever the plan counts', async () => {
  // The plan counts in yards, but the length was noted in metres. It has to be read as 50 metres,
  // neither converted nor labelled with the plan's unit.
  const { plan } = planOf({ quantityUnit: 'yard', weaveTech: { rawClothLength: 50 } });
  await open(plan.id);
  await tap('工艺');
  await tap('织造工艺');
  await screen.findByText('50 米');
});

test('rolls to be mended are scanned into their plan, and taken back until work begins, also once it has changed its flow', async () => {
  const { id: refundId } = company.create('Refund', { refundType: 'repair', status: 'repairing' });
  const { plan } = planOf({ status: 'pending', flowType: 'repair', refundId });
  const code = '2703090001';
  const { id: warehouseId } = company.create('Warehouse', { name: '总仓' });
  const stored = {
    productVariantId: plan.productVariantId,
    unifieldLabelValue: 50,
    unifieldLabelUnit: 'yard',
    stockStatus: 'in_stock',
    stockPositionId: company.create('StockPosition', { warehouseId }).id,
  };
  // What its customer sent back is held for that.
  const hold = { holdType: 'Refund', holdId: refundId };
  // This roll is held for the very refund that the plan repairs, so it may be scanned. The other
  // one has been picked already.
  const roll = company.create('BatchCloth', { ...stored, code, allocStatus: 'holding', hold });
  company.create('BatchCloth', { ...stored, code: '2703090009', allocStatus: 'picked' });
  await open(plan.id);
  await tap('配货');
  await screen.findByLabelText('码枪');
  // One that an order gets doesn't keep the others here in the end.
  await shoot('2703090009', code, code);
  await screen.findByText('该布匹已配货');
  // 50 yards at 0.9144 metres each.
  await screen.findByText('45.72');
  await tap('确认返修');
  await waitFor(() => expect(reports.at(-1)).toBe('success 返修成功！'));
  expect(company.need('BatchCloth', roll.id).stockStatus).toBe('shipped');
  await tap('更多');
  await tap('流程切换');
  await tap('确认切换');
  // The flow is changed while the roll is in the plan. Taking the roll out afterwards has to work
  // under the new flow, too, and puts it back in stock.
  await waitFor(() => expect(company.need('Production', plan.id).flowType).toBe('self_repair'));
  await secondThought();
  await tap('布匹');
  await tap('移除');
  await tap('确认');
  await waitFor(() => expect(company.need('BatchCloth', roll.id).stockStatus).toBe('in_stock'));
});

test('rolls are put into a plan once, though the answer got lost', async () => {
  const { plan } = planOf();
  const warehouse = company.create('Warehouse', { name: '总仓' });
  const code = '2703090002';
  company.create('BatchCloth', {
    code,
    productVariantId: company.create('ProductVariant', { name: '府绸坯', variantCategory: 'raw' }).id,
    unifieldLabelValue: 50,
    unifieldLabelUnit: 'meter',
    stockStatus: 'in_stock',
    stockPositionId: company.create('StockPosition', { warehouseId: warehouse.id }).id,
  });
  await open(plan.id);
  await tap('投料记录');
  await tap('扫码投坯');
  await screen.findByLabelText('码枪');
  await shoot(code);
  await screen.findByText('确认投坯');
  // The mutation is carried out but its answer doesn't arrive. The user is told of success all the
  // same, and one record shows that the roll wasn't booked twice.
  hooks.next({ lost: true }, 'createRawClothsUsage');
  await tap('确认投坯');
  await waitFor(() => expect(reports.at(-1)).toBe('success 投放坯布细码成功！'));
  expect(company.all('RawClothsUsage')).toMatchObject([{ productionId: plan.id, batchCount: 1 }]);
  await tap('扫码投坯');
  await screen.findByLabelText('码枪');
  await shoot(code);
  // After it has gone in, the same code is refused when it is scanned.
  await waitFor(() => expect(reports.at(-1)).toBe('error 布匹已录入'));
});

test('who scans another cloth than what the plan is made of is asked about it, and no more goes in than it needs', async () => {
  const { id: warehouseId } = company.create('Warehouse', { name: '总仓' });
  const stockPositionId = company.create('StockPosition', { warehouseId }).id;
  // 33.75 kg of it are 90 m, too.
  const measures = { width: 150, widthUnit: 'cm', gramWeight: 250, gramWeightUnit: 'g_m2' };
  const [own, other] = [
    { name: '府绸坯', unifieldLabelValue: 90, unifieldLabelUnit: 'meter' },
    { name: '斜纹坯', unifieldLabelValue: 33.75, unifieldLabelUnit: 'kg' },
  ].map(({ name, ...label }, index) => {
    const rawClothId = company.create('RawCloth', { name }).id;
    const productId = company.create('Product', { name, ...measures }).id;
    const raw = company.create('ProductVariant', { name, variantCategory: 'raw', rawClothId, productId });
    const code = `270309001${index}`;
    const roll = { code, productVariantId: raw.id, stockPositionId, stockStatus: 'in_stock' };
    company.create('BatchCloth', { ...roll, ...label });
    return { rawClothId, code };
  });
  const { plan } = planOf();
  // What the plan's goods are made of is set to the first cloth. The second roll is thereby
  // another cloth, and this has to be asked about.
  company.update('ProductVariant', plan.productVariantId, { rawClothId: own!.rawClothId });
  await open(plan.id);
  await tap('投料记录');
  await tap('扫码投坯');
  await screen.findByLabelText('码枪');
  await shoot(own!.code, other!.code);
  await screen.findByText('已扫 2 匹');
  await tap('确认投坯');
  await screen.findByText('该计划使用 府绸坯');
  // 33.75 kg at 250 g per square metre and 1.5 m width, so 0.375 kg per metre, are 90 m. With the
  // 90 m of the other roll that makes 180 against the 100 of the plan. Both objections stand in
  // one question.
  await screen.findByText(`${other!.code} 是 斜纹坯\n${plan.sn} 未投坯数量只有 100 米，本次 180 米`);
  await tap('取消');
  expect(company.all('RawClothsUsage')).toEqual([]);
});

test('a roll without a code is made where it is sent to be mended', async () => {
  const { plan } = planOf({ status: 'picking', flowType: 'repair' });
  const warehouse = company.create('Warehouse', { name: '总仓', default: true });
  const defaultPositionId = company.create('StockPosition', { warehouseId: warehouse.id }).id;
  // Warehouse and position refer to each other, so the position is made first and then entered as
  // the default. The new roll was never scanned, and nobody chooses a place for it.
  company.update('Warehouse', warehouse.id, { defaultPositionId });
  await open(plan.id);
  await tap('配货');
  await tap('手动创建');
  await type('长度', '12.5');
  await tap('创建并返修');
  await waitFor(() => expect(reports).toEqual(['success 返修成功']));
  const [roll] = company.all('BatchCloth');
  expect(roll).toMatchObject({ unifieldLabelValue: 12.5, stockStatus: 'shipped' });
  // The created roll is shipped for the repair at once, and it is attached to the plan, where it
  // can be found again.
  expect(company.need('Production', plan.id).batchClothIds).toEqual([roll!.id]);
});

test('of two cards only the one that was completed leaves its factory, once, for another one', async () => {
  const { plan } = planOf({ sn: 'K1', factoryId: company.create('Factory', { name: '兴达' }).id });
  const cards = ['K1-1', 'K1-2'].map((sn) =>
    company.create('Production', {
      sn,
      productVariantId: plan.productVariantId,
      factoryId: plan.factoryId,
      parentId: plan.id,
      scheduledFromId: plan.id,
      quantity: 40,
      quantityUnit: 'meter',
      flowType: 'outer',
      status: 'working',
    }),
  );
  const next = company.create('Factory', { name: '锦绣' });
  await open(plan.id, 'NewProductionDetail');
  await tap('开卡 ( 2 )');
  await screen.findByText('工厂出厂');
  await tap('批量出厂');
  // While cards are being selected, the button for a single one is gone, so a card can't be
  // shipped both ways.
  expect(screen.queryByText('工厂出厂')).toBeNull();
  await tap('全选');
  await tap('批量出厂 ( 2 )');
  await tap('发往工厂');
  await tap('全部生产完毕');
  await tap('接收工厂');
  await tap('锦绣');
  // Both cards were selected, but the details are filled in for the first alone. What follows
  // shows that selecting by itself ships nothing.
  const [first] = await screen.findAllByText('完善产品信息');
  await fireEvent.press(first!);
  await tap('提交产品信息');
  await tap('确认提交');
  await waitFor(() => expect(reports).toEqual(['success 提交成功']));
  const [transfer, another] = company.all('RawClothsTransfer');
  // A second transfer would mean that the unfinished card was sent along, or that the first was
  // sent twice.
  expect(another).toBeUndefined();
  expect(transfer).toMatchObject({ productionId: cards[0]!.id, quantity: 40, status: 'shipped' });
  expect(company.need('RawClothsStock', transfer!.toStockId).factoryId).toBe(next.id);
  // The first card has left, and the second goes on being worked at in its factory.
  expect(cards.map(({ id }) => company.need('Production', id).status)).toEqual(['shipped', 'working']);
  await tap('出入仓');
  await screen.findByText('调拨单 ( 1 )');
});

test('where all of a plan is on cards, its own buttons book the open ones, and it is done with the last of them', async () => {
  const { plan } = planOf({ quantity: 154, factoryId: company.create('Factory', { name: '锦绣' }).id });
  const warehouse = company.create('Warehouse', { name: '成品仓' });
  // 100 and 54 make up the plan's 154 metres, so nothing is left that isn't on a card, and the
  // plan's own buttons act for its cards.
  const [first, last] = [100, 54].map((quantity, index) => {
    const { plan: card } = planOf({
      sn: `K-${index}`,
      quantity,
      parentId: plan.id,
      scheduledFromId: plan.id,
    });
    return company.update('Production', card.id, { factoryId: plan.factoryId });
  });
  company.update('Production', first!.id, { status: 'shipped' });
  await open(plan.id);
  // One that is finished can't be booked again.
  await tap('开卡 ( 2 )');
  await tap('批量出厂');
  await tap('全选');
  // All are selected, yet the count is 1, because the first card has been shipped already.
  await screen.findByText('批量出厂 ( 1 )');
  await tap('取消');
  await tap('更多');
  await tap('流程切换');
  await screen.findByText(/已开的卡不会切换：K-1 在锦绣。/);
  await tap('取消');
  await tap('工厂出厂');
  await screen.findByText(warehouse.name);
  await screen.findByText('K-1');
  expect(screen.queryByText('K-0')).toBeNull();
  await tap('全部出厂完毕');
  await tap('完善产品信息');
  await tap('提交产品信息');
  await tap('确认提交');
  await waitFor(() => expect(reports.at(-1)).toMatch('出厂完成操作成功'));
  // The reception expects the 54 metres of the open card, not the 154 of the plan.
  expect(company.all('ReceptionItem')).toMatchObject([{ productionId: last!.id, expectedQuantity: 54 }]);
  // The plan is done as well, since its other card had left before.
  expect([last!, plan].map(({ id }) => company.need('Production', id).status)).toEqual([
    'shipped',
    'shipped',
  ]);
});

test('cloth goes into those cards that still need some, each where it is made', async () => {
  const stock = stockOf('meter', 300);
  const { id: elsewhere } = company.create('Factory', { name: '锦绣' });
  const { plan } = planOf({ factoryId: stock.factoryId });
  // The first card needs 40 metres and gets them just below; the other two need 30 each and have
  // none. The one in the middle isn't looked at again and is skipped.
  const [fed, , other] = [stock.factoryId, stock.factoryId, elsewhere].map((factoryId, index) => {
    const card = { sn: `K-${index}`, parentId: plan.id, scheduledFromId: plan.id, factoryId };
    return planOf({ ...card, quantity: index ? 30 : 40 }).plan;
  });
  company.create('RawClothsUsage', {
    productionId: fed!.id,
    productVariantId: stock.productVariantId,
    rawClothsStockId: stock.id,
    quantity: 40,
  });
  await open(plan.id);
  await tap('投坯');
  await screen.findByText('K-1');
  // The first card has its 40 metres, so it isn't offered any more cloth.
  expect(screen.queryByText('K-0')).toBeNull();
  await tap('坯布');
  await fireEvent.press(await screen.findByText(/^兴达 - 府绸坯.*剩余/));
  await tap('完成');
  await tap('投坯');
  // The third card is made elsewhere than where the chosen cloth lies, so the question names both
  // factories.
  await screen.findByText('K-2 在锦绣生产，所选产品在兴达');
  await tap('取消');
  await cleanup();

  await open(plan.id);
  await tap('投料记录');
  await tap('投成品');
  // Where finished goods are put in, a card is chosen first, and the page that opens is for that
  // card and not for the plan.
  await tap('K-2 锦绣');
  await waitFor(() => expect(currentRoute()?.params).toMatchObject({ production: { id: other!.id } }));
});

test('more than its order needs, or than has no card yet, is planned only once that was asked', async () => {
  const line = company.create('OrderItem', {
    orderId: company.create('Order', { orderNumber: 'XS1' }).id,
    productVariantId: planOf().plan.productVariantId,
    quantity: 256,
    quantityUnit: 'meter',
  });
  const { plan } = planOf({ sn: 'K', quantity: 256, orderItemId: line.id });
  // Each call ends in a cancel, so nothing is stored and the next one starts from the same
  // quantities. It waits for a number in the field before typing, so that the stored value can't
  // arrive later and replace what was typed.
  const change = async (id: string, quantity: string, question: string) => {
    await openScreen('UpdateProductionQuantity', { production: { id } });
    await screen.findByDisplayValue(/^\d+$/);
    await type('生产匹数', '1');
    await type('生产数量', quantity);
    await tap('提交');
    await screen.findByText(question);
    await tap('取消');
    await secondThought();
    await cleanup();
  };
  // The plan's own 256 metres are given back before comparing, so the whole order of 256 is open
  // to it.
  await change(plan.id, '2560', 'JC01 未排产数量只有 256 米，本次 2,560 米');
  const { plan: card } = planOf({ quantity: 200, scheduledFromId: plan.id });
  // The card's own 200 are given back in the same way: 256 less what other cards have, which is
  // nothing.
  await change(card.id, '300', 'K 未开卡数量只有 256 米，本次 300 米');
  // Going from 256 to 100 takes 156 away, but 200 of the 256 are on a card. Just 56 can be given
  // up.
  await change(plan.id, '100', 'K 可减少数量只有 56 米，本次 156 米');

  // Its own share is found by its cloth, where it is counted by weight.
  const measures = { width: 150, widthUnit: 'cm', gramWeight: 250, gramWeightUnit: 'g_m2' };
  const productId = company.create('Product', { name: 'JC01', ...measures }).id;
  company.update('ProductVariant', line.productVariantId, { productId });
  const { plan: weighed } = planOf({ quantity: 48, quantityUnit: 'kg', orderItemId: line.id });
  // One metre weighs 0.375 kg, so 240 kg are 640 m. The first plan fills the order's 256 metres,
  // which leaves 0; the 48 kg of this plan aren't counted against itself.
  await change(weighed.id, '240', 'JC01 未排产数量只有 0 米，本次 640 米');
});

test('who corrects the rolls of a plan leaves the quantity to the colleague who has changed that', async () => {
  const { plan } = planOf({ batchCount: 2 });
  await openScreen('UpdateProductionQuantity', { production: { id: plan.id } });
  await screen.findByDisplayValue('100');
  // Changed while the form still shows 100. As the user types nothing but the rolls, 150 has to
  // stay.
  company.update('Production', plan.id, { quantity: 150 });
  await type('生产匹数', '3');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 编辑成功']));
  expect(company.need('Production', plan.id)).toMatchObject({ quantity: 150, batchCount: 3 });
});

test('an edit sends only what was changed', async () => {
  const { plan } = planOf({ status: 'pending', batchCount: 3 });
  await open(plan.id);
  await screen.findByText('排单');
  await tap('更多');
  await tap('编辑');
  await screen.findByDisplayValue('100');
  // The form was filled with 3 rolls, and 4 are stored now. Sending the whole form would bring
  // back the 3.
  company.update('Production', plan.id, { batchCount: 4 });
  await type('生产数量', '120.5');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  expect(company.need('Production', plan.id)).toMatchObject({ quantity: 120.5, batchCount: 4 });
});

test('the steps of a plan change until work begins, and keep what was noted of them', async () => {
  const kind = company.create('ProductionType', { name: '染色' });
  const [dye, shear] = ['染色', '剪毛'].map(
    (name) => company.create('ProcedureType', { name, productionTypeId: kind.id }).id,
  );
  const { plan } = planOf({ steps: [], productionTypeId: kind.id, status: 'pending', dueAt: company.now() });
  const productionId = plan.id;
  company.create('Procedure', { productionId, procedureTypeId: dye, productionRequirement: '克重 180' });
  await openScreen('UpdateProduction', { production: plan });
  await tap('生产工序');
  await tap('剪毛');
  await tap('完成');
  // Work begins after the user has chosen another step. His choice stays in the form and is
  // refused on saving, so it neither vanishes nor changes a running plan.
  company.update('Production', productionId, { status: 'working' });
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 该计划已投产，不能更改工序']));
  company.update('Production', productionId, { status: 'pending' });
  await secondThought();
  await tap('保存');
  await waitFor(() => expect(reports.slice(1)).toEqual(['success 更新成功']));
  // The first step is still the old record with its note, and the new one stands behind it. Had
  // the steps been deleted and made again, the note would be gone.
  expect(company.list(company.need('Production', plan.id), 'procedures')).toMatchObject([
    { procedureTypeId: dye, productionRequirement: '克重 180' },
    { procedureTypeId: shear },
  ]);
});

test('the company’s own fields are the second step of an edit, which saves both', async () => {
  const column = company.create('OptionalColumn', { name: 'craft', label: '印花要求', type: 'text_field' });
  // A column of this kind's own is what gives the form its second step.
  const kind = company.create('ProductionType', { name: '印花', optionalColumnIds: [column.id] });
  const { plan } = planOf({ productionTypeId: kind.id });
  await openScreen('UpdateProduction', { production: { id: plan.id } });
  await type('生产数量', '120.5');
  await tap('下一步');
  await type('印花要求', '满版');
  // After the first step the plan still has its 100 metres. The typed 120.5 is on its way in the
  // route and is stored at the end of the second.
  expect(company.need('Production', plan.id).quantity).toBe(100);
  await tap('完成');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  // Both screens of the edit are closed, so that nobody comes back to a form that has been saved.
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
  expect(company.all('OptionalInput')).toMatchObject([{ columnId: column.id, value: '满版' }]);
  expect(company.need('Production', plan.id).quantity).toBe(120.5);
});

test('notes for the factory are sent by their names, which other servers know them by', async () => {
  const { plan } = planOf();
  company.create('Tag', { name: '勿混缸', tagType: 'factory_attention' });
  await openScreen('UpdateProduction', { production: { id: plan.id } });
  await tap('工厂注意事项');
  await tap('勿混缸');
  await tap('完成');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  // Looks at the request itself, because the stored plan doesn't tell whether names or ids were
  // sent.
  const sent = hooks.log.find(({ operation }) => operation === 'updateProduction');
  expect(sent?.variables.input).toMatchObject({ factoryAttentions: ['勿混缸'] });
});

test('notes for the factory that a colleague has just written stay beside those of the user', async () => {
  const { plan } = planOf();
  const tag = (name: string) => company.create('Tag', { name, tagType: 'factory_attention' }).id;
  // Both tags are made, but only the id of the first is kept. The second is chosen by its name on
  // the screen.
  const [known] = [tag('勿混缸'), tag('边撑不可外露')];
  await open(plan.id);
  await tap('注意事项');
  await tap('工厂注意事项');
  await tap('边撑不可外露');
  await tap('完成');
  // The colleague's note is stored after the user has chosen his own, when the form still holds a
  // list without it. Sending that list as it is would remove the colleague's note.
  company.update('Production', plan.id, { factoryAttentionIds: [known] });
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 更新成功']));
  const notes = company.list(company.need('Production', plan.id), 'factoryAttentions');
  expect(notes.map(({ name }) => name)).toEqual(['勿混缸', '边撑不可外露']);
});
