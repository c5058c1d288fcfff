/*
 * Drives the contact, address and phone forms as a user would and checks three things: what the
 * mutation is sent, what the simulated company then holds, and what the caller's callback
 * receives. Each test creates its own records and opens the screen with the route parameters that
 * a real caller would pass.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';

const customer = () => company.create('Customer', { name: '云裳服饰' });
/**
 * The input of the latest create or update operation. Queries are filtered out by name, and a
 * failed attempt followed by a second one yields the second. It throws when nothing has been sent
 * yet.
 */
const input = () =>
  hooks.log.filter(({ operation }) => /^(create|update)/.test(operation!)).at(-1)!.variables.input;

test('a contact is made for its owner, and handed to who asked for it', async () => {
  const { id } = customer();
  company.create('CompaniesPosition', { name: '采购' });
  const callback = jest.fn();
  await openScreen('CreateContact', { id, type: 'Customer', callback });
  // Submitting with an empty form reports only the position; the name is reported on the next
  // attempt, after the position has been chosen. Errors come one at a time, in this order.
  await tap('提交');
  await tap('职位');
  await tap('采购');
  await tap('完成');
  await tap('提交');
  expect(reports).toEqual(['error 请选择职位', 'error 请填写姓名']);
  await type('姓名', '张三');
  // The first digit is a full-width one, as a Chinese keyboard may type it; it has to be sent as a
  // plain "1".
  await type('手机', '１3900000000');
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 创建成功'));
  expect(input()).toMatchObject({
    contactableId: id,
    name: '张三',
    mobile: '13900000000',
    notes: '',
    email: '',
  });
  expect(callback).toHaveBeenCalledWith(expect.objectContaining({ name: '张三', mobile: '13900000000' }));
});

test('of a contact only what was changed is sent, and a phone number that a colleague adds stays', async () => {
  const position = company.create('CompaniesPosition', { name: '跟单' });
  const contact = company.create('Contact', {
    name: '李四',
    notes: '周一休息',
    companiesPositionId: position.id,
  });
  // What the form starts from, with no mobile. The colleague's update below makes it outdated, so
  // sending the whole form back would wipe the new number.
  const data = { id: contact.id, name: '李四', notes: '周一休息', mobile: null, companiesPosition: position };
  await openScreen('CreateContact', { data });
  // By a colleague, at the same time.
  company.update('Contact', contact.id, { mobile: '13900000000' });
  await type('备注', '周二休息');
  // Emptied and typed again as it was, the name must not count as a change.
  await type('姓名', '');
  await type('姓名', '李四');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 编辑成功']));
  // toEqual allows no further fields, so an unchanged name or a null mobile in the input would
  // fail here.
  expect(input()).toEqual({ id: contact.id, notes: '周二休息' });
  expect(company.find('Contact', contact.id)).toMatchObject({
    name: '李四',
    mobile: '13900000000',
    notes: '周二休息',
    companiesPositionId: position.id,
  });
});

test('an address abroad goes out without the region that was chosen before', async () => {
  const { id } = customer();
  const callback = jest.fn();
  await openScreen('CreateAddress', { id, type: 'Customer', callback });
  expect(screen.queryByText('地址')).toBeNull();
  await tap('境内');
  await tap('请选择客户地址');
  await tap('确定');
  await tap('境外');
  await tap('请选择客户地址');
  await tap('越南');
  await tap('完成');
  await type('详细地址', '河内 1 号');
  // Makes the first createAddress fail. The second tap sends the form again without retyping,
  // which shows that its values outlive a failure.
  hooks.next({ message: '地址太长' }, 'createAddress');
  await tap('创建联系地址');
  await waitFor(() => expect(reports).toEqual(['error 创建失败']));
  await tap('创建联系地址');
  await waitFor(() =>
    expect(callback).toHaveBeenCalledWith(expect.objectContaining({ id: expect.any(String) })),
  );
  // The exact match proves that nothing of the region confirmed under 境内 is left in the input.
  expect(input()).toEqual({
    addressableId: id,
    addressableType: 'Customer',
    country: '越南',
    street: '河内 1 号',
  });
});

test('a phone number reaches the flow that asked for it as it was typed', async () => {
  const { id } = customer();
  const callback = jest.fn();
  await openScreen('CreateCustomerPhone', { id, callback });
  await type('联络电话', '0575 88001234');
  await tap('创建联络人');
  // The space inside the number is kept, both for the callback and in the saved customer.
  await waitFor(() => expect(callback).toHaveBeenCalledWith('0575 88001234', undefined));
  expect(company.find('Customer', id)).toMatchObject({ name: '云裳服饰', phone: '0575 88001234' });
});
