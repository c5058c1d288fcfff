import { RecordCard } from '@/Components/Display/RecordCard';
import type { RawBatchClothCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';

type Props = { item: RawBatchClothCardFragment };

/** A raw roll of an order, with the stock of its cloth. */
export function OrderRawBatchClothCard({ item }: Props) {
  const { code, productVariant: variant } = item;
  const stock = (quantity: string | number | null | undefined, rolls: number | null | undefined) =>
    `${quantity ?? 0} ${typeToLabel(variant?.quantityUnitLabel)} ${rolls ?? 0} 匹`;
  return (
    <RecordCard
      record={item}
      title={variant?.rawCloth?.name}
      rows={[
        ['在厂数量', stock(variant?.rawClothsStocksQuantity, variant?.rawClothsStocksBatchCount)],
        ['在库数量', stock(variant?.quantityInWarehouseStock, variant?.batchCountInWarehouseStock)],
      ]}
      images={variant?.rawCloth?.images}
      onPress={() => navigate('BatchClothDetail', { code })}
    />
  );
}
