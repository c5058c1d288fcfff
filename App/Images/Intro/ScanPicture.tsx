/*
 * Draws two roll ends at the top, a label hanging from the right one, and a terminal below whose
 * coral beam falls on the label's bars. SVG paints in document order, so the order of the elements
 * decides what covers what: the beam comes after the label to tint it, and before the terminal,
 * whose body hides the beam's foot.
 */
import { Path, Rect, Svg } from 'react-native-svg';
import { inks } from '../inks';
import { RollEnds } from '../RollEnds';

/** A scanner terminal reads the label of a roll. */
export function ScanPicture() {
  // Radius 34 with centres at 58 and 126 makes the two rolls touch, as 126 - 58 is 68. The label
  // is 56 wide from 98, so it hangs centred under x 126. The keys lie 25 apart across and 16 down,
  // so the rows start at 292, 308 and 324; the middle key of row 0 is amber.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 184 350" aria-hidden>
      <RollEnds
        radius={34}
        rolls={[
          [58, 36, inks.teal, inks.mint],
          [126, 36, inks.blue, inks.sky],
        ]}
      />
      <Path d="M126 62v16" stroke={inks.hemp} strokeWidth={2} />
      <Rect x={98} y={78} width={56} height={38} rx={4} fill="white" stroke="#D5DEEA" strokeWidth={1.5} />
      <Path
        d="M105 85v16M109 85v16M114 85v16M117 85v16M122 85v16M127 85v16M130 85v16M135 85v16M140 85v16M146 85v16"
        stroke={inks.ink}
        strokeWidth={2}
      />
      <Path d="M105 108h26" stroke={inks.grey} strokeWidth={3} strokeLinecap="round" />
      <Path d="M78 172 96 93h60l-50 79z" fill={inks.coral} fillOpacity={0.14} />
      <Path d="M94 94h64" stroke={inks.coral} strokeWidth={2.5} strokeLinecap="round" />

      <Rect x={40} y={166} width={104} height={180} rx={16} fill={inks.ink} />
      <Rect x={72} y={160} width={40} height={10} rx={4} fill={inks.coral} />
      <Rect x={48} y={180} width={88} height={104} rx={6} fill="white" />
      <Rect x={48} y={180} width={88} height={22} rx={6} fill={inks.blue} />
      <Path d="M56 191h34" stroke="white" strokeWidth={4} strokeLinecap="round" />
      <RollEnds radius={13} rolls={[[70, 223, inks.blue, inks.sky]]} />
      <Path d="M92 217h34M92 228h22" stroke={inks.grey} strokeWidth={4} strokeLinecap="round" />
      <Rect x={56} y={245} width={72} height={30} rx={5} fill="#E9F8EF" />
      <Path
        d="M66 260l5 5 9-10M90 260h28"
        fill="none"
        stroke={inks.green}
        strokeWidth={3}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      {[0, 1, 2].map((row) =>
        [56, 81, 106].map((x) => (
          <Rect
            key={`${row} ${x}`}
            x={x}
            y={292 + row * 16}
            width={22}
            height={11}
            rx={4}
            fill={row === 0 && x === 81 ? inks.amber : '#52648A'}
          />
        )),
      )}
    </Svg>
  );
}
