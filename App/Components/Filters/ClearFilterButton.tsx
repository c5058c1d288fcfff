import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import type { FilterBar } from './useFilterBar';

type Props = { bar: FilterBar; onPress: () => void };

/**
 * Takes the value of a filter away. Without one its place stays free where a typed value or the second day of a range
 * would jump; elsewhere the hint needs it, on small phones.
 */
export function ClearFilterButton({ bar: { entry, isEmpty }, onPress }: Props) {
  if (isEmpty && entry?.inputType !== 'textInput' && !Array.isArray(entry?.filterValue)) return null;
  return (
    <View style={styles.place}>
      {!isEmpty && (
        <IconButton
          name="ios-close-circle-outline"
          size={20}
          color={Colors.steel}
          onPress={onPress}
          style={styles.place}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ place: { width: 36, height: 40 } });
