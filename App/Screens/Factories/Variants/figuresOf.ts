import { inUnit, unknown } from '@/Forms/stockLine/stockTexts';
import { type Label, typeToLabel } from '@/Utilities/labels';

type Stock = {
  productVariant: {
    variantCode?: string | null;
    variantTypeLabel?: Label | null;
    rawCloth?: { name: string } | null;
  };
  factory: { name: string };
  quantityUnitLabel?: Label | null;
  batchCount: number;
  quantity: number;
  defectiveBatchCount: number;
  defectiveQuantity: number;
};

/** What a factory holds of some goods, or of one vat of them: good ones, and those with faults. */
export function figuresOf(stock: Stock, vat?: { rawNum?: string | null }) {
  const { productVariant: variant, factory, quantityUnitLabel: unit } = stock;
  const of = vat ? '当前缸号' : '当前';
  const row = (label: string, value?: string | null) => [label, value] as const;
  return [
    row(`${typeToLabel(variant.variantTypeLabel)}：`, variant.variantCode),
    row('坯布：', variant.rawCloth?.name),
    row('工厂：', factory.name),
    ...(vat ? [row('当前缸号：', vat.rawNum || unknown)] : []),
    row(`${of}正品匹数库存：`, `${Math.trunc(stock.batchCount)} 匹`),
    row(`${of}正品在厂库存：`, inUnit(stock.quantity, unit)),
    row(`${of}次品匹数库存：`, `${Math.trunc(stock.defectiveBatchCount)} 匹`),
    row(`${of}次品在厂库存：`, inUnit(stock.defectiveQuantity, unit)),
  ];
}
