import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Screen } from '@/Store/nav';
import { LineHeader } from './LineHeader';

type Props = PropsWithChildren<{
  screen: Screen;
  /** How many lines the draft holds. */
  count: number;
  onSubmit: () => unknown;
}>;

/** What stands over the form of a line in a create flow. */
export function LineStep({ screen: { navigation, route }, count, onSubmit, children }: Props) {
  return (
    <View style={styles.page}>
      <LineHeader navigation={navigation} route={route} onSubmit={onSubmit} />
      <Text style={styles.banner}>{`当前已选择${count}个产品`}</Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#F0F4F9' },
  banner: {
    paddingVertical: 6,
    fontSize: 11,
    textAlign: 'center',
    color: 'white',
    backgroundColor: '#556171',
  },
});
