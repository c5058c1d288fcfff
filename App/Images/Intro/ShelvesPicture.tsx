/*
 * Draws three shelves of stacked rolls, with a white panel of bars and lines laid over them. A
 * helper computes place and colours for the 11 rolls of a shelf and hands them to the shared roll
 * drawing.
 */
import { Path, Rect, Svg } from 'react-native-svg';
import { inks } from '../inks';
import { RollEnds } from '../RollEnds';

const tones = [
  [inks.blue, inks.sky],
  [inks.teal, inks.mint],
  [inks.amber, inks.cream],
  [inks.coral, inks.rose],
  [inks.violet, inks.lilac],
  [inks.hemp, inks.linen],
] as const;

/** Six rolls below and five on top of them. */
const heap = (bottom: number, first: number) =>
  Array.from({ length: 11 }, (_, roll) => {
    // Centres 52 apart leave a gap of 1 between rolls of radius 25.5. The upper row is shifted by
    // 26 and raised by 45, about 52 from both neighbours below, so it seems to rest on them.
    const [x, y] = roll < 6 ? [43 + roll * 52, bottom] : [69 + (roll - 6) * 52, bottom - 45];
    // The 6 must equal the number of tones, which keeps the index in range for the assertion. With
    // first 4, roll 5 takes tone 3.
    return [x, y, ...tones[(roll + first) % 6]!] as const;
  });

/** A rack full of rolls that goes on beyond the edge of the screen. */
export function ShelvesPicture() {
  // The lowest roll edge, 110 + 25.5, meets the board at 136. Spare width falls on the left, so
  // the boards reach the right edge.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 328 480" preserveAspectRatio="xMaxYMin meet" aria-hidden>
      {[0, 1, 2].map((shelf) => [
        <RollEnds key={`rolls ${shelf}`} radius={25.5} rolls={heap(110 + shelf * 146, shelf * 2)} />,
        <Rect
          key={`board ${shelf}`}
          x={6}
          y={136 + shelf * 146}
          width={322}
          height={10}
          rx={3}
          fill="#8FA3C4"
        />,
      ])}
      <Rect x={6} y={14} width={10} height={464} rx={4} fill="#6D82A8" />

      <Rect x={34} y={190} width={188} height={84} rx={12} fill={inks.ink} fillOpacity={0.12} />
      <Rect x={34} y={184} width={188} height={84} rx={12} fill="white" />
      <Rect x={48} y={198} width={40} height={40} rx={8} fill="#E8F2FF" />
      <Path d="M58 224v-14M68 224v-20M78 224v-9" stroke={inks.blue} strokeWidth={6} strokeLinecap="round" />
      <Path d="M102 206h76M102 222h48" stroke={inks.grey} strokeWidth={6} strokeLinecap="round" />
      <Path d="M51 252h156" stroke={inks.mist} strokeWidth={6} strokeLinecap="round" />
      <Path d="M51 252h104" stroke={inks.teal} strokeWidth={6} strokeLinecap="round" />
    </Svg>
  );
}
