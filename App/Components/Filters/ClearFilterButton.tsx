import { StyleSheet } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { IconButton } from '../IconButton';

type Props = { onPress: () => void };

/** Takes the value of a filter away. */
export function ClearFilterButton({ onPress }: Props) {
  return (
    <IconButton
      name="ios-close-circle-outline"
      size={20}
      color={Colors.steel}
      onPress={onPress}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({ button: { width: 40, height: 40 } });
