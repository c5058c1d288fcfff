import { Shades } from '@/Theme/Themes';
import { IconButton } from '../IconButton';

type Props = { onPress: () => void };

/** Takes a field's choice away without opening its picker. */
export function ClearButton({ onPress }: Props) {
  return <IconButton name="closeDisc" size={20} color={Shades.chevron} onPress={onPress} />;
}
