import { StyleSheet, Text, View } from 'react-native';
import { EmptyPicture } from '@/Images/EmptyPicture';
import type { Screen } from '@/Store/nav';
import { Colors, Fonts } from '@/Theme/Themes';

const topics: Record<string, string> = {
  DashboardTab: '销售、库存和财务大盘',
  TodoList: '待办事项',
};

/** Stands in for a main tab until its screen is there. */
export function ComingTab({ route }: Screen) {
  return (
    <View style={styles.page}>
      <EmptyPicture />
      <Text style={styles.text}>{topics[route.name]}即将上线，敬请期待</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    backgroundColor: Colors.background,
  },
  text: { fontSize: Fonts.size.regular, color: Colors.description },
});
