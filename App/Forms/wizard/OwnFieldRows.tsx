/*
 * Turns the entries that `ownFields` finds in the draft into rows of label, text and direction.
 */
import { InfoRows } from '@/Components/Display/InfoRow';
import { entryValue } from '../customFields/entryValue';
import type { Entry } from '../customFields/values';
import { ownFields, type Taken } from './flowDraft';

/**
 * Even an empty array makes its row vertical; date ranges and attachments stay horizontal though
 * their values may be arrays.
 */
const isList = ({ type, value }: Entry) =>
  Array.isArray(value) && type !== 'date_range_field' && type !== 'attachments_field';

/** What the new record will hold in the company's own fields. */
export const OwnFieldRows = ({ draft }: { draft: Pick<Taken<unknown>, 'source' | 'dynamicPayload'> }) => (
  <InfoRows
    rows={ownFields(draft).map((entry) => [
      entry.label ?? '',
      entryValue(entry, '/'),
      isList(entry) ? 'vertical' : 'horizontal',
    ])}
  />
);
