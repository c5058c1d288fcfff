import { useRoute } from '@react-navigation/native';
import { useAskBeforeBack } from '@/Components/useAskBeforeBack';
import { isSubmitting, isUnclear } from '@/Data/sentOnce';
import { dialog } from '@/Utilities/dialog';

/** Asks who goes back before that is sent which he has `entered`, such as "已录入的 3 匹布", where there is any. */
export function useAskUnsent(entered: string | false, again: '重新填写' | '重新录入' | '重新选择') {
  const { key } = useRoute();
  const whatBecomes = () => {
    if (isSubmitting(key)) return '正在提交，现在离开仍可能提交成功';
    return isUnclear(key) ? '可能已经提交成功，离开后请先确认结果' : `还没有提交，离开后需要${again}`;
  };
  useAskBeforeBack(!!entered, (gone) =>
    dialog.confirm({ gone, title: '请确认', message: `${entered}${whatBecomes()}。`, confirm: '仍要离开' }),
  );
}
