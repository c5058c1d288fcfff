/*
 * Turns each roll into four concentric circles, painted from the outside in. It returns bare
 * circles without an Svg, so the caller must place it inside one.
 */
import { Circle } from 'react-native-svg';
import { inks } from './inks';

type Roll = readonly [x: number, y: number, color: string, light: string];

type Props = { rolls: readonly Roll[]; radius: number };

/** Rolls of cloth as they lie on a shelf, seen from their ends. */
export function RollEnds({ rolls, radius: r }: Props) {
  // The sizes are shares of the radius: for 34, the tube is 12.24 and the hole 7.48.
  return rolls.map(([x, y, color, light]) => [
    <Circle key={`${x} ${y}`} cx={x} cy={y} r={r} fill={color} />,
    <Circle
      key={`${x} ${y} layers`}
      cx={x}
      cy={y}
      r={r * 0.66}
      fill="none"
      stroke={light}
      strokeWidth={r * 0.1}
    />,
    <Circle key={`${x} ${y} tube`} cx={x} cy={y} r={r * 0.36} fill={inks.linen} />,
    <Circle key={`${x} ${y} hole`} cx={x} cy={y} r={r * 0.22} fill={inks.hemp} />,
  ]);
}
