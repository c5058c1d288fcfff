/*
 * Turns the factory and raw cloth of a scheduling form into one sentence on the stock left there.
 * Both fields are watched, a new pair is asked for, and the answer is worded only while it belongs
 * to the pair that is chosen now.
 */
import { useEffect } from 'react';
import { useData } from '@/Data/withData';
import type { Form } from '@/Forms/form';
import { useFieldValue } from '@/Forms/useForm';
import { figure } from '@/Utilities/figure';
import { noop } from '@/Utilities/noop';
import { fetchRawClothStockQuantity } from '../../queries';
import type { PlanToSchedule, Scheduling } from './schedulingFields';

/** How much of the raw cloth the chosen factory holds; nothing while that isn't known. */
export function useStockNotice(form: Form<Scheduling>, plan: PlanToSchedule | undefined) {
  const { rawClothStockQuantity: stock } = useData([fetchRawClothStockQuantity], {});
  const factory = useFieldValue(form, 'factoryId');
  const chosen = useFieldValue(form, 'rawCloth');
  const own = plan?.productVariant?.rawCloth;
  const rawCloth = chosen ? { id: chosen.value, name: chosen.label } : own;
  const [id, factoryId] = [rawCloth?.id, factory?.value];
  // The variables of the last request tell whose stock is held, so a figure asked for another
  // cloth or factory doesn't count.
  const isAsked = stock.variables.id === id && stock.variables.factoryId === factoryId;
  useEffect(() => {
    // A failure is no reason to stop.
    if (id && factoryId && !isAsked) stock.refetch({ id, factoryId }).catch(noop);
  }, [id, factoryId]);

  // While loading or after an error the old figure is withheld, not shown as current.
  const held = isAsked && !stock.loading && !stock.error ? stock.rawCloth : undefined;
  if (!rawCloth || !factory || !held || held.id !== id) return undefined;
  const stored = { ...held, quantityUnitLabel: held.rawProductVariant?.quantityUnitLabel ?? null };
  return `${factory.label} 剩余 ${rawCloth.name} 数量为 ${figure(stored, 'rawClothsStocksQuantity')}，请知悉。`;
}
