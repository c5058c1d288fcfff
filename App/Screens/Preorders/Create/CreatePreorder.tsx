/*
 * Reserves stock for lines of an existing order. The exported screen loads the order and draws the
 * form only once there is one, so the inner component can use it without null checks. The order
 * fills in contact, phone and address as starting values, while each line gets its days on the
 * route `CreatePreorderProductEdit` and then counts as `chosen`. For the submission, the chosen
 * lines are set against earlier preorders of the customer and against the free goods of the
 * warehouse, and become the items of one `createPreorder` call.
 */
import { useEffect } from 'react';
import type { Fact } from '@/Components/Display/Facts';
import { MissingPage } from '@/Components/MissingRecord';
import { fetchShipmentBatchCategory } from '@/Data/enumQueries';
import type { OrderToShipQuery, ReservedLinesQuery } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { orderItemPermission } from '@/Data/settingQueries';
import { newestFirst } from '@/Data/variables';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import {
  addressOption,
  type CustomerValues,
  customerFields,
  offer,
  phoneOption,
} from '@/Forms/fields/customerFields';
import { fetchFreeGoods, takenOfWarehouse } from '@/Forms/goodsLine/takenOfWarehouse';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { namedOption, unitOption } from '@/Forms/recordOptions';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { nameOfLeft, type Take } from '@/Forms/takes';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { leaveOrderForm } from '@/Screens/Orders/leaveOrderForm';
import { fetchOrderForCreatePreorder, isOfSamples } from '@/Screens/Orders/orderLookupQueries';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { navigate, paramsOf } from '@/Store/navigation';
import { useAppDispatch } from '@/Store/store';
import { figure, linePrice } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { numberText, wholeNumber } from '@/Utilities/numbers';
import { daysText } from '../holdDays';
import { createPreorder, fetchReservedLines } from '../queries';
import { goodsDefaults, goodsFields, type PreorderValues } from './preorderFields';
import { type OrderedGoods, type ReservedLine } from './ReservedOrderLine';

export type OrderToReserve = {
  orderID: string;
  data?: {
    /** "relatedOrder": the order was chosen on a screen that closes with this one. */
    mode?: string;
    /**
     * True makes the second category the default instead of the first. When it is false or absent,
     * `isOfSamples(order)` decides.
     */
    isSample?: boolean;
  };
  /** The route of that screen. */
  from?: string;
};

type Order = NonNullable<OrderToShipQuery['order']>;
/**
 * `customer_name` is only shown, in a locked field: the mutation takes the customer's id from the
 * order itself.
 */
type Values = PreorderValues & CustomerValues & { customer_name?: string };

const customer = customerFields();

const fields = defineForm<Values>()({
  composeGpl: [fetchWarehouses, fetchShipmentBatchCategory, props<{ isSample: boolean }>()],
  defaults: goodsDefaults,
  fields: [
    { name: 'customer_name', label: '客户', isLocked: () => true },
    // An order may have been taken before anybody knew where the goods go.
    customer.organization_connector,
    {
      ...customer.connector_phone,
      label: '联络电话',
      placeholder: '请先选择联系人',
      required: '请填写联络电话',
    },
    { ...customer.receiver_address, required: true },
    ...goodsFields,
  ],
});

/**
 * Starting values of the form. Customer, receiver and address may each be missing in the order;
 * their fields then start empty. `organization_id` is set although this form has no field for it.
 */
const valuesOf = ({ customer, receiver, address }: Order): Values => ({
  customer_name: customer?.name,
  organization_id: customer ? namedOption(customer) : undefined,
  organization_connector: receiver && namedOption(receiver),
  connector_phone: phoneOption(receiver?.mobile),
  receiver_address: address && addressOption(address),
});

/** What the card of a line tells. */
const factsOf =
  (showPrice: boolean) =>
  (goods: OrderedGoods, line: ReservedLine | undefined): Fact[] => {
    const { productVariant: variant, quantity, price } = goods;
    // `price == null` lets a price of 0 be shown as a price, whereas a quantity of 0 counts as not
    // filled in. Without `showPrice` the last entry is false instead of a fact.
    return [
      ['预占天数：', line ? daysText(line.preOrderDay) : notFilledIn],
      [`${typeToLabel(variant.variantTypeLabel) || '编号'}：`, variant.variantCode],
      ['库存数量：', figure(variant, 'quantityInStock')],
      ['需求数量：', quantity ? figure(goods, 'quantity') : notFilledIn],
      showPrice && ['单价：', price == null ? notFilledIn : linePrice(goods)],
    ];
  };

/** Stock is kept for a whole line: a colleague may have done it already. */
const reserved = (chosen: readonly { goods: OrderedGoods }[], { preorders }: ReservedLinesQuery): Take[] =>
  chosen.map(({ goods: { id, productVariant, quantity, quantityUnitLabel: unit } }) => {
    // One entry for each preorder item that points at this order line, so a preorder with two such
    // items gives its number twice. The empty array drops the items of other lines.
    const items = preorders.nodes.flatMap(({ number, items }) =>
      items.flatMap(({ orderItem, remainderDays }) =>
        orderItem?.id === id ? { number, remainderDays } : [],
      ),
    );
    // An item whose days have run out holds nothing back: of two items with 3 and 0 days left,
    // only the first gives its number.
    const numbers = items.filter(({ remainderDays }) => remainderDays > 0).map(({ number }) => number);
    // All or nothing, as a preorder covers the whole line: for a quantity of 100, one running
    // preorder leaves 0, and none leaves 100.
    const left = numbers.length ? 0 : quantity;
    const known = numbers.length ? `（已有 ${numbers.join('、')}）` : '';
    const name = nameOfLeft(productVariant, `未预占数量${known}`);
    // `documents` counts the items that have run out, too, so it can be 2 while the name lists a
    // single number.
    return { id, name, left, by: quantity, unit, documents: items.length };
  });

/**
 * An order line in the shape in which `takenOfWarehouse` gets its lines, with the numbers as text.
 * The id is that of the variant, not of the order line: stock is counted by variant, and two lines
 * of the same variant share it.
 */
const wantedOf = ({ goods }: { goods: OrderedGoods }) => ({
  id: goods.productVariant.id,
  quantity: numberText(goods.quantity),
  quantityUnit: unitOption(goods.quantityUnitLabel),
  batchCount: numberText(goods.batchCount),
});

const Reserving = withData(
  [createPreorder, fetchReservedLines, fetchFreeGoods, orderItemPermission, props<{ order: Order }>()],
  function Reserving({ order, createPreorder, reservedLines, freeGoods, orderItemPermission, route }) {
    // The route may carry no `data`; the default keeps reading `isSample` from failing.
    const { data = {} } = paramsOf<'CreatePreorder'>(route);
    const form = useForm<Values>(valuesOf(order));
    const dispatch = useAppDispatch();
    // The empty list makes this run once, after the first render. An order that is read anew later
    // is not offered again.
    useEffect(() => {
      dispatch(offer(order.customer));
    }, []);
    // One permission decides on both the price on the cards and the price field of the line's own
    // screen, which gets it through `open`.
    const showPrice = isPermitted(orderItemPermission, 'view_price');
    const { chosen, cards } = useLinesToComplete<OrderedGoods, ReservedLine>({
      all: order.items,
      facts: factsOf(showPrice),
      // The warehouse is read at the moment the line is opened, so a choice made since the last
      // drawing counts. It is undefined as long as none is chosen.
      open: (opening) =>
        navigate('CreatePreorderProductEdit', {
          ...opening,
          showPrice,
          productVariantId: opening.goods.productVariant.id,
          warehouseId: form.getFieldValue('warehouseId')?.value,
        }),
    });
    const sending = useSubmit({
      form,
      check: () => !!chosen.length || '请至少选择一个产品',
      // Both lists are asked for here, when they are needed, and not taken from what the screen
      // loaded at its start. The first goes by order line and finds what is already reserved; the
      // second goes by variant and looks at the chosen warehouse.
      takes: async ({ warehouseId }) => [
        ...reserved(
          chosen,
          await reservedLines.ask({ customerId: order.customer!.id, orderBy: newestFirst }),
        ),
        ...(await takenOfWarehouse(chosen.map(wantedOf), warehouseId?.value, freeGoods.ask)),
      ],
      // An item carries only the order line's id and the days: quantity, unit and price stay as
      // the order has them. The cast to 'goods' only satisfies the type, and the chosen category
      // is what is sent, samples included.
      send: (values) =>
        createPreorder({
          variables: {
            input: {
              orderId: order.id,
              customerId: order.customer!.id,
              contactId: values.organization_connector?.value,
              addressId: values.receiver_address?.value,
              warehouseId: values.warehouseId!.value,
              productCategory: values.batchCategory!.value as 'goods',
              note: values.note,
              items: chosen.map(({ goods, line }) => ({
                orderItemId: goods.id,
                holdInterval: wholeNumber(line.preOrderDay),
              })),
            },
          },
        }),
      doubt: perhapsMade('预占单', '重复预占'),
      success: '创建预占单成功',
      leave: () => leaveOrderForm(route),
    });
    const Fields = createFormElement(form, fields);
    return (
      <FormScreen title="订单产品仓库预占" action="提交预占单" isNext={chosen.length > 0} {...sending}>
        <Fields isSample={data.isSample || isOfSamples(order)} />
        {cards}
      </FormScreen>
    );
  },
);

/** Keeps stock for lines of an order. */
export const CreatePreorder = withData(
  [fetchOrderForCreatePreorder],
  function CreatePreorder({ orderForCreatePreorder: query }) {
    const { order } = query;
    // Has to come before `Reserving`, whose `valuesOf` destructures the order and would throw on
    // null.
    if (!order) return <MissingPage title="订单产品仓库预占" query={query} />;
    return <Reserving order={order} />;
  },
);
