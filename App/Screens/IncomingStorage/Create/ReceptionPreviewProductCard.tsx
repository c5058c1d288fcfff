import { LinePreview } from '@/Forms/productLine/LinePreview';
import { quantityOf, unitOf, variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { decimals } from './receptionInput';
import type { ReceptionLine } from './receptionValue';

type Props = {
  data: ReceptionLine;
  index: number;
  /** The vat of dyed goods, or the number of a raw cloth. */
  numberLabel: string;
  onRemove: (line: ReceptionLine) => void;
  onPress: (line: ReceptionLine) => void;
};

export function ReceptionPreviewProductCard({ data, index, numberLabel, onRemove, onPress }: Props) {
  const line = data as ProductLine;
  return (
    <LinePreview
      line={line}
      index={index}
      details={[
        ['款号：', data.aliasName],
        ['坯布：', variantOf(line)?.data.rawCloth?.name],
        ['关联销售：', data.seller?.map(({ label }) => label).join(', ')],
        [`${numberLabel}：`, data.dyeVatNumber],
      ]}
      figures={[
        `数量：${quantityOf(line, decimals)} ${unitOf(line)}`,
        `匹数：${data.batch_count || 0} 匹`,
        ...(data.vat_count ? [`分缸数：${data.vat_count}`] : []),
      ]}
      onRemove={() => onRemove(data)}
      onPress={() => onPress(data)}
    />
  );
}
