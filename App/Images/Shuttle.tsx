import { Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';

type Props = { width: number };

/** A weaver's shuttle with its bobbin, three times as long as high. */
export function Shuttle({ width }: Props) {
  return (
    <Svg width={width} height={width / 3} viewBox="0 0 60 20" aria-hidden>
      <Path d="M1 10C10 3 20 1 30 1s20 2 29 9c-9 7-19 9-29 9S10 17 1 10z" fill={inks.blue} />
      <Rect x={17} y={6} width={26} height={8} rx={4} fill="white" />
      <Rect x={20} y={7.5} width={20} height={5} rx={2} fill={inks.amber} />
      <Path d="M24 7.5v5M28 7.5v5M32 7.5v5M36 7.5v5" stroke="white" strokeWidth={1} />
    </Svg>
  );
}
