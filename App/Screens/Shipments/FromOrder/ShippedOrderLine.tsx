import { useMemo } from 'react';
import { orderCustomAttrs } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import outStorageOrderDraft from '@/Store/Drafts/outStorageOrderDraft';
import { paramsOf } from '@/Store/navigation';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { OutOfCount } from '@/Utilities/numbers';
import { type Goods, type ShippedLine, type ShippedLineValues, startOf } from './goodsToShip';
import { shippedLineFields } from './shippedLineFields';

export type LineToShip = {
  id: string;
  orderItemId: string;
  originProduct: Goods;
  isUpdatePrice?: boolean;
  warehouseId?: string;
  isSample?: boolean;
  /** Whose own fields the line has. */
  formType?: string;
  shipmentType?: string;
  /** Asks about goods that leave for nothing. */
  needAlertZeroPrice?: boolean;
};

/** Completes a line of goods before a shipment is made of it. */
export const ShippedOrderLine = withData([orderCustomAttrs], function ShippedOrderLine(screen) {
  const { customAttrs, route } = screen;
  const { id, orderItemId, originProduct, ...params } = paramsOf<'CreateOutStorageOrderProductEdit'>(route);
  const dispatch = useAppDispatch();
  const saved = useAppSelector((state) => state.outStorageOrderDraft.product[id] as ShippedLine | undefined);
  const form = useForm<ShippedLineValues>({ ...startOf(originProduct), ...saved });

  const { submit } = useSubmit<ShippedLineValues, void>({
    form,
    check: ({ qty, price }) => {
      if (Math.trunc(Number(qty)) * Number(price) > OutOfCount) return '金额不能超过1亿元！';
      const wasFree = !Number(originProduct.price);
      if (!params.needAlertZeroPrice || !wasFree || Number(price)) return undefined;
      return dialog.confirm({ title: '请确认', message: '有产品价格为0 请检查后确认是否继续？' });
    },
    send: (values) => {
      dispatch(outStorageOrderDraft.outStorageEditProduct({ ...values, id, orderItemId, originProduct }));
    },
    leave: route.key,
  });

  const ownFields = useMemo(
    () => customAttrs.customAttrs?.nodes.map(getSimpleInputFormField),
    [customAttrs.customAttrs],
  );
  const left =
    originProduct.unshipmentsQuantityWithUnit ?? originProduct.orderItem?.unshipmentsQuantityWithUnit ?? '';
  const Fields = createFormElement(form, shippedLineFields);
  return (
    <FormScreen
      title="产品详情"
      notice={orderItemId && `当前待发货数量 ${left}`}
      action="提交产品信息"
      onAction={submit}
    >
      <Fields
        goods={originProduct}
        id={originProduct.productVariant.id}
        warehouseId={params.warehouseId}
        sample={params.isSample}
        hasPrice={!!params.isUpdatePrice}
        fields={ownFields}
      />
    </FormScreen>
  );
});
