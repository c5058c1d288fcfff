import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import type { Screen } from '@/Store/nav';

type Props = Screen & { onSubmit: () => unknown };

export function LineHeader({ navigation, route, onSubmit }: Props) {
  const edits = route.params?.goBackAfterSubmit;
  return (
    <NavBar
      title={edits ? '编辑产品' : '添加产品'}
      leftClick={navigation.goBack}
      rightElement={<TextButton title={edits ? '保存' : '提交'} onPress={onSubmit} />}
    />
  );
}
