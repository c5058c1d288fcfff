/*
 * Layers a pale disc, threads, a shuttle, two clouds and some sparks, in that order, so the
 * shuttle covers the threads and the clouds lie in front of the disc.
 */
import { Circle, G, Path, Rect, Svg } from 'react-native-svg';
import { inks } from './inks';
import { threads } from './threads';

/** A shuttle that rises over the clouds, its threads behind it, 240 × 120. */
export function UpgradePicture() {
  // The shuttle is drawn level around (132, 50) and then turned by -50 degrees, so its right tip
  // moves from (176, 50) to about (160, 16) and its tail to about (104, 84), near the end of the
  // threads.
  return (
    <Svg width={240} height={120} viewBox="0 0 240 120" aria-hidden>
      <Circle cx={120} cy={62} r={54} fill="#E3F1FF" />
      <Path
        d={threads([20, 112, 60, 112, 84, 100, 108, 68], [48, 118, 84, 118, 104, 106, 122, 80], 8)}
        fill="none"
        stroke="#74B7FF"
        strokeWidth={1.6}
      />
      <G transform="rotate(-50 132 50)">
        <Path d="M88 50c15-12 30-15 44-15s29 3 44 15c-15 12-30 15-44 15s-29-3-44-15z" fill={inks.blue} />
        <Rect x={112} y={43} width={40} height={14} rx={7} fill="white" />
        <Rect x={117} y={46} width={30} height={8} rx={3} fill={inks.amber} />
        <Path d="M123 46l3 8M129 46l3 8M135 46l3 8M141 46l3 8" stroke="white" strokeWidth={1.6} />
      </G>
      <Path
        d="M150 112h54a11 11 0 0 0 2-22 17 17 0 0 0-32-6 13 13 0 0 0-20 8 10 10 0 0 0-4 20zM30 74h26a7 7 0 0 0 0-14 11 11 0 0 0-21-2 8 8 0 0 0-5 16z"
        fill="white"
        stroke="#D3E6FA"
        strokeWidth={1.5}
      />
      <Path
        d="M196 30v10M191 35h10M66 22v8M62 26h8"
        stroke={inks.amber}
        strokeWidth={2.2}
        strokeLinecap="round"
      />
      <Circle cx={208} cy={58} r={3} fill={inks.sky} />
    </Svg>
  );
}
