/*
 * Paints a fixed-size picture from flat shapes, back to front, with no props or state.
 */
import { Circle, Ellipse, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';

/** A staff member's badge that is handed back, 180 × 130. */
export function AccountPicture() {
  // Spread into the stroked paths for round ends and no fill; `as const` keeps the literal types
  // that the svg props ask for.
  const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  // Strap, clip, card and head share the middle x = 87, so they move together. The clip comes
  // after the straps and hides where they meet at y = 32.
  return (
    <Svg width={180} height={130} viewBox="0 0 180 130" aria-hidden>
      <Ellipse cx={90} cy={74} rx={80} ry={48} fill={inks.mist} />
      <Path d="M62 4 87 32M112 4 87 32" stroke={inks.coral} strokeWidth={6} {...line} />
      <Rect x={76} y={27} width={22} height={14} rx={4} fill={inks.ink} />
      <Rect x={52} y={36} width={70} height={80} rx={8} fill={inks.blue} />
      <Rect x={59} y={46} width={56} height={63} rx={4} fill="white" />
      <Circle cx={87} cy={63} r={9} fill={inks.sky} />
      <Path d="M71 88a16 13 0 0 1 32 0z" fill={inks.sky} />
      <Path d="M73 98h28" stroke={inks.grey} strokeWidth={4} {...line} />
      <Circle cx={126} cy={100} r={18} fill={inks.amber} stroke="white" strokeWidth={3} />
      <Path d="M118 100h15M127 93.5l6.5 6.5-6.5 6.5" stroke="white" strokeWidth={4} {...line} />
    </Svg>
  );
}
