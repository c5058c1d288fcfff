/*
 * Shows a form for the note, reason and colour of an existing payable and sends the update. The
 * loaded payable fills the form through valuesOf; on sending, form.changes gets the values
 * together with inputOf, and its result goes out with the payable's id. isSundry reaches the
 * fields as the host and decides whether the receiver or the colour is shown.
 */
import type { ColorTag, PayableCardFragment, PayableQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { unitOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchPayable, updatePayable } from '../queries';

type Values = {
  receiverName?: string;
  note?: string;
  reason?: string;
  colorTag?: { value: string | null; label: string } | null;
};

/** A fee of a purchase says whose it is, and has no colour. */
type Host = { isSundry?: boolean };

const fields = defineForm<Values>()({
  composeGpl: [props<Host>()],
  fields: [
    {
      name: 'receiverName',
      label: '收款方',
      showIf: ({ getProps }) => getProps('isSundry'),
      isLocked: () => true,
    },
    { name: 'note', label: '备注' },
    { name: 'reason', label: '事由' },
    { ...colorTagField, showIf: ({ getProps }) => !getProps('isSundry') },
  ],
});

/**
 * No colour is an option of its own with the value null, so the field has a label to show for it.
 */
const valuesOf = ({ colorTagLabel, note, reason, receiverName }: PayableCardFragment) => ({
  receiverName,
  note,
  reason,
  colorTag: colorTagLabel ? unitOption(colorTagLabel) : { value: null, label: '无颜色' },
});

/**
 * A missing note or reason becomes '' and a missing colour null, so these keys never go out
 * undefined. The receiver is locked in the form and isn't part of the input.
 */
const inputOf = ({ note, reason, colorTag }: Partial<Values>) => ({
  note: note ?? '',
  reason: reason ?? '',
  colorTag: (colorTag?.value ?? null) as ColorTag | null,
});

/** Corrects what is told about a payable; how much it is, stays. */
export const EditPayable = withData(
  [fetchPayable, updatePayable, props<Host & { title: string }>()],
  function EditPayable({ payable: query, updatePayable, title, isSundry }) {
    const form = useEditForm<Values, PayableQuery>(query, ({ payable }) => payable && valuesOf(payable));
    const sending = useSubmit({
      form,
      // The id comes from the query, not from the form, so the payable must have loaded before
      // anything is sent.
      send: (values) =>
        updatePayable({
          variables: { input: { id: query.payable!.id, ...form.changes(values, inputOf) } },
        }),
      success: '更新成功',
    });
    return (
      <FormScreen
        title={title}
        action="保存"
        busyTitle="保存中..."
        fields={fields}
        host={{ isSundry }}
        inHeader
        query={query}
        {...sending}
      />
    );
  },
);
