import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { ClearDraftPicture } from '@/Images/ClearDraftPicture';
import { dialog } from '@/Utilities/dialog';

type Props = {
  /** What is being created, as in "该订单". */
  record?: string;
  /** What the draft is called, where that isn't after its record. */
  draft?: string;
  onClear: () => void;
};

/** Floats over the first step of a flow, whose fields end above it, and starts the flow anew. */
export function ClearDraftButton({ record, draft = `该${record ?? ''}`, onClear }: Props) {
  // The keyboard leaves little room: that is for the fields.
  const [covered, setCovered] = useState(false);
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => setCovered(true)),
      Keyboard.addListener('keyboardDidHide', () => setCovered(false)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);

  const ask = async () => {
    const message = `请确认是否清空${draft}草稿信息（请谨慎操作）。`;
    if (await dialog.confirm({ title: '请确认', message, confirm: '确定', danger: true })) onClear();
  };
  return (
    !covered && (
      <Touchable label="清空草稿" onPress={ask} style={styles.button}>
        <ClearDraftPicture size={55} />
      </Touchable>
    )
  );
}

const styles = StyleSheet.create({
  button: { position: 'absolute', right: 20, bottom: 70 },
});
