import { StyleSheet } from 'react-native';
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

/** Starts a form anew that keeps a draft. It stands where its fields end, as long as there is something to clear. */
export function ClearDraftButton({ record, draft = `该${record ?? ''}`, onClear }: Props) {
  const ask = async () => {
    const message = `请确认是否清空${draft}草稿信息（请谨慎操作）。`;
    if (await dialog.confirm({ title: '请确认', message, confirm: '确定', danger: true })) onClear();
  };
  return (
    <Touchable label="清空草稿" onPress={ask} style={styles.button}>
      <ClearDraftPicture size={55} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'flex-end', marginTop: 'auto', marginHorizontal: 20, marginBottom: 30 },
});
