import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { currencyUnits, fetchProductVariantCategory } from '@/Data/enumQueries';
import { type Data, props } from '@/Data/withData';
import type { Tools } from '@/Forms/defineForm';
import type { Form } from '@/Forms/form';
import { strikeOffGrouped } from '@/Screens/Samples/queries';
import { employeesGrouped } from '@/Screens/Staff/queries';
import type { RootState } from '@/Store/store';
import type { OrderValue } from '../orderValue';
import {
  fetchFactoryAttentionTags,
  fetchOrderTags,
  fetchOrderTypes,
  fetchWarehouseAttentionTags,
} from '../queries';

// What the form of an order's base information works with.

export const composeGpl = [
  fetchOrderTypes,
  employeesGrouped,
  fetchCurrentStaffSimple,
  fetchProductVariantCategory,
  strikeOffGrouped,
  fetchFactoryAttentionTags,
  fetchWarehouseAttentionTags,
  fetchOrderTags,
  currencyUnits,
  props<{
    /** The fields that this member of staff doesn't use: nothing fills them. */
    unused: readonly string[];
    multiCurrency: boolean;
    mainCurrency?: string | null;
    /** The type that an order starts with, else the company's first one. */
    orderTypeId?: string;
  }>(),
] as const;

export const mapToProps = ({ printSetting }: RootState) => ({
  orderNumberType: printSetting.payload.orderNumberType,
});

export type Properties = Data<typeof composeGpl> & ReturnType<typeof mapToProps>;
export type Body = Tools<OrderValue, {}, Properties>;

/** The chosen type with all that belongs to it; a draft may hold less. */
export const chosenType = (form: Form<OrderValue>, { orderTypes }: Properties['orderTypes']) =>
  orderTypes?.find(({ id }) => id === form.getFieldValue('order_type')?.value);
