import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { IconButton } from '../IconButton';

type Props = { onPress: () => void; isEmpty: boolean };

/** Takes the value of a filter away. Without one its place stays free, so that a typed value doesn't jump. */
export function ClearFilterButton({ onPress, isEmpty }: Props) {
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

const styles = StyleSheet.create({ place: { width: 40, height: 40 } });
