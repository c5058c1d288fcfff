import type { PropsWithChildren, ReactNode } from 'react';
import { KeyboardAvoidingView, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Colors, Metrics, Shades } from '@/Theme/Themes';

type Props = PropsWithChildren<{
  title?: string;
  width?: number;
  /** Stands in a row above the content. */
  header: ReactNode;
  /** For a content that is higher than what the keyboard leaves of the screen. */
  needKeyboardAware?: boolean;
  /** How much further such a content can be scrolled up. */
  extraKeyboardScrollHeight?: number;
  onPressBeside?: () => void;
}>;

/** The card of a dialog, in the middle of what the keyboard leaves of the screen. */
export function DialogCard(props: Props) {
  const { title, width = 225, header, needKeyboardAware, onPressBeside, children } = props;
  const card = (
    <View aria-label={title} style={[styles.card, !needKeyboardAware && styles.whole, { width }]}>
      <View style={styles.header}>{header}</View>
      {children}
    </View>
  );
  return (
    <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
      <Pressable accessible={false} focusable={false} onPress={onPressBeside} style={styles.area}>
        {needKeyboardAware ? (
          <ScrollView
            keyboardShouldPersistTaps="always"
            showsVerticalScrollIndicator={false}
            style={styles.scroll}
            contentContainerStyle={[styles.scrolled, { paddingBottom: props.extraKeyboardScrollHeight }]}
          >
            {card}
          </ScrollView>
        ) : (
          card
        )}
      </Pressable>
    </KeyboardAvoidingView>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, backgroundColor: Shades.dimmed },
  area: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  scroll: { width: '100%' },
  scrolled: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingTop: 20 },
  card: { maxWidth: '95%', borderRadius: 5, overflow: 'hidden', backgroundColor: Colors.background },
  // A content that scrolls by itself ends above the keyboard.
  whole: { maxHeight: '100%' },
  header: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.steel,
  },
});
