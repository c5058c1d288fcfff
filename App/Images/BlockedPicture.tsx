/*
 * Paints a fixed-size picture in which the order of the shapes hides the loose ends of the
 * threads.
 */
import { Circle, Ellipse, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';

/** A record that others hang on, and which therefore can't be voided, 160 × 110. */
export function BlockedPicture() {
  // Shared by the four curves, which are one path.
  const thread = { fill: 'none', stroke: inks.coral, strokeWidth: 2.5, strokeLinecap: 'round' } as const;
  // Every thread starts under the middle card, at x = 64 or 96 within its 58 to 102, and ends
  // under a small one: the first stops at 30 34, inside the card at 14 24. Both kinds of card are
  // therefore painted after the threads, and moving a card means moving its thread's end too.
  return (
    <Svg width={160} height={110} viewBox="0 0 160 110" aria-hidden>
      <Ellipse cx={80} cy={58} rx={72} ry={44} fill={inks.mist} />
      <Path
        d="M64 52C46 50 44 34 30 34M96 52c18-2 20-18 34-18M64 66c-16 2-18 16-32 16M96 66c16 2 18 16 32 16"
        {...thread}
      />
      {[
        [14, 24],
        [118, 24],
        [16, 72],
        [116, 72],
      ].map(([x, y]) => (
        <Rect
          key={`${x} ${y}`}
          x={x}
          y={y}
          width={28}
          height={20}
          rx={4}
          fill="white"
          stroke={inks.grey}
          strokeWidth={1.5}
        />
      ))}
      <Rect x={58} y={22} width={44} height={60} rx={6} fill={inks.blue} />
      <Path d="M67 35h26M67 45h18" stroke="white" strokeWidth={4} strokeLinecap="round" />
      <Circle cx={80} cy={67} r={17} fill={inks.coral} stroke="white" strokeWidth={3} />
      <Path d="M73.5 60.5l13 13M86.5 60.5l-13 13" stroke="white" strokeWidth={3.5} strokeLinecap="round" />
    </Svg>
  );
}
