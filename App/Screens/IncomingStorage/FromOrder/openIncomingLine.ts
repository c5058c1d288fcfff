import type { Choice } from '@/Forms/defineForm';
import type { OpenLine } from '@/Forms/productLine/useLinesToComplete';
import { unitOption } from '@/Forms/recordOptions';
import { navigate } from '@/Store/navigation';
import { factoryOf, type Goods, type Incoming, isFromPlans, stillToCome } from './incomingGoods';
import type { IncomingLine } from './incomingLineFields';

/** A code that was given for another factory means nothing to this one. */
function lineFor(factory: string | undefined, line: IncomingLine | undefined) {
  if (!line?.codeOf || line.codeOf === factory) return line;
  const { factoryPatternCode: _, ...others } = line;
  return others;
}

/** Opens the screen on which a line is completed. The line then knows for which factory its pattern's code was given. */
export function openIncomingLine(
  { goods, line, onComplete }: OpenLine<Goods, IncomingLine>,
  data: Incoming,
  chosen: Choice | null | undefined,
  mode?: string,
) {
  const factory = factoryOf(goods, data, chosen?.value);
  const unit = goods.quantityUnitLabel;
  navigate('CreateIncomingOrderProductEdit', {
    goods,
    line: lineFor(factory, line),
    onComplete: (now) => onComplete({ ...now, codeOf: factory }),
    mode,
    fromProduction: isFromPlans(data),
    defaultUnit: data.defaultUnit ?? (unit ? unitOption(unit) : undefined),
    factoryId: factory === chosen?.value ? chosen : undefined,
    proposed: stillToCome(goods, data),
  });
}
