/*
 * Draws the card of an order with its quantities, sellers and day of creation, and unfolds into
 * one line for each item. A press opens the route with flags that hide the customer and the
 * actions there, so what this card leaves out stays out on the next screen too.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';

type Props = {
  data: OrderCardFragment;
  /**
   * The screen that a press opens, OrderDetail unless told otherwise. It receives the whole order
   * as data, not just its id.
   */
  route?: string;
};

/** An order without its customer, for those who follow what is made for it. */
export function ProduceOrderItem({ data, route = 'OrderDetail' }: Props) {
  const { items } = data;
  return (
    <RecordCard
      record={data}
      title={data.orderNumber}
      badges={[[typeToLabel(items[0]?.productVariant.variantTypeLabel), 'blue']]}
      rows={[
        ['数量：', data.totalQuantities.join(', ')],
        ['销售：', data.sellers.map(({ name }) => name).join(', ')],
        ['创建时间：', formatDate(data.createdAt)],
      ]}
      images={data.images}
      unfolds={{
        count: items.length,
        products: true,
        // A variant with a colour is labelled 色号, one without 花号; the code beside it is
        // variantCode either way.
        draw: () =>
          items.map(({ id, productVariant: variant }, index) => (
            <RecordLine
              key={id}
              index={index}
              rows={[
                ['货号：', variant.name],
                [variant.color ? '色号：' : '花号：', variant.variantCode],
              ]}
              images={variant.availableImages}
            />
          )),
      }}
      onPress={() => navigate(route, { data, withoutAction: true, hideCustomer: true, isProduceOrder: true })}
    />
  );
}
