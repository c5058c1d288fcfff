import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Colors, NewColors } from '@/Theme/Themes';

type Props = { children: ReactNode };

/** The frame of a search text, whether it is typed there or only leads to where it is. */
export function SearchBox({ children }: Props) {
  return (
    <View style={styles.box}>
      <Icon name="search" size={16} color={Colors.label} />
      {children}
    </View>
  );
}

export const searchHint = '请输入关键字进行搜索';

const styles = StyleSheet.create({
  box: {
    flex: 1,
    height: 45,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderRadius: 22.5,
    backgroundColor: NewColors.tightGrey,
  },
});
