import { type ComponentProps, type ComponentRef, useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { isAndroid } from '@/Platform/platform';

/** What a form scrolls in: its focused field stays above the keyboard, and a button answers the first touch. */
export function KeyboardScrollView(props: ComponentProps<typeof ScrollView>) {
  const area = useRef<ComponentRef<typeof View>>(null);
  const [covered, setCovered] = useState(0);

  useEffect(() => {
    // iPhones see to it themselves; Android does once the area ends where the keyboard begins.
    if (!isAndroid) return;
    const listeners = [
      Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
        area.current?.measureInWindow((_x, y, _width, height) =>
          setCovered(Math.max(0, y + height - endCoordinates.screenY)),
        ),
      ),
      Keyboard.addListener('keyboardDidHide', () => setCovered(0)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);

  return (
    <View ref={area} style={[styles.area, { paddingBottom: covered }]}>
      <ScrollView automaticallyAdjustKeyboardInsets keyboardShouldPersistTaps="handled" {...props} />
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
