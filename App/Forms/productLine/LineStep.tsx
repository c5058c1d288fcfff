import type { PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Screen } from '@/Store/nav';
import type { Press } from '@/Store/press';
import { Shades } from '@/Theme/Themes';
import { LineHeader } from './LineHeader';

type Props = PropsWithChildren<{
  screen: Screen;
  /** How many lines the draft holds. */
  count: number;
  onSubmit: Press<any>;
}>;

/** How many lines were taken down: whoever finds an empty form again sees that the last one was kept. */
export const LineCount = ({ count, inForm }: { count: number; inForm?: boolean }) => (
  <Text style={[styles.banner, inForm && styles.inForm]}>{`当前已选择${count}个产品`}</Text>
);

/** What stands over the form of a line in a create flow. */
export function LineStep({ screen: { route }, count, onSubmit, children }: Props) {
  return (
    <View style={styles.page}>
      <LineHeader route={route} onSubmit={onSubmit} />
      <LineCount count={count} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Shades.page },
  banner: {
    paddingVertical: 6,
    fontSize: 11,
    textAlign: 'center',
    color: 'white',
    backgroundColor: Shades.darkNotice,
  },
  // Right under the bar that tells how far the flow has come.
  inForm: { marginTop: -10, marginBottom: 10 },
});
