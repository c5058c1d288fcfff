import { type ComponentType, useEffect, useRef, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { type Data, type Wrapper, withData } from '@/Data/withData';
import type { Screen } from '@/Store/nav';
import { isOpen, leave, navigate, type Params, paramsOf, replace, returnTo } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { createFormElement } from '../createFormElement';
import { objectionTo } from '../customFields/getDynamicFormField';
import { type CustomField, type CustomValue, valuesForColumns } from '../customFields/values';
import type { FormDefinition } from '../defineForm';
import { FormProgressBar } from '../FormProgressBar';
import { FormScreen } from '../FormScreen';
import { useNewChoices } from '../fields/newChoices';
import type { Form } from '../form';
import type { Step } from '../lastTry';
import type { PreviewedLine } from '../productLine/ProductLine';
import type { LineScreen } from '../productLine/useLineStep';
import { nothingReturned, perhapsMade } from '../records/madeOrNot';
import { sendFields } from '../sentFields';
import type { Asks, Take } from '../takes';
import { useDraftForm } from '../useDraftForm';
import { type Counted, type Submission, useSubmit } from '../useSubmit';
import { ClearDraftButton } from './ClearDraftButton';
import { CustomFieldsStep } from './CustomFieldsStep';
import {
  FlowPreview,
  type PreviewCard,
  type PreviewHead,
  PreviewScroll,
  type PreviewWays,
} from './FlowPreview';
import { type FlowDraft, ownFields, type RecordType, saveType, type Taken } from './flowDraft';
import { useFlowRoute } from './flowRoute';
import { PreviewHeader } from './PreviewHeader';
import { startAnew } from './startAnew';
import { useFlowEnd } from './useFlowEnd';

/** What every flow may be opened with. */
export type Opened = {
  /** Its opener shows the new record: the flow closes onto it. */
  returns?: boolean;
  /** The route of the chooser that has led here: it closes with the flow. */
  from?: string;
  /** What the buttons over the preview are called. */
  leftText?: string;
  rightText?: string;
};

/** What was taken down so far, and what the flow was opened with. */
export type Now<O, V, L> = Taken<V, L> & { opened: O };

type Verdict = ReturnType<NonNullable<Submission<any, any>['check']>>;

/** The properties of a preview of its own, see `Body`. */
export type PreviewBody<O, V, L> = PreviewWays<L> & { now: Now<O, V, L> };

type Further<O, V, L> = {
  /** Left out, the step always comes. */
  applies?: (now: Now<O, V, L>) => unknown;
  Step: ComponentType<LineScreen>;
};

type Flow<
  O,
  V extends object,
  L extends PreviewedLine,
  W extends readonly Wrapper[],
  H extends object,
  S extends string,
  A,
  R,
> = {
  draft: FlowDraft<V, L>;
  /** Queries and changes; all functions below get them as `data`. Each step asks for them when it opens. */
  data?: W;

  /** What is created, such as "订单": titles, questions and toasts follow from it. */
  record: string;
  /** The title of the first steps, where that isn't "创建…". */
  title?: string;
  /** The title of the step `dynamic`, where that is another one. */
  ownFieldsTitle?: string;
  /** The step `dynamic` says "下一步" before the preview, too, and not "提交". */
  ownFieldsLeadOn?: boolean;
  /** What somebody gives up who leaves the preview, where that isn't the record's name. */
  task?: string;
  /** Where the user looks whether it was made after all, where that isn't the record's own list. */
  list?: string;
  /** What a second record would do, such as "重复下单". */
  harm: string;
  /** For whom it is made: with another owner the user is at the next record. */
  owner: (values: V) => unknown;
  /** Whether two lines ask for the same, where a form writes its line anew and a little differently. */
  isSameLine?: (one: L, other: L) => boolean;

  /**
   * Puts what was brought along into the draft and the form, when the flow opens. `false` closes it: the user would
   * rather keep what is there. What had to be looked up is put there by a function that it gives: only into the flow for
   * which it was meant.
   */
  start?: (begun: { opened: O; form: Form<V> }, data: Data<W>) => unknown;
  /** Of what it was opened with, what still holds once the draft was emptied; `false`: nobody is to empty it. */
  again?: (opened: O) => Partial<O> | false;

  /** The form of the first step. */
  fields: FormDefinition<V, H>;
  /** What the form takes from its host. The fields that this member of staff doesn't use are `hidden`. */
  host?: (opened: O, data: Data<W>) => H & { hidden?: readonly string[] };
  /** Fields that are sent though they don't show. */
  keeps?: readonly (keyof V & string)[];
  /** The chosen type of record: the step `dynamic` asks for the fields that the company has added to it. */
  type?: (values: Partial<V>, data: Data<W>) => RecordType | null | undefined;
  /** Values in such fields that another record has already, as the order for which this one is made. */
  inherits?: (opened: O) => readonly CustomValue[] | null | undefined;
  /** Whether the new record takes the place of that one: then its pictures pass over, too. */
  replaces?: (opened: O) => boolean;
  /** Checks the first step, and may ask what becomes of lines that were taken down for something else. */
  mayGoOn?: (next: { values: V; now: Now<O, V, L> }, data: Data<W>) => Verdict;

  /** The step that takes the lines: a `lineStep`, or the `ProductItemFormScreen` where goods are sold. */
  line: ComponentType<LineScreen>;
  /** All that this step is opened with; `line` is the one that it is to change. */
  forLines?: (now: Now<O, V, L>, line?: L) => object;
  /** Further steps between the lines and the preview, in their order. The flow has them under these names. */
  steps?: Record<S, Further<O, V, L>>;
  /** The steps show how far the flow has come. */
  showsProgress?: boolean;

  /** The preview; or else `Body` draws all of it. */
  head?: (now: Now<O, V, L>, data: Data<W>) => PreviewHead;
  card?: (line: L, now: Now<O, V, L>, data: Data<W>) => PreviewCard;
  Body?: ComponentType<PreviewBody<O, V, L>>;

  /** Checks all of it, once there are lines. */
  check?: (now: Now<O, V, L>, data: Data<W>) => Verdict;
  /** What is taken from something that has an end, see `useSubmit`. */
  takes?: (now: Now<O, V, L>, data: Data<W>) => Promise<readonly Take[]> | readonly Take[];
  asks?: Asks;
  /**
   * Gives the whole answer: notices of the server are read from it. Of several requests each goes through `step`, so that
   * none is sent again once it has succeeded, not even after a restart.
   */
  send: (now: Now<O, V, L>, data: Data<W>, step: Step) => Promise<A>;
  /** The new record in the answer. */
  made: (answer: A) => R | null | undefined;
  /** The screen that takes the place of the flow; without one the flow closes. */
  opens?: (made: R, now: Now<O, V, L>) => readonly [name: string, params?: Params] | false;
  success?: string;
  /** Deals with a refusal that needs more than its message: true when it has. */
  refused?: (error: unknown) => boolean;
  /** What the opener does once the record is made. */
  callback?: (now: Now<O, V, L>) => unknown;
  /** The route below the flow that closes with it, where that isn't `from`. */
  closes?: (opened: O) => string | undefined;
};

type Steps<S extends string> = Record<
  'Index' | 'Dynamic' | 'Product' | 'Result' | Capitalize<S>,
  ComponentType<any>
>;

/**
 * Describes a create flow, and gives its steps: `index` takes the base information, `dynamic` the fields that the company
 * has added to the chosen type of record, `product` the lines, and `result` shows all of it and creates the record. The
 * preview opens each step once more above itself to edit it.
 *
 *     export const { Index, Dynamic, Product, Result } = defineFlow<Opened>()({ draft, … });
 *
 * Its route names the change that is sent: `form('createOrder', wizard(() => require('./Create/orderFlow')))`.
 * `Opened` is what the flow can be opened with. Write `send`, `made` and `opens` in this order, or they lose their types.
 */
export const defineFlow =
  <O extends object = Opened>() =>
  <
    V extends object,
    L extends PreviewedLine,
    A,
    R,
    const W extends readonly Wrapper[] = [],
    H extends object = {},
    S extends string = never,
  >(
    flow: Flow<O & Opened, V, L, W, H, S, A, R> & Counted<A>,
  ): Steps<S> => {
    type All = O & Opened;
    const { draft, record, title = `创建${record}`, list, task = record } = flow;
    /** A shared draft belongs to no flow: each begins with it empty. */
    const isShared = draft.name === 'orderDraft';
    const wrappers = (flow.data ?? []) as readonly Wrapper[];
    const further = Object.entries(flow.steps ?? {}) as [S, Further<All, V, L>][];

    /** The forms of first steps that follow no draft: what is corrected from the preview holds there, too. */
    const firstForms = new Map<string, Form<V>>();

    const hasOwnFields = () => !!draft.now().source?.optionalColumns?.length;
    const at = (opened: All): Now<All, V, L> => ({ ...draft.now(), opened });

    /** The steps after the first one, each with what tells whether it comes. */
    const way = (opened: All) =>
      [
        ['dynamic', hasOwnFields()],
        ['product', !draft.now().lines.length],
        ...further.map(([name, { applies }]) => [name, !applies || applies(at(opened))] as const),
        ['result', true],
      ] as const;

    const stepAfter = (step: string, opened: All): string => {
      const steps = way(opened);
      const passed = steps.findIndex(([name]) => name === step);
      return steps.slice(passed + 1).find(([, comes]) => comes)![0];
    };

    const openLine = (opened: All, line?: L, params?: object) =>
      navigate('product', { ...flow.forLines?.(at(opened), line), ...params, data: line });

    /** Leads on from a step. One that was opened to edit leads back to the preview. */
    function goOn(step: string, opened: All, isEdit: boolean) {
      if (isEdit && !(step === 'index' && hasOwnFields())) return returnTo('result');
      const next = stepAfter(step, opened);
      if (next === 'product') openLine(opened);
      else navigate(next, isEdit ? { goBackAfterSubmit: true } : undefined);
    }

    /**
     * Fills each of the company's own fields with what another record has there, as long as nobody has filled it in.
     */
    function inherit(columns: readonly CustomField[] = [], opened: All) {
      const inherited = flow.inherits?.(opened);
      if (!inherited?.length) return;
      const held = draft.now().dynamicPayload;
      const isFilled = ({ id, name }: CustomField) => held?.[name]?.id === id && 'value' in held[name]!;
      const values = valuesForColumns(inherited, columns, flow.replaces?.(opened));
      const known = columns.filter((column) => values[column.name] !== undefined && !isFilled(column));
      draft.saveOwnFields(
        Object.fromEntries(known.map((column) => [column.name, { ...column, value: values[column.name] }])),
      );
    }

    const Index = withData(wrappers, function Index({ route, ...given }) {
      const data = given as unknown as Data<W>;
      const { key, opened } = useFlowRoute<All>();
      const isEdit = !!paramsOf<'dynamic'>(route).goBackAfterSubmit;
      const form = useDraftForm<V>(isShared && !isEdit ? undefined : draft.form(isEdit));
      useEffect(() => {
        if (isEdit || !isShared) return;
        firstForms.set(key, form);
        return () => void firstForms.delete(key);
      }, []);

      /** What the flow starts with may have to be looked up: who is quick waits for it. */
      const beginning = useRef<Promise<void>>(undefined);
      const begin = async () => {
        if (isShared) draft.clear();
        const brought = await flow.start?.({ opened, form }, data);
        if (brought === false) leave(route.key);
        else if (typeof brought === 'function' && isOpen(key)) brought();
        beginning.current = undefined;
      };
      useEffect(() => {
        if (!isEdit) beginning.current = begin();
      }, []);
      const mayGoOn = (values: V) => flow.mayGoOn?.({ values, now: at(opened) }, data);

      const host = flow.host?.(opened, data);
      const unused = (host?.hidden ?? []).filter((name) => !flow.keeps?.includes(name as keyof V & string));
      useEffect(() => {
        if (unused.length)
          form.setFieldsValue(Object.fromEntries(unused.map((name) => [name, undefined])) as Partial<V>);
      }, [unused.join()]);

      const chosenType = () => flow.type?.(form.getFieldsValue(), data);
      const type = useSyncExternalStore(form.subscribe, chosenType);
      const { submit } = useSubmit<V, void>({
        form,
        check: (values) => {
          const verdict = beginning.current ? beginning.current.then(() => mayGoOn(values)) : mayGoOn(values);
          // Whoever has gone back meanwhile may be in the next flow, whose steps are called the same.
          return verdict instanceof Promise ? verdict.then((said) => (isOpen(key) ? said : false)) : verdict;
        },
        send: (values) => {
          if (type) saveType(draft.name, type);
          inherit(type?.optionalColumns, opened);
          const kept = flow.keeps?.map((name) => [name, form.getFieldValue(name)]);
          draft.saveValues({ ...Object.fromEntries(kept ?? []), ...values });
          if (isEdit) firstForms.get(key)?.setFieldsValue(form.getFieldsValue());
        },
        leave: () => goOn('index', opened, isEdit),
      });

      const afresh = !isShared && (flow.again?.(opened) ?? {});
      const isBegun = useAppSelector((state) => {
        const { values, lines } = draft.read(state);
        return lines.length > 0 || Object.keys(values).length > 0;
      });
      const clear = () => {
        draft.clear();
        startAnew(afresh || {});
      };
      const Fields = createFormElement(form, flow.fields) as ComponentType<object>;
      return (
        <FormScreen
          inHeader
          title={title}
          action={isEdit && !type?.optionalColumns?.length ? '保存' : '下一步'}
          submit={submit}
          end={afresh && isBegun && <ClearDraftButton record={record} onClear={clear} />}
        >
          {flow.showsProgress && <FormProgressBar total={2} current={1} />}
          <Fields {...host} />
        </FormScreen>
      );
    });

    function Dynamic({ route }: Screen) {
      const { opened } = useFlowRoute<All>();
      const isEdit = !!paramsOf<'dynamic'>(route).goBackAfterSubmit;
      const isLast = isEdit || stepAfter('dynamic', opened) === 'result';
      const last = draft.now().lines.length ? '提交' : '保存';
      const leadOn = isEdit ? '保存' : '下一步';
      return (
        <CustomFieldsStep
          title={isEdit ? '编辑基础信息' : (flow.ownFieldsTitle ?? title)}
          action={isLast && !flow.ownFieldsLeadOn ? last : leadOn}
          draft={draft}
          goOn={() => goOn('dynamic', opened, isEdit)}
        />
      );
    }

    const between = (name: string, Step: ComponentType<LineScreen>) =>
      function Between(screen: Screen) {
        const { opened } = useFlowRoute<All>();
        const isEdit = !!paramsOf<string>(screen.route).goBackAfterSubmit;
        useEffect(() => {
          if (name !== 'product' || isEdit) return undefined;
          // Whoever comes back from the preview may have chosen another customer or warehouse there.
          return screen.navigation.addListener('focus', () =>
            screen.navigation.setParams({ ...flow.forLines?.(at(opened)) }),
          );
        }, []);
        return <Step {...screen} goOn={() => goOn(name, opened, isEdit)} />;
      };

    const Result = withData(wrappers, function Result(given) {
      const data = given as unknown as Data<W>;
      const { opened } = useFlowRoute<All>();
      const taken = useAppSelector(draft.read);
      const now: Now<All, V, L> = { ...taken, opened };
      const choices = useNewChoices();
      const { flow: key, end } = useFlowEnd({
        draft: draft.name,
        record,
        owner: (state) => flow.owner(draft.read(state).values),
        isSameLine: flow.isSameLine,
      });

      /** The choices that were typed become records first, which the draft keeps. */
      const withNewChoices = async () => {
        let { values } = taken;
        const keep = (made: object) => {
          values = { ...values, ...made };
          draft.saveValues(values);
        };
        await choices.resolveLogistics(values, keep);
        await choices.resolveInvoiceTitle(values, keep);
        return values;
      };

      const { submit, submitting } = useSubmit({
        draft: draft.name,
        check: () => {
          if (!taken.lines.length) return '请至少添加一款产品';
          const objection = objectionTo(taken.source?.optionalColumns ?? [], ownFields(taken));
          // The type was changed, and the step that asks for its fields left by the way back.
          if (objection) navigate('dynamic', { goBackAfterSubmit: true });
          return objection ?? flow.check?.(now, data);
        },
        takes: () => flow.takes?.(now, data) ?? [],
        asks: flow.asks,
        send: async (_, step) => {
          const names = flow.fields.fields.flatMap(({ name, isSent = true }) => (isSent ? [name] : []));
          const answer = await sendFields(names, await withNewChoices(), (values) =>
            flow.send({ ...now, values }, data, step),
          );
          if (!flow.made(answer)) throw nothingReturned(record, list);
          return answer;
        },
        doubt: perhapsMade(record, flow.harm, list),
        marks: () => Object.keys(taken.products),
        record,
        // Who is elsewhere reads why in a toast.
        refused: (error, _, isThere) => isThere && !!flow.refused?.(error),
        success: flow.success ?? `创建${record}成功`,
        callback: () => flow.callback?.(now),
        leave: (answer) => {
          // Whoever has gone back meanwhile may be at the next record.
          if (!end(taken.products) || !isOpen(key)) return;
          const [name, params] = flow.opens?.(flow.made(answer)!, now) || [];
          if (name) replace(key, name, params);
          else leave(key);
          const below = flow.closes ? flow.closes(opened) : opened.from;
          if (below) leave(below);
        },
      });

      const ways: PreviewWays<L> = {
        editBase: () => navigate('index', { goBackAfterSubmit: true }),
        openLine: (line) => openLine(opened, line, { goBackAfterSubmit: true }),
        remove: async ({ id }) => {
          if (await dialog.confirm({ message: '确认删除该产品吗?' })) draft.remove(id);
        },
      };
      const { Body } = flow;
      return (
        <View style={styles.page}>
          <PreviewHeader
            title={`${record}预览`}
            record={task}
            leftText={opened.leftText}
            rightText={opened.rightText}
            submit={submit}
            submitting={submitting}
          />
          {Body ? (
            <Body {...ways} now={now} />
          ) : (
            <PreviewScroll>
              <FlowPreview
                {...ways}
                taken={taken}
                head={flow.head?.(now, data) ?? { rows: [] }}
                card={(line) => flow.card?.(line, now, data) ?? {}}
              />
            </PreviewScroll>
          )}
        </View>
      );
    });

    const capital = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);
    return {
      Index,
      Dynamic,
      Product: between('product', flow.line),
      Result,
      ...Object.fromEntries(further.map(([name, { Step }]) => [capital(name), between(name, Step)])),
    } as unknown as Steps<S>;
  };

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
});
