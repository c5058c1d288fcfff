/*
 * Shows one deposit as a card that unfolds into the parts given to documents. `received` tells a
 * customer's money from money that the company paid, and picks the title, the badge, the label of
 * the time and the screen for assigning. Whether the deposit itself has a depositableId decides if
 * it can still be assigned and how the button for voiding is labelled.
 */
import { StyleSheet, View } from 'react-native';
import { ColouredValue, RecordCard, RecordTitle } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import { TextButton } from '@/Components/TextButton';
import type { DepositFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { orderRow } from '@/Forms/money/BillCard';
import { useVoid } from '@/Forms/records/useVoid';
import { navigate, opens } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { CustomerLink } from '../../Customers/CustomerLink';
import { deleteDeposit } from '../depositQueries';

type Props = { data: DepositFragment };

/**
 * A part has an amount and a document of its own, but no currency is read from it here.
 */
type Part = DepositFragment['children'][number];

/** Opens the order that a part went to. */
const openerOf = ({ depositType, depositableType, depositableNumber, depositableId: id }: Part) =>
  depositType === 'normal' && (depositableType ?? 'Order') === 'Order' && depositableNumber && id
    ? () => navigate('OrderDetail', { data: { id } })
    : undefined;

/** What was paid in advance, and the documents that it went to. */
export const DepositItem = withData(
  [deleteDeposit, props<Props>()],
  function DepositItem({ data, deleteDeposit }) {
    const { received, customer, order, depositableId, children, settledAt } = data;
    // One question and one mutation serve both labels of the button, 取消 for a deposit tied to a
    // document and 作废 for a free one.
    const { voids, voiding } = useVoid({
      question: { title: '提醒', message: '确认要作废该定金吗', confirm: '确认作废' },
      by: deleteDeposit,
      success: '作废成功',
      blocked: { destroyingType: 'Deposit' },
    });
    // A missing exchange rate reads as 1. Without settledAt the row is `false`, so no label stands
    // there without a time. The foot is trimmed because the creator's name can be missing, which
    // would leave a space in front.
    return (
      <RecordCard
        record={data}
        title={
          received ? (
            <CustomerLink id={customer?.id} name={customer?.name} connectors={customer?.connectors}>
              <RecordTitle>{customer?.name}</RecordTitle>
            </CustomerLink>
          ) : (
            data.receiverName
          )
        }
        badges={[received ? ['客户', 'blue'] : [typeToLabel(data.receiverTypeLabel), 'orange']]}
        labelWidth={83}
        rows={[
          ['定金金额：', <ColouredValue key="amount">{figure(data, 'depositAmount')}</ColouredValue>],
          orderRow(order),
          [
            ['入账账户：', data.account?.name],
            ['汇率：', data.exchangeRate ?? 1],
          ],
          !!settledAt && [received ? '回款时间：' : '付款时间：', formatTime(settledAt)],
          ['备注：', data.note],
        ]}
        images={data.images}
        unfolds={{
          count: children.length,
          products: '分配单据',
          // figure gets the whole deposit along with part.amount, so a part is written in the
          // terms of the deposit that it came from. The index keeps the keys apart when two parts
          // went to the same document: for the id 12 they are "0 12" and "1 12". Only a part of
          // type 'normal' that went to an order, with both a number and an id, can be pressed; a
          // missing depositableType counts as an order.
          draw: () =>
            children.map((part, index) => (
              <RecordLine
                key={`${index} ${part.depositableId ?? ''}`}
                index={index}
                title={part.depositableNumber}
                rows={[['金额：', figure(data, 'depositAmount', part.amount)]]}
                onPress={openerOf(part)}
              />
            )),
        }}
        foot={`${data.creator?.name ?? ''} ${formatTime(data.createdAt)}`.trim()}
      >
        <View style={styles.actions}>
          {!depositableId && (
            <TextButton
              title="分配"
              onPress={opens(received ? 'AssignDeposit' : 'AssignPayableDeposit', data)}
            />
          )}
          <TextButton
            title={depositableId ? '取消' : '作废'}
            color={Colors.fire}
            busy={voiding}
            onPress={voids(data)}
          />
        </View>
      </RecordCard>
    );
  },
);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 28 },
});
