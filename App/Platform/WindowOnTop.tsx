/** Phones see to it themselves that the window on top has the keyboard. */
export const WindowOnTop = (_: { open: boolean }) => null;
