import { Path, Svg } from 'react-native-svg';
import { type IconName, icons, solids } from '@/Images/icons';
import Colors from '@/Theme/Colors';

// Browsers make drawings smaller to spare room for texts, as phones don't.
const unshrunk = { flexShrink: 0 };

type Props = { name: IconName; size?: number; color?: string };

export function Icon({ name, size = 24, color = Colors.charcoal }: Props) {
  // A pen that grows slower than the icon keeps small icons readable and large ones light.
  const pen = (1.2 + size / 60) * (24 / size);
  const [, drawing] = icons[name];
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" aria-hidden style={unshrunk}>
      {name in solids ? (
        <Path d={drawing} fill={color} fillRule="evenodd" />
      ) : (
        <Path
          d={drawing}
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
