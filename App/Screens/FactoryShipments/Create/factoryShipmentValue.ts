import type { PictureEntry } from '@/Components/Pictures/usePictures';
import type { Choice } from '@/Forms/defineForm';
import type { GoodsLine, GoodsValues } from '@/Forms/goodsLine/goodsLines';
import { flowDraft } from '@/Forms/wizard/flowDraft';

export type FactoryShipmentValue = {
  /** Another company's factory, or the own one. */
  factoryType?: Choice;
  factoryId?: Choice;
  buyerIds?: Choice[];
  warehouseId?: Choice;
  orderId?: Choice;
  tags?: Choice[];
  note?: string;
  images?: PictureEntry[];
};

/** Goods that are only moved, with the number under which they lie at the factory. */
export type SentGoods = GoodsLine & { rawNum?: string };
export type SentValues = GoodsValues & { rawNum?: string };

export const factoryShipmentDraft = flowDraft<FactoryShipmentValue, SentGoods>('orderDraft');
