import { LinearGradient, Stop } from 'react-native-svg';

type Props = {
  id: string;
  from: string;
  to: string;
  /** Where it ends; it starts at the upper left corner. */
  x2: number;
  y2: number;
  toOpacity?: number;
};

/** A run from one colour to another, measured in the picture's own units. */
export function Gradient({ id, from, to, x2, y2, toOpacity = 1 }: Props) {
  return (
    <LinearGradient id={id} x1={0} y1={0} x2={x2} y2={y2} gradientUnits="userSpaceOnUse">
      <Stop offset={0} stopColor={from} />
      <Stop offset={1} stopColor={to} stopOpacity={toOpacity} />
    </LinearGradient>
  );
}
