import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { ClearDraftPicture } from '@/Images/ClearDraftPicture';
import FloatingCartStyles from '@/Theme/FloatingCartStyles';
import { dialog } from '@/Utilities/dialog';

type Props = {
  /** What is being created, as in "该订单". */
  record: string;
  onClear: () => void;
};

/** Floats over the first step of a flow, and starts it anew. */
export function ClearDraftButton({ record, onClear }: Props) {
  // The keyboard would lift it over the field that is typed in.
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
    const message = `请确认是否清空该${record}草稿信息（请谨慎操作）。`;
    if (await dialog.confirm({ title: '请确认', message, confirm: '确定' })) onClear();
  };
  return (
    !covered && (
      <Touchable label="清空草稿" onPress={ask} style={FloatingCartStyles.shoppingCartContainer}>
        <ClearDraftPicture />
      </Touchable>
    )
  );
}
