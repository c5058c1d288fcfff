import {
  Children,
  type ComponentRef,
  isValidElement,
  type ReactNode,
  useEffect,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

type Props = {
  /** The page to show. */
  index: number;
  onChange: (index: number) => void;
  scrollEnabled?: boolean;
  /** One element for each page. One with a key stays shown when others come or go before it. */
  children: ReactNode;
};

/** Pages side by side, turned by a swipe or by `index`. */
export function Pager({ index, onChange, scrollEnabled, children }: Props) {
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const [width, setWidth] = useState(0);
  /** The page that is shown, or that the pager is on its way to. */
  const page = useRef(0);
  const turning = useRef(false);

  const turnTo = (next: number, animated: boolean) => {
    page.current = next;
    turning.current = animated;
    scroller.current?.scrollTo({ x: next * width, animated });
  };

  useEffect(() => turnTo(index, false), [width]);
  const child = Children.toArray(children)[index];
  const key = isValidElement(child) ? child.key : undefined;
  const shown = useRef(key);
  useLayoutEffect(() => {
    if (index !== page.current) turnTo(index, key !== shown.current);
    shown.current = key;
  }, [index, key]);

  const follow = (x: number) => {
    const next = Math.round(x / width);
    // Pages passed on the way to the one asked for are not chosen.
    if (turning.current) turning.current = Math.abs(x - page.current * width) > 1;
    else if (next !== page.current) {
      page.current = next;
      onChange(next);
    }
  };

  return (
    <ScrollView
      ref={scroller}
      horizontal
      pagingEnabled
      scrollEnabled={scrollEnabled}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      onScrollBeginDrag={() => {
        turning.current = false;
      }}
      onScroll={({ nativeEvent }) => width && follow(nativeEvent.contentOffset.x)}
      style={styles.pager}
      contentContainerStyle={styles.pages}
    >
      {Children.map(children, (child) => (
        <View style={{ width, height: '100%' }}>{child}</View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({ pager: { flex: 1 }, pages: { height: '100%' } });
