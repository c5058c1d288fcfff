import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { useArriving } from '@/Data/connection/arriving';
import type { Screen } from '@/Store/nav';

type Props = Screen & { onSubmit: () => unknown };

export function LineHeader({ navigation, route, onSubmit }: Props) {
  const edits = route.params?.goBackAfterSubmit;
  const isArriving = useArriving();
  return (
    <NavBar
      title={edits ? '编辑产品' : '添加产品'}
      leftClick={navigation.goBack}
      rightElement={<TextButton title={edits ? '保存' : '提交'} disabled={isArriving} onPress={onSubmit} />}
    />
  );
}
