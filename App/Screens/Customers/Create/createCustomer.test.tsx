/*
 * Drives the form for new customers, for edits and for addresses through the whole screen, as a
 * user would. Presses and typing go in at the front; the checks look at the messages reported, at
 * the records of the pretended `company` and, where the request matters, at the logged variables.
 * `reports` grows in the course of a test, so later expectations include the earlier messages. The
 * draft lives in the shared store and is cleared before each test.
 */
import { act, screen, userEvent, waitFor } from '@testing-library/react-native';
import type { CustomerFragment } from '@/Data/generated/graphql';
import {
  answerOnce,
  company,
  hooks,
  openScreen,
  payload,
  reports,
  secondThought,
  signInAs,
  tap,
  type,
} from '@/Shell/testing';
import customerFormDraft from '@/Store/Drafts/customerFormDraft';
import { goBack, navigate } from '@/Store/navigation';
import store from '@/Store/store';
import { choose } from '@/Utilities/testing';
import * as library from '../../../../__mocks__/expo-image-picker';

const staff = (name: string) => company.called('Employee', name);
/**
 * The variables of the latest create or update; queries and other operations in the log are passed
 * over.
 */
const input = () =>
  hooks.log.findLast(({ operation }) => /^(create|update)/.test(operation!))!.variables.input;
/**
 * Compares the complete list, so a surplus message or a different order fails as well.
 */
const tells = (...expected: string[]) => waitFor(() => expect(reports).toEqual(expected));
const draft = () => store.getState().customerFormDraft;

/**
 * Sets the text in one call, since a paste arrives whole and not key by key, then confirms the
 * dialog.
 */
async function paste(text: string) {
  await tap('智能识别');
  await act(async () => screen.getByLabelText(/^黏贴整段地址/).props.onChangeText(text));
  await tap('保存');
}

/** A customer as `fetchCustomerById` gives him to his page, which hands him on. */
const asShown = (fields: object) =>
  ({
    name: '云裳',
    connectors: [],
    visibleEmployees: [],
    tags: [],
    properties: [],
    ...fields,
  }) as unknown as CustomerFragment;

// A draft left by one test would fill the form of the next. `void` keeps the hook from returning
// the dispatched action.
beforeEach(() => void store.dispatch(customerFormDraft.customerFormClearDraft()));

// Goes through the refusals of the form first, then through a contact that the server refuses
// twice, with a return to the screen in between.
test('a pasted customer comes with an address and a contact, once, though the contact is refused at first', async () => {
  const position = company.create('CompaniesPosition', { name: '采购' });
  const property = company.create('Property', { name: '主营品类', attachedModel: 'Customer' });
  const callback = jest.fn();
  await openScreen('CreateCustomer', { callback });
  await screen.findByText('周雅琴');
  await paste('张 三，13200000000，浙江省绍兴市柯桥区轻纺大厦001号');
  // Separators alone hold nothing to detect: the dialog reports it and stays open until it is
  // closed.
  await paste(' ，');
  await tells('error 请输入有效信息');
  await tap('关闭');
  await type('主营品类', '牛仔');
  // A negative credit limit is refused before anything is sent. It is emptied again so that the
  // checks of the contact get their turn.
  await type('信用额度', '-5');
  await tap('提交');
  await type('信用额度', '');
  await type('联系人手机', '13900000000');
  await tap('提交');
  await type('联系人姓名', '李四');
  await tap('提交');
  // Skips the message of the second paste. The contact is asked for in two rounds: the mobile
  // number alone lacks a name, and the name then lacks a position.
  await waitFor(() =>
    expect(reports.slice(1)).toEqual([
      'error 请填写正确的信用额度',
      'error 请填写联系人姓名',
      'error 请填写联系人职位',
    ]),
  );
  await tap('联系人职位');
  await tap('采购');
  await tap('完成');

  const refusal = 'error 客户已保存，但没有全部完成：联系人已存在';
  // The first round leaves by the back arrow and opens the screen anew, the second stays on it.
  // Both have to know that the customer is stored.
  for (const times of [1, 2]) {
    hooks.next({ message: '联系人已存在' }, 'createContact');
    await tap('提交');
    // The same message comes twice, so the occurrences are counted instead of looking at the last
    // one.
    await waitFor(() => expect(reports.filter((report) => report === refusal)).toHaveLength(times));
    if (times === 2) break;
    // What was made is remembered with the draft.
    await tap('返回');
    await act(async () => navigate('CreateCustomer', { callback }));
  }
  // Changed only after the customer was stored, these values can reach him by mending alone.
  await type('别名', '老张');
  await type('主营品类', '');
  await type('详细地址', '轻纺大厦002号');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  // Three sendings, yet one customer.
  const [customer, ...others] = company.all('Customer');
  expect(others).toEqual([]);
  expect(customer).toMatchObject({
    name: '张三',
    aliasName: '老张',
    phone: '13200000000',
    connectorIds: [staff('周雅琴').id],
  });
  expect(company.list(customer!, 'currencyAccounts')).toEqual([]);
  // The emptied property stays with an empty value; it isn't removed from the customer.
  expect(customer!.properties).toMatchObject([{ propertyId: property.id, value: '' }]);
  expect(company.list(customer!, 'addresses')).toMatchObject([
    { province: '浙江省', city: '绍兴市', area: '柯桥区', street: '轻纺大厦002号' },
  ]);
  // One contact after two refusals: the list matches only if it has this single entry.
  expect(company.list(customer!, 'contacts')).toMatchObject([
    { name: '李四', mobile: '13900000000', companiesPositionId: position.id },
  ]);
  // Addresses and contacts are part of what the caller gets because the customer is fetched once
  // more after the contact was made.
  expect(callback).toHaveBeenCalledWith(
    expect.objectContaining({
      id: customer!.id,
      addresses: [expect.objectContaining({ street: '轻纺大厦002号' })],
      contacts: [expect.objectContaining({ name: '李四' })],
    }),
  );
});

test('an answer without a customer is a failure, and all that was typed stays', async () => {
  await openScreen('CreateCustomer');
  await type('客户名称', '云裳');
  // Neither a customer nor an error: the case in which only `make` notices the failure.
  answerOnce('createCustomer', payload('createCustomer', { customer: null, error: null }));
  await tap('提交');
  await tells('error 服务器没有返回新客户，请先到客户列表确认，再重新提交');
  screen.getByDisplayValue('云裳');
  // The failed step isn't remembered as done, so this attempt creates the customer, and just one.
  await tap('提交');
  await waitFor(() => expect(company.all('Customer')).toHaveLength(1));
});

test('the back arrow keeps an unfinished customer, the back key lets go of it', async () => {
  company.create('Property', { name: '主营品类', attachedModel: 'Customer' });
  await openScreen('CreateCustomer');
  await type('客户名称', '云裳');
  // Leaves without the arrow of the header, so the values aren't kept.
  await act(async () => goBack());
  expect(draft().customerValue).toBeNull();

  await act(async () => navigate('CreateCustomer'));
  await type('客户名称', '锦达');
  await type('主营品类', '牛仔');
  await type('详细地址', '人民路 1 号');
  await tap('返回');
  await act(async () => navigate('CreateCustomer'));
  // The name comes from the fixed part of the draft, the property from the dynamic one.
  await screen.findByDisplayValue('锦达');
  await screen.findByDisplayValue('牛仔');
  // A street without its region doesn't return from the draft.
  expect(screen.queryByDisplayValue('人民路 1 号')).toBeNull();
  await tap('提交');
  await tells('success 创建成功');
  // Success has emptied the draft again.
  expect(draft().customerValue).toBeNull();
});

test('where a customer is abroad is not lost unasked: it takes a street, which not everybody knows', async () => {
  await openScreen('CreateCustomer');
  await type('客户名称', '河内成衣');
  // Abroad is chosen but no country, so there is no place to lose and no question is asked.
  await tap('境外');
  await tap('提交');
  await tells('success 创建成功');
  await act(async () => navigate('CreateCustomer'));
  await type('客户名称', '西贡成衣');
  await tap('境外');
  await tap('请选择客户地址');
  await tap('越南');
  await tap('完成');
  await tap('提交');
  // With a country but no street the question appears, and cancelling it leads back to the form,
  // where the street is added.
  await screen.findByText('没有填写详细地址');
  await tap('取消');
  await type('详细地址', '阮惠街 1 号');
  await secondThought();
  await tap('提交');
  // The first entry is from the customer above; the second is the new one.
  await tells('success 创建成功', 'success 创建成功');
  const [, made] = company.all('Customer');
  expect(company.list(made!, 'addresses')).toMatchObject([{ country: '越南', street: '阮惠街 1 号' }]);
  await act(async () => navigate('CreateCustomer'));
  await type('客户名称', '岘港成衣');
  // An English address without a street raises the same question; this time it is confirmed, and
  // the third customer is made without it.
  await type('英文地址', 'Da Nang');
  await tap('提交');
  await tap('仍要创建');
  await waitFor(() => expect(company.all('Customer')).toHaveLength(3));
});

test('a business card fills the form', async () => {
  await openScreen('CreateCustomer');
  await tap('名片识别');
  // Sets which picture the mocked library will give, before the menu entry is pressed that opens
  // it.
  library.choose('card.jpg');
  await act(async () => choose('从照片图库中选择...'));
  // Looked up by the displayed value, as what counts is that each text landed in a field.
  for (const text of ['杭州云裳服饰有限公司', '13757118826', '金城路358号', '0571-82881234']) {
    await screen.findByDisplayValue(text);
  }
});

test('a name that is taken is warned of, but neither his own nor one that the user may not know of', async () => {
  const known = company.create('Customer', { name: '云裳', connectorIds: [staff('陈思远').id] });
  // This customer belongs to a colleague, and the user who signs in next isn't to learn of him.
  company.create('Customer', { name: '秘密', visibility: 'default', connectorIds: [staff('周雅琴').id] });
  await signInAs('陈思远');
  await openScreen('CreateCustomer');
  await type('客户名称', '秘密');
  // Waits for the lookup of the first name. Typing on at once would cancel the delayed check, and
  // the silence about the hidden customer would prove nothing.
  await waitFor(() => expect(hooks.count('customer')).toBe(1));
  await type('客户名称', '云裳');
  await waitFor(() => expect(reports).toHaveLength(1));
  // The creator and the date are left open, the other parts of the message are fixed.
  expect(reports[0]).toMatch(
    /^warn 检测到客户 云裳 已经存在，对接人为 陈思远, 创建人为 .*请不要创建重复的客户！$/,
  );
  await act(async () => goBack());

  // The handed-over name differs from the stored one, so typing the stored name counts as a change
  // and is looked up.
  await act(async () => navigate('CreateCustomer', { customer: asShown({ id: known.id, name: '云' }) }));
  await type('客户名称', '云裳');
  // The lookup has to be through before the reports are counted; that there is still one shows
  // that his own name isn't warned of.
  await waitFor(() => expect(hooks.count('customer')).toBe(3));
  expect(reports).toHaveLength(1);
});

test('an edit takes away the last tag and the last person, and sets the days that a debt may last', async () => {
  const tag = company.create('Tag', { name: '老客户', tagType: 'customer' });
  const [seller] = [staff('陈思远')];
  const { id } = company.create('Customer', {
    name: '云裳',
    tagIds: [tag.id],
    visibleEmployeeIds: [seller!.id],
    billingInterval: 30,
  });
  // What the screen is handed, apart from the stored record: the tag and the person are ticked in
  // the form because they are listed here.
  const customer = asShown({
    id,
    tags: [tag],
    visibleEmployees: [seller],
    billingInterval: 30,
    customerTypeLabel: { name: 'debit', zh_CN: '欠款客户' },
  });
  await openScreen('CreateCustomer', { customer });
  await type('欠款天数', '45');
  // The credit limit is asked for new customers only.
  expect(screen.queryByText('信用额度')).toBeNull();
  await tap('可见人');
  // The box is ticked already, so this press takes the person away.
  await userEvent.press(await screen.findByRole('checkbox', { name: '陈思远' }));
  await tap('完成');
  await tap('标签');
  await userEvent.press(await screen.findByRole('checkbox', { name: '老客户' }));
  await tap('完成');
  await tap('提交');
  await tells('success 更新成功');
  // The emptied lists have to be sent as `[]`, as a field that is left out would tell the server
  // of no change. The typed 45 arrives as a number.
  expect(input()).toMatchObject({ id, tags: [], visibleEmployeeIds: [], billingInterval: 45 });
  expect(company.find('Customer', id)).toMatchObject({ tagIds: [], visibleEmployeeIds: [] });
});

test('days of a debt that are emptied are gone', async () => {
  const { id } = company.create('Customer', { name: '云裳', billingInterval: 30 });
  const customerTypeLabel = { name: 'debit', zh_CN: '欠款客户' };
  await openScreen('CreateCustomer', { customer: asShown({ id, billingInterval: 30, customerTypeLabel }) });
  await screen.findByDisplayValue('30');
  await type('欠款天数', '');
  await tap('提交');
  await tells('success 更新成功');
  // Null and not 0: an emptied field means that no interval is set.
  expect(company.need('Customer', id).billingInterval).toBeNull();
});

test('who may not set the days of a debt is not asked; a cash customer has none', async () => {
  const customer = asShown({ id: '1', customerTypeLabel: { name: 'cash', zh_CN: '现金客户' } });
  await openScreen('CreateCustomer', { customer });
  // A cash customer gets a hint where the days would be.
  await screen.findByText('*现金客户无法配置欠款天数');
  await act(async () => goBack());
  // The second user lacks the permission for the interval, so the field is hidden altogether.
  await signInAs('冯大勇');
  await act(async () => navigate('CreateCustomer', { customer }));
  // Makes sure that the form is shown; otherwise the missing label would prove nothing.
  await screen.findByDisplayValue('云裳');
  expect(screen.queryByText('欠款天数')).toBeNull();
});

test('an address that moves abroad leaves nothing of its region behind', async () => {
  const place = { province: '浙江省', city: '绍兴市', area: '柯桥区', street: '人民路 1 号' };
  const address = company.create('Address', place);
  await openScreen('CreateCustomer', { address: { id: address.id, country: null, ...place } });
  await screen.findByText('编辑地址');
  await tap('境外');
  await tap('请选择客户地址');
  await tap('越南');
  await tap('完成');
  // The street is emptied to see that it is required: the first attempt is refused with the text
  // given in `EditAddress`, the second goes through.
  await type('详细地址', '');
  await tap('提交');
  await type('详细地址', '河内 1 号');
  await tap('提交');
  await tells('error 请输入客户详细地址', 'success 更新成功');
  // The parts of the former region are stored as empty strings, since the update names them
  // instead of leaving them out.
  expect(company.find('Address', address.id)).toMatchObject({
    country: '越南',
    province: '',
    city: '',
    area: '',
    street: '河内 1 号',
  });
});

// Follows `placesOf`: the null province is replaced by the region that has the city among its
// children.
test('an address without a province lies in that of its city', async () => {
  const place = { province: null, city: '绍兴市', area: '柯桥区' };
  // Nothing is sent here, so no stored address is needed behind this id.
  await openScreen('CreateCustomer', { address: { id: '1', country: null, ...place } });
  await screen.findByText('浙江省绍兴市柯桥区');
});
