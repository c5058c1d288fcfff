/*
 * Shows a raw roll as a card with two stock rows, each a quantity followed by a count of rolls,
 * and opens the roll's details by its code. The figures belong to the product variant, so rolls of
 * one variant show the same numbers. A missing count reads as 0.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { RawBatchClothCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';

type Props = { item: RawBatchClothCardFragment };

/** A raw roll of an order, with the stock of its cloth. */
export function OrderRawBatchClothCard({ item }: Props) {
  const { code, productVariant: variant } = item;
  return (
    <RecordCard
      record={item}
      title={variant?.rawCloth?.name}
      rows={[
        [
          '在厂数量',
          `${figure(variant, 'rawClothsStocksQuantity')} ${variant.rawClothsStocksBatchCount ?? 0} 匹`,
        ],
        [
          '在库数量',
          `${figure(variant, 'quantityInWarehouseStock')} ${variant.batchCountInWarehouseStock ?? 0} 匹`,
        ],
      ]}
      images={variant?.rawCloth?.images}
      onPress={() => navigate('BatchClothDetail', { code })}
    />
  );
}
