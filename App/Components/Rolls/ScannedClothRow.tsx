import { memo } from 'react';
import type { Label } from '@/Utilities/labels';
import type { Numeric } from '@/Utilities/numbers';
import { RollTile } from './RollTile';

type Props = {
  data: {
    code: string;
    status?: string | null;
    unifieldLabelValue?: Numeric;
    unifieldLabelUnitLabel: Label | null;
  };
  /** The user has confirmed that the roll is to be taken off the list. */
  onDelete: (code: string) => void;
};

/** A roll that was scanned into a list, four to a row: in a `TileGrid`, or in a list of four columns. */
export const ScannedClothRow = memo(({ data, onDelete }: Props) => (
  <RollTile
    roll={data}
    quantity={data.unifieldLabelValue ?? ''}
    status={data.status}
    maxWidth={80}
    height={80}
    onDelete={() => onDelete(data.code)}
  />
));
