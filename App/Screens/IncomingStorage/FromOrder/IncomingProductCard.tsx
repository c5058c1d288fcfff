/*
 * Draws one line of goods as a card that can be selected or opened for editing. Until the line is
 * completed, the card shows the quantity and batch count passed in; afterwards the values of
 * `line` replace them.
 */
import { LineToComplete, notFilledIn } from '@/Forms/productLine/LineToComplete';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { conversionText } from '../lineFields';
import type { CompletedLine, Goods } from './incomingGoods';

type Props = {
  goods: Goods;
  /** As its own screen has left it. */
  line?: CompletedLine;
  isSelected: boolean;
  /** Shown until the line is completed. */
  quantity?: Numeric;
  batchCount?: Numeric;
  onSelect: () => void;
  onEdit: () => void;
};

/** A line of goods that can go into the reception once it is complete. */
export function IncomingProductCard({ goods, line, ...props }: Props) {
  const { productVariant: variant, quantityUnitLabel, orderItem } = goods;
  const good = floatNumberToFixed(line ? line.qty : props.quantity);
  // Good and flawed goods are shown as one sum: 79 and 1 give 80. A sum of 0 shows as not filled
  // in.
  const quantity = floatNumberToFixed(good + floatNumberToFixed(line?.expectedDefectiveQuantity));
  const unit = line?.unit?.label ?? typeToLabel(quantityUnitLabel);
  // The empty object lets these be read before there is a line; the facts that depend on them are
  // then falsy and carry no text.
  const { grossWeightIncrement, netWeightDecrement, convertCoefficient } = line ?? {};
  const conversion = convertCoefficient && conversionText(convertCoefficient);
  return (
    <LineToComplete
      variant={variant}
      isComplete={!!line}
      isSelected={props.isSelected}
      onSelect={props.onSelect}
      onEdit={props.onEdit}
      facts={[
        ['颜色：', line?.code || variant.variantCode || notFilledIn],
        ['数量：', quantity ? `${quantity} ${unit}` : notFilledIn],
        ['匹数：', (line ? line.batchCount : props.batchCount) || notFilledIn],
        ['分缸数：', (line ?? goods).dyeVatCount || notFilledIn],
        ['款号：', (line ?? goods).aliasName || orderItem?.aliasName || notFilledIn],
        grossWeightIncrement && ['毛重增量：', `${grossWeightIncrement} kg`],
        netWeightDecrement && ['净重减量：', `${netWeightDecrement} kg`],
        conversion && ['转换系数：', conversion],
      ]}
    />
  );
}
