/*
 * Shows the head of a refund, with a link to the document that it belongs to. `documentOf` settles
 * on one document and returns its number together with the function that opens it, so the card
 * need not know which kind it is. The date of return can be edited from here, while the time of
 * storing appears only once there is one.
 */
import { EditableItem } from '@/Components/Display/EditableItem';
import { FieldItem } from '@/Components/Display/FieldItem';
import { LinkedItem } from '@/Components/Display/LinkedItem';
import type { RefundFragment } from '@/Data/generated/graphql';
import { CustomerHeadCard } from '@/Screens/Customers/CustomerHeadCard';
import { navigate, opens } from '@/Store/navigation';
import { formatDate, formatTime } from '@/Utilities/dates';

type Props = { refund: RefundFragment; statusText?: string | null };

/** The document whose goods came back, and what shows it. */
function documentOf({ order, shipment, reception }: RefundFragment) {
  // The order of these checks decides: a refund with both an order and a shipment links to the
  // order.
  if (order) return [order.orderNumber, () => navigate('OrderDetail', { data: { id: order.id } })] as const;
  if (shipment)
    return [shipment.number, () => navigate('OutStorageDetail', { data: { id: shipment.id } })] as const;
  if (!reception) return undefined;
  // A reception has two screens, and its status picks between them: `delivering` opens the shipped
  // one, any other status the plain one.
  const isOnItsWay = reception.status === 'delivering';
  const route = isOnItsWay ? 'IncomingStorageShippedDetail' : 'IncomingStorageDetail';
  return [reception.number, () => navigate(route, { data: { id: reception.id } })] as const;
}

/** Who sends goods back, why, and how far that is. */
export function RefundHeadCard({ refund, statusText }: Props) {
  const { id, number, returnedAt, inStoredAt } = refund;
  // Without a document both names are `undefined`, and the link is left out below.
  const [document, open] = documentOf(refund) ?? [];
  return (
    <CustomerHeadCard document={refund} status={[statusText, 'blue']} images={refund.images}>
      <FieldItem extra={number}>编号</FieldItem>
      {document && open && (
        <LinkedItem value={document} onPress={open}>
          关联单据
        </LinkedItem>
      )}
      <EditableItem
        value={formatDate(returnedAt)}
        empty="请选择退货时间"
        action="编辑退货时间"
        onPress={opens('UpdateRefund', { data: { id, returnedAt } })}
      >
        退货时间
      </EditableItem>
      {!!inStoredAt && <FieldItem extra={formatTime(inStoredAt)}>入仓时间</FieldItem>}
      <FieldItem extra={refund.reason}>退货原因</FieldItem>
      <FieldItem extra={refund.warehouse?.name} isLast>
        退货仓库
      </FieldItem>
    </CustomerHeadCard>
  );
}
