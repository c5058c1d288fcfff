type Options = {
  /** What the field is called in messages. */
  title?: string;
  /** Stands in for the message of every rule. */
  msg?: string;
};

export type InputResult = { error: boolean; errorMessage?: string };

/** The check character of a resident identity number, from its first 17 digits (GB 11643-1999). */
function checkCharacter(digits: string) {
  const weights = [7, 9, 10, 5, 8, 4, 2, 1, 6, 3, 7, 9, 10, 5, 8, 4, 2];
  const sum = weights.reduce((total, weight, at) => total + weight * Number(digits[at]), 0);
  return '10X98765432'[sum % 11];
}

const isDigits = (text: string) => /^[0-9]*$/.test(text);

const rules: Record<string, ((text: string, argument: string) => boolean) | undefined> = {
  required: (text) => text !== '',
  min: (text, length) => text === '' || text.length >= Number(length),
  phone: isDigits,
  numeric: isDigits,
  noSpecial: (text) => /^[0-9\u4e00-\u9fa5]*$/.test(text),
  onlyCh: (text) => /^[\u4e00-\u9fa5]*$/.test(text),
  mobile: (text) => /^1[3-9][0-9]{9}$/.test(text),
  weixin: (text) => /^[A-Za-z0-9_-]{5,20}$/.test(text),
  idCard: (text) => /^[0-9]{17}[0-9Xx]$/.test(text) && text[17]?.toUpperCase() === checkCharacter(text),
  validateCode: (text) => text.length === 4,
};

/** Checks a typed text by rules such as "required" or "min:6"; the first that it breaks gives the message. */
export function validateInput(
  value: unknown,
  validate: readonly string[] = [],
  { title = '', msg }: Options = {},
): InputResult {
  if (typeof value !== 'string') return { error: false };
  for (const rule of validate) {
    const [name = '', argument = ''] = rule.split(':');
    if (rules[name]?.(value, argument) ?? true) continue;
    const messages: Record<string, string> = { required: `${title}不能为空`, min: `${title}太短` };
    return { error: true, errorMessage: msg || (messages[name] ?? `请输入正确的${title}`) };
  }
  return { error: false };
}
