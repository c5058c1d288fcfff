import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { listRow } from '@/Theme/screenParts';
import { Colors, Fonts } from '@/Theme/Themes';

type Props = {
  name: string;
  /** Drawn before the name. */
  mark?: ReactNode;
  /** Drawn behind it. */
  children?: ReactNode;
  checked: boolean;
  /** It is being connected. */
  busy?: boolean;
  onPress: () => void;
};

/** A device that can be chosen for printing. */
export function DeviceRow({ name, mark, children, checked, busy = false, onPress }: Props) {
  return (
    <Touchable role="radio" checked={checked} onPress={onPress} style={styles.row}>
      {mark}
      <Text numberOfLines={1} style={styles.name}>
        {name}
      </Text>
      <View style={styles.more}>{children}</View>
      {busy ? (
        <ActivityIndicator size="small" color={Colors.primary} />
      ) : (
        <Icon
          name={checked ? 'tickDisc' : 'circle'}
          size={22}
          color={checked ? Colors.primary : Colors.steel}
        />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: listRow,
  name: { flexShrink: 1, fontSize: Fonts.size.medium, color: Colors.content },
  more: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
});
