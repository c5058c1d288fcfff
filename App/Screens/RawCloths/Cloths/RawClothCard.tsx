/*
 * Draws one raw cloth as a card in a list, in one of two forms chosen by showsStock. The plain
 * form describes the cloth and has a foot with its creator and creation time; the stock form shows
 * warehouse and factory quantities and can unfold into a card per warehouse stock. Pressing the
 * card opens the detail page of the cloth's variant.
 */
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import type { RawClothsQuery } from '@/Data/generated/graphql';
import { WarehouseStockCard } from '@/Screens/Warehouse/WarehouseStockCard';
import { navigate } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

/**
 * Taken from the query's result, so the card can use just those fields that the list query asks
 * for.
 */
export type ListedRawCloth = RawClothsQuery['rawCloths']['nodes'][number];

/**
 * The selection props are not read here; they pass through to RecordCard unchanged.
 */
type Props = Selection<ListedRawCloth> & {
  cloth: ListedRawCloth;
  /** How much lies in each warehouse and at factories, in place of what it is. */
  showsStock: boolean;
};

/** A raw cloth among others, with its stock. */
export function RawClothCard({ cloth, showsStock, ...selection }: Props) {
  // The variant may be missing. Quantities then fall back to 0 and the card cannot be pressed,
  // because the detail page is opened by the variant's id.
  const { id, rawProductVariant: variant, creator } = cloth;
  // Empty in the plain form even when stocks exist, which makes the unfolding count 0 there.
  const stocks = (showsStock && variant?.warehouseStocks) || [];
  const atFactories = ['在厂数量', variant?.quantitiesInFactory || 0] as const;
  return (
    <RecordCard
      {...selection}
      record={cloth}
      title={cloth.name}
      badges={showsStock ? [] : [['库存正常', 'green']]}
      rows={
        showsStock
          ? [
              ['编号', cloth.number],
              ['库存数量', variant ? figure(variant, 'quantityInWarehouseStock') : '0'],
              atFactories,
              ['在厂匹数', `${variant?.rawClothsStocksBatchCount ?? 0} 匹`],
            ]
          : [
              ['编号', cloth.number],
              !!cloth.alias && ['别名', cloth.alias],
              ['在库数量', variant ? figure(variant, 'quantityInStock') : '0'],
              ['库存数量', cloth.inStockQuantity],
              atFactories,
              ['规格数量', String(cloth.productVariantCount ?? 0)],
            ]
      }
      images={cloth.images}
      foot={
        showsStock ? undefined : [creator?.name, formatTime(cloth.createdAt)].filter(Boolean).join('  ·  ')
      }
      unfolds={{
        count: stocks.length,
        // A function, so the stock cards are created when it is called and not with the card
        // itself.
        draw: () => stocks.map((stock) => <WarehouseStockCard key={stock.id} stock={stock} />),
      }}
      onPress={
        variant ? () => navigate('RawClothDetail', { data: { id: variant.id, rawClothId: id } }) : undefined
      }
    />
  );
}
