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
  const ask = async () => {
    const message = `请确认是否清空该${record}草稿信息（请谨慎操作）。`;
    if (await dialog.confirm({ title: '请确认', message, confirm: '确定' })) onClear();
  };
  return (
    <Touchable label="清空草稿" onPress={ask} style={FloatingCartStyles.shoppingCartContainer}>
      <ClearDraftPicture />
    </Touchable>
  );
}
