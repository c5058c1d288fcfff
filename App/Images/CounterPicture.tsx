/*
 * Paints a two-colour ground picked by name, with the same pale threads over each.
 */
import { useId } from 'react';
import { Defs, Path, Rect, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';
import { threads } from './threads';

/**
 * Start and end colour of each gradient. The keys are also the names that `Props` allows, so a new
 * entry is enough for a new ground.
 */
const grounds = {
  issue: ['#E9584D', '#F7935A'],
  production: ['#1F6FE0', '#45A5FA'],
  auditing: ['#0E8F86', '#39C2A2'],
} as const;

type Props = { name: keyof typeof grounds };

/**
 * Built once at load, as it doesn't depend on the name.
 */
const band = threads([30, 80, 55, 30, 80, 70, 115, 5], [60, 90, 80, 60, 95, 85, 125, 45], 9);

/** The ground behind a counter of the Work tab, as wide as that. */
export function CounterPicture({ name }: Props) {
  const id = useId();
  const [from, to] = grounds[name];
  // `slice` fills the width and crops the rest: at 216 wide the scale is 2, and of the 142 in
  // height the middle 71 remain.
  return (
    <Svg width="100%" height={71} viewBox="0 0 108 71" preserveAspectRatio="xMidYMid slice" aria-hidden>
      <Defs>
        <Gradient id={id} from={from} to={to} x2={108} y2={71} />
      </Defs>
      <Rect width={108} height={71} fill={`url(#${id})`} />
      <Path d={band} fill="none" stroke="white" strokeOpacity={0.3} strokeWidth={1.2} />
    </Svg>
  );
}
