import { type PropsWithChildren, useRef } from 'react';
import { KeyboardAvoidingView, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';

type CardProps = PropsWithChildren<{
  title?: string;
  /** Empty means "保存"; a blank hides the text of the control. */
  saveText?: string;
  width?: number;
  /** For a content that is higher than what the keyboard leaves of the screen. */
  needKeyboardAware?: boolean;
  /** How much further such a content can be scrolled up. */
  extraKeyboardScrollHeight?: number;
  /** A touch that no control takes closes the dialog. */
  dissmissOnOutClick?: boolean;
  onSave?: () => void;
  onClose?: () => void;
}>;

/** A dialog that the screen fills with its own content. */
export function InputModal({ visible = false, ...card }: CardProps & { visible?: boolean }) {
  return (
    <Modal visible={visible}>
      <Card {...card} />
    </Modal>
  );
}

/** A thumb in a glove presses twice before it sees that the first press was heard. */
const doublePress = 1000;

function Card(props: CardProps) {
  const { title = '', saveText, width = 225, needKeyboardAware, onSave, onClose, children } = props;
  const pressed = useRef(0);
  const save = () => {
    const isAgain = Date.now() - pressed.current < doublePress;
    pressed.current = Date.now();
    if (!isAgain) onSave?.();
  };

  const card = (
    <View aria-label={title} style={[styles.card, { width }]}>
      <View style={styles.header}>
        <View style={styles.side}>
          <IconButton name="ios-close" size={32} onPress={onClose} />
        </View>
        <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
          {title}
        </Text>
        <View style={[styles.side, styles.right]}>
          <Touchable
            label={saveText?.trim() || '保存'}
            onPress={save}
            hitSlop={{ left: 40, right: 20, top: 20, bottom: 20 }}
          >
            <Text style={styles.save}>{saveText || '保存'}</Text>
          </Touchable>
        </View>
      </View>
      {children}
    </View>
  );

  return (
    <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
      <Pressable
        accessible={false}
        focusable={false}
        onPress={props.dissmissOnOutClick ? onClose : undefined}
        style={styles.area}
      >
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
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  area: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  scroll: { width: '100%' },
  scrolled: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', paddingTop: 20 },
  card: { maxWidth: '95%', borderRadius: 5, overflow: 'hidden', backgroundColor: Colors.background },
  header: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.steel,
  },
  side: { flex: 1, paddingHorizontal: 6, alignItems: 'flex-start' },
  right: { alignItems: 'flex-end', paddingRight: 12 },
  title: { flexShrink: 1, fontSize: Fonts.size.regular, color: Colors.content },
  save: { fontSize: Fonts.size.regular, color: Colors.primary },
});
