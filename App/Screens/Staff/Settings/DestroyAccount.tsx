/*
 * Tells the user to have the account removed by phone, and hands the hot line's number to
 * `callPhone` when the text is tapped. Nothing is sent to the server from here and no state is
 * kept, so opening this screen or leaving it changes nothing about the account.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import { AccountPicture } from '@/Images/AccountPicture';
import { hotLine } from '@/Platform/settings';
import { Colors, Fonts } from '@/Theme/Themes';
import { callPhone } from '@/Utilities/callPhone';

/** An account is removed by people, on the phone. */
export function DestroyAccount() {
  // The touchable wraps the whole text, so a tap beside the coloured number calls too.
  return (
    <View style={styles.page}>
      <AccountPicture />
      <Text role="heading" style={styles.title}>
        申请注销账号
      </Text>
      <Touchable onPress={() => callPhone(hotLine)} style={styles.call}>
        <Text style={styles.text}>
          请联系 <Text style={styles.number}>{hotLine}</Text> 人工处理{'\n'}我们将在 14 个工作日内完成账号注销
        </Text>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.snow },
  title: { marginTop: 20, fontSize: 20, fontWeight: 'bold', color: Colors.content },
  call: { minHeight: 44, padding: 12 },
  text: { fontSize: Fonts.size.regular, lineHeight: 26, textAlign: 'center', color: Colors.description },
  number: { color: Colors.primary },
});
