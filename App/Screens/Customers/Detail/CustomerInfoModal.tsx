import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { Modal } from '@/Components/Modal';
import { DimmedScreen } from '@/Components/Sheets/DimmedScreen';
import type { CustomerFragment } from '@/Data/generated/graphql';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

type Props = { customer: CustomerFragment; visible: boolean; onModalHide: () => void };

const unknown = '暂无';
const joined = (records: readonly { name: string }[], by: string) => records.map(({ name }) => name).join(by);

/** All that is known of a customer beside what its pages show. */
const rowsOf = (customer: CustomerFragment): (readonly [label: string, value: string])[] => [
  ...(customer.visibleEmployees.length ? [['可见人', joined(customer.visibleEmployees, '、')] as const] : []),
  ['是否含税', customer.taxInclusive == null ? '' : customer.taxInclusive ? '是' : '否'],
  ['最近下单时间', formatDate(customer.ordersMeta.orderLastCreatedAt, 'YYYY-MM-DD HH:mm')],
  ...(customer.tags.length ? [['标签', joined(customer.tags, '，')] as const] : []),
  ['别名', customer.aliasName ?? ''],
  ['所有人可见', customer.visibilityLabel?.name === 'all' ? '是' : '否'],
  ['客户等级', String(customer.level || unknown)],
  ['手机', customer.phone ?? ''],
  ['座机', customer.landline || unknown],
  ['传真', customer.fax || unknown],
  ['Email', customer.email || unknown],
  ['备注', customer.note || unknown],
  ['结算类型', typeToLabel(customer.customerTypeLabel)],
  ['销售渠道', typeToLabel(customer.channelLabel)],
  ...customer.properties.map(({ name, value }) => [name ?? '', value || unknown] as const),
];

export function CustomerInfoModal({ customer, visible, onModalHide }: Props) {
  return (
    <Modal visible={visible} onClose={onModalHide}>
      <DimmedScreen close={onModalHide}>
        <View style={styles.card}>
          <Text numberOfLines={2} style={styles.title}>
            {customer.name || unknown}
          </Text>
          <ScrollView style={styles.rows}>
            {rowsOf(customer).map(([label, value], index) => (
              <View key={`${label} ${index}`} style={styles.row}>
                <Text style={styles.label}>{label}</Text>
                <Text style={styles.value}>{value}</Text>
              </View>
            ))}
          </ScrollView>
        </View>
        <IconButton
          name="ios-close-circle-outline"
          size={56}
          color={Colors.snow}
          onPress={onModalHide}
          style={styles.close}
        />
      </DimmedScreen>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: { width: '86%', borderRadius: 8, overflow: 'hidden', backgroundColor: Colors.snow },
  title: {
    padding: 15,
    fontSize: Fonts.size.medium,
    fontWeight: 'bold',
    textAlign: 'center',
    color: Colors.snow,
    backgroundColor: '#39393B',
  },
  rows: { height: 400 },
  row: {
    flexDirection: 'row',
    gap: 10,
    marginHorizontal: 15,
    paddingVertical: 11,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.border,
  },
  label: { width: 96, fontSize: Fonts.size.small, lineHeight: 20, color: Colors.description },
  value: { flex: 1, fontSize: Fonts.size.small, lineHeight: 20, textAlign: 'right', color: Colors.content },
  close: { alignSelf: 'center', marginTop: 20 },
});
