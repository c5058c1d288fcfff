import { StyleSheet, View } from 'react-native';
import { LoadingPicture } from './LoadingPicture';

type Props = { loading?: boolean };

/** Covers its parent while the record shown there is still loading. */
export function LoadingOverlay({ loading = false }: Props) {
  if (!loading) return null;
  return (
    <View style={styles.cover}>
      <LoadingPicture />
    </View>
  );
}

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    inset: 0,
    zIndex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'white',
  },
});
