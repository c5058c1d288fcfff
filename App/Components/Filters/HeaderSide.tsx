import type { ReactElement } from 'react';
import type { IconName } from '@/Images/icons';
import { Colors } from '@/Theme/Themes';
import { IconButton } from '../IconButton';

/** The name of an icon to press, or an element that does its own. */
export type Side = IconName | '' | ReactElement | null | false;

type Props = { element: Side; onPress?: () => void; color?: string };

/** What a screen puts beside the filter in its title row. */
export function HeaderSide({ element, onPress, color = Colors.primary }: Props) {
  if (typeof element !== 'string') return element;
  return element && <IconButton name={element} size={30} color={color} onPress={onPress} />;
}
