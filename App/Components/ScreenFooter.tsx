import {
  Children,
  Fragment,
  isValidElement,
  type PropsWithChildren,
  type ReactElement,
  type ReactNode,
} from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Press } from '@/Store/press';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { SharedWidth } from './Button';
import { useOffers } from './useOffers';

/**
 * The buttons one by one, also those that a component hands over as a list or in a fragment. One that is left out takes
 * no room.
 */
const buttonsIn = (children: ReactNode): ReactNode[] =>
  Children.toArray(children).flatMap((child) =>
    isValidElement<PropsWithChildren>(child) && child.type === Fragment
      ? buttonsIn(child.props.children)
      : child,
  );

type Shown = { onPress?: Press; title?: string; others?: boolean };

type Props = {
  children: ReactNode;
  /** What they are about, to be read from an arm's length: "已扫 5 匹". */
  count?: string;
};

/** The buttons at the foot of a screen share its width, clear of the system's own bar. */
export function ScreenFooter({ children, count }: Props) {
  const { bottom } = useSafeAreaInsets();
  const offers = useOffers();
  const buttons = buttonsIn(children).filter(
    (button) => isValidElement<Shown>(button) && offers(button.props.onPress),
  ) as ReactElement<Shown>[];
  /** What leads on is the last one. */
  const others = buttons.findLast(({ props }) => props.others)?.props.title;
  if (!buttons.length && !count) return null;
  return (
    <View style={[styles.bar, { paddingBottom: 10 + bottom }]}>
      {!!count && <Text style={styles.count}>{count}</Text>}
      {!!others && <Text style={styles.others}>等待有权限的同事{others}</Text>}
      <View style={styles.buttons}>
        <SharedWidth value>
          {buttons.map((button, index) => (
            <View key={index} style={styles.button}>
              {button}
            </View>
          ))}
        </SharedWidth>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    gap: 8,
    padding: 10,
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  count: { fontSize: 20, fontWeight: 'bold', textAlign: 'center', color: Colors.content },
  others: { ...Texts.note, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1 },
});
