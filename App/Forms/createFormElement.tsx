/*
 * Turns a form and its definition into a component in which a change redraws only the rows that
 * read it. A `Body` keeps properties and state outside React for as long as the element is
 * mounted; the layout and the rows read them through watched tools, which note each read and
 * listen to the form. What is typed goes from a row to `Body.change`, through the field's hook and
 * on into the form. New properties take another way: after each draw the element hands them to
 * `Body.receive`, which ends by telling the form that something changed.
 */
import {
  type ComponentRef,
  type ComponentType,
  Fragment,
  memo,
  type PropsWithChildren,
  useContext,
  useEffect,
  useLayoutEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';
import { FormOfFigures } from '@/Components/Inputs/figures';
import { Sight } from '@/Components/KeyboardScrollView';
import { useData } from '@/Data/withData';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { sameValue } from '@/Utilities/sameValue';
import type { Field, FormDefinition, Tools } from './defineForm';
import { FormItemWrapper } from './FormItemWrapper';
import { fillAsKnown } from './fillAsKnown';
import type { Form } from './form';
import { isAgreed, isEmpty } from './merging';
import { type WholeField, wholeField } from './plainField';
import { type Note, useReads } from './useReads';

type Path = string | readonly (string | number)[];

/**
 * A text is one key and isn't split at dots; only an array walks inwards, as `['a', 'b']` to
 * `record.a.b`. A gap on the way gives undefined.
 */
const at = (record: any, path: Path) =>
  typeof path === 'string' ? record?.[path] : path.reduce((inner, key) => inner?.[key], record);

/** What lives as long as the form is on screen: its properties and its notes. */
class Body {
  readonly form: Form;
  readonly config: FormDefinition;
  readonly tools: Tools<any, any, any>;
  #state: Record<string, unknown>;
  #props: Record<string, unknown>;
  #started = false;

  constructor(form: Form, config: FormDefinition, props: Record<string, unknown>) {
    this.form = form;
    this.config = config;
    // Taken over once. Later properties don't reach the state unless `onPropsChange` puts them
    // there.
    this.#state = { initialData: props.initialData };
    this.#props = props;
    this.tools = {
      form,
      config,
      dispatch: props.dispatch as Tools<any, any, any>['dispatch'],
      // Looks up the state at the time of the call, so the same `tools` can serve for the whole
      // life of the body though state and properties are replaced.
      getState: (path: Path) => at(this.#state, path),
      getProps: (path: Path) => at(this.#props, path),
      setState: (partial) => {
        this.#state = { ...this.#state, ...partial };
        form.changed();
      },
    };
  }

  /** The fields stay undrawn until `init` has set what they rely on. */
  started = () => this.#started;

  receive(next: Record<string, unknown>) {
    const { tools, config } = this;
    // Undefined on the first receipt, which is what chooses `init` over `onPropsChange`. While
    // either runs, `getProps` still answers with the properties from before.
    const before = this.#started ? this.#props : undefined;
    if (before) config.onPropsChange?.({ ...tools, nextProps: next, props: before, state: this.#state });
    else config.init?.(tools);
    // Comes after `init`, so that defaults meet the values it has set.
    fillAsKnown(this.form, config.defaults ?? {}, next, before);
    this.#started = true;
    this.#props = next;
    // Has to come last: the readers look again at once and must find the new properties and the
    // started state.
    this.form.changed();
  }

  watchedTools(note: Note): Tools<any, any, any> {
    const { form, tools } = this;
    return {
      ...tools,
      form: form.watched(note),
      // The key names what was read; an array path is joined by commas, so `['a', 'b']` is noted
      // as 'state a,b'.
      getState: (path: Path) => note(`state ${String(path)}`, () => tools.getState(path as string)),
      getProps: (path: Path) => note(`props ${String(path)}`, () => tools.getProps(path as string)),
    };
  }

  /**
   * The hook runs before the form takes the value, so it can still read the old one there. It is
   * given the normalized value, not the raw input.
   */
  change(field: Field, entered: unknown) {
    const { form, tools } = this;
    const before = form.getFieldValue(field.name);
    const value = field.normalize ? field.normalize(entered, before) : entered;
    // Who only looks into a list, or touches what is chosen, has changed nothing: all that was corrected since stays.
    if (!sameValue(before, value)) field.onChange?.({ ...tools, field, value });
    form.type(field.name, value);
  }
}

function useWatchedTools(body: Body) {
  const note = useReads(body.form.subscribe);
  // Keeps the tools the same from draw to draw, as long as body and note are.
  return { note, tools: useMemo(() => body.watchedTools(note), [body, note]) };
}

/**
 * Neither property changes when a value does, so `memo` holds the row back when its parent is
 * drawn; it redraws through its own notes.
 */
const Row = memo(function Row({ body, field }: { body: Body; field: WholeField }) {
  const { note, tools } = useWatchedTools(body);
  const frame = useRef<ComponentRef<typeof View>>(null);
  const pointed = note(`pointed ${field.name}`, () => body.form.pointedAt(field.name));
  const bringIntoSight = useContext(Sight);
  useEffect(() => {
    if (pointed) bringIntoSight(frame.current);
  }, [pointed]);
  const onChange = useMemo(() => (value: unknown) => body.change(field, value), [body, field]);
  // What `show` returns serves as the cleanup, so the field counts as shown just while its row is
  // mounted.
  useLayoutEffect(() => body.form.show(field.name), [body, field.name]);
  const doubt = useMemo(() => (figure: string) => body.form.doubt(field.name, figure), [body, field.name]);

  const { name, label, title = label, placeholder, rules = [] } = field;
  // Rules get the watched form: if they read another field, a change there redraws this row and
  // its `required` mark.
  const inForce = typeof rules === 'function' ? rules(tools.form) : rules;
  const input = {
    value: tools.form.getFieldValue(name),
    onChange,
    label,
    title,
    placeholder,
    required: inForce.some((rule) => 'required' in rule),
    // Text fields and choices call this property by different names.
    ...(field.isLocked?.(tools) ? { disabled: true as const, disable: true as const } : undefined),
  };
  return (
    <View ref={frame} style={styles.row}>
      <FormOfFigures value={doubt}>{field.render({ ...tools, field, input })}</FormOfFigures>
      {!!pointed && <View role="alert" aria-label={`请检查${label ?? title ?? ''}`} style={styles.refused} />}
    </View>
  );
});

type LayoutProps = PropsWithChildren<{ body: Body; fields: readonly WholeField[] }>;

const Layout = memo(function Layout({ body, fields, children }: LayoutProps) {
  const { note, tools } = useWatchedTools(body);
  // Read through `note`, so that the end of the first receipt brings the layout back to draw the
  // fields.
  if (!note('started', body.started)) return null;
  const { form, setState, getState, getProps } = tools;
  const renderField = (field: Field) => <Row key={field.name} body={body} field={field as WholeField} />;
  const { render, layout = [] } = body.config;
  // A definition with its own `render` decides for itself what is drawn; the filters and cards
  // below are for the others.
  if (render) return render(fields, renderField, setState, getState, form, getProps);

  const hidden: readonly string[] = getProps('hidden') ?? [];
  const shown = fields.filter(
    ({ name, showIf, isWithheld }) =>
      !hidden.includes(name) && (!showIf || showIf(tools)) && !isWithheld?.(tools),
  );
  const placed = layout.flat(2);
  const others = shown.filter(({ name }) => !placed.includes(name));
  // Each entry of `layout` is a card of rows, and a row is one name or several side by side:
  // `[['a', ['b', 'c']]]` gives one card with `a` above `b` and `c`. Fields not placed follow in a
  // card, and dynamic ones in the last.
  const cards = [
    ...layout.map((rows) =>
      rows.map((row) => [row].flat().flatMap((name) => shown.filter((field) => field.name === name))),
    ),
    others.filter(({ tag }) => tag !== 'dynamic').map((field) => [field]),
    others.filter(({ tag }) => tag === 'dynamic').map((field) => [field]),
  ].map((rows) => rows.filter((row) => row.length > 0));

  // Empty cards keep their place here, so the children stay below the first even when nothing in
  // it is shown.
  return cards.map((rows, place) => (
    <Fragment key={place}>
      {rows.length > 0 && (
        <View style={styles.card}>
          {rows.map((row, index) => (
            <FormItemWrapper key={row[0]!.name} index={index} wrapperStyle={styles.fields}>
              {row.map(renderField)}
            </FormItemWrapper>
          ))}
        </View>
      )}
      {place === 0 && children}
    </Fragment>
  ));
});

/** Who may not see an agreed price can't give it anew: its unit stays. */
const locking = (fields: readonly WholeField[]): readonly WholeField[] =>
  fields.map((field) => {
    // The prices that can be withheld and name this field in `goesWith`.
    const prices = fields.filter(
      ({ isWithheld, goesWith }) => isWithheld && (goesWith || []).includes(field.name),
    );
    if (!prices.length) return field;
    // Asked at each draw, as it depends on values: an empty field stays open, and so does one
    // whose withheld price isn't agreed yet.
    const isLocked = (tools: Tools<any, any, any>) =>
      field.isLocked?.(tools) ||
      (!isEmpty(tools.form.getFieldValue(field.name)) &&
        prices.some(
          ({ name, isWithheld }) => isWithheld!(tools) && isAgreed(tools.form.getFieldValue(name)),
        ));
    return { ...field, isLocked };
  });

const nothing = {};

/** What the fields take from their screen. */
export type Host<O extends object> = O & { fields?: readonly Field[]; hidden?: readonly string[] };

/**
 * The part of a screen that shows the fields of a form. The same form and definition give the same component, so a
 * screen may ask for it each time it draws. Its property `fields` adds fields that are known only later, such as the
 * company's own; what was typed stays. Those named in `hidden` this member of staff doesn't use. Children stand below the
 * first card, as the lines of a document do.
 */
export function createFormElement<V extends object, O extends object>(
  form: Form<V>,
  definition: FormDefinition<V, O>,
): ComponentType<PropsWithChildren<Host<O>>> {
  // A new component type would make React unmount the old one, and the body with its state would
  // be lost.
  const known = form.elements.get(definition);
  if (known) return known;

  function FormElement({ children, ...own }: PropsWithChildren<{ fields?: readonly Field[] }>) {
    const dispatch = useAppDispatch();
    const selected = useAppSelector((state) => definition.mapToProps?.(state) ?? nothing, shallowEqual);
    const given = { ...own, ...selected };
    // Later spreads win: the store over the screen's own properties, and answers of queries over
    // both.
    const props = { ...given, ...useData(definition.composeGpl ?? [], given), dispatch };

    // Made from the properties of the first draw only; later ones arrive through `receive`.
    const [body] = useState(() => new Body(form, definition, props));
    const fields = useMemo(() => {
      const places = (definition.layout ?? []).flat(2);
      // Names in the layout without a field are skipped. The set below then drops the second
      // mention of placed fields: with `b` in the layout, `a, b` becomes `b, a`.
      const placed = places.flatMap((name) => definition.fields.find((field) => field.name === name) ?? []);
      // From top to bottom, as they are checked.
      return locking([...new Set([...placed, ...definition.fields, ...(own.fields ?? [])])].map(wholeField));
    }, [own.fields]);
    // Stands before the effect that calls `receive`, as effects run in order: the form must know
    // its fields before `init` and the defaults set values.
    useLayoutEffect(() => {
      // Values entered by other code take the same way as typed ones, with normalizing and hook.
      // The name has to be that of a current field.
      form.enterWith((name, value) => body.change(fields.find((field) => field.name === name)!, value));
      return form.declare(fields);
    }, [fields]);
    // Without dependencies, so it runs after each draw. That makes no loop, because this component
    // doesn't listen to the form itself.
    useLayoutEffect(() => body.receive(props));
    return (
      <Layout body={body} fields={fields}>
        {children}
      </Layout>
    );
  }

  form.elements.set(definition, FormElement);
  return FormElement;
}

const styles = StyleSheet.create({
  card: { marginBottom: 10, backgroundColor: Colors.snow },
  fields: { flexDirection: 'row' },
  row: { flex: 1 },
  refused: {
    position: 'absolute',
    top: 2,
    bottom: 2,
    left: 10,
    // The frame of the row ends where its text does.
    right: -10,
    pointerEvents: 'none',
    borderWidth: 1.5,
    borderRadius: 8,
    borderColor: Colors.fire,
  },
});
