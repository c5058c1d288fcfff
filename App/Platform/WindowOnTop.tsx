import type { ComponentType } from 'react';

/** Phones see to it themselves that the window on top has the keyboard. */
export const WindowOnTop: ComponentType<{ open: boolean }> = () => null;
