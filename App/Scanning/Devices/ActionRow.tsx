import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text } from 'react-native';
import { Touchable } from '@/Components/Touchable';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';

type Props = {
  title: string;
  /** It is being carried out. */
  busy: boolean;
  disabled?: boolean;
  /** Marks the row, right after its title. */
  children?: ReactNode;
  onPress: () => void;
};

/** What a device can be told to do. */
export function ActionRow({ title, busy, disabled, children, onPress }: Props) {
  return (
    <Touchable onPress={onPress} disabled={disabled} style={styles.row}>
      <Text style={[styles.title, disabled && styles.disabled]}>{title}</Text>
      {children}
      {busy && <ActivityIndicator size="small" color={Colors.primary} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: ListScreenStyles.row,
  title: Texts.largeLink,
  disabled: { color: Colors.label },
});
