/*
 * Turns a customer into rows of label and value and shows them in a window under his name. Rows
 * for visible employees and tags appear only when there are some, and his own properties close the
 * list. An unset tax flag stays blank, so it is not mistaken for 否.
 */
import { type Info, InfoWindow } from '@/Components/Display/InfoWindow';
import type { CustomerFragment } from '@/Data/generated/graphql';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

type Props = { customer: CustomerFragment; visible: boolean; onClose: () => void };

/**
 * Applied with `||`, so an empty text reads 暂无 just as null does.
 */
const unknown = '暂无';
const joined = (records: readonly { name: string }[], by: string) => records.map(({ name }) => name).join(by);

/** All that is known of a customer beside what its pages show. */
const rowsOf = (customer: CustomerFragment): Info[] => [
  ...(customer.visibleEmployees.length ? [['可见人', joined(customer.visibleEmployees, '、')] as const] : []),
  ['是否含税', customer.taxInclusive == null ? '' : customer.taxInclusive ? '是' : '否'],
  ['最近下单时间', formatDate(customer.ordersMeta.orderLastCreatedAt, 'YYYY-MM-DD HH:mm')],
  ...(customer.tags.length ? [['标签', joined(customer.tags, '，')] as const] : []),
  ['别名', customer.aliasName],
  ['所有人可见', customer.visibilityLabel?.name === 'all' ? '是' : '否'],
  ['客户等级', String(customer.level || unknown)],
  ['手机', customer.phone],
  ['座机', customer.landline || unknown],
  ['传真', customer.fax || unknown],
  ['Email', customer.email || unknown],
  ['备注', customer.note || unknown],
  ['结算类型', typeToLabel(customer.customerTypeLabel)],
  ['销售渠道', typeToLabel(customer.channelLabel)],
  ...customer.properties.map(({ name, value }) => [name ?? '', value || unknown] as const),
];

/**
 * What remains in `window` is `visible` and `onClose`, so the parent decides when it shows.
 */
export const CustomerInfoModal = ({ customer, ...window }: Props) => (
  <InfoWindow {...window} title={customer.name || unknown} rows={rowsOf(customer)} />
);
