import type { LineVariant } from '@/Forms/productLine/ProductLine';
import { unitOption } from '@/Forms/recordOptions';
import type { Lines } from '@/Forms/wizard/flowDraft';
import type { Label } from '@/Utilities/labels';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { asKept } from '@/Utilities/rollQuantities';
import { getTextWithPrefix } from '@/Utilities/texts';
import type { SentGoods } from './factoryShipmentValue';

type Unit = Label & { name: string };

/** Goods as an order brings them along. */
export type GoodsToSend = {
  productVariant: Pick<LineVariant, 'id' | 'variantCode' | 'availableImages'> & {
    name: string;
    quantityUnitLabel?: Unit | null;
  };
  quantity?: number | null;
  quantityUnitLabel?: Unit | null;
  batchCount?: number | null;
  rawNum?: string | null;
};

const added = (one: string | undefined, other: string | undefined) =>
  one || other ? String(floatNumberToFixed(Number(one ?? 0) + Number(other ?? 0))) : undefined;

function lineOf({ productVariant: variant, ...goods }: GoodsToSend): SentGoods {
  const { id, name, variantCode, availableImages = [] } = variant;
  // The warehouse keeps raw cloth in a unit of its own, whatever the finished one was ordered in.
  const { quantity, unit } = asKept(goods.quantity, goods.quantityUnitLabel, variant.quantityUnitLabel);
  return {
    id,
    productVariant: {
      value: id,
      label: name + (variantCode === name ? '' : getTextWithPrefix(variantCode)),
      images: availableImages.map(({ url }) => url),
      data: variant as LineVariant,
    },
    quantity: numberText(quantity || undefined),
    quantityUnit: unit ? unitOption(unit) : undefined,
    batchCount: numberText(goods.batchCount),
    rawNum: goods.rawNum ?? undefined,
  };
}

/** What several lines of an order need of one raw cloth goes together, as far as it is counted in one unit. */
export function linesToSend(goods: readonly GoodsToSend[]): Lines<SentGoods> {
  const lines: Record<string, SentGoods> = {};
  for (const line of goods.map(lineOf)) {
    const unit = line.quantityUnit?.value ?? '';
    const isOther = ((lines[line.id] ?? line).quantityUnit?.value ?? '') !== unit;
    const id = isOther ? `${line.id} ${unit}` : line.id;
    const before = lines[id];
    lines[id] = {
      ...line,
      id,
      quantity: added(before?.quantity, line.quantity),
      batchCount: added(before?.batchCount, line.batchCount),
    };
  }
  return lines;
}
