import { type PropsWithChildren, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import { Modal } from '../Modal';
import { Touchable } from '../Touchable';
import { DialogCard } from './DialogCard';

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

export type InputModalProps = CardProps & { visible?: boolean };

/** A dialog that the screen fills with its own content. */
export function InputModal({ visible = false, ...card }: InputModalProps) {
  return (
    <Modal visible={visible} onClose={card.onClose}>
      <Card {...card} />
    </Modal>
  );
}

/** A thumb in a glove presses twice before it sees that the first press was heard. */
const doublePress = 1000;

function Card({ title = '', saveText, onSave, onClose, dissmissOnOutClick, ...card }: CardProps) {
  const pressed = useRef(0);
  const save = () => {
    if (Date.now() - pressed.current < doublePress) return;
    pressed.current = Date.now();
    onSave?.();
  };

  return (
    <DialogCard
      {...card}
      title={title}
      onPressBeside={dissmissOnOutClick ? onClose : undefined}
      header={
        <>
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
        </>
      }
    />
  );
}

const styles = StyleSheet.create({
  side: { flex: 1, paddingHorizontal: 6, alignItems: 'flex-start' },
  right: { alignItems: 'flex-end', paddingRight: 12 },
  title: { ...Texts.body, flexShrink: 1 },
  save: { fontSize: Fonts.size.regular, color: Colors.primary },
});
