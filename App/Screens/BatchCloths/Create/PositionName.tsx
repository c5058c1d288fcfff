/*
 * Looks up a stock position by its code and shows its full name, or a message in a warning colour
 * if there is none.
 */
import { Text } from 'react-native';
import { FieldStyles } from '@/Components/FieldStyles';
import { props, withData } from '@/Data/withData';
import { fetchStockPosition } from '@/Screens/Warehouse/queries';
import { Colors } from '@/Theme/Themes';

/** What people call the position of a code, or that there is none. */
export const PositionName = withData(
  [fetchStockPosition, props<{ code: string }>()],
  function PositionName({ stockPosition: query, code }) {
    const { stockPosition } = query;
    // Only null counts as not found; an undefined position or name falls back to the plain code.
    const isUnknown = stockPosition === null;
    return (
      <Text style={[FieldStyles.filedValue, isUnknown && { color: Colors.fire }]}>
        {isUnknown ? `找不到仓位 ${code}` : (stockPosition?.stockFullName ?? code)}
      </Text>
    );
  },
);
