/*
 * Draws one choice of a radio list: a mark, the name, further content, and a check mark or spinner
 * at the end. It keeps no state, so the parent decides what is checked or busy and acts on the
 * press.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { Touchable } from '@/Components/Touchable';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Colors, Texts } from '@/Theme/Themes';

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
  // While `busy`, the spinner takes the place of the check mark, but a press still reaches
  // `onPress`.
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
        <CheckMark checked={checked} size={22} />
      )}
    </Touchable>
  );
}

/**
 * A long name shrinks to one line, while `more` takes the free space and keeps the check mark at
 * the end.
 */
const styles = StyleSheet.create({
  row: ListScreenStyles.row,
  name: { ...Texts.large, flexShrink: 1 },
  more: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
});
