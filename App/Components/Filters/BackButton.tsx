import { HeaderSide, type Side } from '../HeaderSide';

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
  const element = leftElement || (leftIcon && 'ios-arrow-back-outline');
  return <HeaderSide left element={element} color={leftIconColor} onPress={onLeftIconClick} />;
}
