import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import styles from '@/Theme/MergeCustomersStyles';
import { Colors } from '@/Theme/Themes';
import { Icon } from './Icon';
import { Touchable } from './Touchable';

type Props = {
  /** What the record is called. */
  label: string;
  checked: boolean;
  disabled?: boolean;
  onPress: () => void;
  /** What its card tells. */
  children: ReactNode;
};

/** One of a few records that become one, in a radio group: the user keeps one of them. */
export function KeptRecordOption({ children, ...option }: Props) {
  return (
    <Touchable role="radio" {...option} style={[styles.field, own.record]}>
      <View style={[styles.left, own.card]}>{children}</View>
      <View style={styles.rightWrap}>
        <View style={[styles.right, option.checked && styles.rightActive]}>
          <Icon name="tick" size={22} color={option.checked ? Colors.snow : Colors.label} />
        </View>
      </View>
    </Touchable>
  );
}

const own = StyleSheet.create({
  record: { flexDirection: 'row' },
  card: {
    minHeight: 56,
    justifyContent: 'center',
    padding: 12,
    borderRadius: 4,
    backgroundColor: Colors.snow,
  },
});
