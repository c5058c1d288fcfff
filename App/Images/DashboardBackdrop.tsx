/*
 * Paints a gradient with a curved lower edge and faint threads, in a layer that takes no touches
 * and no room in the layout.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import { Defs, Path, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';
import { threads } from './threads';

/** Lies behind the head of a dashboard panel, and ends in a curve under its white card. */
export function DashboardBackdrop() {
  const id = useId();
  // The curve's control point at y = 825 isn't reached: the edge is lowest in the middle, at about
  // 757, and ends at 690 on both sides.
  return (
    <View pointerEvents="none" style={styles.area}>
      <Svg width="100%" height="100%" viewBox="0 0 1125 825" preserveAspectRatio="none" aria-hidden>
        <Defs>
          <Gradient id={id} from="#4A9BFF" to="#3A74FE" x2={1125} y2={825} />
        </Defs>
        <Path d="M0 0H1125V690Q562 825 0 690Z" fill={`url(#${id})`} />
        <Path
          d={threads([-30, 260, 330, 60, 760, 560, 1155, 180], [-30, 520, 380, 330, 780, 700, 1155, 470], 20)}
          fill="none"
          stroke="white"
          strokeOpacity={0.1}
          strokeWidth={3}
        />
      </Svg>
    </View>
  );
}

/**
 * Has the proportions of the viewBox, so `none` distorts nothing: 375 wide gives 275 high.
 */
const styles = StyleSheet.create({
  area: { position: 'absolute', top: 0, left: 0, right: 0, aspectRatio: 1125 / 825 },
});
