import type { Fact } from '@/Components/Display/Facts';
import { unknown } from '@/Forms/stockLine/stockTexts';
import { figure } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';

type Stock = {
  productVariant: {
    variantCode?: string | null;
    variantTypeLabel?: Label | null;
    rawCloth?: { name: string } | null;
  };
  factory: { name: string };
  quantityUnitLabel: Label | null;
  batchCount: number;
  quantity: number;
  /** In all units in which it is counted there: `quantity` leaves out what can't be told in that of the goods. */
  quantityWithUnit?: string;
  defectiveBatchCount: number;
  defectiveQuantity: number;
};

type Figures = { facts: Fact[]; more: Fact[] };

/** What a factory holds of some goods, or of one vat of them: good ones, and those with faults. */
export function figuresOf(stock: Stock, vat?: { rawNum?: string | null }): Figures {
  const { productVariant: variant, factory } = stock;
  const of = vat ? '当前缸号' : '当前';
  return {
    facts: [
      ['工厂：', factory.name],
      vat && ['当前缸号：', vat.rawNum || unknown],
      [`${of}正品在厂库存：`, stock.quantityWithUnit || figure(stock, 'quantity')],
      [`${of}次品在厂库存：`, figure(stock, 'defectiveQuantity')],
    ],
    more: [
      [`${typeToLabel(variant.variantTypeLabel)}：`, variant.variantCode],
      ['坯布：', variant.rawCloth?.name],
      [`${of}正品匹数库存：`, `${Math.trunc(stock.batchCount)} 匹`],
      [`${of}次品匹数库存：`, `${Math.trunc(stock.defectiveBatchCount)} 匹`],
    ],
  };
}
