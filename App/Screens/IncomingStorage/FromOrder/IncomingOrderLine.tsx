import type { Choice } from '@/Forms/defineForm';
import { lineScreen } from '@/Forms/productLine/lineScreen';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { unitOption } from '@/Forms/recordOptions';
import { numberText } from '@/Utilities/numbers';
import { lineValues } from '../lineFields';
import { type Goods, type Proposed, vatOf } from './incomingGoods';
import { type IncomingLine, incomingProductLineFormDefinition } from './incomingLineFields';

export type LineToReceive = OpenLine<Goods, IncomingLine> & {
  /** The factory of the reception, where one was chosen. */
  factoryId?: Choice | null;
  defaultUnit?: Choice | null;
  fromProduction?: boolean;
  mode?: string;
  proposed?: Proposed;
};

/** Whether another factory was chosen than the one that the line names. */
const isElsewhere = ({ factoryId, goods }: LineToReceive) =>
  !!factoryId && factoryId.value !== goods.factory?.id;

/** Completes a line of goods that a factory has made, before a reception is made of it. */
export const IncomingOrderLine = lineScreen<IncomingLine, LineToReceive>()({
  title: ({ mode }) => (mode === 'createFactoryStock' ? '入厂库存-产品详情' : '工厂出厂-产品详情'),
  notice: '更新颜色后系统将永久更新相关信息，请注意操作规范。',
  fields: ({ mode, fromProduction }) =>
    incomingProductLineFormDefinition[mode || fromProduction ? 'parted' : 'whole'],
  start: (opened) => {
    const { goods, proposed } = opened;
    const { productVariant, orderItem, factoryPatternColor } = goods;
    return {
      ...lineValues({ ...goods, dyeVatNumber: vatOf(goods) }),
      code: productVariant.color?.code,
      color: productVariant.factoryPattern?.color,
      factoryPatternCode: isElsewhere(opened) ? undefined : factoryPatternColor?.code,
      unit: goods.quantityUnitLabel && unitOption(goods.quantityUnitLabel),
      qty: numberText(proposed?.quantity),
      // Who makes a plan without counting rolls knows none yet.
      batchCount: numberText(proposed?.batchCount || undefined),
      dyeVatCount: numberText(goods.dyeVatCount),
      aliasName: orderItem?.aliasName ?? goods.aliasName ?? undefined,
    };
  },
  host: (opened) => ({
    line: opened.goods,
    // A completed line has a unit of its own.
    defaultUnit: opened.line ? undefined : (opened.defaultUnit ?? undefined),
    proposed: opened.proposed,
    isShipped: !!opened.mode,
    factoryId: isElsewhere(opened) ? opened.factoryId?.value : undefined,
  }),
});
