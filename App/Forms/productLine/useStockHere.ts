import { useEffect } from 'react';
import { useData } from '@/Data/withData';
import { fetchAllottable } from '@/Screens/Products/variantQueries';
import type { Form } from '../form';

const names = ['specification', 'productVariant'] as const;

type StockOf = (id: string) => object | undefined;

/** A chosen variant, several, or what a picker has made of them. */
function idsIn(held: any): string[] {
  if (Array.isArray(held)) return held.flatMap(idsIn);
  const { data } = held ?? {};
  return data?.id ? [data.id] : data ? idsIn(data) : [];
}

function withStock(held: any, stockOf: StockOf): unknown {
  if (Array.isArray(held)) return held.map((each) => withStock(each, stockOf));
  const { data } = held;
  if (!data) return held;
  return { ...held, data: data.id ? { ...data, ...stockOf(data.id) } : withStock(data, stockOf) };
}

const unknown = {
  quantityInWarehouseStock: undefined,
  batchCountInWarehouseStock: undefined,
  countInStockStatus: undefined,
  batchCloths2: undefined,
};

/**
 * A line that is opened again tells what lay in stock when it was taken down, perhaps in another warehouse than the goods
 * leave by now. It is asked anew, and none shows until that is known.
 */
export function useStockHere(form: Form<any>, warehouseId: string | undefined) {
  const { allottable } = useData([fetchAllottable], {});
  useEffect(() => {
    const skuIds = names.flatMap((name) => idsIn(form.getFieldValue(name)));
    if (!warehouseId || !skuIds.length) return;
    const show = (stockOf: StockOf) => {
      const held = names.filter((name) => form.getFieldValue(name));
      form.setFieldsValue(
        Object.fromEntries(held.map((name) => [name, withStock(form.getFieldValue(name), stockOf)])),
      );
    };
    show(() => unknown);
    let isNewest = true;
    void allottable.peek({ skuIds, warehouseId }).then((answer) => {
      if (!isNewest) return;
      const known = new Map(answer?.productVariants.nodes.map(({ id, ...stock }) => [id, stock]));
      show((id) => known.get(id));
    });
    return () => {
      isNewest = false;
    };
  }, [form, warehouseId]);
}
