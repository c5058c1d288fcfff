import { useState } from 'react';
import { StyleSheet, Text, TextInput, View } from 'react-native';
import { HeaderButton } from '@/Components/HeaderButton';
import { PickerHeader } from '@/Components/Pickers/PickerHeader';
import { PickerWindow } from '@/Components/Pickers/PickerWindow';
import { listRow } from '@/Theme/screenParts';
import { Colors, Fonts } from '@/Theme/Themes';

type Props = { visible: boolean; ssid: string; onClose: () => void; onJoin: (password: string) => void };

export function WifiPasswordWindow({ visible, ssid, onClose, onJoin }: Props) {
  const [password, setPassword] = useState('');
  const join = () => password && onJoin(password);
  return (
    <PickerWindow visible={visible} onLeave={onClose}>
      <PickerHeader
        title={ssid}
        onLeave={onClose}
        left={<HeaderButton title="取消" onPress={onClose} />}
        right={<HeaderButton title="加入网络" onPress={join} />}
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
    </PickerWindow>
  );
}

const styles = StyleSheet.create({
  field: { ...listRow, gap: 16 },
  label: { fontSize: Fonts.size.medium, color: Colors.content },
  input: { flex: 1, height: 52, padding: 0, fontSize: Fonts.size.medium, color: Colors.content },
});
