import type { QuantityUnit } from '@/Data/generated/graphql';
import { LostAnswer, NoAnswer } from '@/Data/RequestError';
import { useData } from '@/Data/withData';
import { nameOfLeft, type Take } from '@/Forms/takes';
import { type Submission, useSubmit } from '@/Forms/useSubmit';
import { leave } from '@/Store/navigation';
import { amountIn } from '@/Utilities/amounts';
import { updateOrderItem, updateOrderItemPriceAndQuantity } from '../orderItemQueries';
import { fetchQuantityLeft } from '../orderLookupQueries';
import { figureIn, linesNow } from '../takenByShipment';

/** A change of one line, as the form of the line leaves it to the screen that asks for the reason. */
export type OrderItemChange = {
  id: string;
  labelStyleIds: string[];
  batchCount: number | null;
  customValues: { customAttrId: string; value: string }[];
  needUpdateOrderItemQuantity: boolean;
  needUpdateOrderItemPrice: boolean;
  quantity: number;
  quantityUnit: QuantityUnit;
  /** Absent where it is unknown: then it stays as it is. */
  price?: number;
};

type Saving<V> = Pick<Submission<V, unknown>, 'form'> & {
  changeOf: (values: V) => OrderItemChange & { reason?: string };
  /** The screen that closes with the change, and how many below it. */
  closes: readonly [key: string, below?: number];
};

/**
 * Saves a line: what it costs and how much of it there is goes on its own way, as it may need an approval. Each part is
 * sent whatever has become of the other one, and the order then shows what was taken.
 */
export function useSaveOrderItem<V>({ changeOf, closes, ...submission }: Saving<V>) {
  const { quantityLeft, ...change } = useData(
    [updateOrderItem, updateOrderItemPriceAndQuantity, fetchQuantityLeft],
    {},
  );
  const close = () => leave(...closes);

  return useSubmit<V, unknown>({
    ...submission,
    // What is on shipments can't be ordered any less.
    takes: async (values): Promise<readonly Take[]> => {
      const { id, quantity: value, quantityUnit, needUpdateOrderItemQuantity } = changeOf(values);
      const line = needUpdateOrderItemQuantity && (await linesNow([id], quantityLeft.ask)).get(id);
      if (!line) return [];
      const { quantity, quantityUnitLabel: unit, productVariant: goods } = line;
      const wanted = amountIn(unit, { value, unit: { name: quantityUnit }, cloth: goods.product });
      const by = quantity - (wanted ?? quantity);
      const left = figureIn(line.unshipmentsQuantityWithUnit);
      return by > 0 ? [{ id, name: nameOfLeft(goods, '可减少数量'), left, by, unit }] : [];
    },
    send: async (values) => {
      const { id, labelStyleIds, batchCount, customValues, ...priced } = changeOf(values);
      const { quantity, quantityUnit, price, reason } = priced;
      const failures: unknown[] = [];
      const attempt = (request: Promise<unknown>) => request.catch((error) => void failures.push(error));

      let answer = await attempt(
        change.updateOrderItem({ variables: { input: { id, labelStyleIds, batchCount, customValues } } }),
      );
      if (priced.needUpdateOrderItemQuantity || priced.needUpdateOrderItemPrice) {
        const input = { id, quantity, quantityUnit, price, ...(reason && { reason }) };
        const made = change.updateOrderItemPriceAndQuantity({ variables: { input } });
        answer = await attempt(
          made.then(({ updateOrderItemPriceAndQuantity: { notice: error } }) => ({ made: { error } })),
        );
      }
      if (failures.length) throw failures.at(-1);
      return answer;
    },
    success: '更新成功',
    refused: (error) => {
      // Where the line couldn't even be looked up, nothing was sent: what was typed stays for the next try.
      if (!(error instanceof NoAnswer) || error instanceof LostAnswer) close();
      return false;
    },
    leave: close,
  });
}
