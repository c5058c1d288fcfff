import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  Keyboard,
  Platform,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { initialWindowMetrics } from 'react-native-safe-area-context';
import { Colors } from '@/Theme/Themes';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';

/** How the screen opens and closes the sheet that it has mounted. */
export type Sheet = {
  /** What follows `onShown` is handed to the sheet's `onShow`. */
  show: (onShown?: () => void, ...given: any[]) => void;
  hide: (onHidden?: () => void) => void;
};

type Props = {
  ref?: Ref<Sheet>;
  title?: string;
  /** An empty text leaves the button out. */
  leftButton?: string;
  rightButton?: string;
  renderRightButton?: () => ReactNode;
  /** Called once the sheet has closed; a touch beside the sheet counts as the left button. */
  onPressLeft?: () => void;
  onPressRight?: () => void;
  onShow?: (...given: any[]) => void;
  onHide?: () => void;
  withoutTitle?: boolean;
  fullScreen?: boolean;
  /** The gap above a sheet that fills the rest of the screen. */
  topDistance?: number;
  /** As high as the content. */
  autoHeight?: boolean;
  contentHeight?: number;
  modalBackground?: string;
  /** Without the white background. */
  containerTranslate?: boolean;
  /** Drawn under the sheet. */
  extraView?: ReactNode;
  children?: ReactNode;
};

const { top, bottom } = initialWindowMetrics?.insets ?? { top: 0, bottom: 0 };

const easeOut = Easing.out((time) => Easing.cubic(time));

/** A sheet that slides up from the bottom. The back key leaves it open, so that nothing chosen in it is lost. */
export function BottomSheetModal(props: Props) {
  const { fullScreen = false, topDistance = 100, contentHeight, autoHeight, withoutTitle = false } = props;
  const screen = useWindowDimensions();
  const [visible, setVisible] = useState(false);
  const [offset] = useState(() => new Animated.Value(screen.height));
  const height = useRef(screen.height);
  const onShown = useRef<() => void>(undefined);
  const leaving = useRef(false);

  const slide = (toValue: number, onEnd?: () => void) =>
    Animated.timing(offset, {
      toValue,
      duration: 191,
      easing: easeOut,
      useNativeDriver: Platform.OS !== 'web',
    }).start(({ finished }) => finished && onEnd?.());

  useEffect(() => {
    if (visible) slide(0, () => onShown.current?.());
  }, [visible]);

  const show: Sheet['show'] = (then, ...given) => {
    Keyboard.dismiss();
    props.onShow?.(...given);
    onShown.current = then;
    leaving.current = false;
    setVisible(true);
  };

  const hide: Sheet['hide'] = (then) =>
    slide(height.current, () => {
      setVisible(false);
      then?.();
      props.onHide?.();
    });

  useImperativeHandle(props.ref, () => ({ show, hide }));

  const leave = (then?: () => void) => {
    if (leaving.current) return;
    leaving.current = true;
    hide(then);
  };
  const pressLeft = () => leave(props.onPressLeft);

  const place = fullScreen
    ? { flex: 1, paddingTop: top }
    : contentHeight
      ? { height: contentHeight }
      : topDistance && !autoHeight
        ? { height: screen.height - topDistance }
        : undefined;

  return (
    <Modal visible={visible} supportedOrientations={['portrait', 'landscape']}>
      <View
        style={[
          styles.backdrop,
          { backgroundColor: props.modalBackground ?? (fullScreen ? 'white' : 'rgba(0, 0, 0, 0.2)') },
        ]}
      >
        {!fullScreen && (
          <Pressable
            // The left button says the same; only a sheet without it needs this one named.
            accessible={withoutTitle}
            focusable={false}
            aria-label={withoutTitle ? '关闭' : undefined}
            onPress={pressLeft}
            style={StyleSheet.absoluteFill}
          />
        )}
        <Animated.View
          onLayout={({ nativeEvent }) => {
            height.current = nativeEvent.layout.height;
          }}
          style={[
            styles.sheet,
            !fullScreen && styles.rounded,
            !props.containerTranslate && styles.white,
            place,
            { transform: [{ translateY: offset }] },
          ]}
        >
          {!withoutTitle && (
            <View style={styles.header}>
              <HeaderButton text={props.leftButton ?? '取消'} onPress={pressLeft} />
              <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
                {props.title}
              </Text>
              {props.renderRightButton?.() ?? (
                <HeaderButton text={props.rightButton ?? '确定'} onPress={() => leave(props.onPressRight)} />
              )}
            </View>
          )}
          {props.children}
        </Animated.View>
        {props.extraView}
      </View>
    </Modal>
  );
}

function HeaderButton({ text, onPress }: { text: string; onPress: () => void }) {
  if (!text) return <View style={styles.button} />;
  return (
    <Touchable onPress={onPress} style={styles.button}>
      <Text style={styles.buttonText}>{text}</Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end' },
  sheet: { overflow: 'hidden', paddingBottom: bottom },
  rounded: { borderTopLeftRadius: 16, borderTopRightRadius: 16 },
  white: { backgroundColor: Colors.snow },
  header: { height: 60, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontSize: 20, fontWeight: 'bold', color: '#12161F', textAlign: 'center' },
  button: { minWidth: 72, height: 60, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
  buttonText: { fontSize: 16, fontWeight: 'bold', color: '#3A74FE' },
});
