/*
 * Paints three thread bands over a dark gradient. The paths are built once when the module loads;
 * a render merely joins them with gradients under its own ids.
 */
import { useId } from 'react';
import { Defs, Path, Rect, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';
import { threads } from './threads';

/** Each band turns over once, as silk does. */
const bands = [
  {
    from: '#7B6EF2',
    to: '#2C8DFF',
    d: threads([-20, 640, 160, 500, 220, 1000, 420, 860], [-20, 900, 120, 840, 280, 860, 420, 620], 44),
  },
  {
    from: '#2C8DFF',
    to: '#16B5A4',
    d: threads([-20, 60, 150, -60, 180, 520, 420, 400], [-20, 380, 120, 300, 260, 380, 420, 90], 56),
  },
  {
    from: '#F9A826',
    to: '#FF6F5E',
    d: threads([-20, 470, 120, 360, 240, 760, 420, 640], [-20, 600, 140, 560, 250, 600, 420, 480], 26),
  },
];

/** Bands of coloured threads that fill the entry screen. */
export function EntryPicture() {
  // The ground uses the bare id, and the bands add their index to it: 0, 1 and 2.
  const id = useId();
  // Start colours and paths serve as keys, so they must differ between bands. Band colours run
  // from left to right across the picture, and later bands lie over earlier ones. `slice` crops
  // what doesn't fit: on 400 × 800, 30 units go above and below.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 400 860" preserveAspectRatio="xMidYMid slice" aria-hidden>
      <Defs>
        <Gradient id={id} from="#16264A" to="#0D1730" x2={0} y2={860} />
        {bands.map(({ from, to }, band) => (
          <Gradient key={from} id={`${id}${band}`} from={from} to={to} x2={400} y2={0} />
        ))}
      </Defs>
      <Rect width={400} height={860} fill={`url(#${id})`} />
      {bands.map(({ d }, band) => (
        <Path key={d} d={d} fill="none" stroke={`url(#${id}${band})`} strokeWidth={1.2} />
      ))}
    </Svg>
  );
}
