/*
 * Draws a refund as a card in a list, with its lines folded away beneath it and a press that opens
 * its page. Customer and prices each depend on two things, what the user may see and what the
 * caller wants shown, and without the customer the refund's number becomes the title. The caller
 * also supplies the status texts, since the record holds only a status name.
 */
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { RefundCardFragment } from '@/Data/generated/graphql';
import { orderItemPermission } from '@/Data/settingQueries';
import { useIsPermitted, useSeesCustomers } from '@/Data/sight';
import { navigate } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Refund = RefundCardFragment;
type Status = { name: string; description: string | null };

type Props = Selection<Refund> & {
  data: Refund;
  /** The statuses of each type of refund, with their texts. */
  returnStatus?: readonly Status[] | null;
  repairStatus?: readonly Status[] | null;
  /** What the page of an order leaves out that is followed without its customer and prices. */
  hideCustomer?: boolean;
  showPrice?: boolean;
};

/** What a customer sends back: how much of it, why, and how far it is. */
export function RefundCard(props: Props) {
  // The caller's wish gets another name because showPrice below joins it with the permission.
  // Passing true can't reveal prices to a user who lacks that permission.
  const { data, returnStatus, repairStatus, hideCustomer, showPrice: isShown = true, ...selection } = props;
  // The hook stands before the && here and in the next line, so that it runs on every render. With
  // the operands swapped, hideCustomer would decide whether a hook is called.
  const seesCustomers = useSeesCustomers() && !hideCustomer;
  const showPrice = useIsPermitted(orderItemPermission, 'view_price') && isShown;
  const { items, sumMoney, sumRefundedMoney, inStoredAt } = data;
  // An empty list joins to an empty text, which is falsy and leaves out the row of what came back.
  const refunded = data.cachedBatchQuantity.join(', ');
  const statuses = data.refundType === 'return' ? returnStatus : repairStatus;
  return (
    <RecordCard
      {...selection}
      record={data}
      title={seesCustomers ? data.customer?.name : data.number}
      badges={[[statuses?.find(({ name }) => name === data.status)?.description, 'blue']]}
      rows={[
        ['退货总数：', data.totalQuantities.join(', ')],
        showPrice && sumMoney && ['退货金额：', figure(data, 'sumMoney')],
        refunded && ['实退总数：', refunded],
        showPrice && sumRefundedMoney && ['实退金额：', figure(data, 'sumRefundedMoney')],
        ['退货产品数：', items.length],
        ['退货原因：', data.reason],
        inStoredAt && ['入仓时间：', formatTime(inStoredAt)],
      ]}
      images={data.images}
      unfolds={{
        count: items.length,
        products: true,
        // What remains of the line after its variant is taken out still holds the quantity and
        // unit label that figure is given.
        draw: () =>
          items.map(({ productVariant: variant, ...line }, index) => (
            <RecordLine
              key={line.id}
              index={index}
              rows={[
                ['货号：', variant.name],
                ['品名：', variant.title],
                [`${typeToLabel(variant.variantCategoryLabel) || '颜色'}: `, variant.variantCode],
                ['应退数量：', figure(line, 'quantity')],
              ]}
              images={variant.availableImages}
            />
          )),
      }}
      foot={`${formatTime(data.createdAt)} ${data.creator?.name ?? ''}`}
      onPress={() => navigate('RefundDetail', { id: data.id })}
    />
  );
}
