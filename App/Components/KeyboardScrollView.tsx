import { type ComponentProps, type ComponentRef, type ReactNode, useEffect, useRef, useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { isAndroid } from '@/Platform/platform';

type Props = ComponentProps<typeof ScrollView> & {
  /** Doesn't scroll along, and stands on the keyboard while one types. */
  foot?: ReactNode;
};

/** What a form scrolls in: its focused field stays above the keyboard, and a button answers the first touch. */
export function KeyboardScrollView({ foot, ...props }: Props) {
  const area = useRef<ComponentRef<typeof View>>(null);
  const [covered, setCovered] = useState(0);
  const hasFoot = !!foot;

  useEffect(() => {
    // iPhones see to what scrolls themselves; Android does once the area ends where the keyboard begins.
    if (!isAndroid && !hasFoot) return;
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
  }, [hasFoot]);

  return (
    <View ref={area} style={[styles.area, { paddingBottom: covered }]}>
      <ScrollView
        automaticallyAdjustKeyboardInsets={!hasFoot}
        keyboardShouldPersistTaps="handled"
        {...props}
      />
      {foot}
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
