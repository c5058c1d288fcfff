import { Colors } from '@/Theme/Themes';
import { Icon } from './Icon';

type Props = { checked: boolean; size?: number };

/** The round mark of something that can be chosen, filled once it is. */
export function CheckMark({ checked, size = 20 }: Props) {
  return (
    <Icon
      name={checked ? 'tickDisc' : 'circle'}
      size={size}
      color={checked ? Colors.primary : Colors.steel}
    />
  );
}
