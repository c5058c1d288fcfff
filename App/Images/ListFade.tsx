import { useId } from 'react';
import { StyleSheet } from 'react-native';
import { Defs, Rect, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';

/** Lies under a button at the end of a list, whose rows fade away below it. */
export function ListFade() {
  const id = useId();
  return (
    <Svg
      width="100%"
      height="100%"
      viewBox="0 -90 390 90"
      preserveAspectRatio="none"
      aria-hidden
      style={StyleSheet.absoluteFill}
    >
      <Defs>
        <Gradient id={id} from="#FFFFFF" to="#FFFFFF" toOpacity={0} x2={0} y2={-90} />
      </Defs>
      <Rect y={-90} width={390} height={90} fill={`url(#${id})`} />
    </Svg>
  );
}
