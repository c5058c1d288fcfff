import { type PropsWithChildren, type ReactNode, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import type { Side } from '@/Components/HeaderSide';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { goBack } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import type { Form } from './form';

// How a form is written. `ContactForm` is a plain one, which also edits; its route is a `page`.
//
//   type Values = { position: Choice; name: string; mobile?: string; notes?: string };
//
//   const contactFields = defineForm<Values>()({
//     composeGpl: [companiesPositions],
//     fields: [
//       {
//         name: 'position',
//         label: '职位',
//         required: true,
//         type: 'choice',
//         options: ({ getProps }) =>
//           pagedOptions(getProps('companiesPositions'), 'companiesPositions', namedOption, 'nameCont'),
//       },
//       { name: 'name', label: '姓名', required: true },
//       { name: 'mobile', label: '手机', type: 'phone' },
//       { name: 'notes', label: '备注', type: 'note', showIf: ({ form }) => form.getFieldValue('name') },
//     ],
//   });
//
//   export const ContactForm = withData([createContact, updateContact], function ContactForm({ route, ...change }) {
//     const { data, id, type, customerRefetch, callback } = route.params ?? {};
//     const form = useEditForm<Values>(data ?? false, (contact: Contact) => ({
//       ...contact,
//       position: contact.companiesPosition && namedOption(contact.companiesPosition),
//     }));
//     const { submit, submitting } = useSubmit({
//       form,
//       send: ({ position, ...texts }) => { … },
//       success: data ? '编辑成功' : '创建成功',
//       refetch: customerRefetch,
//       callback: ({ createContact }) => callback?.(createContact?.contact),
//       leave: route.key,
//     });
//     const Fields = createFormElement(form, contactFields);
//     return (
//       <FormScreen title={data ? '编辑联系人' : '创建联系人'} action="提交" onAction={submit} busy={submitting}>
//         <Fields />
//       </FormScreen>
//     );
//   });
//
// `defineForm.ts` lists what a field may say: its types, two in a row, cards, and `render` for one of its own kind.
// A record that the screen has to load: `useEditForm(query.contact, …)`, and `form` and `query` for the `FormScreen`.
// What must outlive the screen: `useDraftForm` in the place of `useForm`. The steps of a create flow are told in
// `wizard/openNextStep.ts`.

type Props = PropsWithChildren<{
  title: string;
  /** What sends the form or leads on, such as "提交": a button below the form. */
  action: string;
  onAction: () => unknown;
  busy?: boolean;
  busyTitle?: string;
  /** Puts the action at the end of the header, as the steps of a create flow have it. */
  inHeader?: boolean;
  /** At the end of the header, where the action isn't. */
  headerRight?: Side;
  /** The form that waits for the record it edits, and the query that brings it. */
  form?: Form<any>;
  query?: Parameters<typeof MissingRecord>[0]['query'];
  /** Stays in sight below the form, as a `ClearDraftButton` does. */
  below?: ReactNode;
}>;

const neverChanges = () => () => {};

/** A screen that is one form: the way back, the fields above the keyboard, and the button that sends them. */
export function FormScreen(props: Props) {
  const { title, action, onAction, busy, busyTitle = '提交中...', inHeader, form, query } = props;
  const { bottom } = useSafeAreaInsets();
  const isFilled = useSyncExternalStore(form?.subscribe ?? neverChanges, form?.isFilled ?? (() => true));
  return (
    <View style={styles.page}>
      <NavBar
        title={title}
        leftClick={goBack}
        rightElement={
          inHeader ? (
            <TextButton title={busy ? busyTitle : action} disabled={busy} onPress={onAction} />
          ) : (
            props.headerRight
          )
        }
      />
      {isFilled ? (
        <KeyboardScrollView contentContainerStyle={styles.form}>{props.children}</KeyboardScrollView>
      ) : (
        <View style={styles.form}>
          <MissingRecord query={query ?? { loading: true, refetch: () => undefined }} />
        </View>
      )}
      {props.below}
      {!inHeader && isFilled && (
        <View style={{ paddingBottom: bottom, backgroundColor: Colors.snow }}>
          <Button title={action} busyTitle={busyTitle} busy={busy} onPress={onAction} style={styles.button} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  form: { flexGrow: 1, paddingVertical: 10 },
  button: { minHeight: 48, borderRadius: 0 },
});
