/*
 * Checks when a change that looks like an earlier one is asked about before it goes out again.
 * Forms are played by `open`, which notes the doubts of that moment and sends through `together`
 * and `sendOnce`; `isAsked` then tells whether a dialog came up. The doubts are shared by all
 * forms, so the order of opening, sending and answering decides each result.
 */
import { dialogs } from '@/Utilities/dialog';
import { events } from '@/Utilities/events';
import { noop } from '@/Utilities/noop';
import { LostAnswer, RequestError } from './RequestError';
import { doubtsNow, lookout, sendOnce, together } from './sentOnce';
import { Upload } from './Upload';

const payment = { input: { billId: '7', amount: 100, receivedAt: '2027-01-02', note: '定金', images: [] } };

/** A form as it is opened: gives what sends with it. `steps` are sent with one press. */
function open(form: object = {}) {
  // Taken once, at opening: a doubt that arises later isn't among these, however often the form
  // sends.
  const sender = { routeKey: '', doubts: doubtsNow() };
  // Each call without a `form` gets an object of its own and so counts as another form; two tries
  // of one form must pass the same object.
  return (variables: object, ...steps: (() => Promise<unknown>)[]) =>
    together({ of: form }, '', async () => {
      // Only the first step goes through `sendOnce`. Where a later one fails, the first has been
      // made already, which leaves the whole half done.
      const [first, ...rest] = steps;
      await sendOnce('createPayableItem', variables, sender, first!);
      for (const step of rest) await step();
    }).then(
      () => 'sent',
      (error: RequestError) => error.message,
    );
}

/** Whether it is asked about before it goes out again. */
async function isAsked(sending: Promise<string>) {
  // A sending that waits for the user never settles by itself, so a timer ends the race and gives
  // the dialog time to appear.
  await Promise.race([sending, new Promise((passed) => setTimeout(passed))]);
  const dialog = dialogs.shown();
  // Closing without a choice counts as a no: the sending must then end unsent.
  if (dialog) dialogs.close(dialog);
  expect(await sending).toBe(dialog ? '没有提交' : 'sent');
  return !!dialog;
}

const done = async () => {};
const refuse = () => Promise.reject(new RequestError('库存不足'));
/**
 * Unlike a refusal, a lost answer leaves open whether the change was made.
 */
const lose = () => Promise.reject(new LostAnswer('没有收到答复'));

// The tests share the doubts and mostly send the same payment; a change of sign-in parts one from
// the next.
afterEach(() => events.emit('sessionChanged', { signedIn: true }));

test.each<[string, first: (() => Promise<unknown>)[], isAsked: boolean]>([
  ['was through', [done, done], false],
  ['was refused', [refuse], false],
  ['has had no answer', [lose], true],
  ['is only half done', [done, refuse], true],
])('a form that is opened when the same %s', async (_, steps, expected) => {
  await open()(payment, ...steps);
  expect(await isAsked(open()(payment, done))).toBe(expected);
});

// Date, note and pictures don't make it another payment; the amount and the bill do.
test.each<[string, object, boolean]>([
  [
    'the same on another day, with a picture',
    { ...payment.input, receivedAt: '2027-01-03', note: '', images: [new Upload('a.jpg')] },
    true,
  ],
  ['another amount', { ...payment.input, amount: 90 }, false],
  ['another record', { ...payment.input, billId: '8' }, false],
])('while an answer is due, %s', async (_, input, expected) => {
  const answer = Promise.withResolvers<void>();
  const sending = open()(payment, done, () => answer.promise);
  const again = open();
  const second = again({ input }, done);
  // The second sending waits for all that the first one sends.
  expect(await Promise.race([second, Promise.resolve().then(noop)])).toBeUndefined();
  answer.resolve();
  await sending;
  expect(await isAsked(second)).toBe(expected);
});

test('a form that was opened while the answer was due is asked afterwards; the first one never is', async () => {
  const answer = Promise.withResolvers<void>();
  const first = open();
  const sending = first(payment, () => answer.promise);
  const again = open();
  answer.resolve();
  await sending;
  // This form was opened before anything was in doubt, so its second payment is meant as one more.
  // The other form saw the doubt at opening and is asked, though the answer has come since.
  expect(await isAsked(first(payment, done))).toBe(false);
  expect(await isAsked(again(payment, done))).toBe(true);
});

test('a screen that sends for others is asked while its own answer is due, and not afterwards', async () => {
  // Without `doubts`, there is no moment of opening to go by: only what is still under way counts.
  const sender = {};
  const answer = Promise.withResolvers<void>();
  const cut = (send: () => Promise<void>) =>
    sendOnce('batchDivideAndPickingBatchCloth', { ids: ['7'], divide: 8 }, sender, send).then(
      () => 'sent',
      (error: RequestError) => error.message,
    );
  const first = cut(() => answer.promise);
  const second = cut(done);
  answer.resolve();
  // The awaits run in turn, so the third is sent only when the first is answered and the second
  // turned down.
  expect([await first, await isAsked(second), await isAsked(cut(done))]).toEqual(['sent', true, false]);
});

test.each([
  ['the list of its kind', { items: { __typename: 'PayableItemPage' } }, { isAsked: false }],
  ['the list as it was before', { items: { __typename: 'PayableItemPage' } }, { isAsked: true, isOld: true }],
  ['the bill it belongs to', { payable: { __typename: 'Payable', id: '7' } }, { isAsked: false }],
  [
    'a list with that bill',
    { bills: { __typename: 'PayablePage', nodes: [{ __typename: 'Payable', id: '7' }] } },
    { isAsked: false },
  ],
  ['another bill', { payable: { __typename: 'Payable', id: '8' } }, { isAsked: true }],
  ['another list', { orders: { __typename: 'OrderPage' } }, { isAsked: true }],
])('after a lost answer, who has seen %s', async (_, answer, expected) => {
  const bill = { routeKey: 'PayableDetail-1' };
  // Begun before the payment is lost, so what it notes may be older than the payment and settles
  // nothing.
  const noteOld = lookout(bill);
  await open()(payment, lose);
  const note = 'isOld' in expected ? noteOld : lookout(bill);
  note(answer);
  expect(await isAsked(open()(payment, done))).toBe(expected.isAsked);
});

test('what another try has completed is no longer in doubt', async () => {
  const draft = {};
  // The first step is made and the second refused; the next try of the same draft completes the
  // rest and so clears the doubt for other forms.
  await open(draft)(payment, done, refuse);
  await together({ of: draft }, '', done);
  expect(await isAsked(open()(payment, done))).toBe(false);
});
