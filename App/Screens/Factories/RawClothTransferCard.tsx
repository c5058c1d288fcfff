import { RecordCard } from '@/Components/Display/RecordCard';
import type { RawClothsTransferFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { transferred } from './transferred';

type Props = {
  data: RawClothsTransferFragment & {
    /** Takes the place of the way to the transfer. */
    onTouch?: () => void;
  };
};

/** Goods that one factory hands on to another: what, from where and to whom. */
export function RawClothTransferCard({ data }: Props) {
  const { creator, fromStock, toStock, onTouch } = data;
  const { name, rawNum } = transferred(data);
  return (
    <RecordCard
      record={data}
      title={name}
      badges={[[typeToLabel(data.statusLabel), 'blue']]}
      rows={[
        ['坯号：', rawNum],
        ['来源工厂：', fromStock?.factory.name],
        ['接收工厂：', toStock?.factory.name],
      ]}
      images={fromStock?.productVariant.availableImages}
      foot={`${creator?.name ?? ''}  ${formatDate(data.createdAt, 'YYYY-MM-DD HH:mm')}`.trim()}
      onPress={onTouch ?? (() => navigate('RawClothsTransferDetail', { data }))}
    />
  );
}
