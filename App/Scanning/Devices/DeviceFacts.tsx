/*
 * Lists the facts of a device as rows of name and value. The pairs are gathered first and drawn by
 * one map, so their order in the array is the order on the screen.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { DeviceFragment } from '@/Data/generated/graphql';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { StatusDot } from './StatusDot';

type Props = { device?: DeviceFragment | null };

/** What is known of a device, each fact beside its name. */
export function DeviceFacts({ device }: Props) {
  // Without a device the rows stay, mostly with empty values, and the state reads 关闭, as it does
  // for whatever isn't `online`.
  const facts = [
    ['编号', device?.no],
    ['固件版本', device?.firmwareVersion],
    ['公网IP', device?.publicIp],
    ['内网IP', device?.privateIp],
    ['当前状态', device?.status === 'online' ? '开启' : '关闭'],
    ['上次启动时间', formatDate(device?.lastStartedAt, 'YYYY-MM-DD HH:mm:ss')],
    [
      '运行服务',
      device?.services.map(({ serviceTypeLabel }) => typeToLabel(serviceTypeLabel) || '-').join('、'),
    ],
  ];
  // The name is the key, so it must be unique, and it also picks the row that gets the dot.
  return facts.map(([name, value]) => (
    <View key={name} style={styles.row}>
      <Text style={styles.name}>{name}</Text>
      {name === '当前状态' && <StatusDot status={device?.status} />}
      <Text selectable style={styles.value}>
        {value}
      </Text>
    </View>
  ));
}

const styles = StyleSheet.create({
  row: ListScreenStyles.row,
  name: { ...Texts.body, marginRight: 'auto' },
  value: { ...Texts.quiet, flexShrink: 1, textAlign: 'right' },
});
