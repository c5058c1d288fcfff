import { StyleSheet, Text, View } from 'react-native';

type Props = { content?: string };

export function DarkNoticeBar({ content = 'title' }: Props) {
  return (
    <View style={styles.bar}>
      <Text style={styles.text}>{content}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { width: '100%', paddingVertical: 10, paddingHorizontal: 20, backgroundColor: '#556171' },
  text: { color: 'white', fontSize: 12 },
});
