/*
 * Draws one line of goods as a card, from the goods as they were ordered or planned until the line
 * is completed, and from what was entered from then on. Whether `line` is there is what marks the
 * card as complete.
 */
import { LineToComplete, notFilledIn } from '@/Forms/productLine/LineToComplete';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithMark, getTextWithPrefix, getTextWithSuffix } from '@/Utilities/texts';
import { type Goods, type ShippedLine, unitText } from './goodsToShip';

type Props = {
  /**
   * Shows the agreed figures as long as there is no `line`, and names the variant in both cases.
   */
  data: Goods;
  /** As its own screen has left it. */
  line?: ShippedLine;
  isSelected: boolean;
  onSelect: () => void;
  onEdit: () => void;
};

/** A line of goods that can be shipped once it is complete. */
export function OutStorageProductCard({ data, line, ...card }: Props) {
  const { productVariant: variant } = data;
  // A completed line wins without falling back: 60.5 entered for 100 ordered shows 60.5, and an
  // emptied quantity shows as not filled in.
  const quantity = line ? line.qty : data.quantity;
  const rolls = getTextWithSuffix(line ? line.batch_count : data.batchCount, '匹');
  const { value, mark } = line?.moreOrLessWithMark ?? {};
  return (
    <LineToComplete
      {...card}
      variant={variant}
      isComplete={!!line}
      facts={[
        [`${typeToLabel(variant.variantTypeLabel) || '编号'}：`, variant.variantCode],
        [
          '需求数量：',
          quantity ? `${quantity} ${unitText(data, line)}${getTextWithPrefix(rolls, ' / ')}` : notFilledIn,
        ],
        ['款号：', (line ? line.aliasName : data.aliasName) || notFilledIn],
        [
          '溢短装：',
          line
            ? getTextWithMark(floatNumberToFixed(value), mark?.value, '%')
            : data.moreOrLessRange || notFilledIn,
        ],
      ]}
    />
  );
}
