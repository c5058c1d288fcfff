import { useState } from 'react';

/** Whether a window is open: as its screen says, and closed by itself where the screen doesn't look after that. */
export function useVisible(visible: boolean, onClose?: () => void) {
  const [{ said, open }, setState] = useState({ said: visible, open: visible });
  if (visible !== said) setState({ said: visible, open: visible });
  return { open, close: onClose ?? (() => setState({ said, open: false })) };
}
