import { type ReactNode, useEffect, useState } from 'react';
import {
  Animated,
  Easing,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { isAndroid, isBrowser } from '@/Platform/platform';
import { Colors } from '@/Theme/Themes';
import { useNewest } from '@/Utilities/useNewest';
import { Modal } from '../Modal';
import { useScreenInsets } from '../ScreenInsets';

type Props = {
  visible: boolean;
  /** A touch beside the sheet. */
  onPressBeside?: () => void;
  /** Names that touch for screen readers, where no button in the sheet does the same. */
  besideLabel?: string;
  /** The back key; without it the sheet stays. */
  onBack?: () => void;
  onShown?: () => void;
  /** The sheet has left the screen. */
  onHidden?: () => void;
  backdrop?: string;
  style?: StyleProp<ViewStyle>;
  /** Drawn under the sheet. */
  below?: ReactNode;
  children: ReactNode;
};

const easeOut = Easing.out((time) => Easing.cubic(time));

/** What slides up from the bottom over the dimmed screen, and down again before it goes. */
export function SlidingSheet(props: Props) {
  const { visible, besideLabel, backdrop = Colors.windowTint } = props;
  const screen = useWindowDimensions();
  const { bottom } = useScreenInsets();
  const [height, setHeight] = useState(screen.height);
  const [risen] = useState(() => new Animated.Value(0));
  /** Unknown until it is shown first. */
  const [present, setPresent] = useState<boolean | undefined>(visible || undefined);
  if (visible && !present) setPresent(true);

  const arrive = useNewest(() => {
    if (visible) props.onShown?.();
    else setPresent(false);
  });
  useEffect(() => {
    if (!present) return;
    Animated.timing(risen, {
      toValue: visible ? 1 : 0,
      duration: 191,
      easing: easeOut,
      useNativeDriver: !isBrowser,
    }).start(({ finished }) => finished && arrive());
  }, [visible]);
  useEffect(() => {
    if (present === false) props.onHidden?.();
  }, [present]);

  const translateY = risen.interpolate({ inputRange: [0, 1], outputRange: [height, 0] });
  return (
    <Modal
      visible={!!present}
      isLeaving={!visible}
      onClose={props.onBack}
      // The screen dims as the sheet rises. iOS opens nothing else while a modal fades by itself.
      animationType="none"
      supportedOrientations={['portrait', 'landscape']}
    >
      <View style={styles.screen}>
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor: backdrop, opacity: risen }]} />
        {props.onPressBeside && (
          <Pressable
            accessible={!!besideLabel}
            focusable={false}
            aria-label={besideLabel}
            onPress={props.onPressBeside}
            style={StyleSheet.absoluteFill}
          />
        )}
        <Animated.View
          onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          style={[
            styles.sheet,
            // Or Android's own buttons would lie over the lowest row.
            isAndroid && { paddingBottom: bottom },
            props.style,
            { transform: [{ translateY }] },
          ]}
        >
          {props.children}
        </Animated.View>
        {props.below}
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  sheet: {
    maxHeight: '100%',
    overflow: 'hidden',
    borderTopLeftRadius: 16,
    borderTopRightRadius: 16,
    backgroundColor: Colors.snow,
  },
});
