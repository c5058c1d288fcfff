/*
 * Asks for the password of one network in a full-screen modal. The text is kept in local state
 * until the header button or the keyboard's submit key passes it to onJoin. The window never hides
 * itself: the parent does so through visible, after onClose or onJoin.
 */
import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { FullScreenModal } from '@/Components/Sheets/FullScreenModal';
import { ModalHeader } from '@/Components/Sheets/ModalHeader';
import { TextButton } from '@/Components/TextButton';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';

type Props = { visible: boolean; ssid: string; onClose: () => void; onJoin: (password: string) => void };

export function WifiPasswordWindow({ visible, ssid, onClose, onJoin }: Props) {
  // Lives as long as the component is mounted, not as long as visible is true. For an empty field
  // the parent has to mount the window anew.
  const [password, setPassword] = useState('');
  // An empty password ends here without a message, and the window stays as it is.
  const join = () => password && onJoin(password);
  return (
    <FullScreenModal visible={visible} onLeave={onClose}>
      <ModalHeader
        title={ssid}
        onLeave={onClose}
        left={<TextButton title="取消" onPress={onClose} />}
        right={<TextButton title="加入网络" onPress={join} />}
      />
      <View style={styles.field}>
        <Text style={styles.label}>密码</Text>
        <TextInput
          aria-label="密码"
          value={password}
          onChangeText={setPassword}
          onSubmitEditing={join}
          placeholder="请在此输入 Wi-Fi 密码"
          placeholderTextColor={Colors.label}
          secureTextEntry
          autoFocus
          autoCapitalize="none"
          autoComplete="off"
          style={styles.input}
        />
      </View>
    </FullScreenModal>
  );
}

const styles = StyleSheet.create({
  field: { ...ListScreenStyles.row, gap: 16 },
  label: Texts.large,
  input: { ...Texts.large, flex: 1, height: 52, padding: 0 },
});
