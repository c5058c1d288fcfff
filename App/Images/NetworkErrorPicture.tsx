/*
 * Draws two spools, mirrored about x 120, and between them a blue thread with a gap in the middle.
 * One function draws both spools from their left edges.
 */
import { Circle, Ellipse, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';

/** Two spools whose thread has snapped, 240 × 160. */
export function NetworkErrorPicture() {
  // Props written after the spread win, so the frayed ends can be thinner and the sparks amber.
  const thread = { fill: 'none', stroke: inks.blue, strokeWidth: 3, strokeLinecap: 'round' } as const;
  // The thread leaves the spools at x 82 and 158 and stops at (112, 80) and (128, 87), where the
  // frayed strokes begin.
  return (
    <Svg width={240} height={160} viewBox="0 0 240 160" aria-hidden>
      <Ellipse cx={120} cy={84} rx={96} ry={58} fill={inks.mist} />
      <Path d="M82 84c10 0 10-12 20-10 6 1 6 8 10 6M158 84c-10 0-10 14-20 10-6-2-5-9-10-7" {...thread} />
      <Path d="M112 80l5-5M112 80l7 1M128 87l-5 5M128 87l-7-2" {...thread} strokeWidth={1.8} />
      <Path d="M120 52v10M104 57l5 8M136 57l-5 8" {...thread} stroke={inks.amber} />
      {[34, 158].map((x) => [
        <Rect key={`${x} thread`} x={x + 6} y={58} width={36} height={52} fill={inks.blue} />,
        <Path
          key={`${x} turns`}
          d={`M${x + 6} 69l36-5M${x + 6} 79l36-5M${x + 6} 89l36-5M${x + 6} 99l36-5M${x + 6} 109l36-5`}
          stroke={inks.sky}
          strokeWidth={1.5}
        />,
        <Rect key={`${x} top`} x={x} y={48} width={48} height={12} rx={5} fill={inks.hemp} />,
        <Rect key={`${x} foot`} x={x} y={108} width={48} height={12} rx={5} fill={inks.hemp} />,
      ])}
      <Circle cx={196} cy={34} r={4} fill={inks.sky} />
      <Circle cx={48} cy={28} r={6} fill={inks.sky} />
    </Svg>
  );
}
