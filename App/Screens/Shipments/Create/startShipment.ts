import type { Choice } from '@/Forms/defineForm';
import { broughtFor, type Customer } from '@/Forms/fields/customerFields';
import { type GivenLine, linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import { namedOption } from '@/Forms/recordOptions';
import type { Opened } from '@/Forms/wizard/defineFlow';
import type { Numeric } from '@/Utilities/numbers';
import { type ShipmentValue, valuesOfCustomer } from './shipmentValue';

/** What the wizard can be opened with: the lines of a cart or of an offer, and what they are. */
export type Brought = Opened & {
  /** The lines are there already, as in a cart. */
  skipAddProduct?: boolean;
  /** A list, or by the ids of their variants. */
  data?: readonly GivenLine[] | Readonly<Record<string, GivenLine>>;
  isSample?: boolean;
  batchCategory?: string;
  variantCategory?: string;
  free?: boolean;
  exchangeRate?: Numeric;
  mainCurrencyUnit?: Choice;
  offerId?: string;
  /** To whom the samples were offered. */
  customer?: Customer | null;
  /** Hears of the new shipment. */
  callback?: () => unknown;
};

const samples = { value: 'samples', label: '样品' };

const givenLines = ({ skipAddProduct, data = [] }: Brought): GivenLine[] =>
  skipAddProduct ? Object.values(data) : [];

/** The lines that the flow is opened with: they take the place of those in the draft. */
export function linesBrought(brought: Brought) {
  const lines = givenLines(brought);
  return lines.length
    ? linesFromRecords(Object.fromEntries(lines.map((line) => [line.id, line])))
    : undefined;
}

function categoryOf(brought: Brought) {
  const lines = givenLines(brought);
  const isRaw = lines.length > 0 && lines.every(({ variantCategory }) => variantCategory === 'raw');
  const category = brought.variantCategory ?? (isRaw ? 'raw' : lines.length ? 'finished' : undefined);
  if (!category) return undefined;
  return category === 'raw' ? { value: 'raw', label: '坯布产品' } : { value: 'finished', label: '成品' };
}

/**
 * What the caller has settled. Lines that are no samples are goods, although the last shipment that was begun may have
 * been one of samples, which leave at once.
 */
export function valuesBrought(brought: Brought, held?: ShipmentValue['organization_id']): ShipmentValue {
  const { isSample, free, exchangeRate, mainCurrencyUnit, offerId, customer } = brought;
  const batchCategory = brought.batchCategory ?? (givenLines(brought).length ? 'goods' : undefined);
  const variantCategory = categoryOf(brought);
  const category = batchCategory === 'goods' ? { value: 'goods', label: '大货' } : samples;
  return {
    ...(offerId && broughtFor(customer && namedOption(customer), held, valuesOfCustomer(customer))),
    ...(variantCategory && { variantCategory }),
    ...((isSample || batchCategory) && { batch_category: isSample ? samples : category }),
    ...(free !== undefined && { free }),
    ...(mainCurrencyUnit && { currencyUnit: mainCurrencyUnit }),
    ...(exchangeRate != null && { exchangeRate: String(exchangeRate) }),
  };
}
