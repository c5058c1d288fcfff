import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { Defs, Path, Rect, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';
import { threads } from './threads';

/** Lies behind the head of a preview, and a little behind what follows; its top has the colour of the header above. */
export function PreviewBackdrop() {
  const id = useId();
  return (
    <View style={styles.area}>
      <Svg width="100%" height="100%" viewBox="0 0 390 200" preserveAspectRatio="none" aria-hidden>
        <Defs>
          <Gradient id={id} from="#108EE9" to="#2F6FE0" x2={0} y2={200} />
        </Defs>
        <Rect width={390} height={200} fill={`url(#${id})`} />
        <Path
          d={threads([-10, 90, 120, 20, 260, 190, 400, 60], [-10, 190, 140, 110, 270, 230, 400, 170], 20)}
          fill="none"
          stroke="white"
          strokeOpacity={0.1}
          strokeWidth={1.2}
        />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ area: { position: 'absolute', top: 0, left: 0, right: 0, bottom: -32 } });
