/*
 * Draws one Wi-Fi network as a row: a mark for the link state, the name, an optional button for
 * changing the password, and the signal and lock icons. It keeps no state; what can be pressed
 * depends on which callbacks the parent passes.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Metrics, Texts } from '@/Theme/Themes';

type Props = {
  wifiName: string;
  /** The device is on this network, or is joining it. */
  linkStatus?: 'linked' | 'joining';
  /**
   * Decides only whether the lock is drawn; asking for a password is up to onClick.
   */
  hasLock?: boolean;
  /**
   * Without it the row has no password button.
   */
  changePassword?: () => void;
  /**
   * Without it the network part is disabled, while the password button still works.
   */
  onClick?: () => void;
};

export function WifiRow({ wifiName, linkStatus, hasLock, changePassword, onClick }: Props) {
  // The two touch areas are siblings, so a press on the password button doesn't also call onClick.
  // The mark and the lock keep their boxes of 20 and 16 even when empty, so that names and icons
  // line up from row to row.
  return (
    <View style={styles.row}>
      <Touchable onPress={onClick} disabled={!onClick} style={styles.network}>
        <View style={styles.mark}>
          {linkStatus === 'linked' && <Icon name="tick" size={20} color={Colors.primary} />}
          {linkStatus === 'joining' && <ActivityIndicator size="small" color={Colors.primary} />}
        </View>
        <Text numberOfLines={1} style={styles.name}>
          {wifiName}
        </Text>
      </Touchable>
      {changePassword && (
        <Touchable
          label={`修改 ${wifiName} 的密码`}
          onPress={changePassword}
          hitSlop={8}
          style={styles.password}
        >
          <Text style={styles.passwordText}>修改密码</Text>
        </Touchable>
      )}
      <Icon name="wifi" size={20} color={Colors.label} />
      <View style={styles.lock}>{hasLock && <Icon name="lock" size={16} color={Colors.label} />}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: ListScreenStyles.row,
  network: { flex: 1, minHeight: 50, flexDirection: 'row', alignItems: 'center', gap: 8 },
  mark: { width: 20, alignItems: 'center' },
  name: { ...Texts.large, flex: 1 },
  password: {
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: Metrics.buttonRadius,
    borderWidth: 1,
    borderColor: Colors.primary,
  },
  passwordText: { fontSize: 12, color: Colors.primary },
  lock: { width: 16 },
});
