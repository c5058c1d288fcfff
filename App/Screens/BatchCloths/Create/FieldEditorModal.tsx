/*
 * Gives the field that opens a dialog a card of its own, with a close button at the top and a save
 * button at the foot only if there is a `saveText`. `FieldEditorModal` names the card before it
 * spreads its props, so a `dialog` given by the caller would win.
 */
import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { IconButton } from '@/Components/IconButton';
import { DialogCard } from '@/Components/Inputs/DialogCard';
import type { InputModalProps } from '@/Components/Inputs/InputModal';
import { ModalInputField } from '@/Components/Inputs/ModalInputField';
import { Modal } from '@/Components/Modal';
import { Texts } from '@/Theme/Themes';

/** A dialog that stays open while several things are entered in it, one after the other. */
export function FieldEditorCard({
  visible = false,
  saveText,
  onSave,
  onClose,
  children,
  ...card
}: InputModalProps) {
  // Without a `saveText` the children have to bring the buttons that do the work; the cross at the
  // top only closes.
  return (
    <Modal visible={visible} onClose={onClose}>
      <DialogCard
        {...card}
        header={
          <>
            <View style={styles.side} />
            <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
              {card.title}
            </Text>
            <IconButton name="ios-close" size={30} onPress={onClose} style={styles.side} />
          </>
        }
      >
        {children}
        {saveText ? <Button title={saveText} onPress={onSave} foot /> : null}
      </DialogCard>
    </Modal>
  );
}

/** A field, or the button in its place, that opens such a dialog. */
export const FieldEditorModal = <Value,>(props: ComponentProps<typeof ModalInputField<Value>>) => (
  <ModalInputField<Value> dialog={FieldEditorCard} {...props} />
);

/**
 * The empty view on the left is as wide as the close button on the right, 44 each, which keeps the
 * title in the middle.
 */
const styles = StyleSheet.create({
  side: { width: 44, height: 40 },
  title: { ...Texts.heading, flex: 1, textAlign: 'center' },
});
