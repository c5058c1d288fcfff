/*
 * Fits a line of a reception to the shared `LinePreview`: it picks the details and figures to show
 * and binds the line to both callbacks.
 */
import { LinePreview } from '@/Forms/productLine/LinePreview';
import { quantityOf, unitOf, variantOf } from '@/Forms/productLine/lineTotals';
import { decimals } from './receptionInput';
import type { ReceptionLine } from './receptionValue';

type Props = {
  line: ReceptionLine;
  /**
   * The position in the list as the parent draws it, counted from 0.
   */
  index: number;
  /** The vat of dyed goods, or the number of a raw cloth. */
  numberLabel: string;
  onRemove: (line: ReceptionLine) => void;
  onPress: (line: ReceptionLine) => void;
};

export function ReceptionPreviewProductCard({ line, index, numberLabel, onRemove, onPress }: Props) {
  // A missing roll count is shown as 0, whereas a missing vat count leaves no entry at all,
  // because an empty array is spread in its place.
  return (
    <LinePreview
      line={line}
      index={index}
      details={[
        ['款号：', line.aliasName],
        ['坯布：', variantOf(line)?.data.rawCloth?.name],
        ['关联销售：', line.seller?.map(({ label }) => label).join(', ')],
        [`${numberLabel}：`, line.dyeVatNumber],
      ]}
      figures={[
        `数量：${quantityOf(line, decimals)} ${unitOf(line)}`,
        `匹数：${line.batch_count || 0} 匹`,
        ...(line.vat_count ? [`分缸数：${line.vat_count}`] : []),
      ]}
      onRemove={() => onRemove(line)}
      onPress={() => onPress(line)}
    />
  );
}
