import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { FactoryShipmentCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getTextWithPrefix } from '@/Utilities/texts';

type Props = Selection<FactoryShipmentCardFragment> & { data: FactoryShipmentCardFragment };

/** Goods sent to a factory: from where, to which one, and what. */
export function FactoryShipmentCard({ data, ...selection }: Props) {
  const { items, images, variantCategory } = data;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={data.warehouse?.name ?? data.rawClothsReception?.shipperName}
      badges={[[typeToLabel(data.statusLabel), 'blue']]}
      rows={[
        ['单号', data.number],
        ['发往工厂', data.factory?.name],
        ['创建时间', formatDate(data.createdAt)],
        ['创建人', data.creator?.name],
      ]}
      images={images.length ? images : data.skuImages}
      unfolds={{
        count: items.length,
        draw: () =>
          items.map(({ productVariant: variant, ...item }, index) => (
            <RecordLine
              key={item.id}
              index={index}
              title={(variant?.name ?? '') + getTextWithPrefix(variant?.variantCode)}
              rows={[
                ['数量', `${item.quantity ?? 0} ${typeToLabel(item.quantityUnitLabel)}`],
                ['匹数', `${item.batchCount ?? 0} 匹`],
              ]}
            />
          )),
      }}
      onPress={() => navigate('RawClothShipmentDetail', { data, variantCategory })}
    />
  );
}
