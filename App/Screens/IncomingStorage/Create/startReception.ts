import type { Choice } from '@/Forms/defineForm';
import { type GivenLine, linesFromRecords } from '@/Forms/productLine/linesFromRecords';
import { variantOf } from '@/Forms/productLine/lineTotals';
import type { Opened } from '@/Forms/wizard/defineFlow';
import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';
import type { ReceptionLine, ReceptionValue } from './receptionValue';

/** What the wizard can be opened with: variants that come in, or the purchase that they belong to. */
export type Brought = Opened & {
  /** The lines are there already. */
  skipAddProduct?: boolean;
  data?: Readonly<Record<string, GivenLine>>;
  purchaseId?: string;
  reception_type?: Choice;
  shipperType?: Choice;
  shipperId?: string;
  shipperName?: string;
};

/** The lines that the flow is opened with: they take the place of those in the draft. */
export function linesBrought({
  skipAddProduct,
  data = {},
}: Brought): Record<string, ReceptionLine> | undefined {
  if (!skipAddProduct) return undefined;
  const lines = Object.values(linesFromRecords(data)).map(
    (line, addedAt): ReceptionLine => ({
      ...line,
      specification: variantOf(line),
      productVariant: undefined,
      addedAt,
    }),
  );
  return Object.fromEntries(lines.map((line) => [line.id, line]));
}

/** What a purchase tells of the goods that it brings. */
export function valuesBrought(brought: Brought): ReceptionValue {
  const { purchaseId, reception_type, shipperType, shipperId, shipperName = '' } = brought;
  if (!purchaseId) return {};
  const shipper = shipperId ? { value: shipperId, label: shipperName } : undefined;
  return {
    reception_type,
    shipperType,
    [shipperType?.value === 'Supplier' ? 'supplierId' : 'factory_id']: shipper,
  };
}

/** Asks before what is brought takes the place of a reception that was left unfinished. */
export async function mayReplace({ purchaseId }: Brought, lines = {}) {
  const ids = Object.keys(lines);
  if (!purchaseId && !ids.length) return true;
  return mayReplaceDraft(
    'receptionFormDraft',
    '入仓单',
    ids,
    ({ factory_id, supplierId }: ReceptionValue) => (factory_id ?? supplierId)?.label,
  );
}
