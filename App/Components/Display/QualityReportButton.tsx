/*
 * Draws a small pill that opens the route `OrderItemBatchClothDocument` when it is touched, and
 * hands over its whole props object as the route's parameters.
 */
import { StyleSheet, Text } from 'react-native';
import { navigate } from '@/Store/navigation';
import { Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';

/**
 * A prop added here would travel into the route as well, since nothing is picked out on the way.
 */
type Props = { itemId: string; itemType: 'OrderItem' | 'ShipmentItem' };

const paleBlue = '#DAEBFF';

/** Leads from a line to the quality report on its rolls. */
export function QualityReportButton(line: Props) {
  return (
    <Touchable
      onPress={() => navigate('OrderItemBatchClothDocument', line)}
      hitSlop={7}
      style={styles.button}
    >
      <Icon name="document" size={14} color={paleBlue} />
      <Text style={styles.text}>质检报告</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 10,
    borderRadius: 15,
    backgroundColor: Shades.azure,
  },
  text: { fontSize: 13, color: paleBlue },
});
