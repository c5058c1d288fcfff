/*
 * Draws one receivable as a card: who owes, how much, what has been paid or deducted, and which
 * document it came from. It maps the record onto BillCard, which does the layout, and adds actions
 * for booking a receipt and editing. Selection props pass through untouched, so the same card
 * serves the batch list and the plain list of one customer.
 */
import { StyleSheet, View } from 'react-native';
import { ColorDot } from '@/Components/Display/ColorDot';
import { RecordTitle, type Selection } from '@/Components/Display/RecordCard';
import type { ReceivableCardFragment, ReceiveableType } from '@/Data/generated/graphql';
import { BillCard, DocumentNumber, orderRow } from '@/Forms/money/BillCard';
import { navigate, opens } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { CustomerLink } from '../Customers/CustomerLink';

/**
 * The selection part is for lists with ticking; CustomerReceivables leaves it out.
 */
type Props = Selection<ReceivableCardFragment> & {
  data: ReceivableCardFragment;
  multiCurrency?: boolean;
  /** Whether the role may book receipts. */
  mayReceive?: boolean;
};

/** What the document is called that it came from. */
const kinds: Record<ReceiveableType, string> = {
  Order: '订单',
  Shipment: '出仓单',
  BaseShipment: '出仓单',
  Refund: '退货单',
};

/** Opens it. */
function openerOf({ receiveableType, receiveableId: id, receiveableNumber }: ReceivableCardFragment) {
  // Without an id or a number there is nothing to open, and the undefined result leaves the number
  // without a press handler.
  if (!id || !receiveableNumber) return undefined;
  if (receiveableType === 'Order') return () => navigate('OrderDetail', { data: { id } });
  if (receiveableType === 'Refund') return () => navigate('RefundDetail', { id });
  // What is neither an order nor a refund ends up here, so Shipment and BaseShipment share one
  // screen. Mind the parameters: this screen and OrderDetail take the id inside data, while
  // RefundDetail takes it directly.
  return () => navigate('OutStorageDetail', { data: { id } });
}

/**
 * No list gives undefined and an empty list gives ''. The sellers row relies on both being falsy:
 * it falls back with || from the shipment's sellers to the customer's connectors and then to a
 * fixed text, where ?? would stop at ''. Two people come out as "A/B".
 */
const names = (people: readonly { name: string }[] | null | undefined) =>
  people?.map(({ name }) => name).join('/');

/** What a customer owes for something. */
export function ReceivableCard({ data, multiCurrency, mayReceive = true, ...selection }: Props) {
  const { id, customer, receiveableType, receiveableNumber, associatedOrder: order } = data;
  // Used twice: the document number gets it whatever the type, but a press on the whole card opens
  // the document for type Shipment alone.
  const openDocument = openerOf(data);
  // selection is spread first, so the props named after it win over any of the same name. Rows
  // that start with a test become false when their value is missing. The receipt action passes the
  // remainder along, so the form has a figure before it has fetched the bill; the edit action
  // passes the whole record.
  return (
    <BillCard
      {...selection}
      bill={data}
      title={
        <CustomerLink id={customer?.id} name={customer?.name} connectors={customer?.connectors}>
          <View style={styles.name}>
            <ColorDot color={data.colorTag} />
            <RecordTitle>{customer?.name}</RecordTitle>
          </View>
        </CustomerLink>
      }
      badges={[
        [data.fundType?.name],
        [typeToLabel(data.colorTagLabel)],
        data.hasRefundDeduction && ['含退货记录', 'orange'],
      ]}
      owed="应收金额："
      paid={[
        ['回款金额：', data.receivedAmount],
        ['抵扣金额：', data.deductionAmount],
      ]}
      rows={[
        [['交易日期：', formatDate(data.debtAt)], !!data.dueAt && ['应还款日：', formatDate(data.dueAt)]],
        !!receiveableType && [
          '关联单号：',
          <DocumentNumber
            key="number"
            number={`${kinds[receiveableType] ?? ''} ${receiveableNumber ?? ''}`.trim()}
            onPress={openDocument}
          />,
        ],
        orderRow(order),
        [
          ['关联销售：', names(data.shipment?.sellers) || names(customer?.connectors) || '暂无'],
          ['是否计入逾期：', data.takeIntoOverdue ? '是' : '否'],
        ],
        !!data.reason && ['事由：', data.reason],
        !!data.note && ['备注：', data.note],
      ]}
      payment="回款"
      multiCurrency={multiCurrency}
      actions={[
        ...(mayReceive
          ? [
              [
                '创建回款',
                opens('CreateReceivableItem', {
                  receivableId: id,
                  remainderAmount: data.remainderAmount,
                }),
              ] as const,
            ]
          : []),
        [
          '编辑应收',
          opens('CreateReceivable', {
            receivableId: id,
            receivable: data,
            receivableTitleType: 'edit',
          }),
        ],
      ]}
      onPress={receiveableType === 'Shipment' ? openDocument : undefined}
    />
  );
}

const styles = StyleSheet.create({
  name: { flexDirection: 'row', alignItems: 'center', gap: 8 },
});
