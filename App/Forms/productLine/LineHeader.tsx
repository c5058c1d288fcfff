import { Text } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { Touchable } from '@/Components/Touchable';
import type { Screen } from '@/Store/nav';
import ApplicationStyles from '@/Theme/ApplicationStyles';

type Props = Screen & { onSubmit: () => unknown };

export function LineHeader({ navigation, route, onSubmit }: Props) {
  const edits = route.params?.goBackAfterSubmit;
  return (
    <NavBar
      title={edits ? '编辑产品' : '添加产品'}
      leftClick={() => navigation.goBack()}
      rightElement={
        <Touchable onPress={onSubmit} hitSlop={15} style={ApplicationStyles.rightButton.container}>
          <Text style={ApplicationStyles.rightButton.text}>{edits ? '保存' : '提交'}</Text>
        </Touchable>
      }
    />
  );
}
