import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Texts } from '@/Theme/Themes';

type Props = {
  /** What the rows are, and how many. */
  children: string | false;
  /** At its end, such as a link to what the list leaves out. */
  right?: ReactNode;
};

/** Stands above the rows of a list: `ListHeaderComponent={<ListHeading>产品信息 ( 3 )</ListHeading>}`. */
export const ListHeading = ({ children, right }: Props) => (
  <View style={styles.row}>
    <Text style={styles.text}>{children}</Text>
    {right}
  </View>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    columnGap: 10,
    marginTop: 12,
    marginBottom: 6,
    marginHorizontal: 15,
  },
  text: Texts.quiet,
});
