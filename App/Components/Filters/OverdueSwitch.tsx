import type { ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Texts } from '@/Theme/Themes';
import { Switch } from '../Inputs/Switch';

/** A switch at the end of the header of a list of orders, which leaves only those that are late. */
export const OverdueSwitch = (props: Pick<ComponentProps<typeof Switch>, 'value' | 'onChange'>) => (
  <View style={styles.row}>
    <Text style={Texts.quiet}>逾期</Text>
    <Switch label="只看逾期订单" {...props} />
  </View>
);

const styles = StyleSheet.create({ row: { flexDirection: 'row', alignItems: 'center', gap: 8 } });
