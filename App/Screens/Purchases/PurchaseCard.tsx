import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { PurchaseCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';

type Props = Selection<PurchaseCardFragment> & { data: PurchaseCardFragment; showPrice: boolean };

/** A purchase among others: from whom, how much, and what it costs. */
export function PurchaseCard({ data, showPrice, ...selection }: Props) {
  const { items, variantCategory } = data;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={data.shipperName}
      badges={[[typeToLabel(data.statusLabel), 'blue']]}
      rows={[
        ['采购单号', data.number],
        showPrice && ['合计', `${data.amount ?? 0} ${typeToLabel(data.currencyUnitLabel)}`],
        ['数量', data.totalPurchasedQuantity],
      ]}
      images={data.images}
      unfolds={{
        count: items.length,
        draw: () =>
          items.map(({ productVariant: variant, ...item }, index) => (
            <RecordLine
              key={item.id}
              index={index}
              title={variant.name}
              rows={[
                ['品名', variant.title],
                [typeToLabel(variant.variantTypeLabel), variant.variantCode],
                ['数量', `${item.purchasedQuantity ?? 0} ${typeToLabel(item.quantityUnitLabel)}`],
                showPrice && ['单价', `${item.price ?? 0} ${typeToLabel(item.priceUnitLabel)}`],
                showPrice && ['总计', `${item.payedAmount ?? 0} ${typeToLabel(item.currencyUnitLabel)}`],
              ]}
              images={variant.availableImages}
            />
          )),
      }}
      onPress={() => navigate('RawClothReceptionPurchaseDetail', { data, variantCategory })}
    />
  );
}
