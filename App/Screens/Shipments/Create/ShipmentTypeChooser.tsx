/*
 * Asks for an order, a destination and, for a factory, a product category, and opens the matching
 * creation flow. Nothing is sent to the server: the answers travel on as route params. A factory
 * is looked at first, then whether an order was chosen. Each flow also gets the key of this route
 * as `from`.
 */
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { fetchProductVariantCategory } from '@/Data/enumQueries';
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { orderOptions } from '@/Forms/queryOptions';
import { enumOptions } from '@/Forms/recordOptions';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import { navigate, paramsOf } from '@/Store/navigation';
import { shipmentType } from '@/Utilities/optionConstants';

type Values = {
  orderIndex?: Choice | null;
  type?: { value: string; label: string } | null;
  variantCategory?: Choice | null;
};

/**
 * Preselected below, so the first entry of the constant has to stay the one for customers.
 */
const toCustomer = shipmentType[0];
const raw = { label: '坯布产品', value: 'raw' };

const fields = defineForm<Values>()({
  composeGpl: [fetchOrdersIndexSimple, fetchProductVariantCategory],
  layout: [['orderIndex', 'type', 'variantCategory']],
  fields: [
    {
      name: 'orderIndex',
      label: '请选择关联订单',
      placeholder: '请选择关联订单',
      type: 'choice',
      options: ({ getProps }) => orderOptions(getProps('ordersIndexSimple')),
    },
    {
      name: 'type',
      label: '出仓类型',
      required: '请选择出仓类型',
      type: 'buttons',
      options: shipmentType,
    },
    {
      name: 'variantCategory',
      label: '产品类别',
      required: '请选择产品类别',
      // Hidden for a customer, where the category isn't asked for. The choice itself may still
      // hold one, such as a preselected `raw`.
      showIf: ({ form }) => form.getFieldValue('type')?.value === 'to_factory',
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('productVariantCategory')),
    },
  ],
});

/** Where a new shipment begins: for an order or without one, to a customer or to a factory. */
export const ShipmentTypeChooser = withData([], function ShipmentTypeChooser({ route }) {
  const { variantCategory: category, batchCategory } = paramsOf<'ShipmentTypeChooser'>(route);
  // Only `raw` is preselected from the params; with another category the buttons start empty.
  const form = useForm<Values>({ type: toCustomer, variantCategory: category === 'raw' ? raw : undefined });

  const { submit } = useSubmit({
    form,
    send: () => undefined,
    leave: () => {
      const { orderIndex, type, variantCategory } = form.getFieldsValue();
      // Lets the last step close the chooser as well: CreateShipmentPreview calls `leave(from)`
      // once the shipment is made.
      const from = route.key;
      // Comes before the test for an order, as a factory shipment may have one too and takes it
      // along. This flow gets just the params named here, without the rest of `route.params`.
      if (type?.value === 'to_factory') {
        navigate('CreateRawClothShipment', {
          variantCategory: variantCategory?.value as ProductVariantCategory | undefined,
          batchCategory: batchCategory ?? 'goods',
          orderIndex,
          from,
        });
      } else if (orderIndex) {
        // Replaces any `data` in `route.params`, so lines from a cart don't reach the flow for an
        // order. Without an order they are passed on untouched.
        const data = { id: orderIndex.value, mode: 'relatedOrder' };
        navigate('CreateOutStorageOrder', { ...route.params, data, from });
      } else {
        navigate('CreateShipmentWithoutOrder', { ...route.params, from });
      }
    },
  });

  const Fields = createFormElement(form, fields);
  return (
    <FormScreen inHeader title="创建出仓单" action="下一步" submit={submit}>
      <NoticeBar content="如果您不想关联某个订单信息，可直接点击右上角的下一步按钮开始创建普通出仓单。" />
      <Fields />
    </FormScreen>
  );
});
