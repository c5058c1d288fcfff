/*
 * Paints threads, then an opaque phone over their middle, then a list of steps on its screen. The
 * rows come from `steps`, while the rest stands at fixed places.
 */
import { useId } from 'react';
import { Circle, Defs, Path, Rect, Svg } from 'react-native-svg';
import { Gradient } from '../Gradient';
import { inks } from '../inks';
import { threads } from '../threads';

/**
 * The rows are 44 apart. The line that joins them is drawn separately from 96 to 228, the first
 * and the last `y`, and has to follow when a row is added or moved.
 */
const steps = [
  { y: 96, color: inks.green, done: true },
  { y: 140, color: inks.green, done: true },
  { y: 184, color: inks.blue, done: false },
  { y: 228, color: inks.grey, done: false },
];

/** A phone with the steps of a production plan, the threads running through it. */
export function FollowPicture() {
  const id = useId();
  // Circles are painted after the joining line and cover it. A done step gets a tick, another one
  // three dots: strokes of length .01 that the round caps turn into points. Text bars are placed
  // from `y` as well, at 91 and 103 for the row at 96, and are paler for a grey step.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 227 310" aria-hidden>
      <Defs>
        <Gradient id={id} from={inks.blue} to={inks.teal} x2={227} y2={0} />
      </Defs>
      <Path
        d={threads([0, 170, 60, 80, 150, 260, 227, 120], [0, 270, 60, 230, 160, 250, 227, 60], 30)}
        fill="none"
        stroke={`url(#${id})`}
        strokeOpacity={0.55}
        strokeWidth={1.2}
      />
      <Rect x={47} y={6} width={133} height={296} rx={20} fill={inks.ink} />
      <Rect x={54} y={13} width={119} height={282} rx={14} fill="white" />
      <Path d="M54 27a14 14 0 0 1 14-14h91a14 14 0 0 1 14 14v35H54z" fill={inks.blue} />
      <Path d="M66 33h46M66 47h70" stroke="white" strokeWidth={5} strokeLinecap="round" />
      <Path d="M74 96v132" stroke="#DDE5EF" strokeWidth={3} />
      {steps.map(({ y, color, done }) => [
        <Circle key={y} cx={74} cy={y} r={10} fill={color} />,
        <Path
          key={`${y} mark`}
          d={done ? `M69.5 ${y}l3.2 3.2 6-6.4` : `M70 ${y}h.01M74 ${y}h.01M78 ${y}h.01`}
          fill="none"
          stroke="white"
          strokeWidth={2.4}
          strokeLinecap="round"
          strokeLinejoin="round"
        />,
        <Path
          key={`${y} text`}
          d={`M94 ${y - 5}h50M94 ${y + 7}h32`}
          stroke={color === inks.grey ? inks.mist : '#D5DEEA'}
          strokeWidth={5}
          strokeLinecap="round"
        />,
      ])}
      <Rect x={66} y={258} width={95} height={24} rx={12} fill={inks.amber} />
      <Path d="M94 270h39" stroke="white" strokeWidth={5} strokeLinecap="round" />
    </Svg>
  );
}
