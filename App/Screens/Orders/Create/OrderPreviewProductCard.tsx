/*
 * Adapts one product line to the shared line preview: it picks the details, quantity and totals to
 * show, and holds back cost and totals from those who may not see them.
 */
import { LinePreview } from '@/Forms/productLine/LinePreview';
import { lineTotals, quantityOf, unitOf, variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';

type Props = {
  data: ProductLine;
  index: number;
  taxInclusive: boolean;
  currencyUnit: string;
  showPrice: boolean;
  showCost: boolean;
  onRemove: (line: ProductLine) => void;
  onPress?: (line: ProductLine) => void;
};

/**
 * The other props pass through and are spread first, so they can't replace the line or what is
 * derived from it.
 */
export function OrderPreviewProductCard({ data: line, taxInclusive, showPrice, showCost, ...card }: Props) {
  return (
    <LinePreview
      {...card}
      line={line}
      details={[
        ['客户款号：', line.aliasName],
        ['预估成本价：', showCost ? line.preCost : undefined],
        ['门幅：', line.width && `${line.width} ${line.widthUnit?.label ?? ''}`],
        ['克重：', line.gramWeight && `${line.gramWeight} ${line.gramWeightUnit?.label ?? ''}`],
        ['底布：', variantOf(line)?.data.rawCloth?.name],
      ]}
      figures={[`数量：${quantityOf(line)} ${unitOf(line)}`]}
      totals={showPrice ? lineTotals(line, taxInclusive) : undefined}
    />
  );
}
