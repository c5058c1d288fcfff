/*
 * Tests the three places where comments are written: the comment screen, the form inside an
 * activity timeline, and the comments on a procedure. Records are made in `company`, the screen is
 * worked by its visible labels, and the outcome is read from `reports`, the stored records and the
 * current route. Refusals are queued with `hooks.next` right before the tap that sends, so they
 * meet that request.
 */
import { screen, waitFor } from '@testing-library/react-native';
import { ActivityTimelineWithComment } from '@/Forms/records/ActivityTimelineWithComment';
import { company, hooks, openScreen, reports, secondThought, tap, type } from '@/Shell/testing';
import { currentRoute } from '@/Store/navigation';
import { page } from '@/Store/routes';

/**
 * The input that `createComment` was asked with, for comparison with what was typed and chosen.
 */
const sent = () => hooks.asked('createComment').input;

test('a comment reaches its record and those it names; a refused one is still there to be sent', async () => {
  const { id } = company.create('Reception', { number: 'RK1' });
  await openScreen('CreateComment', { commentableId: id, commentableType: 'Reception' });
  await tap('提交评论');
  expect(reports).toEqual(['error 请填写评论']);
  await type('评论', '布头有油污');
  await tap('通知人');
  await tap('陈思远');
  await tap('完成');
  hooks.next({ message: '入仓单正在修改' }, 'createComment');
  await tap('提交评论');
  await waitFor(() => expect(reports.at(-1)).toBe('error 入仓单正在修改'));
  await secondThought();
  await tap('提交评论');
  await waitFor(() => expect(reports.at(-1)).toBe('success 评论成功'));
  // Filters and maps in one step: an employee of another name yields an empty array, which
  // `flatMap` drops.
  const notifierIds = company.all('Employee').flatMap((one) => (one.name === '陈思远' ? one.id : []));
  expect(sent()).toMatchObject({ content: '布头有油污', notifierIds, images: [] });
  // `toMatchObject` also compares array lengths, so the refused try must have left no activity of
  // its own.
  expect(company.all('Activity')).toMatchObject([{ trackableId: id, text: '布头有油污' }]);
  expect(company.all('Notification')).toMatchObject([{ receiverId: notifierIds[0] }]);
  await waitFor(() => expect(currentRoute()?.name).toBe('Root'));
});

test('the timeline gives back a text that was not sent, and starts empty after one that was', async () => {
  const { id } = company.create('Order', { orderNumber: 'XS1' });
  const Timeline = () => (
    <ActivityTimelineWithComment id={id} commentableType="Order" textOnly timeline={[]} />
  );
  await openScreen('Timeline', {}, { Timeline: page(() => Timeline) });
  await tap('添加评论');
  await type('请输入评论内容', '客户催货');
  await tap('关闭');
  await tap('添加评论');
  hooks.next({ message: '系统繁忙' }, 'createComment');
  await tap('保存');
  await waitFor(() => expect(reports).toEqual(['error 系统繁忙']));
  await tap('关闭');
  await tap('添加评论');
  await screen.findByDisplayValue('客户催货');
  await tap('保存');
  // Waiting for the text to go keeps the next tap from hitting a form that is still saving.
  await waitFor(() => expect(screen.queryByDisplayValue('客户催货')).toBeNull());
  await secondThought();
  // Nothing is typed this time: the complaint about a missing comment proves that the field came
  // up empty.
  await tap('添加评论');
  await tap('保存');
  expect(reports.at(-1)).toBe('error 请输入评论');
});

test('the comments on a step of a plan can be added to and deleted', async () => {
  const plan = company.create('Production', { sn: 'SC1' });
  const step = company.create('Procedure', { productionId: plan.id });
  await openScreen('ProcedureComments', { id: step.id, productionId: plan.id });
  await screen.findByText('还没有评论');
  await tap('添加评论');
  await type('评论', '缸差偏大');
  await tap('提交评论');
  await screen.findByText('缸差偏大');
  await tap('删除评论');
  await tap('取消');
  // Checked before the second tap on delete, as the confirmed one would raise the count.
  expect(hooks.count('deleteComment')).toBe(0);
  await tap('删除评论');
  await tap('确定');
  await waitFor(() => expect(reports.at(-1)).toBe('success 删除评论成功'));
  await screen.findByText('还没有评论');
});
