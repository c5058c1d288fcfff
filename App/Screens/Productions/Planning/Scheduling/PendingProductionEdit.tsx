/*
 * Schedules one or several pending plans in a single request that sets them to working with a
 * common factory and day. Before that, check asks for a confirmation if the factory's materials
 * don't fit, and takes looks at the present state of the plans. Details of a plan are used just
 * where exactly one id is given; they prefill the form and choose between the two sets of fields.
 */
import { withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { formatDate, toDate } from '@/Utilities/dates';
import { fetchProductionMaterialStockStatus, updateProductionStatuses } from '../../queries';
import { usePlansNow } from '../../usePlansNow';
import {
  type PlanToSchedule,
  roughSchedulingFields,
  type Scheduling,
  schedulingFields,
} from './schedulingFields';
import { useOpenGoods } from './useOpenGoods';
import { useStockNotice } from './useStockNotice';

/**
 * Route parameters. One set of factory and day applies to all ids.
 */
export type PlansToSchedule = {
  ids: readonly string[];
  /** Where one plan is scheduled from its own page. */
  production?: PlanToSchedule;
  /** The company makes the goods itself. */
  self?: boolean;
  /**
   * Preselected in the form, with factoryName going before name as its label.
   */
  factory?: { id: string; name?: string; factoryName?: string } | null;
  dueAt?: string | null;
  /** Hears that the plans are scheduled. */
  callback?: () => unknown;
};

/** What the factory holds doesn't go with the recipe. */
const warnings: Partial<Record<string, string>> = {
  unit_inconformity: '当前工厂库存中物料库存单位与工艺配比库存不一致，将不会扣除物料库存，确认是否继续排单',
  no_stock: '当前工厂库存中未存在工艺配比中的物料库存，将不会扣除物料库存，确认是否继续排单',
};

/** Gives plans that wait to be scheduled their factory and their day. */
export const PendingProductionEdit = withData(
  [updateProductionStatuses, fetchProductionMaterialStockStatus],
  function PendingProductionEdit({ updateProductionStatuses, productionMaterialStockStatus, route }) {
    const { ids, production, self, factory, dueAt, ...caller } = paramsOf<'PendingProductionEdit'>(route);
    // With several ids the details of one plan must not be prefilled for the others, so they are
    // dropped.
    const plan = ids.length === 1 ? production : undefined;
    const form = useForm<Scheduling>({
      factoryId: factory && { value: factory.id, label: factory.factoryName ?? factory.name ?? '' },
      factoryPatternColor: plan?.factoryPatternColor?.code,
      dueAt: toDate(dueAt),
    });
    const notice = useStockNotice(form, plan);
    const keepGoods = useOpenGoods(plan);
    const { maySchedule, staysBehind } = usePlansNow();

    const sending = useSubmit({
      form,
      check: async (values) => {
        const [productionId, another] = ids;
        // The material question names a single plan and a factory, so it is skipped for several
        // plans and for those made in the company itself.
        if (another || self) return true;
        const answer = await productionMaterialStockStatus.ask({
          id: values.factoryId.value,
          productionId,
        });
        // A status without an entry in warnings, or an answer without a factory, finds no text,
        // and the submission goes on unasked.
        const warning = warnings[answer.factory?.productionMaterialStockStatus ?? ''];
        return !warning || { title: '操作提醒', message: warning, confirm: '确认' };
      },
      takes: async ({ factoryId }) => {
        // sn is known just where a single plan came with its details; plans ticked in a list leave
        // it undefined.
        const plans = ids.map((id) => ({ id, sn: plan?.sn, status: 'pending' as const }));
        return (await Promise.all([maySchedule(plans, !!self), staysBehind(plans, factoryId)])).flat();
      },
      send: async (values) => {
        // Awaited before the status changes: if storing the goods fails, the plans stay pending.
        await keepGoods(values);
        // Without a chosen factory, factoryId is undefined and drops out of the request, as may be
        // the case for plans made in the company.
        await updateProductionStatuses({
          variables: {
            input: {
              ids: [...ids],
              status: 'working',
              factoryId: values.factoryId?.value,
              dueAt: values.dueAt && formatDate(values.dueAt),
            },
          },
        });
      },
      success: '更新成功',
      callback: caller.callback,
      doubt: false,
    });
    // A plan without details or without a category falls through to the full set of fields.
    const isRough = plan?.productionType?.category?.variantCategory === 'intermediary';
    return (
      <FormScreen
        title="生产计划排单"
        action="提交排单"
        fields={isRough ? roughSchedulingFields : schedulingFields}
        host={{ plan, self }}
        notice={notice}
        {...sending}
      >
        <FormProgressBar total={2} current={1} />
      </FormScreen>
    );
  },
);
