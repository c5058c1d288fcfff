/*
 * Asks whether a roll is to be held for an order or for a shipment, lets the user pick which one,
 * and sends the choice. `holdType` steers the form: it decides which of the two pickers is shown,
 * and `send` turns the picked entry into a single `holdId`. The roll's id comes from the route's
 * params.
 */
import { withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { orderOptions, pagedOptions } from '@/Forms/queryOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import { fetchShipmentsIndex } from '@/Screens/Shipments/queries';
import { paramsOf } from '@/Store/navigation';
import { holdBatchClothStock } from '../changeQueries';

type Values = { holdType: Choice; orderId?: Choice; shipmentId?: Choice };

/**
 * Kept as a constant because it is both an option and the initial value, so the order picker is
 * the one shown at first.
 */
const forOrder = { value: 'Order', label: '订单' };

const holdFields = defineForm<Values>()({
  composeGpl: [fetchOrdersIndexSimple, fetchShipmentsIndex],
  fields: [
    {
      name: 'holdType',
      label: '关联单据',
      required: true,
      type: 'buttons',
      options: [forOrder, { value: 'Shipment', label: '出仓单' }],
      initialValue: forOrder,
    },
    {
      name: 'orderId',
      label: '关联订单',
      required: true,
      type: 'choice',
      options: ({ getProps }) => orderOptions(getProps('ordersIndexSimple')),
      showIf: ({ form }) => form.getFieldValue('holdType')?.value === 'Order',
    },
    {
      name: 'shipmentId',
      label: '关联出仓单',
      required: true,
      type: 'choice',
      // Each shipment is offered by its number, with its id as the value; `numberCont` names the
      // filter handed to the paged query.
      options: ({ getProps }) =>
        pagedOptions(
          getProps('shipmentsIndex'),
          'shipments',
          ({ id, number }) => ({ value: id, label: number }),
          'numberCont',
        ),
      // The strings compared here and for `orderId` must equal the `value` of the two buttons, or
      // a picker would never appear.
      showIf: ({ form }) => form.getFieldValue('holdType')?.value === 'Shipment',
    },
  ],
});

/** Keeps a roll for an order or a shipment, so that nobody else takes it. */
export const HoldBatchCloth = withData(
  [holdBatchClothStock],
  function HoldBatchCloth({ holdBatchClothStock, route }) {
    const { id } = paramsOf<'HoldBatchCloth'>(route);
    const form = useForm<Values>();
    const sending = useSubmit({
      form,
      // The assertion rests on both pickers being required: whichever is shown must be filled
      // before sending. If both ids were present, the order's would be taken. The mutation accepts
      // several rolls, hence the list around the one id.
      send: ({ holdType, orderId, shipmentId }) =>
        holdBatchClothStock({
          variables: {
            input: {
              holdType: holdType.value,
              holdId: (orderId ?? shipmentId)!.value,
              batchClothIds: [id],
            },
          },
        }),
      success: '更新成功',
    });
    return <FormScreen title="布匹预占" action="保存" fields={holdFields} {...sending} />;
  },
);
