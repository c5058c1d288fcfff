/*
 * Runs each rule alone against texts that it must accept and refuse, then several together for the
 * order and wording of messages.
 */
import { validateInput } from './validateInput';

test.each<[rule: string, passes: string[], fails: string[]]>([
  ['required', ['0'], ['']],
  ['min:6', ['', '123456'], ['abc']],
  ['phone', ['', '0571'], ['05 71', '1a']],
  ['noSpecial', ['', '绿色12'], ['绿-12', 'a']],
  ['onlyCh', ['', '绿色'], ['绿1']],
  [
    'mobile',
    ['13900000000', '16600000000', '19900000000'],
    ['', '12900000000', '139000000000', 'a13900000000'],
  ],
  ['weixin', ['wx_id-5'], ['', 'wxid', '微信号码五']],
  ['idCard', ['11010519491231002X', '11010519491231002x'], ['', '110105194912310021', 'X1010519491231002X']],
  ['validateCode', ['1234'], ['123', '12345']],
  ['unheard-of', ['', 'x'], []],
])('%s', (rule, passes, fails) => {
  const failing = (text: string) => validateInput(text, [rule]).error;
  // Both filters keep the texts that were judged wrongly, so a failure names them instead of just
  // saying false.
  expect(passes.filter(failing)).toEqual([]);
  expect(fails.filter((text) => !failing(text))).toEqual([]);
});

test('tells of the first broken rule, in its own words or in those given', () => {
  const rules = ['required', 'min:6', 'mobile'];
  const message = (text: string, msg?: string) =>
    validateInput(text, rules, { title: '数量', msg }).errorMessage;
  // "123" passes `required` but has fewer than six characters; "12900000000" is long enough, but
  // its second digit is not 3 to 9.
  expect(['', '123', '12900000000'].map((text) => message(text))).toEqual([
    '数量不能为空',
    '数量太短',
    '请输入正确的数量',
  ]);
  expect(message('123', '请重新填写')).toBe('请重新填写');
  expect(validateInput(new Date(), rules)).toEqual({ error: false });
});
