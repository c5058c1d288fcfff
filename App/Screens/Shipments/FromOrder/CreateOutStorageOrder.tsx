import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { fetchCurrencySetting, fetchShipmentTypes } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import { type CustomValue, valuesForColumns } from '@/Forms/customFields/values';
import { FormScreen } from '@/Forms/FormScreen';
import { useRateOf } from '@/Forms/fields/CurrencyField';
import { problemOfLogistics } from '@/Forms/fields/newChoices';
import { useCompletedLines } from '@/Forms/productLine/useCompletedLines';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useEditForm, useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchOrderForCreateOutStorageOrder } from '@/Screens/Orders/orderLookupQueries';
import outStorageOrderDraft from '@/Store/Drafts/outStorageOrderDraft';
import { isOpen, leave, navigate, paramsOf, reset } from '@/Store/navigation';
import type { RootState } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { type Goods, isGiven, type Shipped, type ShippedLine } from './goodsToShip';
import { OutStorageProductCard } from './OutStorageProductCard';
import { type OrderShipmentValues, orderShipmentFields, valuesOf } from './orderShipmentForm';
import { useShipping } from './useShipping';

export type OrderToShip = {
  title?: string;
  data?: Shipped;
  /** The route of the chooser that has led here, and what it was to refresh. */
  from?: string;
  refetch?: () => unknown;
  /** Shows the company's own fields, filled with those of the order. */
  autoFillOptionalInputs?: boolean;
  optionalInputs?: readonly CustomValue[];
};

const draft = {
  read: (state: RootState) => state.outStorageOrderDraft.product,
  clear: outStorageOrderDraft.clearDraft,
};

/** After each tap the button rests for so long, whatever has come of it. */
const rest = 4000;

const none: readonly never[] = [];

/** Ships the goods of an order, or those of finished plans. */
export const CreateOutStorageOrder = withData(
  [fetchOrderForCreateOutStorageOrder, fetchCurrencySetting, fetchShipmentTypes],
  function CreateOutStorageOrder({ orderForCreateOutStorageOrder: query, route, ...settings }) {
    const { currencySetting, shipmentTypes } = settings;
    const {
      title = '订单产品仓库出仓',
      data = {},
      from,
      ...params
    } = paramsOf<'CreateOutStorageOrder'>(route) as OrderToShip;
    const { order } = query;
    const isFromPlans = isGiven(data);
    const [type] = shipmentTypes.shipmentTypes ?? none;
    const columns = (params.autoFillOptionalInputs && type?.optionalColumns) || none;

    const start = useMemo(() => {
      if (data.id && !order) return undefined;
      return { ...(order && valuesOf(order)), ...valuesForColumns(params.optionalInputs, columns) };
    }, [order, columns]);
    const form = useEditForm<OrderShipmentValues, { start: Partial<OrderShipmentValues> }>(
      { start, refetch: null },
      (held) => held.start,
    );
    const ownFields = useMemo(() => getDynamicFormFields(columns), [columns]);

    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    const currency = order?.currencyUnitLabel;
    useRateOf(form, multiCurrency ? currency?.name : undefined);
    const chosenCurrency = useFieldValue(form, 'currencyUnit');

    const [isFinished, setFinished] = useState(false);
    const { completed, isSelected, select } = useCompletedLines<ShippedLine>(draft);
    const { product, products = order?.items ?? none } = data;
    const all: readonly Goods[] = product ? [product] : products;
    const chosen = all.flatMap(({ id }) => (completed[id] && isSelected(id) ? completed[id] : []));

    const send = useShipping({
      form,
      lines: chosen,
      order,
      isFromPlans,
      shipmentType: type?.id,
      columns: params.autoFillOptionalInputs ? columns : undefined,
    });
    const { submit, submitting } = useSubmit({
      form,
      check: (shipment) => {
        if (!chosen.length) return '请至少选择一个产品';
        const waits = stillLoading(
          !currencySetting.multiCurrency && currencySetting,
          !shipmentTypes.shipmentTypes && shipmentTypes,
        );
        return waits ?? problemOfLogistics(shipment);
      },
      send,
      doubt: perhapsMade('出仓单', '重复发货'),
      success: '创建成功',
      refetch: params.refetch,
      callback: async () => {
        await (isFromPlans ? data.refetch?.(isFinished) : data.refetch?.());
        if (isFromPlans && isFinished) await data.callback?.();
      },
      reload: () => Promise.all([order && query.refetch(), data.refetch?.()]),
      leave: () => {
        // Whoever has gone back meanwhile may be at the next order.
        if (!isOpen(route.key)) return;
        const isFromChooser = data.mode === 'relatedOrder';
        if (isFromChooser && !from) return reset('Root');
        leave(route.key);
        if (isFromChooser) leave(from!);
      },
    });

    const [isResting, setResting] = useState(false);
    const submitOnce = () => {
      setResting(true);
      setTimeout(() => setResting(false), rest);
      return submit();
    };

    const open = (goods: Goods) =>
      navigate('CreateOutStorageOrderProductEdit', {
        id: goods.id,
        orderItemId: goods.id,
        isUpdatePrice: true,
        warehouseId: form.getFieldValue('warehouseId')?.value,
        isSample: form.getFieldValue('batchCategory')?.value === 'samples',
        formType: 'Shipment',
        shipmentType: type?.id,
        originProduct: {
          ...goods,
          currencyUnitLabel:
            goods.currencyUnitLabel ??
            currency ??
            (chosenCurrency && { name: chosenCurrency.value, zh_CN: chosenCurrency.label }),
        },
        needAlertZeroPrice: !!(data.fromProduction || data.fromOrder || data.fromSampleOrder),
      });

    const Fields = createFormElement(form, orderShipmentFields);
    return (
      <FormScreen
        title={title}
        action="提交"
        onAction={submitOnce}
        busy={submitting}
        resting={isResting}
        form={form}
        query={query}
      >
        {isFromPlans && (
          <View style={styles.finished}>
            <ToggleField label="全部发货完毕" checked={isFinished} onChange={setFinished} />
          </View>
        )}
        <Fields
          isSample={!!data.isSample}
          fromProduction={!!data.fromProduction}
          currency={order?.currencyUnit}
          multiCurrency={multiCurrency}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
          fields={ownFields}
        />
        {all.map((goods) => (
          <OutStorageProductCard
            key={goods.id}
            data={goods}
            line={completed[goods.id]}
            isSelected={isSelected(goods.id)}
            onSelect={() => select(goods.id)}
            onEdit={() => open(goods)}
          />
        ))}
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({ finished: { marginBottom: 10, backgroundColor: Colors.snow } });
