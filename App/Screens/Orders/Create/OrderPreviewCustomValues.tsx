import { InfoRow } from '@/Components/Display/InfoRow';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { type Entry, getEntryText } from '@/Forms/customFields/values';
import { type OrderDraft, ownFields } from './orderInput';

const extraOf = (entry: Entry) =>
  entry.type === 'attachments_field' && Array.isArray(entry.value) ? (
    <ImageGallery images={entry.value.map(({ uri }) => uri)} />
  ) : (
    getEntryText(entry, '/')
  );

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
      extra={extraOf(entry)}
    >
      {entry.label ?? ''}
    </InfoRow>
  ));
}
