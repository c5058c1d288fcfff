/*
 * Passes all props on to `Segments` and adds a suffix made from each badge.
 */
import { Segments, type SegmentsProps } from './Segments';

type Badge = NonNullable<SegmentsProps['badges']>[number];

/**
 * 12 gives '  12' and 100 gives '  99+'; zero, negative and non-numeric badges give no text.
 */
function countText(badge: Badge) {
  const count = Number.parseInt(String(badge), 10);
  return count > 0 ? `  ${count > 99 ? '99+' : (badge ?? '')}` : '';
}

/** Segments that tell their counts behind their names. */
export function SegmentedControl(props: SegmentsProps) {
  return <Segments {...props} suffix={(index) => countText(props.badges?.[index])} />;
}
