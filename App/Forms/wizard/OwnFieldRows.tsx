import { InfoRow } from '@/Components/Display/InfoRow';
import { entryValue } from '../customFields/entryValue';
import type { Entry } from '../customFields/values';
import { type FlowDraft, ownFields } from './flowDraft';

const isList = ({ type, value }: Entry) =>
  Array.isArray(value) && type !== 'date_range_field' && type !== 'attachments_field';

/** What the new record will hold in the company's own fields. */
export function OwnFieldRows({ draft }: { draft: FlowDraft<unknown> }) {
  return ownFields(draft).map((entry, index) => (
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
