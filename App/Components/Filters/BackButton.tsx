import { HeaderSide, type Side } from '../HeaderSide';
import { IconButton } from '../IconButton';

export type BackButtonProps = {
  /** Stands in the place of the way back. */
  leftElement?: Side;
  /** Whether there is a way back. */
  leftIcon?: boolean;
  leftIconColor?: string;
  onLeftIconClick?: () => void;
};

/** The left end of a header with a filter. */
export function BackButton({
  leftElement,
  leftIcon = true,
  leftIconColor,
  onLeftIconClick,
}: BackButtonProps) {
  if (leftElement)
    return <HeaderSide element={leftElement} color={leftIconColor} onPress={onLeftIconClick} />;
  return leftIcon && <IconButton name="back" size={20} color="#108EE9" onPress={onLeftIconClick} />;
}
