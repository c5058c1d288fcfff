import type { ComponentProps, ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { ColouredValue, RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { Touchable } from '@/Components/Touchable';
import { navigate } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { Colors } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { getAmountTextColor } from '@/Utilities/money';

// What is owed, to the company or by it, is one kind of card: whose it is, the amounts, where it came from, and on demand
// what was paid on it.

export type Payment = {
  id: string;
  amount: number;
  deduction: boolean;
  reverse: boolean;
  exchangeRate: number | null;
  note: string | null;
  currencyUnitLabel: Label;
  images: readonly { url: string }[];
  account?: { name: string } | null;
  receivedAt?: string | null;
  payedAt?: string | null;
};

type Bill = {
  id: string;
  amount: number;
  remainderAmount: number;
  currencyUnitLabel: Label;
  status: string;
  statusLabel: Label;
  dueAt: string | null;
  createdAt: string;
  creator: { name: string } | null;
  items: readonly Payment[];
};

type CardProps<B extends Bill> = ComponentProps<typeof RecordCard<B>>;

type Props<B extends Bill> = Selection<B> & {
  bill: B;
  title: string | ReactElement;
  badges?: CardProps<B>['badges'];
  /** "应收金额：" or "应付金额：" */
  owed: string;
  /** How much was paid, and deducted where that is told apart; else the day on which it is due stands beside it. */
  paid: readonly (readonly [label: string, amount: number])[];
  rows: CardProps<B>['rows'];
  images?: readonly { url: string }[];
  /** What its payments are called: "回款" or "付款". */
  payment: '回款' | '付款';
  /** Whether payments tell their rates. */
  multiCurrency?: boolean;
  /** What can be done to it, unless several are being selected. */
  actions: readonly (readonly [title: string, onPress: Press])[];
  onPress?: () => void;
};

const tones = { pending: 'orange', partial: 'blue', completed: 'green' } as const;

export function BillCard<B extends Bill>(props: Props<B>) {
  const { bill, owed, paid, payment, actions, rows = [], badges = [], batchOperate } = props;
  const text = (amount: number) => figure(bill, 'amount', amount);
  const [first, second] = paid.map(([label, amount]) => [label, text(amount)] as const);
  return (
    <RecordCard
      {...props}
      record={bill}
      title={props.title}
      labelWidth={83}
      badges={[[typeToLabel(bill.statusLabel), tones[bill.status as keyof typeof tones]], ...badges]}
      rows={[
        [
          [owed, text(bill.amount)],
          ['剩余金额：', text(bill.remainderAmount)],
        ],
        [first, second ?? (!!bill.dueAt && ['应还款日：', formatDate(bill.dueAt)])],
        ...rows,
      ]}
      unfolds={{
        count: bill.items.length,
        draw: () =>
          bill.items.map((item, index) => (
            <PaymentLine
              key={item.id}
              index={index}
              item={item}
              payment={payment}
              multiCurrency={props.multiCurrency}
            />
          )),
      }}
      foot={`${bill.creator?.name ?? ''}  ${formatDate(bill.createdAt)}`.trim()}
    >
      {!batchOperate && actions.length > 0 && (
        <View style={styles.actions}>
          {actions.map(([title, onPress]) => (
            <Button key={title} title={title} look="ghost" onPress={onPress} style={styles.action} />
          ))}
        </View>
      )}
    </RecordCard>
  );
}

type LineProps = { item: Payment; index: number; payment: Props<Bill>['payment']; multiCurrency?: boolean };

/** A payment, a deduction, or money that was paid back. */
function PaymentLine({ item, index, payment, multiCurrency }: LineProps) {
  const { amount, deduction, account, images } = item;
  const isBack = payment === '回款' && !deduction && amount < 0;
  const kind = deduction ? '抵扣' : isBack ? '退款' : payment;
  const shown = figure(item, 'amount', isBack ? -amount : amount);
  return (
    <RecordLine
      index={index}
      rows={[
        ['类型：', kind],
        account && [`${payment}账户：`, account.name],
        multiCurrency && ['汇率：', item.exchangeRate],
        [`${deduction ? '抵扣' : payment}时间：`, formatDate(item.receivedAt ?? item.payedAt)],
        ['备注：', item.note],
      ]}
    >
      <Text style={[styles.amount, { color: getAmountTextColor(item.reverse) }]}>
        {`${deduction ? '抵扣金额' : `${payment}金额`}：${shown}`}
      </Text>
      {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} />}
    </RecordLine>
  );
}

/** The number of a document, which leads to it. */
export const DocumentNumber = ({ number, onPress }: { number: string; onPress?: () => void }) => (
  <Touchable onPress={onPress} disabled={!onPress} hitSlop={8} style={styles.link}>
    <ColouredValue color={onPress ? undefined : Colors.content}>{number}</ColouredValue>
  </Touchable>
);

/** The order that the money is for, as a row of a card. */
export const orderRow = (order: { id: string; orderNumber?: string | null } | null | undefined) =>
  !!order?.orderNumber &&
  ([
    '关联订单：',
    <DocumentNumber
      key="order"
      number={order.orderNumber}
      onPress={() => navigate('OrderDetail', { data: { id: order.id } })}
    />,
  ] as const);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', gap: 10 },
  action: { flex: 1 },
  amount: { fontSize: 14, lineHeight: 20, fontWeight: 'bold' },
  link: { flexShrink: 1 },
});
