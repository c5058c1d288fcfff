import { type ComponentRef, type Ref, useImperativeHandle, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Tab } from './Tab';

export type TabRowControl = {
  /** 0 while none is active. */
  getActiveIndex: () => number;
  /** Brings a button to the left edge. */
  scrollToTabIndex: (index: number) => void;
};

type Props<Button> = {
  ref?: Ref<TabRowControl>;
  buttons: readonly Button[];
  isActive: (button: Button) => boolean;
  onPress: (button: Button) => void;
  activeStyle?: StyleProp<ViewStyle>;
};

/** Titles side by side that scroll when they are wider than the phone. */
export function TabRow<Button extends { title: string }>(props: Props<Button>) {
  const { buttons, isActive, onPress, activeStyle } = props;
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null);
  const widths = useRef<number[]>([]);

  useImperativeHandle(props.ref, () => ({
    getActiveIndex: () => Math.max(0, buttons.findIndex(isActive)),
    scrollToTabIndex(index) {
      const before = index < buttons.length ? widths.current.slice(0, index) : [];
      scroller.current?.scrollTo({ x: before.reduce((sum, width) => sum + width, 0) });
    },
  }));

  return (
    <ScrollView
      ref={scroller}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.row}
    >
      <View role="tablist" style={styles.buttons}>
        {buttons.map((button, index) => (
          <View
            key={index}
            onLayout={({ nativeEvent }) => {
              widths.current[index] = nativeEvent.layout.width;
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
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, height: 45, backgroundColor: Colors.snow },
  buttons: { flexDirection: 'row' },
  button: { paddingHorizontal: 20 },
});
