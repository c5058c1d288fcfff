import { RecordCard } from '@/Components/Display/RecordCard';
import type { SampleCutFragment } from '@/Data/generated/graphql';
import { formatTime } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

/** A piece that was cut from a roll as a sample. */
export const SampleCutCard = ({ item }: { item: SampleCutFragment }) => (
  <RecordCard
    record={item}
    title={`编号 ${item.code ?? ''}`}
    rows={[
      ['剪样数量', `${item.unifieldLabelValue ?? 0} ${typeToLabel(item.unifieldLabelUnitLabel)}`.trim()],
      ['剪样人', item.divider?.name],
      ['剪样时间', formatTime(item.createdAt)],
    ]}
  />
);
