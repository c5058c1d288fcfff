/*
 * Declares the two sets of fields from which goods for a factory are entered: one for the shipment
 * as a whole, one for a line of goods. Both are mostly plain data for the form helpers. Where an
 * entry depends on the situation, it is a callback that reads the form's current values or the
 * props supplied through composeGpl. The line fields build on the shared goods fields and add the
 * raw number, whose wording follows the category that the host passes in.
 */
import type { ProductVariantCategory } from '@/Data/generated/graphql';
import { props } from '@/Data/withData';
import { type Choice, defineForm, extendForm } from '@/Forms/defineForm';
import { RawNumField } from '@/Forms/fields/RawNumField';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { goodsFields } from '@/Forms/goodsLine/goodsLineFields';
import { orderOptions } from '@/Forms/queryOptions';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchOrdersIndexSimple } from '@/Screens/Orders/queries';
import { numberLabel } from '@/Screens/Purchases/boughtGoods';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { factoryTypeOptions } from '@/Utilities/optionConstants';
import type { FactoryShipmentValue, SentValues } from './factoryShipmentValue';

/** To which factory goods go, and from where. */
export const baseFields = defineForm<FactoryShipmentValue>()({
  composeGpl: [fetchWarehouses, fetchOrdersIndexSimple, props<{ orderIndex?: Choice | null }>()],
  defaults: { warehouseId: firstWarehouse },
  fields: [
    {
      name: 'factoryType',
      label: '工厂类型',
      required: true,
      type: 'buttons',
      options: factoryTypeOptions,
    },
    {
      name: 'factoryId',
      label: '工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      // With another choice, or none yet, the comparison is false and this picker stays hidden.
      showIf: ({ form }) => form.getFieldValue('factoryType')?.value === 'outerFactory',
    },
    { name: 'buyerIds', label: '通知人', required: true, type: 'people' },
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    {
      name: 'orderId',
      label: '关联订单',
      type: 'choice',
      options: ({ getProps }) => orderOptions(getProps('ordersIndexSimple')),
      // An order index handed in by the host locks the field; null or undefined leaves the order
      // open to choice.
      isLocked: ({ getProps }) => getProps('orderIndex'),
    },
    { name: 'tags', label: '标签', type: 'tags', of: 'raw_cloths_shipment' },
    { name: 'note', label: '备注' },
    { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  ],
});

type Host = { variantCategory?: ProductVariantCategory };

/** What is sent, and under which number it will lie at the factory. */
export const lineFields = extendForm(goodsFields('出仓数量'))<SentValues>()({
  composeGpl: [props<Host>()],
  fields: [
    {
      name: 'rawNum',
      label: '坯号',
      placeholder: '请填写坯号',
      render: ({ input, form, getProps }) => {
        // Worked out while rendering, because the category comes from the host's props and the
        // fixed label above can't follow it. The placeholder is built from the same word, so the
        // two stay in step.
        const label = numberLabel(getProps('variantCategory'));
        return (
          <RawNumField
            {...input}
            label={label}
            placeholder={`请填写${label}`}
            batchCount={form.getFieldValue('batchCount')}
          />
        );
      },
    },
  ],
});
