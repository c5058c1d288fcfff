import { Children, Fragment, isValidElement, type PropsWithChildren, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Colors, Metrics } from '@/Theme/Themes';

/** Each by itself, also those that a component hands over as a list or in a fragment. One that is left out takes no room. */
const buttonsIn = (children: ReactNode): ReactNode[] =>
  Children.toArray(children).flatMap((child) =>
    isValidElement<PropsWithChildren>(child) && child.type === Fragment
      ? buttonsIn(child.props.children)
      : child,
  );

/** The buttons at the foot of a screen share its width, clear of the system's own bar. */
export function ScreenFooter({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: 10 + bottom }]}>
      {buttonsIn(children).map((button, index) => (
        <View key={index} style={styles.button}>
          {button}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 10,
    padding: 10,
    backgroundColor: Colors.snow,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  button: { flex: 1 },
});
