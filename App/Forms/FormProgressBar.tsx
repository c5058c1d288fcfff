import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';

type Props = {
  total?: number;
  current?: number;
  /** Stands under the header of a screen that isn't a `FormScreen`. */
  alone?: boolean;
};

/** How far a wizard has come. Stands first in a `FormScreen`, right under its header. */
export function FormProgressBar({ total = 1, current = 0, alone = false }: Props) {
  const done = Math.floor((current / total) * 100);
  return (
    <View role="progressbar" aria-valuenow={done} style={[styles.track, !alone && styles.inForm]}>
      <View style={[styles.bar, { width: `${done}%` }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { width: '100%', height: 3, backgroundColor: Colors.lightPrimary },
  // Over the space that the form keeps around it.
  inForm: { marginTop: -10, marginBottom: 10 },
  bar: { height: 3, backgroundColor: Colors.primary },
});
