import { RecordCard } from '@/Components/Display/RecordCard';
import type { SampleCutFragment } from '@/Data/generated/graphql';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

/** A piece that was cut from a roll as a sample. */
export const SampleCutCard = ({ item }: { item: SampleCutFragment }) => (
  <RecordCard
    record={item}
    title={`编号 ${item.code ?? ''}`}
    rows={[
      ['剪样数量', figure(item, 'unifieldLabelValue')],
      ['剪样人', item.divider?.name],
      ['剪样时间', formatTime(item.createdAt)],
    ]}
  />
);
