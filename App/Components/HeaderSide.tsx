import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import type { IconName } from '@/Images/icons';
import { Colors } from '@/Theme/Themes';
import { IconButton } from './IconButton';

/** The name of an icon to press, or an element that does its own. */
export type Side = IconName | '' | ReactElement | null | false;

type Props = {
  element?: Side;
  onPress?: () => void;
  /** At the left end, where the way out stands. */
  left?: boolean;
  color?: string;
};

/** What a screen puts at one end of its header, which keeps 15 free there. */
export function HeaderSide({ element, onPress, left = false, color = Colors.primary }: Props) {
  if (typeof element !== 'string') return element;
  return (
    element && (
      <IconButton
        name={element}
        size={left ? 35 : 30}
        color={color}
        onPress={onPress}
        style={[styles.corner, left ? styles.left : styles.right]}
      />
    )
  );
}

const styles = StyleSheet.create({
  // A thumb in a glove finds the whole corner, while the icon's lines end where the content does.
  corner: { width: 44, height: 44 },
  left: { marginLeft: -15, marginRight: -10 },
  right: { marginRight: -15 },
});
