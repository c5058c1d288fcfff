import type { Label } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';
import { RollTile } from './RollTile';

type Props = {
  data?: {
    code?: string | null;
    status?: string | null;
    unifieldLabelValue?: Numeric;
    unifieldLabelUnitLabel: Label | null;
  } | null;
  /** The user has confirmed that the roll is to be taken off the list. */
  onDelete: () => void;
};

/** A roll that was scanned into a list, four to a row: in a `TileGrid`, or in a list of four columns. */
export function ScannedClothRow({ data, onDelete }: Props) {
  if (!data) return null;
  return (
    <RollTile
      roll={data}
      quantity={data.unifieldLabelValue ?? ''}
      status={data.status}
      maxWidth={80}
      height={80}
      onDelete={onDelete}
    />
  );
}
