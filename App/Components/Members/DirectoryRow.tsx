import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Texts } from '@/Theme/Themes';
import { callPhone } from '@/Utilities/callPhone';
import type { Member } from '@/Utilities/memberGroups';
import { IconButton } from '../IconButton';
import { Touchable } from '../Touchable';

type Props = {
  member: Pick<Member, 'name' | 'number'>;
  phone?: string | null;
  height: number;
  /** Of its letter: no line parts it from the letter above. */
  first: boolean;
  onPress?: () => void;
  /** Under the name. */
  children?: ReactNode;
};

/** Somebody in a directory, to open and to call. */
export function DirectoryRow({ member: { name, number }, phone, height, first, onPress, children }: Props) {
  return (
    <View style={[styles.row, { height }, first && styles.first]}>
      <Touchable onPress={onPress} disabled={!onPress} style={styles.member}>
        <Text numberOfLines={2} style={styles.name}>
          {number ? `${name} - ${number}` : name}
        </Text>
        {children}
      </Touchable>
      {!!phone && (
        <IconButton name="phone" size={22} label={`呼叫${name}`} onPress={() => callPhone(phone)} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    marginLeft: 15,
    // Clear of the letters at the edge.
    paddingRight: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    borderTopWidth: 1,
    borderTopColor: Colors.border,
  },
  first: { borderTopColor: Colors.transparent },
  member: { flex: 1, height: '100%', justifyContent: 'center', gap: 6 },
  name: Texts.name,
});
