import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { fetchCurrencySetting, fetchShipmentTypes, orderCustomAttrs } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { useRateOf } from '@/Forms/CurrencyField';
import { createFormElement } from '@/Forms/createFormElement';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import {
  type CustomField,
  type CustomValue,
  getDynamicColumnValue,
  getOptionalValues,
} from '@/Forms/customFields/values';
import { FormScreen } from '@/Forms/FormScreen';
import { problemOfLogistics, useNewChoices } from '@/Forms/newChoices';
import { useCompletedLines } from '@/Forms/productLine/useCompletedLines';
import { useEditForm, useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchOrderForCreateOutStorageOrder } from '@/Screens/Orders/orderLookupQueries';
import outStorageOrderDraft from '@/Store/Drafts/outStorageOrderDraft';
import { isOpen, leave, navigate, reset } from '@/Store/navigation';
import type { RootState } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { batchCreateShipments2, createShipmentFromOrder } from '../newShipmentQueries';
import { perhapsMade } from '../perhapsMade';
import { type Goods, isGiven, type Shipped, type ShippedLine } from './goodsToShip';
import { OutStorageProductCard } from './OutStorageProductCard';
import { type OrderShipmentValues, orderShipmentFields, valuesOf } from './orderShipmentForm';
import { itemInput, shipmentInput } from './orderShipmentInput';

type Params = {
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

/** What the order holds in fields that shipments have, too. Their names may differ. */
const valuesOfOwn = (columns: readonly CustomField[], inputs: readonly CustomValue[] = none) =>
  getDynamicColumnValue(
    inputs.flatMap((input) => {
      const { label, type } = input.column;
      const column = columns.find((each) => each.label === label && each.type === type);
      return column ? { ...input, column } : [];
    }),
  );

/** Ships the goods of an order, or those of finished plans. */
export const CreateOutStorageOrder = withData(
  [
    fetchOrderForCreateOutStorageOrder,
    fetchCurrencySetting,
    fetchShipmentTypes,
    orderCustomAttrs,
    createShipmentFromOrder,
    batchCreateShipments2,
  ],
  function CreateOutStorageOrder({ orderForCreateOutStorageOrder: query, route, ...server }) {
    const { currencySetting, shipmentTypes, customAttrs } = server;
    const { title = '订单产品仓库出仓', data = {}, from, ...params } = (route.params ?? {}) as Params;
    const { order } = query;
    const isFromPlans = isGiven(data);
    const [type] = shipmentTypes.shipmentTypes ?? none;
    const columns = (params.autoFillOptionalInputs && type?.optionalColumns) || none;

    const start = useMemo(() => {
      if (data.id && !order) return undefined;
      return { ...(order && valuesOf(order)), ...valuesOfOwn(columns, params.optionalInputs) };
    }, [order, columns]);
    const form = useEditForm<OrderShipmentValues, OrderShipmentValues>(start, (values) => values);
    const ownFields = useMemo(() => getDynamicFormFields(columns), [columns]);

    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    const currency = order?.currencyUnitLabel;
    useRateOf(form, multiCurrency ? currency?.name : undefined);
    const chosenCurrency = useFieldValue(form, 'currencyUnit');
    const { resolveLogistics, resolveInvoiceTitle } = useNewChoices();

    const [isFinished, setFinished] = useState(false);
    const { completed, isSelected, select } = useCompletedLines<ShippedLine>(draft);
    const { product, products = order?.items ?? none } = data;
    const all: readonly Goods[] = product ? [product] : products;
    const chosen = all.flatMap(({ id }) => (completed[id] && isSelected(id) ? completed[id] : []));

    const { submit, submitting } = useSubmit({
      form,
      check: (shipment) => {
        if (!chosen.length) return '请至少选择一个产品';
        if (currencySetting.multiCurrency && shipmentTypes.shipmentTypes) return problemOfLogistics(shipment);
        for (const setting of [currencySetting, shipmentTypes]) if (setting.error) void setting.refetch();
        return '资料还没有加载完，请稍候';
      },
      send: async (shipment): Promise<object> => {
        const logisticsCompanyId = await resolveLogistics(shipment, form.setFieldsValue);
        const invoiceTitleId = await resolveInvoiceTitle(shipment, form.setFieldsValue);
        const attrs = type
          ? (await customAttrs.ask({ attachableType: 'ShipmentType', attachableId: type.id })).customAttrs
              .nodes
          : none;
        const common = {
          ...shipmentInput(shipment, currency?.name),
          logisticsCompanyId,
          invoiceTitleId,
          optionalValues: params.autoFillOptionalInputs
            ? getOptionalValues(columns, shipment as Record<string, unknown>)
            : null,
        };
        if (!isFromPlans) {
          const items = chosen.map((line) => ({ ...itemInput(line, attrs), orderItemId: line.orderItemId }));
          const input = { ...common, orderId: order!.id, items };
          const { createShipmentFromOrder: answer } = await server.createShipmentFromOrder({
            variables: { input },
          });
          return { createShipmentFromOrder: { error: answer.notice } };
        }
        const items = chosen.map((line) => ({
          ...itemInput(line, attrs),
          productionId: line.id,
          productVariantId: line.originProduct.productVariant.id,
        }));
        const input = { ...common, customerId: shipment.organization_id?.value, items };
        const answer = await server.batchCreateShipments2({ variables: { input } });
        if (answer.batchCreateShipments2.shipments.length) return answer;
        throw new Error('服务器没有返回新出仓单，请先到出仓单列表确认，再重新提交');
      },
      doubt: perhapsMade,
      success: '创建成功',
      callback: async () => {
        void params.refetch?.();
        await (isFromPlans ? data.refetch?.(isFinished) : data.refetch?.());
        if (isFromPlans && isFinished) await data.callback?.();
      },
      reload: () => Promise.all([order && query.refetch(), data.refetch?.()]),
      leave: () => {
        const isFromChooser = data.mode === 'relatedOrder';
        if (isFromChooser && !from && isOpen(route.key)) return reset('Root');
        leave(route.key);
        if (isFromChooser && from) leave(from);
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
