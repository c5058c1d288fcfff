import type { ComponentType } from 'react';
import { type Data, type Wrapper, withData } from '@/Data/withData';
import type { Screen } from '@/Store/nav';
import { createFormElement } from '../createFormElement';
import type { FormDefinition } from '../defineForm';
import { FormScreen } from '../FormScreen';
import { type Known, useForm } from '../useForm';
import { type Submission, useSubmit } from '../useSubmit';
import type { OpenLine } from './useLinesToComplete';

type Told<P> = string | ((opened: P) => string);
const tell = <P,>(text: Told<P>, opened: P) => (typeof text === 'function' ? text(opened) : text);

type Described<V extends object, P, H extends object, W extends readonly Wrapper[]> = {
  /** Queries for what the fields get from `host`. */
  data?: W;
  title: Told<P>;
  /** What to mind here, such as how much is left. */
  notice?: Told<P>;
  fields: FormDefinition<V, H> | ((opened: P) => FormDefinition<V, H>);
  /** What the line holds until somebody says otherwise. */
  start: (opened: P) => Known<V>;
  /** Asked or refused before the line counts as complete. */
  check?: (values: V, opened: P) => ReturnType<NonNullable<Submission<V, void>['check']>>;
} & ({} extends H ? { host?: (opened: P, data: Data<W>) => H } : { host: (opened: P, data: Data<W>) => H });

/**
 * The screen on which one line of `useLinesToComplete` is completed. Opened again, it shows what was entered.
 *
 *   export type LineToReturn = OpenLine<PurchaseItem, ReturnedLine>;
 *   export const RefundPurchaseLine = lineScreen<ReturnedLine, LineToReturn>()({
 *     title: '退货产品详情',
 *     fields: returnedLineFields,
 *     start: ({ goods }) => ({ quantity: numberText(goods.quantity) }),
 *     check: ({ quantity }) => (Number(quantity) ? undefined : '请填写退货数量'),
 *   });
 */
export const lineScreen =
  <V extends object, P extends OpenLine<any, V>>() =>
  <H extends object, const W extends readonly Wrapper[] = []>(line: Described<V, P, H, W>): ComponentType =>
    withData(line.data ?? [], function LineScreen({ route, ...data }: Screen) {
      const opened = route.params as unknown as P;
      const form = useForm<V>({ ...line.start(opened), ...opened.line });
      const { submit } = useSubmit<V, void>({
        form,
        check: (values) => line.check?.(values, opened),
        send: opened.onComplete,
      });
      const fields = typeof line.fields === 'function' ? line.fields(opened) : line.fields;
      const Fields = createFormElement(form, fields) as ComponentType<object>;
      return (
        <FormScreen
          title={tell(line.title, opened)}
          notice={line.notice && tell(line.notice, opened)}
          action="提交产品信息"
          submit={submit}
        >
          <Fields {...line.host?.(opened, data as unknown as Data<W>)} />
        </FormScreen>
      );
    }) as ComponentType;
