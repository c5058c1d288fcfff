import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, useWindowDimensions } from 'react-native';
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

/** Stands below the first step of a flow, where it covers no field, and starts the flow anew. */
export function ClearDraftButton({ record, draft = `该${record}`, onClear }: Props) {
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

  // Nor does a small screen have much.
  const isSmall = useWindowDimensions().height < 700;

  const ask = async () => {
    const message = `请确认是否清空${draft}草稿信息（请谨慎操作）。`;
    if (await dialog.confirm({ title: '请确认', message, confirm: '确定' })) onClear();
  };
  return (
    !covered && (
      <Touchable label="清空草稿" onPress={ask} style={[styles.button, isSmall && styles.small]}>
        <ClearDraftPicture size={isSmall ? 40 : 55} />
      </Touchable>
    )
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'flex-end', marginVertical: 6, marginRight: 15 },
  small: { marginVertical: 2 },
});
