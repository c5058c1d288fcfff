/*
 * Lets the user pick a shipped shipment or skip the choice, then moves on to one of two screens.
 * Nothing is saved here: `send` yields `undefined`, and `leave` does the real work by navigating.
 * The shipments and the viewer's role come from the queries composed into `fields`, so the screen
 * asks for no data of its own. Its route parameters and its key travel on to the next screen.
 */
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { pagedOptions } from '@/Forms/queryOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchShippedShipmentsIndex } from '@/Screens/Shipments/queries';
import { navigate, paramsOf } from '@/Store/navigation';
import { getTextWithPrefix } from '@/Utilities/texts';
import type { ShipmentToRefund } from './CreateRefundShipment';

type Values = { shipment?: Choice<ShipmentToRefund['data']> | null };

const fields = defineForm<Values>()({
  composeGpl: [fetchShippedShipmentsIndex, fetchCurrentStaffWithRole],
  fields: [
    {
      name: 'shipment',
      label: '请选择关联出仓单',
      placeholder: '请选择关联出仓单',
      type: 'choice',
      // The whole shipment goes along as `data`, so the next screen gets its id and exchange rate
      // from the choice itself. The customer's name joins the number only for a viewer who may see
      // customers.
      options: ({ getProps }) =>
        pagedOptions(
          getProps('shipmentsIndex'),
          'shipments',
          (shipment) => ({
            value: shipment.id,
            label:
              shipment.number +
              (seesCustomers(getProps('currentStaffWithRole').viewer)
                ? getTextWithPrefix(shipment.customerName)
                : ''),
            data: shipment,
          }),
          'numberCont',
        ),
    },
  ],
});

/** Where a refund begins: with the shipment whose goods come back, or without one. */
export const CreateRefund = withData([], function CreateRefund({ route }) {
  const opened = paramsOf<'CreateRefund'>(route);
  const form = useForm<Values>();
  const { submit } = useSubmit({
    form,
    send: () => undefined,
    // An empty or cleared choice leads to the refund without a shipment. `data` and `from` stand
    // after the spread, so they win over opened parameters of the same name.
    leave: () => {
      const data = form.getFieldValue('shipment')?.data;
      if (data) navigate('CreateRefundShipment', { ...opened, data, from: route.key });
      else navigate('CreateRefundWithoutShipment', { ...opened, from: route.key });
    },
  });
  const Fields = createFormElement(form, fields);
  return (
    <FormScreen
      inHeader
      title="创建退货"
      action="下一步"
      submit={submit}
      notice="如果您不想关联某个出仓单信息，可直接点击右上角的下一步按钮开始创建普通退货。"
    >
      <Fields />
    </FormScreen>
  );
});
