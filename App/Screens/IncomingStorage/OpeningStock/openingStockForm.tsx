import { ImageSelectField } from '@/Components/Pickers/ImageSelectField';
import { CascadePickerField } from '@/Components/Sheets/CascadePickerField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { DetailedWarehousesQuery, ProductVariantCategory } from '@/Data/generated/graphql';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { type EnteredQuantity, QuantityField } from '@/Forms/fields/QuantityField';
import { pagedOptions, plainOptions } from '@/Forms/queryOptions';
import { enumOptions, rawVariantOption, unitOption, variantText } from '@/Forms/recordOptions';
import { fetchAllRawProductVariant } from '@/Screens/Products/variantQueries';
import { fetchDetailedWarehouses } from '@/Screens/Warehouse/queries';
import { typeToLabel } from '@/Utilities/labels';

export type OpeningStock = {
  warehouseId: Choice;
  /** Zone, shelf and position. */
  stockPosition: string[];
  productVariant: Choice;
  initialQuantity?: EnteredQuantity;
  initialBatchCount?: string;
  unit: Choice;
};

/** The colours of a product have one name. */
const goodsOption = (
  variant: Parameters<typeof variantText>[0] & Parameters<typeof rawVariantOption>[0],
) => ({
  ...rawVariantOption(variant),
  tipLabel: variantText(variant),
});

type Warehouses = { warehouses?: DetailedWarehousesQuery['warehouses'] };

const warehouseOptions = ({ warehouses }: Warehouses) =>
  warehouses?.map((data): Choice => ({ value: data.id, label: data.name, data }));

/** Stock of one product that was there before: rolls at a position, or a quantity in a warehouse. */
export const openingStockFormDefinition = defineForm<OpeningStock>()({
  name: '创建库存',
  composeGpl: [
    fetchDetailedWarehouses,
    fetchAllRawProductVariant,
    fetchQuantityUnitTypes,
    props<{ byRoll: boolean; initialData: { variantCategory: ProductVariantCategory } }>(),
  ],
  defaults: { warehouseId: ({ warehouses }) => warehouseOptions(warehouses)?.[0] },

  fields: [
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) =>
        plainOptions(getProps('warehouses'), warehouseOptions(getProps('warehouses'))),
      // The position lies in the former one.
      onChange: ({ form, value }) => {
        if (value?.value !== form.getFieldValue('warehouseId')?.value)
          form.setFieldsValue({ stockPosition: undefined });
      },
    },
    {
      name: 'stockPosition',
      label: '仓位',
      placeholder: '请选择仓位',
      required: true,
      showIf: ({ getProps }) => getProps('byRoll'),
      rules: [{ check: ([, , position]) => !!position, message: '请选择仓位' }],
      render: ({ input, form }) => (
        <CascadePickerField
          {...input}
          horizontal
          format={(labels) => labels.join(' ')}
          data={form.getFieldValue('warehouseId')?.data?.children ?? []}
        />
      ),
    },
    {
      name: 'productVariant',
      label: '产品',
      placeholder: '请选择产品',
      required: true,
      onChange: ({ form, value }) => {
        const unit = value?.data?.quantityUnitLabel;
        if (unit) form.setFieldsValue({ unit: unitOption(unit) });
      },
      render: ({ input, getProps }) => (
        <ImageSelectField<Choice>
          {...input}
          {...pagedOptions(getProps('productVariants'), 'productVariants', goodsOption, 'nameCont')}
          filedStyle="verticalWithImg"
        />
      ),
    },
    {
      name: 'initialQuantity',
      label: '数量',
      placeholder: '请填写数量',
      rules: [{ check: (quantity) => !(Number(quantity?.typed) < 0), message: '数量不能为负数' }],
      render: ({ input, form, getProps }) => {
        const kept = form.getFieldValue('productVariant')?.data?.quantityUnitLabel;
        const unit = form.getFieldValue('unit')?.label ?? typeToLabel(kept);
        return <QuantityField {...input} unit={unit} byRoll={getProps('byRoll')} />;
      },
    },
    {
      name: 'initialBatchCount',
      label: '匹数',
      type: 'number',
      rules: [notNegative('匹数')],
      showIf: ({ getProps }) => !getProps('byRoll'),
    },
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) => enumOptions(getProps('quantityUnitTypes')),
    },
  ],
});
