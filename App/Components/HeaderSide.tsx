import type { ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { IconName } from '@/Images/icons';
import { Colors } from '@/Theme/Themes';
import { IconButton } from './IconButton';

/** The name of an icon to press, or an element that does its own. */
export type Side = IconName | '' | ReactElement | null | false;

type Props = {
  element?: Side;
  onPress?: () => void;
  size?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/** What a screen puts at one end of its header. */
export function HeaderSide({ element, size = 30, color = Colors.primary, ...button }: Props) {
  if (typeof element !== 'string') return element;
  return element ? <IconButton name={element} size={size} color={color} {...button} /> : null;
}
