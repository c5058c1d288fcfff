/*
 * Defines the form for what the goods of one booking have in common, such as factory, warehouse,
 * staff, currency and time of arrival. Its conditions read the opener's `data`, so one list of
 * fields serves orders as well as finished plans. The values are later repeated in each reception
 * that is made, one for each order and factory.
 */
import { DateField } from '@/Components/Dates/DateField';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { isOn } from '@/Data/permits';
import { fetchAutoUseRawClothLossRateSetting } from '@/Data/settingQueries';
import { props } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { type Currencies, currencyFields } from '@/Forms/fields/CurrencyField';
import { colorTagField } from '@/Forms/fields/colorTagField';
import { firstWarehouse, warehouseOptions } from '@/Forms/fields/warehouseOptions';
import { namedOption } from '@/Forms/recordOptions';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import printSetting from '@/Store/printSetting';
import { asksForFactory, type Incoming, isOwn } from './incomingGoods';

export type IncomingValues = {
  isBilling?: boolean;
  factoryId?: Choice | null;
  warehouseId: Choice;
  trackerId: Choice;
  noticerIds?: readonly Choice[];
  colorTag?: { value: string | null; label: string } | null;
  sellerId?: readonly Choice[];
  notes?: string;
  images?: readonly PictureEntry[];
  currencyUnit?: Choice | null;
  exchangeRate?: string;
  arrivedAt?: Date;
  rawNum?: string;
};

type Opened = { getProps: (name: 'data') => Incoming };
/**
 * Decides on the currency, the exchange rate and the time of arrival: goods that have yet to leave
 * their factory show none of the three.
 */
const isArrived = ({ getProps }: Opened) => getProps('data').status === 'arrived';

/** What holds for all goods of a reception that is made of an order or of finished plans. */
export const incomingOrderFormDefinition = defineForm<IncomingValues>()({
  composeGpl: [
    fetchCurrentStaffSimple,
    fetchWarehouses,
    fetchAutoUseRawClothLossRateSetting,
    props<Currencies & { data: Incoming }>(),
  ],

  defaults: {
    // Without a viewer the field starts empty, and as it is required the user has to name someone.
    trackerId: ({ currentStaffSimple: { viewer } }) => viewer && namedOption(viewer),
    warehouseId: firstWarehouse,
  },

  layout: [['isBilling', 'factoryId', 'warehouseId', 'trackerId']],
  fields: [
    {
      name: 'isBilling',
      label: '是否对账',
      initialValue: false,
      type: 'tick',
      // The tick is also written to the print settings, as `orderSplit`; `!!` turns an unset value
      // into false.
      onChange: ({ dispatch, value }) => dispatch(printSetting.printSettingSuccess({ orderSplit: !!value })),
    },
    {
      name: 'factoryId',
      label: '工厂',
      required: true,
      type: 'person',
      of: factoriesGrouped,
      // Goods that all name one factory still show the field, so that another can be chosen. Goods
      // that name two different ones hide it, unless some among them name none.
      showIf: ({ getProps }) => asksForFactory(getProps('data')),
    },
    {
      name: 'warehouseId',
      label: '仓库',
      required: true,
      type: 'choice',
      options: ({ getProps }) => warehouseOptions(getProps('warehouses')),
    },
    { name: 'trackerId', label: '跟单员', required: true, type: 'person' },
    { name: 'noticerIds', label: '通知人', type: 'people' },
    colorTagField,
    {
      name: 'sellerId',
      label: '销售员',
      type: 'people',
      // Plans of several orders come without an `id`; an opener that names its order hides the
      // field.
      showIf: ({ getProps }) => !getProps('data').id && !isOwn(getProps('data')),
    },
    { name: 'notes', label: '备注', type: 'note' },
    {
      name: 'images',
      label: '底单',
      placeholder: '点击上传图片',
      type: 'pictures',
      // Split goods go by their own orders, so several receptions may result, with no single one
      // to which the pictures belong.
      showIf: ({ getProps }) => !getProps('data').split,
    },
    {
      ...currencyFields.currencyUnit,
      // This replaces the `showIf` that was spread in above it, so the currency field's own
      // condition has to be called here as well or it would be lost.
      showIf: (body) => isArrived(body) && currencyFields.currencyUnit.showIf(body),
    },
    {
      ...currencyFields.exchangeRate,
      showIf: (body) => isArrived(body) && currencyFields.exchangeRate.showIf(body),
    },
    {
      name: 'arrivedAt',
      label: '入仓时间',
      placeholder: '请选择入仓时间',
      showIf: isArrived,
      render: ({ input }) => <DateField {...input} mode="date" minDate={new Date()} />,
    },
    {
      name: 'rawNum',
      label: '自动投坯坯号',
      placeholder: '请输入自动投坯坯号',
      // Several plans come under `products`, so the field is offered for a single plan, and then
      // only while the setting is on.
      showIf: ({ getProps }) => getProps('data').product && isOn(getProps('autoUseRawClothLossRate')),
    },
  ],
});
