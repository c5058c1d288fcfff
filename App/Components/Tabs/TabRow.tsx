import { type ComponentRef, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { Tab } from './Tab';

export type TabRowControl = {
  /** 0 while none is active. */
  getActiveIndex: () => number;
  /** Brings a button to the left edge. */
  scrollToTabIndex: (index: number) => void;
  /** Brings the active one back into sight. */
  reveal: () => void;
};

type Props<Button> = {
  ref?: Ref<TabRowControl>;
  buttons: readonly Button[];
  isActive: (button: Button) => boolean;
  onPress: (button: Button) => void;
  activeStyle?: StyleProp<ViewStyle>;
  /** The titles share the width of the phone, if there is some left. */
  shared?: boolean;
};

/** Titles side by side that scroll when they are wider than the phone. */
export function TabRow<Button extends { title: string }>(props: Props<Button>) {
  const { buttons, isActive, onPress, activeStyle, shared } = props;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const rowWidth = useRef(0);
  const widths = useRef<number[]>([]);
  const startOf = (index: number) =>
    index < buttons.length ? widths.current.slice(0, index).reduce((sum, width) => sum + width, 0) : 0;

  const active = buttons.findIndex(isActive);
  // The screen may have chosen one that is out of sight.
  const reveal = (animated = true) => {
    const beside = (rowWidth.current - widths.current[active]!) / 2;
    if (beside) scroller.current?.scrollTo({ x: startOf(active) - beside, animated });
  };
  useEffect(() => reveal(), [active]);
  useImperativeHandle(props.ref, () => ({
    getActiveIndex: () => Math.max(0, buttons.findIndex(isActive)),
    scrollToTabIndex: (index) => scroller.current?.scrollTo({ x: startOf(index) }),
    reveal: () => reveal(),
  }));
  /** The chosen tab is in sight from the start, too, once the widths of all are known. */
  const isDrawn = useRef(false);
  const draw = () => {
    const known = widths.current.filter(Boolean).length;
    if (isDrawn.current || !rowWidth.current || known < buttons.length) return;
    isDrawn.current = true;
    reveal(false);
  };

  /** Three tabs may just fill a phone: nobody would look for a fourth. */
  const [hasMore, setMore] = useState(false);
  const place = useRef({ left: 0, width: 0 });
  const look = (now: Partial<typeof place.current>) => {
    place.current = { ...place.current, ...now };
    const { left, width } = place.current;
    setMore(rowWidth.current > 0 && width - left - rowWidth.current > 10);
  };

  const row = (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onLayout={({ nativeEvent }) => {
        rowWidth.current = nativeEvent.layout.width;
        look({});
        draw();
      }}
      onContentSizeChange={(width) => look({ width })}
      onScroll={({ nativeEvent }) => look({ left: nativeEvent.contentOffset.x })}
      scrollEventThrottle={100}
      style={styles.row}
      contentContainerStyle={shared && styles.shared}
    >
      <View role="tablist" style={[styles.buttons, shared && styles.shared]}>
        {buttons.map((button, index) => (
          <View
            key={index}
            style={shared && styles.shared}
            onLayout={({ nativeEvent }) => {
              widths.current[index] = nativeEvent.layout.width;
              draw();
            }}
          >
            <Tab
              title={button.title}
              active={isActive(button)}
              onPress={() => onPress(button)}
              buttonStyle={styles.button}
              buttonActiveStyle={activeStyle}
            />
          </View>
        ))}
      </View>
    </ScrollView>
  );
  return (
    <View>
      {row}
      {hasMore && (
        <View style={styles.more}>
          <Icon name="forward" size={14} color={Colors.label} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, height: 45, backgroundColor: Colors.snow },
  more: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: 18,
    justifyContent: 'center',
    alignItems: 'center',
    backgroundColor: Colors.snow,
    pointerEvents: 'none',
  },
  buttons: { flexDirection: 'row' },
  shared: { flexGrow: 1 },
  button: { paddingHorizontal: 20 },
});
