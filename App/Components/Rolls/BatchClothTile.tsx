import { type DimensionValue, View } from 'react-native';
import type { Label } from '@/Utilities/labels';
import { RollTile } from './RollTile';

type Props = {
  /** A roll, or only the quantity of one that is being typed in. */
  data?: {
    unifieldLabelValue?: number | null;
    unifieldLabelUnitLabel: Label | null;
    status?: string | null;
  };
  width?: DimensionValue;
  maxWidth?: number;
  height?: number;
  deletable?: boolean;
  onDelete?: () => void;
};

/** A roll that was received or is being typed in, five in a row. */
export function BatchClothTile(props: Props) {
  const { data, width = '20%', maxWidth = 50, height = 50, deletable = false, onDelete } = props;
  if (!data) return null;
  return (
    <View style={{ width }}>
      <RollTile
        roll={data}
        quantity={data.unifieldLabelValue || ''}
        status={data.status}
        maxWidth={maxWidth}
        height={height}
        onDelete={deletable ? onDelete : undefined}
      />
    </View>
  );
}
