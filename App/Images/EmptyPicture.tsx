/*
 * Paints a landscape in layers: sky, far dune, cactus, near dune and yarn. The width is worked out
 * once, when the module loads, and the height is fixed, so the picture is cropped rather than
 * squeezed.
 */
import { useId } from 'react';
import { Circle, Defs, Ellipse, Path, Svg } from 'react-native-svg';
import Metrics from '@/Theme/Metrics';
import { Gradient } from './Gradient';
import { inks } from './inks';

/** The picture reaches from edge to edge on every phone. */
const width = Math.min(480, Metrics.screenWidth);

/** A desert with a ball of yarn rolling through it. Its lower part fades away under the caption. */
export function EmptyPicture() {
  // One id serves two gradients through the endings `far` and `near`.
  const id = useId();
  // For the strands, whose ends are placed within the ball's radius of 23 about 216 106; 197 96,
  // for one, is about 21.5 away.
  const yarn = { fill: 'none', stroke: 'white', strokeWidth: 1.5, strokeLinecap: 'round' } as const;
  // At 360 wide the scale stays 1 and 20 units are lost on either side; at 480 it is 1.2 and about
  // 16 are lost above and below. The dunes reach from -10 to 410 to fill any of these widths.
  // Their gradients keep one colour and change just the opacity.
  return (
    <Svg width={width} height={190} viewBox="0 0 400 190" preserveAspectRatio="xMidYMid slice" aria-hidden>
      <Defs>
        <Gradient id={`${id}far`} from="#F3E8D8" to="#F3E8D8" toOpacity={0} x2={0} y2={165} />
        <Gradient id={`${id}near`} from="#EAD8BE" to="#EAD8BE" toOpacity={0} x2={0} y2={175} />
      </Defs>
      <Circle cx={272} cy={52} r={20} fill={inks.cream} />
      <Path
        d="M70 62h34a9 9 0 0 0 0-18 14 14 0 0 0-27-2 10 10 0 0 0-7 20zM300 84h22a6 6 0 0 0 0-12 9.5 9.5 0 0 0-18-1 6.5 6.5 0 0 0-4 13z"
        fill="#EEF3F9"
      />
      <Path d="M-10 126c60-30 110-38 160-20s90 12 130-6 80-12 130 14v60H-10z" fill={`url(#${id}far)`} />
      <Path
        d="M92 112V76a6 6 0 0 1 12 0v8h5V74a4.5 4.5 0 0 1 9 0v11a8 8 0 0 1-8 8h-6v25H92V104h-5a8 8 0 0 1-8-8V86a4.5 4.5 0 0 1 9 0v9h4z"
        fill={inks.green}
      />
      <Path d="M-10 144c70-32 140-30 200-16s130 10 220-4v60H-10z" fill={`url(#${id}near)`} />
      <Path
        d="M206 128c-30 8-50-8-78 2s-40 6-58 4"
        fill="none"
        stroke={inks.blue}
        strokeWidth={2.5}
        strokeLinecap="round"
      />
      <Ellipse cx={216} cy={130} rx={24} ry={4} fill={inks.hemp} fillOpacity={0.35} />
      <Circle cx={216} cy={106} r={23} fill={inks.blue} />
      <Path
        d="M197 96c12-10 28-10 38 0M194 105c14-10 30-9 44 1M196 116c12-8 26-8 38 0M205 87c-8 12-8 26 2 40M216 83.5c-8 14-7 30 2 45M228 87c-5 12-4 26 2 37"
        {...yarn}
        strokeOpacity={0.75}
      />
    </Svg>
  );
}
