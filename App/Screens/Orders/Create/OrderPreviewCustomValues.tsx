/*
 * Turns the company's own fields of an order draft into one display row for each, in the order in
 * which ownFields returns them.
 */
import { InfoRow } from '@/Components/Display/InfoRow';
import { entryValue } from '@/Forms/customFields/entryValue';
import type { Entry } from '@/Forms/customFields/values';
import { type OrderDraft, ownFields } from './orderInput';

/**
 * Date ranges and attachments stay horizontal even when their value is an array.
 */
const isList = ({ type, value }: Entry) =>
  Array.isArray(value) && type !== 'date_range_field' && type !== 'attachments_field';

/** What the order will hold in the company's own fields. */
export function OrderPreviewCustomValues({ orderDetail }: { orderDetail: OrderDraft }) {
  return ownFields(orderDetail).map((entry, index) => (
    <InfoRow
      key={entry.name}
      index={index}
      wrap
      mode={isList(entry) ? 'vertical' : 'horizontal'}
      extra={entryValue(entry, '/')}
    >
      {entry.label ?? ''}
    </InfoRow>
  ));
}
