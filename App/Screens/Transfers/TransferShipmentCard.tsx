/*
 * Draws one transfer of a list as a card with its number, status, both warehouses and first
 * product, and with its lines to unfold. A press opens the detail page with the whole record.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { TransferShipmentCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithPrefix } from '@/Utilities/texts';

/** The page of the transfer is opened with all of this. */
type Props = {
  /**
   * The fragment doesn't select variantCategory, so it is there only if the caller adds it.
   */
  data: TransferShipmentCardFragment & { variantCategory?: string };
};

/** A transfer among others: from where to where it goes, and with what. */
export function TransferShipmentCard({ data }: Props) {
  const { items, creator } = data;
  // Undefined for a transfer without items, whatever the index type says; goods is then undefined
  // too, and the row has no product to name.
  const first = items[0]?.productVariant;
  // Names the first product only. With two or more items the row adds 等 to it, and with one it
  // stands alone.
  const goods = first && `${first.name}${getTextWithPrefix(first.variantCode)}`;
  return (
    <RecordCard
      record={data}
      title={data.number}
      badges={[[typeToLabel(data.statusLabel), 'blue']]}
      rows={[
        ['来源仓库：', data.fromWarehouse?.name],
        ['发往工厂：', data.toWarehouse?.name],
        ['产  品：', items.length > 1 ? `${goods ?? ''} 等` : goods],
      ]}
      images={data.images}
      unfolds={{
        count: items.length,
        // A function, so the lines are built when the card calls it and not on each render.
        // Quantity and unit stay together in the rest object, which figure reads.
        draw: () =>
          items.map(({ id, productVariant: { name, title, variantCode }, ...line }, index) => (
            <RecordLine
              key={id}
              index={index}
              title={`${name}${getTextWithPrefix(title)}${getTextWithPrefix(variantCode)}`}
              rows={[
                ['需求数量', figure(line, 'quantity')],
                ['实发数量', floatNumberToFixed(line.balanceQuantity)],
              ]}
            />
          )),
      }}
      foot={`${creator?.name ?? ''}  ${formatDate(data.createdAt, 'YYYY-MM-DD HH:mm')}`.trim()}
      onPress={() => navigate('TransferShipmentDetail', { data })}
    />
  );
}
