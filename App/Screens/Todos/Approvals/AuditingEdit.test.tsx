/*
 * Runs the decision screen against a simulated server and checks three things: what is sent, what
 * is reported and what the stored approval becomes. Each test but the last creates a pending
 * approval with `asked`, opens AuditingEdit, and submits through the visible buttons. The cases go
 * from an approval and a refusal to a lost answer and a screen opened without any approval.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { answerOnce, company, hooks, openScreen, reports, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';

const sent = () => hooks.asked('updateAuditingStatus2').input;

/**
 * Makes an approval about a new customer, with the called employee as its approver. `more` is
 * spread last, so what a test passes replaces these defaults.
 */
function asked(more = {}) {
  const me = company.called('Employee', '周雅琴');
  const customer = company.create('Customer', { name: '云裳服饰' });
  const about = { auditableId: customer.id, auditableType: 'Customer' };
  return company.create('Auditing', { approverIds: [me.id], ...about, ...more });
}

test('an approval is given with what was written, and its caller hears of it', async () => {
  const { id } = asked();
  const callback = jest.fn();
  const creator = company.all('Employee').at(-1)!;
  await openScreen('AuditingEdit', { auditingId: id, approve: true, callback, creator });
  await screen.findByText('通过');
  await type('审核意见', '同意，账期 30 天');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['success 审核通过']));
  // `toEqual` passes over undefined properties, so an input whose `images` is undefined still
  // matches.
  expect(sent()).toEqual({ id, noticeIds: [creator.id], opinion: '同意，账期 30 天', event: 'approve' });
  expect(company.find('Auditing', id)!.status).toBe('approved');
  expect(company.list(company.need('Auditing', id), 'histories')).toHaveLength(1);
  expect(callback).toHaveBeenCalledTimes(1);
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('without a word it refuses; what the server would not take stays to be sent again', async () => {
  const { id } = asked();
  await openScreen('AuditingEdit', { auditingId: id });
  await screen.findByText('拒绝');
  // The first submission gets this error, and the second tap succeeds from the same open screen.
  hooks.next({ message: '审核人正在交接' }, 'updateAuditingStatus2');
  await tap('提交');
  await waitFor(() => expect(reports).toEqual(['error 审核人正在交接']));
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 拒绝审核成功'));
  expect(sent()).toEqual({ id, noticeIds: [], event: 'refuse' });
});

test('a lost answer leaves the screens as they are, and nothing is decided twice unasked', async () => {
  const { id } = asked();
  await openScreen('AuditingEdit', { auditingId: id, approve: true });
  // The request is sent before the error is thrown, so the server has decided while the app knows
  // nothing of it.
  answerOnce('updateAuditingStatus2', async (send) => {
    await send();
    throw new TypeError('Network request failed');
  });
  await tap('提交');
  await waitFor(() => expect(reports.at(-1)).toContain('没有收到服务器的答复'));
  await tap('提交');
  await tap('仍要提交');
  await waitFor(() => expect(reports.at(-1)).toBe('success 审核通过'));
  // One history is expected, though the form was submitted again after the lost answer.
  expect(company.list(company.need('Auditing', id), 'histories')).toHaveLength(1);
});

test('what needs no approval can not be decided', async () => {
  // Without `auditingId` the check stops the submission with a message.
  await openScreen('AuditingEdit', { approve: true });
  await tap('提交');
  expect(reports).toEqual(['error 没有需要审核的内容']);
});
