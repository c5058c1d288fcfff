import { Path, Svg } from 'react-native-svg';
import { type IconName, outlines, solids } from '@/Images/icons';
import Colors from '@/Theme/Colors';

type Props = { name: IconName; size?: number; color?: string };

export function Icon({ name, size = 24, color = Colors.charcoal }: Props) {
  // A pen that grows slower than the icon keeps small icons readable and large ones light.
  const pen = (1.2 + size / 60) * (24 / size);
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden>
      {name in solids ? (
        <Path d={solids[name as keyof typeof solids]} fill={color} fillRule="evenodd" />
      ) : (
        <Path
          d={outlines[name as keyof typeof outlines]}
          fill="none"
          stroke={color}
          strokeWidth={pen}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      )}
    </Svg>
  );
}
