/*
 * Draws the head of a preorder's detail page: its status, the order it belongs to and its totals.
 * The customer's part is left to CustomerHeadCard, which gets the rows as children. A preorder may
 * have no order, so the rows on order, sellers and billing are left out when they have nothing to
 * show.
 */
import { FieldItem } from '@/Components/Display/FieldItem';
import { LinkedItem } from '@/Components/Display/LinkedItem';
import type { PreorderFragment } from '@/Data/generated/graphql';
import { CustomerHeadCard } from '@/Screens/Customers/CustomerHeadCard';
import { navigate } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { namesOf } from '@/Utilities/texts';

/** For whom stock is kept, and how much. */
export function PreorderHeadCard({ preorder }: { preorder: PreorderFragment }) {
  // The note decides where the list ends: isLast goes to the note's row if there is one, and
  // otherwise to the number of products.
  const { status, order, note, items } = preorder;
  const sellers = namesOf(order?.sellers ?? [], '、');
  const billing = typeToLabel(order?.billingTypeLabel);
  return (
    <CustomerHeadCard
      document={preorder}
      status={[typeToLabel(preorder.statusLabel), status === 'picking' ? 'blue' : 'green']}
      images={order?.images}
    >
      {order && (
        <LinkedItem
          value={order.orderNumber}
          onPress={() => navigate('OrderDetail', { data: { id: order.id } })}
        >
          订单号
        </LinkedItem>
      )}
      {!!sellers && <FieldItem extra={sellers}>关联销售</FieldItem>}
      {!!billing && <FieldItem extra={billing}>结算类型</FieldItem>}
      <FieldItem extra={typeToLabel(preorder.variantCategoryLabel)}>类别</FieldItem>
      <FieldItem extra={preorder.totalQuantities.join('，')}>总数量</FieldItem>
      <FieldItem extra={items.length} isLast={!note}>
        产品数
      </FieldItem>
      {!!note && (
        <FieldItem extra={note} extraStyle={{ color: Colors.fire }} isLast>
          备注
        </FieldItem>
      )}
    </CustomerHeadCard>
  );
}
