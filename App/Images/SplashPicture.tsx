/*
 * Paints two bundles of threads, each stroked with its own gradient; the front bundle comes second
 * and so lies on top.
 */
import { useId } from 'react';
import { Defs, Path, Svg } from 'react-native-svg';
import { Gradient } from './Gradient';
import { threads } from './threads';

type Props = { width: number };

/** Threads that run along the bottom of the first screen. */
export function SplashPicture({ width }: Props) {
  // The id keeps the gradients of several pictures apart; the suffixes back and front separate the
  // two in this one, and must match in the url references.
  const id = useId();
  // At width 393 the height is about 139.9, close to the viewBox.
  return (
    <Svg width={width} height={width / 2.8089} viewBox="0 0 393 140" aria-hidden>
      <Defs>
        <Gradient id={`${id}back`} from="#BFE0FF" to="#AEEBE2" x2={393} y2={0} />
        <Gradient id={`${id}front`} from="#2C8DFF" to="#16B5A4" x2={393} y2={0} />
      </Defs>
      <Path
        d={threads([-10, 40, 110, -20, 230, 130, 403, 30], [-10, 130, 140, 60, 260, 150, 403, 110], 26)}
        fill="none"
        stroke={`url(#${id}back)`}
        strokeWidth={1.4}
      />
      <Path
        d={threads([-10, 110, 120, 150, 250, 20, 403, 80], [-10, 150, 140, 190, 270, 90, 403, 150], 22)}
        fill="none"
        stroke={`url(#${id}front)`}
        strokeWidth={1.4}
      />
    </Svg>
  );
}
