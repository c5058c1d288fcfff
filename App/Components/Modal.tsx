import type { ComponentProps } from 'react';
import { Modal as Window } from 'react-native';
import { WindowOnTop } from '@/Platform/WindowOnTop';
import { Notices } from './Notices/Notices';

type Props = Omit<ComponentProps<typeof Window>, 'onRequestClose'> & {
  /** The back key; a modal without it can't be left that way. */
  onClose?: () => void;
};

/** A window above the app. Toasts and dialogs that are raised while it is open show in it. */
export function Modal({ onClose, children, ...others }: Props) {
  return (
    <Window
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      {...others}
      onRequestClose={onClose}
    >
      <WindowOnTop open={others.visible ?? true} />
      {children}
      <Notices inModal />
    </Window>
  );
}
