import { createElement, type PropsWithChildren, type ReactNode, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import type { Side } from '@/Components/HeaderSide';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { useArriving } from '@/Data/connection/arriving';
import { goBack } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors } from '@/Theme/Themes';
import { createFormElement, type Host } from './createFormElement';
import type { FormDefinition } from './defineForm';
import type { Form } from './form';
import { useAskHalfDone } from './halfDone';

// How a form is written; `Screens/Customers/ContactForm.tsx` is a whole one, which also edits.
//
// 1. What it holds, and its fields as data. Types, rows of two, cards, conditions: see `defineForm.ts`.
//
//      type Values = { position: Choice; name: string; mobile?: string; due?: Date; sellers?: Choice[] };
//
//      const contactFields = defineForm<Values>()({
//        composeGpl: [companiesPositions],
//        layout: [['position', ['name', 'mobile']]],
//        fields: [
//          {
//            name: 'position',
//            label: '职位',
//            required: true,
//            type: 'choice',
//            options: ({ getProps }) =>
//              pagedOptions(getProps('companiesPositions'), 'companiesPositions', namedOption),
//          },
//          { name: 'name', label: '姓名', required: true },
//          { name: 'mobile', label: '手机', type: 'phone' },
//          { name: 'due', label: '交期', type: 'date', showIf: ({ form }) => form.getFieldValue('mobile') },
//          { name: 'sellers', label: '销售', type: 'people' },
//        ],
//      });
//
//    What a field starts with as soon as an answer tells it: `defaults: { warehouseId: firstWarehouse }`.
//
// 2. The form: `useForm(values)`; `useDraftForm(draft)` for what must outlive the screen; for a record that is edited
//
//      const form = useEditForm<Values, OrderQuery>(query, ({ order }) => order && valuesOf(order));
//
//    Its `FormScreen` takes the `query`, too: nothing is sent before the record is there. It is read anew before it is
//    sent. Where the server keeps what is absent, send only what the user has changed:
//
//      send: (values) => updateOrder({ variables: { input: { id, ...form.changes(values, inputOf) } } }),
//
//    A price names the unit and the currency to which it belongs, `goesWith`, and a quantity its unit, `countedIn`: what the
//    form has filled in follows them. Whatever holds in another unit is filled in with `form.propose`. Who may not see a
//    price, `isWithheld`, keeps the unit in which it was agreed. A field whose choices another one narrows names that, too: a
//    position `goesWith` its warehouse, goes when that changes, and comes back with it. What is made on the way goes into its
//    field by `input.onChange` or `form.choose`, as if it had been chosen. A field that only helps to fill in others is
//    `isSent: false`: of all that is typed into the others, tests see whether a request takes it.
//
// 3. `useSubmit({ form, send, success, callback })` checks, sends once, reports and leaves.
//    Where it takes several requests, each is a `step`: a retry goes on where it was refused, and sends what was corrected.
//    What it takes from a plan, a stock or a bill is declared as `takes`, so that more than there is isn't taken unasked:
//    see `takes.ts`.
// 4. `<FormScreen title="创建联系人" fields={contactFields} {...sending} />`: `sending` is what `useSubmit` has
//    given. What the definition takes with `props` is handed over as `host={{ … }}`. Its route is a `form`,
//    which names the change that is sent: see `Store/routes.ts`.
//
// What several forms have lies in `fields/`:
// - `customerFields`: a customer with his contact, phone and address; `addressFields`: the parts of an address
// - `warehouseOptions.ts`: a warehouse, and whom its goods are told to; `attentions.ts`: what it has to mind
// - `newChoices.tsx`: logistics company and invoice title, also typed ones, which `useNewChoices` makes when the form is
//   sent; the number of a parcel is a `ScanInputField`
// - `currencyField`, and `currencyFields` where a form holds the rate apart
// - `colorTagField`, `measureUnit` for widths and weights, `LabelStylesField`
// - `pictures.ts`: which pictures are new, and which were taken away; `notNegative` for quantities
// - `SpecificationField`: the colourway or the colour that makes a variant of a product
// - `QuantityField`: how much there is, as a total or roll by roll
// Money is booked by the forms of `money/moneyForm.tsx`: what is owed or paid, in which currency, by which account.
// Goods that are completed one by one before a document is made of them: `productLine/useLinesToComplete.tsx`.
// Goods that leave stocks at a factory, several at once: `stockLine/stockLineFields.tsx`, with `stockLines` for a `lineStep`.
// The plain texts that a company has added are told in `customFields/properties.ts`. A form of several steps that keeps a
// draft is a create flow: see `wizard/defineFlow.tsx`. What is done to a record without a form lies in `records/`.

type Props<V extends object, O extends object> = PropsWithChildren<{
  title: string;
  /** What sends the form or leads on, "提交" unless it has a better name: a button below the form. */
  action?: string;
  submit: Press<any>;
  submitting?: boolean;
  busyTitle?: string;
  /** Takes no tap: for a moment, or until something is filled in. It also rests until all that the screen asks for is there. */
  resting?: boolean;
  /** False until something was entered at the lines above: that is done first. */
  isNext?: boolean;
  /** Puts the action at the end of the header, as the steps of a create flow have it. */
  inHeader?: boolean;
  /** At the end of the header, where the action isn't. */
  headerRight?: Side;
  /** Hears of the back arrow before the screen closes, as a form that then keeps a draft. */
  onLeave?: () => void;
  form?: Form<V>;
  /** They stand below the children. A screen that has more below them draws them itself, with `createFormElement`. */
  fields?: FormDefinition<V, O>;
  /** The query that brings the record which the form edits, and for which it waits. */
  query?: Parameters<typeof MissingRecord>[0]['query'];
  /** What to mind here, right under the header. */
  notice?: string;
  /** Stands below the last field, as a `ClearDraftButton` does. */
  end?: ReactNode;
}> &
  ({} extends O ? { host?: Host<O> } : { host: Host<O> });

const neverChanges = () => () => {};

/** A screen that is one form: the way back, the fields above the keyboard, and the button that sends them. */
export function FormScreen<V extends object, O extends object>(props: Props<V, O>) {
  const {
    title,
    action = '提交',
    submit,
    submitting,
    busyTitle = '提交中...',
    isNext = true,
    inHeader,
    form,
    fields,
    query,
  } = props;
  const isArriving = useArriving();
  const press = { busy: submitting, disabled: props.resting || isArriving, onPress: submit };
  const { bottom } = useSafeAreaInsets();
  useAskHalfDone();
  const isFilled = useSyncExternalStore(form?.subscribe ?? neverChanges, form?.isFilled ?? (() => true));
  return (
    <View style={FormScreenStyles.container}>
      <NavBar
        title={title}
        leftClick={() => {
          props.onLeave?.();
          goBack();
        }}
        rightElement={
          inHeader ? <TextButton title={submitting ? busyTitle : action} {...press} /> : props.headerRight
        }
      />
      {!!props.notice && <NoticeBar content={props.notice} />}
      {isFilled ? (
        <KeyboardScrollView contentContainerStyle={styles.form}>
          {props.children}
          {form && fields && createElement(createFormElement(form, fields), props.host as Host<O>)}
          {props.end}
        </KeyboardScrollView>
      ) : (
        <View style={styles.form}>
          <MissingRecord query={query ?? { loading: true, refetch: () => undefined }} />
        </View>
      )}
      {!inHeader && isFilled && (
        <View style={{ paddingBottom: bottom, backgroundColor: Colors.snow }}>
          <Button title={action} busyTitle={busyTitle} look={isNext ? 'primary' : 'ghost'} {...press} foot />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // On a tablet a value would stand far from its name.
  form: { flexGrow: 1, width: '100%', maxWidth: 640, alignSelf: 'center', paddingVertical: 10 },
});
