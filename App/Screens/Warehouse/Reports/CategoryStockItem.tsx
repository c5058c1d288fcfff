/*
 * Draws one product variant as a card with its stock in warehouses, at factories and taken for
 * production, and unfolds to one card for each warehouse stock. The two warehouse rows speak
 * either of single rolls (细码) or of loose quantities (粗码), chosen for each variant and not just by
 * the company's mode. A press opens the raw cloth's detail with the ids of the variant and its
 * cloth.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { WarehouseRawClothReportQuery } from '@/Data/generated/graphql';
import { variantText } from '@/Forms/recordOptions';
import { navigate } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { WarehouseStockCard } from '../WarehouseStockCard';

export type KeptVariant = WarehouseRawClothReportQuery['productVariants']['nodes'][number];

type Props = {
  data: KeptVariant;
  isDetailMode: boolean;
};

/** A product variant with what of it lies where, and the stock that is kept of it without rolls. */
export function CategoryStockItem({ data: variant, isDetailMode }: Props) {
  const { id, rawCloth, warehouseStocks } = variant;
  const none = figure(variant, 'incompletedUsagesQuantity', 0);
  const rolls = variant.batchCloths2.totalUnifieldQuantitySummary;
  // Dyes and yarn are kept by their weight, also where a company keeps its cloth by the roll.
  const isInRolls = isDetailMode && (!!variant.countInStock || !variant.quantitiesInWarehouseStock);
  // In detail mode, 2 rolls give 细码 with their summed quantity, and 0 rolls with 25 kg kept loose
  // give 粗码. Where both exist the rolls win, and the loose part shows in the unfolded cards. With
  // neither, it stays 细码 with the zero figure.
  const inWarehouses = isInRolls
    ? ['细码', variant.countInStock ? rolls.format : none, variant.countInStock]
    : ['粗码', variant.quantitiesInWarehouseStock || none, variant.batchCountInWarehouseStock];
  const [kind, quantity, count] = inWarehouses;
  return (
    <RecordCard
      record={variant}
      title={variant.name}
      badges={[[variantText(variant), 'grey']]}
      labelWidth={112}
      images={variant.availableImages}
      rows={[
        [`${kind ?? ''}库存数量：`, quantity],
        [`${kind ?? ''}库存匹数：`, `${count ?? 0} 匹`],
        ['在厂数量：', variant.quantitiesInFactory || none],
        ['在厂匹数：', `${variant.rawClothsStocksBatchCount ?? 0} 匹`],
        ['投坯数量：', figure(variant, 'incompletedUsagesQuantity')],
        ['投坯匹数：', `${variant.incompletedUsagesBatchCount ?? 0} 匹`],
      ]}
      unfolds={{
        count: warehouseStocks.length,
        draw: () => warehouseStocks.map((stock) => <WarehouseStockCard key={stock.id} stock={stock} />),
      }}
      onPress={() => navigate('RawClothDetail', { data: { id, rawClothId: rawCloth?.id } })}
    />
  );
}
