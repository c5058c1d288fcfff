/*
 * Runs `surely` on a change with prepared answers, and checks what comes out and how often it was
 * sent.
 */
import { LostAnswer, NoAnswer, RequestError } from './RequestError';
import { surely } from './surely';

const nothing = async () => undefined;
const refused = new RequestError('布匹已配货');

test.each<[string, answers: unknown[], look: () => Promise<unknown>, outcome: unknown, tries: number]>([
  ['what never arrived is sent again', [new NoAnswer('断开'), 'made'], nothing, 'made', 2],
  ['what may have been made is not', [new LostAnswer('断开'), 'made'], nothing, '断开', 1],
  [
    'what is refused since the first try was only late, is made',
    [new NoAnswer('断开'), refused],
    async () => 'made',
    'made',
    2,
  ],
  ['what is refused is not made', [new NoAnswer('断开'), refused], nothing, '布匹已配货', 2],
])('%s', async (_, answers, look, outcome, tries) => {
  // Each try takes the next answer; an error among them is thrown. After a `LostAnswer`, 'made'
  // stays unused, which the count of 1 proves.
  const change = jest.fn(async () => {
    const answer = answers.shift();
    if (answer instanceof Error) throw answer;
    return answer;
  });
  // A failure becomes its message, so one column can hold both outcomes.
  expect(await surely(change as never, {}, look).catch(({ message }) => message)).toBe(outcome);
  expect(change).toHaveBeenCalledTimes(tries);
});
