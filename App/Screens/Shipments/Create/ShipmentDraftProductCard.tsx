/*
 * Fits a shipment line into the shared LinePreview: it picks the details, the figures and the
 * totals, and passes the remaining props through.
 */
import { LinePreview } from '@/Forms/productLine/LinePreview';
import { lineTotals, quantityOf, unitOf, variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';

type Props = {
  data: ProductLine;
  index: number;
  currencyUnit: string;
  taxInclusive: boolean;
  /**
   * Leaves out the totals; quantity and roll count stay. A count of 0 or none reads "-".
   */
  hidesPrice: boolean;
  onRemove: (line: ProductLine) => void;
  onPress?: (line: ProductLine) => void;
};

export function ShipmentDraftProductCard({ data: line, taxInclusive, hidesPrice, ...card }: Props) {
  return (
    <LinePreview
      {...card}
      line={line}
      details={[
        ['款号：', line.aliasName],
        ['坯布：', variantOf(line)?.data.rawCloth?.name],
      ]}
      figures={[`数量：${quantityOf(line)} ${unitOf(line)}`, `匹数：${line.batch_count || '-'} 匹`]}
      totals={hidesPrice ? undefined : lineTotals(line, taxInclusive)}
    />
  );
}
