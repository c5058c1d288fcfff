/*
 * Paints a white cart on a round gradient ground with a faint shadow.
 */
import { useId } from 'react';
import { Circle, Defs, Path, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';

/** The floating cart button, 55 × 55. */
export function CartPicture() {
  // Svg ids count for a whole web page, so a fixed one could clash with another picture's
  // gradient.
  const id = useId();
  // The shadow has the disc's radius but lies 2 lower, so just a crescent shows below.
  return (
    <Svg width={55} height={55} viewBox="0 0 55 55" aria-hidden>
      <Defs>
        <Gradient id={id} from="#45A5FA" to="#1F7BEA" x2={0} y2={55} />
      </Defs>
      <Circle cx={27.5} cy={29} r={25} fill="#1F5FB5" fillOpacity={0.15} />
      <Circle cx={27.5} cy={27} r={25} fill={`url(#${id})`} />
      <Path
        d="M14.5 17h3.7l3.3 15.5h15l3-11H19.5"
        fill="none"
        stroke="white"
        strokeWidth={2.4}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
      <Circle cx={23.5} cy={37.5} r={2.2} fill="white" />
      <Circle cx={34.5} cy={37.5} r={2.2} fill="white" />
    </Svg>
  );
}
