import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { EmptyPicture } from '@/Images/EmptyPicture';

type Props = { style?: StyleProp<ViewStyle> };

export function ListEmptyView({ style }: Props) {
  return (
    <View style={[styles.area, style]}>
      <EmptyPicture />
      <Text style={styles.caption}>找不到相关信息</Text>
      <Text style={styles.text}>你好像来到了一片荒漠</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { height: 1000, alignItems: 'center', backgroundColor: 'white' },
  caption: { marginTop: -45, fontSize: 18, color: '#2B2B37' },
  text: { marginTop: 10, fontSize: 14, color: '#59616F' },
});
