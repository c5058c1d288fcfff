/*
 * Serves two ways of opening: with `data` it edits that contact, without it it makes a new one for
 * the owner given by `id` and `type`. `valuesOf` turns a record into form values and `inputOf`
 * turns them back into input. An edit sends what `form.changes` finds, a new contact sends its
 * text fields in full.
 */
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pagedOptions } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { companiesPositions, createContact, updateContact } from './contactQueries';

/**
 * The optional texts. The list gives both types below their keys and tells a new contact which
 * fields to send even if they are empty.
 */
const texts = ['landline', 'mobile', 'email', 'wechat', 'financialInfo', 'productNotes', 'notes'] as const;

type Values = { position: Choice; name: string } & { [text in (typeof texts)[number]]?: string };

/** The record as the details of its owner hold it. */
type Contact = { id: string; companiesPosition?: { id: string; name: string } | null } & {
  [text in 'name' | (typeof texts)[number]]?: string | null;
};

const contactFields = defineForm<Values>()({
  composeGpl: [companiesPositions],
  fields: [
    {
      name: 'position',
      label: '职位',
      required: true,
      type: 'choice',
      // The positions come from the query in `composeGpl`, so the options are read from the props
      // at the time they are asked for.
      options: ({ getProps }) =>
        pagedOptions(getProps('companiesPositions'), 'companiesPositions', namedOption),
    },
    { name: 'name', label: '姓名', required: true },
    { name: 'landline', label: '座机', type: 'phone' },
    { name: 'mobile', label: '手机', type: 'phone' },
    { name: 'email', label: '邮箱' },
    { name: 'wechat', label: '微信' },
    { name: 'financialInfo', label: '财务信息' },
    { name: 'productNotes', label: '意向产品' },
    { name: 'notes', label: '备注' },
  ],
});

/**
 * The field `position` holds a choice, not a record. A contact without a position keeps its null
 * or undefined here.
 */
const valuesOf = ({ companiesPosition, ...contact }: Contact) => ({
  ...contact,
  position: companiesPosition && namedOption(companiesPosition),
});

/**
 * The reverse of `valuesOf` for the position: a choice whose value is '7' becomes `positionId:
 * '7'`. It takes partial values, so the position may be missing.
 */
const inputOf = ({ position, ...texts }: Partial<Values>) => ({ ...texts, positionId: position?.value });

/** A contact person of a customer, a factory or a supplier: a new one, or the one in `data`. */
export const ContactForm = withData(
  [createContact, updateContact],
  function ContactForm({ createContact, updateContact, route }) {
    const { data, id, type, callback } = paramsOf<'CreateContact'>(route);
    const form = useEditForm<Values, { contact: Contact }>(
      !!data && { contact: data, refetch: null },
      ({ contact }) => contact && valuesOf(contact),
    );

    const sending = useSubmit({
      form,
      send: async (values) => {
        if (data) {
          // An edit returns nothing, therefore the callback below isn't called for it.
          await updateContact({ variables: { input: { id: data.id, ...form.changes(values, inputOf) } } });
          return undefined;
        }
        // Untouched texts go out as empty strings: with only `mobile` typed, the other six names
        // are sent as ''.
        const written = Object.fromEntries(texts.map((name) => [name, values[name] ?? '']));
        // Without `data` the caller has to give both `id` and `type`; the assertions only quiet
        // the type checker.
        const owner = { contactableId: id!, contactableType: type! };
        const input = { ...inputOf(values), ...written, ...owner };
        const answer = await createContact({ variables: { input } });
        return answer.createContact?.contact;
      },
      success: data ? '编辑成功' : '创建成功',
      callback: (contact) => contact && callback?.(contact),
    });

    const title = data ? '编辑联系人' : '创建联系人';
    return <FormScreen title={title} fields={contactFields} {...sending} />;
  },
);
