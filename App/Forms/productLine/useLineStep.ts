import { useEffect, useRef, useState } from 'react';
import type { Line } from '@/Store/Drafts/draftRules';
import type { Screen } from '@/Store/nav';
import { leave, paramsOf } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { Form } from '../form';
import { type Misfit, useSubmit } from '../useSubmit';
import type { FlowDraft } from '../wizard/flowDraft';
import { isUntouched as isBlank } from './lines';
import { useStockHere } from './useStockHere';

/** The properties of the step that takes the lines. */
export type LineScreen = Screen & {
  /** Leads on to the flow's next step. */
  goOn: () => void;
};

type Step<V extends object, L extends Line> = {
  screen: LineScreen;
  draft: Pick<FlowDraft<any, L>, 'read' | 'save' | 'remove'>;
  /** What the form makes of its values; `before` are the lines that it stood for until now. */
  linesOf: (values: V, before: readonly L[]) => L[];
  /** What the form starts from when a line is edited. */
  valuesOf: (line: L) => Partial<V>;
  /** Why the flow doesn't take a line; `isLast` unless another one is to follow. */
  refusalOf?: (line: L, isLast: boolean) => string | Misfit | undefined;
  /** A line in a few words. */
  textOf: (line: L) => string;
  /** Whether nothing of the goods is told yet, where the form has other fields than `LineValues` has. */
  isUntouched?: (values: Partial<V>) => boolean;
  /** Takes the values in place of the draft, and leads on. */
  onSubmit?: (values: V, navigation: Screen['navigation']) => unknown;
};

/**
 * The step of a create flow that adds lines to its draft, or changes the one that the route brings as `data`. The form
 * is a new one for each line.
 */
export function useLineStep<V extends object, L extends Line>(step: Step<V, L>) {
  const { draft, linesOf, valuesOf, refusalOf, textOf, onSubmit } = step;
  const isUntouched = step.isUntouched ?? ((values: object) => isBlank(values));
  const { navigation, route } = step.screen;
  const { goBackAfterSubmit, data, warehouseId } = paramsOf<'product'>(route);
  const products = useAppSelector((state) => draft.read(state).products);
  const count = Object.keys(products).length;

  // A fresh line gets a fresh form, so that nothing of the last one can show in it.
  const [form, setForm] = useState(() => new Form<V>(data && valuesOf(data)));
  useStockHere(form, warehouseId);
  /** The lines that this form stands for. Whoever comes back from the next step changes them, and adds none. */
  const written = useRef<readonly L[]>(data ? [data] : []);

  useEffect(() => {
    if (data || written.current.every((line) => products[line.id] === line)) return;
    // The preview lies above this screen, and has changed or removed them.
    const left = written.current.flatMap(({ id }) => products[id] ?? []);
    written.current = left.length === 1 ? left : [];
    setForm(new Form<V>(written.current[0] && valuesOf(written.current[0])));
  }, [products]);

  const write = (values: V) => {
    const before = written.current;
    written.current = linesOf(values, before);
    const ids = written.current.map(({ id }) => id);
    for (const { id } of before) if (!ids.includes(id)) draft.remove(id);
    for (const line of written.current) draft.save(line);
  };

  const check = (values: V, isLast: boolean) => {
    const lines = linesOf(values, written.current);
    const refusal = lines.map((line) => refusalOf?.(line, isLast)).find(Boolean);
    if (refusal || onSubmit) return refusal;
    const own = written.current.map(({ id }) => id);
    const replaced = lines.flatMap(({ id }) => (own.includes(id) ? [] : (products[id] ?? [])));
    if (!replaced.length) return undefined;
    return dialog.confirm({
      title: '产品已添加过',
      message: `继续将替换原来的：\n${replaced.map(textOf).join('\n')}`,
      confirm: '替换',
    });
  };

  const submission = {
    form,
    send: (values: V) => (onSubmit ? onSubmit(values, navigation) : write(values)),
  };
  const goOn = () => (goBackAfterSubmit ? leave(route.key) : step.screen.goOn());
  const { submit } = useSubmit({
    ...submission,
    check: (values) => check(values, true),
    leave: onSubmit ? undefined : goOn,
  });
  const { submit: submitAndContinue } = useSubmit({
    ...submission,
    check: (values) => check(values, false),
    leave: () => {
      written.current = [];
      setForm(new Form<V>());
    },
  });
  /** Who has added all lines, and then finds a fresh form, is done. */
  const submitOrGoOn = () =>
    !onSubmit && count > 0 && isUntouched(form.getFieldsValue()) ? goOn() : submit();

  return { form, count, submit: submitOrGoOn, submitAndContinue };
}
