/*
 * Draws one refund as a card with its recipient, totals and maker, and opens the refund by its id
 * when pressed. The amount is left out unless prices may be shown.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import type { PurchaseRefundsQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

export type ListedPurchaseRefund = PurchaseRefundsQuery['purchaseRefunds']['nodes'][number];

type Props = {
  data: ListedPurchaseRefund;
  /**
   * The readable text, looked up by the caller, because the record carries only the name of its
   * status.
   */
  status?: string | null;
  showPrice: boolean;
};

/** Goods that go back, among others. */
export function PurchaseRefundCard({ data, status, showPrice }: Props) {
  return (
    <RecordCard
      record={data}
      title={[typeToLabel(data.shipperTypeLabel), data.shipperName].filter(Boolean).join(' - ')}
      badges={[[status, 'blue']]}
      rows={[
        ['退货总数', data.totalQuantity],
        [showPrice && ['退货金额', figure(data, 'totalAmount')], ['退货产品数', data.items.length]],
      ]}
      foot={[formatTime(data.createdAt), data.creator?.name].filter(Boolean).join(' ')}
      onPress={() => navigate('PurchaseRefundDetail', { id: data.id })}
    />
  );
}
