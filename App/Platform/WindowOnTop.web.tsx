import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';

const open: HTMLElement[] = [];
const top = () => open.at(-1) ?? document.getElementById('root')!;

/**
 * The first thing in a window: only the one on top can have the focus. A window that leaves, or is covered, would take it
 * from the field that opens next, and a code scanned into that would be lost.
 */
export function WindowOnTop({ open: isOpen }: { open: boolean }) {
  const mark = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    if (!isOpen) return;
    const window = (mark.current as unknown as HTMLElement).closest<HTMLElement>('body > *')!;
    // The window would give the focus back in the end, wherever it is by then.
    (document.activeElement as HTMLElement | null)?.blur();
    top().inert = true;
    window.inert = false;
    open.push(window);
    return () => {
      window.inert = true;
      open.splice(open.indexOf(window), 1);
      top().inert = false;
    };
  }, [isOpen]);
  return <View ref={mark} />;
}
