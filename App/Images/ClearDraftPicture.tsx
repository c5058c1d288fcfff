/*
 * Paints white outlines on a round gradient ground with a faint shadow, scaled to the size asked
 * for.
 */
import { useId } from 'react';
import { Circle, Defs, Path, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';

/** The button that wipes a form: a sheet and its eraser. */
export function ClearDraftPicture({ size = 55 }) {
  // Keeps this gradient apart from those of other pictures on a web page.
  const id = useId();
  // Leaves out `fill`, which differs: the eraser is faintly filled, the other outlines are not.
  const pen = { stroke: 'white', strokeWidth: 2.2, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;
  // The sheet's outline stays open at the lower right, from 34 20 to 24 38, to make room for the
  // eraser.
  return (
    <Svg width={size} height={size} viewBox="0 0 55 55" aria-hidden>
      <Defs>
        <Gradient id={id} from="#8796AD" to="#5F6F88" x2={0} y2={55} />
      </Defs>
      <Circle cx={27.5} cy={29} r={25} fill="#44526A" fillOpacity={0.15} />
      <Circle cx={27.5} cy={27} r={25} fill={`url(#${id})`} />
      <Path
        d="M24 38h-5.5a2.5 2.5 0 0 1-2.5-2.5v-18a2.5 2.5 0 0 1 2.5-2.5h13a2.5 2.5 0 0 1 2.5 2.5V20"
        {...pen}
        fill="none"
      />
      <Path d="M20.5 20.5h8M20.5 26h4" {...pen} fill="none" />
      <Path d="M27 33.2l7.8-7.8 5.8 5.8-6.8 6.8h-2z" {...pen} fill="white" fillOpacity={0.25} />
      <Path d="M30.2 38H41" {...pen} fill="none" />
    </Svg>
  );
}
