/*
 * Edits the colour, transaction date and due date of one receivable. The fetched record fills the
 * form through valuesOf, and on saving inputOf turns the values back into the server's names so
 * that only the changes are sent. The transaction date appears only to those with the matching
 * permission.
 */
import type { ColorTag, ReceivableCardFragment, ReceivableQuery } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { unitOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { fetchReceivable, receivablePermission, updateReceivable } from '../queries';

/**
 * The colour's value may be null, which is the choice of having none.
 */
type Values = {
  colorTag?: { value: string | null; label: string } | null;
  debtDate?: Date;
  repayDate?: Date;
};

const fields = defineForm<Values>()({
  composeGpl: [props<{ mayCorrect: boolean }>()],
  fields: [
    colorTagField,
    {
      name: 'debtDate',
      label: '交易日期',
      required: true,
      type: 'date',
      // Depends on the 'update_core' permission, which the component passes in as a host value.
      showIf: ({ getProps }) => getProps('mayCorrect'),
    },
    { name: 'repayDate', label: '应还款日', type: 'date' },
  ],
});

/**
 * A record without a colour gets a real choice with a null value, so the field reads '无颜色' and
 * does not look unfilled.
 */
const valuesOf = ({ colorTagLabel, debtAt, dueAt }: ReceivableCardFragment): Values => ({
  colorTag: colorTagLabel ? unitOption(colorTagLabel) : { value: null, label: '无颜色' },
  debtDate: toDate(debtAt),
  repayDate: toDate(dueAt),
});

/**
 * The names change here: debtDate becomes debtAt and repayDate becomes dueAt. No colour is sent as
 * null, an empty date becomes undefined.
 */
const inputOf = ({ colorTag, debtDate, repayDate }: Partial<Values>) => ({
  colorTag: (colorTag?.value ?? null) as ColorTag | null,
  debtAt: formatDate(debtDate) || undefined,
  dueAt: formatDate(repayDate) || undefined,
});

/** Corrects the mark and the dates of a receivable; its amount follows from its documents. */
export const EditReceivable = withData(
  [fetchReceivable, receivablePermission, updateReceivable],
  function EditReceivable({ receivable: query, receivablePermission: permission, updateReceivable, route }) {
    // The receivableId used in send is taken as present, because ReceivableForm picks this screen
    // only when the route has one.
    const params = paramsOf<'CreateReceivable'>(route);
    // The form has no values until the receivable has arrived.
    const form = useEditForm<Values, ReceivableQuery>(
      query,
      ({ receivable }) => receivable && valuesOf(receivable),
    );
    const sending = useSubmit({
      form,
      send: (values) =>
        updateReceivable({
          variables: { input: { id: params.receivableId!, ...form.changes(values, inputOf) } },
        }),
      success: '更新成功',
    });
    return (
      <FormScreen
        title="编辑应收记录"
        action="保存"
        busyTitle="保存中..."
        fields={fields}
        host={{ mayCorrect: isPermitted(permission, 'update_core') }}
        inHeader
        query={query}
        {...sending}
      />
    );
  },
);
