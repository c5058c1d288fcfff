import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Keyboard, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { ColorSet, Shades } from '@/Theme/Themes';
import { useScreenInsets } from '../ScreenInsets';
import { Touchable } from '../Touchable';
import { SlidingSheet } from './SlidingSheet';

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

/** A sheet that slides up from the bottom. The back key does what a touch beside the sheet does. */
export function BottomSheetModal(props: Props) {
  const { fullScreen = false, topDistance = 100, contentHeight, autoHeight, withoutTitle = false } = props;
  const screen = useWindowDimensions();
  const { top, bottom } = useScreenInsets();
  const [visible, setVisible] = useState(false);
  const then = useRef<() => void>(undefined);
  const pressed = useRef<() => void>(undefined);

  const show: Sheet['show'] = (onShown, ...given) => {
    Keyboard.dismiss();
    props.onShow?.(...given);
    then.current = onShown;
    setVisible(true);
  };

  const hide: Sheet['hide'] = (onHidden) => {
    then.current = onHidden;
    pressed.current = undefined;
    setVisible(false);
  };

  useImperativeHandle(props.ref, () => ({ show, hide }));

  const leave = (onPress?: () => void) => {
    // The first press counts.
    if (!visible) return;
    hide();
    pressed.current = onPress;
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
    <SlidingSheet
      visible={visible}
      onPressBeside={fullScreen ? undefined : pressLeft}
      onBack={fullScreen ? undefined : pressLeft}
      besideLabel={withoutTitle ? '关闭' : undefined}
      onShown={() => then.current?.()}
      onHidden={() => {
        then.current?.();
        props.onHide?.();
        pressed.current?.();
      }}
      backdrop={props.modalBackground ?? (fullScreen ? 'white' : Shades.shade)}
      style={[
        { paddingBottom: bottom },
        fullScreen && styles.square,
        props.containerTranslate && styles.bare,
        place,
      ]}
      below={props.extraView}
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
    </SlidingSheet>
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
  square: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  bare: { backgroundColor: 'transparent' },
  header: { height: 60, flexDirection: 'row', alignItems: 'center' },
  title: { flex: 1, fontSize: 20, fontWeight: 'bold', color: ColorSet.title, textAlign: 'center' },
  button: { minWidth: 72, height: 60, paddingHorizontal: 16, alignItems: 'center', justifyContent: 'center' },
  buttonText: { fontSize: 16, fontWeight: 'bold', color: Shades.sheetButton },
});
