/*
 * Draws the shuttle and two waves in a 100 × 100 space that scales to the wanted size, with one of
 * two colour sets.
 */
import { G, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';
import { wave } from './threads';

type Props = {
  size: number;
  /** For dark and coloured grounds. */
  light?: boolean;
};

/**
 * Computed once and appended to both threads, so it has to continue from wherever the pen stands.
 */
const waves = wave(36, 5, 2);

/** The sign of the app: a shuttle that draws its thread over the waves. */
export function Logo({ size, light = false }: Props) {
  // The order is shuttle, slot, near thread, far thread; both sets must keep it.
  const [shuttle, slot, near, far] = light
    ? ['white', '#1B6FDB', 'white', 'rgba(255, 255, 255, 0.55)']
    : [inks.blue, 'white', inks.blue, '#8CC3FF'];
  const thread = { fill: 'none', strokeWidth: 5, strokeLinecap: 'round' } as const;
  // Turning by -22 degrees brings the shuttle's left tip to about (8, 51), beside the near
  // thread's start.
  return (
    <Svg width={size} height={size} viewBox="0 0 100 100" aria-hidden>
      <Path d={`M14 90${waves}`} stroke={far} {...thread} />
      <Path d={`M13 49C1 56 0 90 14 75${waves}`} stroke={near} {...thread} />
      <G transform="rotate(-22 50 34)">
        <Path d="M5 34C20 22 35 19 50 19s30 3 45 15C80 46 65 49 50 49S20 46 5 34z" fill={shuttle} />
        <Rect x={29} y={26.5} width={42} height={15} rx={7.5} fill={slot} />
        <Rect x={34} y={29.5} width={32} height={9} rx={3} fill={inks.amber} />
        <Path d="M40 29.5l3 9M46 29.5l3 9M52 29.5l3 9M58 29.5l3 9" stroke={slot} strokeWidth={1.8} />
      </G>
    </Svg>
  );
}
