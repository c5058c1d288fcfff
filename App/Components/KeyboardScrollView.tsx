import {
  type ComponentProps,
  type ComponentRef,
  createContext,
  type ReactNode,
  useCallback,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { Keyboard, ScrollView, View } from 'react-native';
import { isAndroid } from '@/Platform/platform';
import { fill } from '@/Theme/fill';
import { noop } from '@/Utilities/noop';

type Props = ComponentProps<typeof ScrollView> & {
  /** Doesn't scroll along, and stands on the keyboard while one types. */
  foot?: ReactNode;
};

/** Scrolls what a form draws into sight, such as the field that was refused. */
export const Sight = createContext<(part: ComponentRef<typeof View> | null) => void>(noop);

/** What a form scrolls in: its focused field stays above the keyboard, and a button answers the first touch. */
export function KeyboardScrollView({ foot, ref, children, ...props }: Props) {
  const area = useRef<ComponentRef<typeof View>>(null);
  const scroll = useRef<ComponentRef<typeof ScrollView>>(null);
  useImperativeHandle(ref, () => scroll.current!);
  const bringIntoSight = useCallback((part: ComponentRef<typeof View> | null) => {
    const content = scroll.current?.getInnerViewRef();
    if (!part || !content) return;
    part.measureLayout(content as ComponentRef<typeof View>, (_x, y) =>
      scroll.current?.scrollTo({ y: Math.max(0, y - above) }),
    );
  }, []);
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
    <View ref={area} style={[fill, { paddingBottom: covered }]}>
      <ScrollView
        automaticallyAdjustKeyboardInsets={!hasFoot}
        keyboardShouldPersistTaps="handled"
        {...props}
        ref={scroll}
      >
        <Sight value={bringIntoSight}>{children}</Sight>
      </ScrollView>
      {foot}
    </View>
  );
}

/** So much of what stands before it is seen, too. */
const above = 60;
