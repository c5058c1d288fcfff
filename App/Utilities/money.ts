import Colors from '@/Theme/Colors';
import { type Label, typeToLabel } from './labels';
import { dealNumber, floatNumberToFixed, type Numeric, round } from './numbers';

export type Amount = { value?: Numeric; currencyUnitLabel?: Label | null };

/** "1,234.5 美元" */
const moneyText = (value: Numeric, currency: Label | null | undefined) =>
  `${dealNumber(value)} ${typeToLabel(currency)}`.trim();

/** The totals of several currencies in one text. The flag is for refunds, whose minus sign goes without saying. */
export function getMoneyFromAmounts(
  amounts: readonly Amount[] | null | undefined,
  withoutSign = false,
  decimals = 2,
): string {
  if (!amounts?.length) return '0 元';
  return amounts
    .map(({ value, currencyUnitLabel }) => {
      const amount = floatNumberToFixed(value, decimals);
      return moneyText(withoutSign ? Math.abs(amount) : amount, currencyUnitLabel);
    })
    .join('，');
}

/** Reversed payments stand out from ordinary ones. */
export const getAmountTextColor = (reverse: boolean | null | undefined) =>
  reverse ? Colors.fire : Colors.content;

const digitWords = '零壹贰叁肆伍陆柒捌玖';
const placeWords = ['', '拾', '佰', '仟'];
const groupWords = ['', '万', '亿', '兆'];

/** An amount in the capitals that cheques and receipts use; its sign is dropped. */
export function convertCurrency(amount: number | string): string {
  if (amount === '') return '';
  const value = Math.abs(Number(amount) || 0);
  if (value >= 1e15) return '';

  const [whole = '', decimals = ''] = round(value, 2).toFixed(2).split('.');
  let text = '';
  let zeros = 0;
  whole.split('').forEach((digit, position) => {
    const right = whole.length - 1 - position;
    if (digit === '0') zeros += 1;
    else {
      text += (zeros ? '零' : '') + digitWords[Number(digit)] + placeWords[right % 4];
      zeros = 0;
    }
    if (right % 4 === 0 && zeros < 4) text += groupWords[right / 4];
  });
  text = Number(whole) ? `${text}元` : '';

  const [tenths, hundredths] = decimals;
  if (tenths !== '0') text += `${digitWords[Number(tenths)] ?? ''}角`;
  if (hundredths !== '0') text += `${digitWords[Number(hundredths)] ?? ''}分`;
  if (!text) return '零元整';
  return decimals === '00' ? `${text}整` : text;
}

/** The capitals of an amount in brackets, to stand behind it: only yuan has such. */
export const capitalsOf = (amount: Numeric, currency: Label | null | undefined) =>
  currency?.name === 'rmb' ? ` ( ${convertCurrency(amount ?? 0)} )` : '';

/** A number as short as the axis of a chart needs it: "1.25万". */
export function abbreviateNumber(value: number | null | undefined, decimals = 2): string | undefined {
  if (value == null) return undefined;
  if (value === 0) return '0';
  const places = Math.max(decimals || 0, 0);
  const exponent = Number(value.toExponential(1).split('e')[1]);
  const group = exponent >= 4 ? Math.floor(Math.min(exponent, 14) / 4) : 0;
  const shortened = round(value / 10 ** (4 * group), group ? places + 1 : places);
  const text = shortened < 0 ? shortened.toFixed(group ? places + 1 : places) : String(shortened);
  return text + ['', '万', '亿', '万亿'][group];
}
