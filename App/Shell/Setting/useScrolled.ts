import { useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** How far the page must be able to scroll, so that its title can appear whole. */
const ENOUGH = 118;

/** How far a page is scrolled, from 0 to 1, and what must be added below a page that can scroll only a little. */
export function useScrolled() {
  const [opacity, setOpacity] = useState(0);
  const [dymicHeight, setDymicHeight] = useState(0);
  const [heights, setHeights] = useState({ view: 0, content: 0 });

  const measure = (changed: Partial<typeof heights>) => {
    const view = Math.max(heights.view, changed.view ?? 0);
    const content = Math.max(heights.content, changed.content ?? 0);
    setHeights({ view, content });
    const overflow = content - view;
    if (view && overflow > 0 && overflow < ENOUGH) setDymicHeight(ENOUGH - overflow);
  };

  return {
    opacity,
    dymicHeight,
    scroll: {
      scrollEventThrottle: 16,
      onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
        const overflow = nativeEvent.contentSize.height - nativeEvent.layoutMeasurement.height;
        if (overflow > 0) setOpacity(Math.min(1, Math.max(0, nativeEvent.contentOffset.y / overflow)));
      },
      onLayout: ({ nativeEvent }: LayoutChangeEvent) => measure({ view: nativeEvent.layout.height }),
    },
    onContentLayout: ({ nativeEvent }: LayoutChangeEvent) => measure({ content: nativeEvent.layout.height }),
  };
}
