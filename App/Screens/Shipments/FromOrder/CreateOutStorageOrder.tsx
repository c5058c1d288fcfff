/*
 * Makes a shipment from the lines of an order or from goods handed in by the route. The order and
 * the custom fields prefill the form, while the goods become cards, each completed on an edit
 * screen before it counts as chosen. Submitting checks the choice, works out what the shipment
 * takes from plans and order lines, and sends it. The order lines fetched in that middle step are
 * kept in a ref, from which the prices for sending are read, so takes has to run before send.
 */
import { useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Fact } from '@/Components/Display/Facts';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { isPermitted } from '@/Data/permits';
import { fetchCurrencySetting, fetchShipmentTypes, orderItemPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import { type CustomValue, valuesForColumns } from '@/Forms/customFields/values';
import { FormScreen } from '@/Forms/FormScreen';
import { useRateOf } from '@/Forms/fields/CurrencyField';
import { problemOfLogistics } from '@/Forms/fields/newChoices';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useEditForm, useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { leaveOrderForm } from '@/Screens/Orders/leaveOrderForm';
import {
  fetchOrderForCreateOutStorageOrder,
  fetchQuantityLeft,
  isOfSamples,
} from '@/Screens/Orders/orderLookupQueries';
import { type LinesNow, linesNow } from '@/Screens/Orders/takenByShipment';
import { usePlansNow } from '@/Screens/Productions/usePlansNow';
import { navigate, paramsOf } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithMark, getTextWithPrefix, getTextWithSuffix } from '@/Utilities/texts';
import { type Goods, isGiven, type Shipped, type ShippedLine, soldIn, unitText } from './goodsToShip';
import { type OrderShipmentValues, orderShipmentFields, valuesOf } from './orderShipmentForm';
import { shippedOfOrder } from './shippedOfOrder';
import { useShipping } from './useShipping';

/**
 * The route params are cast to this type without a check at runtime, so the screen gives defaults
 * to title and data and copes with the rest being absent.
 */
export type OrderToShip = {
  title?: string;
  data?: Shipped;
  /** The route of the chooser that has led here. */
  from?: string;
  /** Of the list in which it is made: goods or samples. */
  batchCategory?: string;
  /** Shows the company's own fields, filled with those of the order. */
  autoFillOptionalInputs?: boolean;
  optionalInputs?: readonly CustomValue[];
};

/** What the card of a line tells. */
function factsOf(goods: Goods, line: ShippedLine | undefined): Fact[] {
  // Once a line was entered, its values replace those of the goods altogether. If the goods ask
  // for 100 and the line says 80, the card shows 80; if the line leaves the quantity empty, the
  // card shows it as not filled in and doesn't go back to 100.
  const { productVariant: variant } = goods;
  const quantity = line ? line.qty : goods.quantity;
  const rolls = getTextWithSuffix(line ? line.batch_count : goods.batchCount, '匹');
  const { value, mark } = line?.moreOrLessWithMark ?? {};
  return [
    [`${typeToLabel(variant.variantTypeLabel) || '编号'}：`, variant.variantCode],
    [
      '需求数量：',
      quantity ? `${quantity} ${unitText(goods, line)}${getTextWithPrefix(rolls, ' / ')}` : notFilledIn,
    ],
    ['款号：', (line ?? goods).aliasName || notFilledIn],
    [
      '溢短装：',
      line
        ? getTextWithMark(floatNumberToFixed(value), mark?.value, '%')
        : goods.moreOrLessRange || notFilledIn,
    ],
  ];
}

/** After each tap the button rests for so long, whatever has come of it. */
const rest = 4000;

/**
 * One shared array keeps its identity between renders. A new empty one each time would make
 * columns differ and rebuild the start values and the custom fields on every render.
 */
const none: readonly never[] = [];

/** Ships the goods of an order, or those of finished plans. */
export const CreateOutStorageOrder = withData(
  [
    fetchOrderForCreateOutStorageOrder,
    fetchCurrencySetting,
    fetchShipmentTypes,
    orderItemPermission,
    fetchQuantityLeft,
  ],
  function CreateOutStorageOrder({ orderForCreateOutStorageOrder: query, route, ...settings }) {
    const { currencySetting, shipmentTypes } = settings;
    const {
      title = '订单产品仓库出仓',
      data = {},
      ...params
    } = paramsOf<'CreateOutStorageOrder'>(route) as OrderToShip;
    const { order } = query;
    const isFromPlans = isGiven(data);
    const [type] = shipmentTypes.shipmentTypes ?? none;
    // Stays empty unless the route asks for the company's own fields, and then comes from the
    // first shipment type.
    const columns = (params.autoFillOptionalInputs && type?.optionalColumns) || none;

    const start = useMemo(() => {
      // An id without an order means that the order hasn't arrived, so there are no start values
      // yet. Without an id there is nothing to wait for, and the form starts with the custom
      // values alone.
      if (data.id && !order) return undefined;
      // The custom values are spread last and win over a value of the order under the same key.
      return { ...(order && valuesOf(order)), ...valuesForColumns(params.optionalInputs, columns) };
    }, [order, columns]);
    const form = useEditForm<OrderShipmentValues, { start: Partial<OrderShipmentValues> }>(
      { start, refetch: null },
      (held) => held.start,
    );
    const ownFields = useMemo(() => getDynamicFormFields(columns), [columns]);

    const multiCurrency = !!currencySetting.multiCurrency?.flag;
    const currency = order?.currencyUnitLabel;
    // Without multiple currencies no name is passed, even if the order has a currency.
    useRateOf(form, multiCurrency ? currency?.name : undefined);
    const chosenCurrency = useFieldValue(form, 'currencyUnit');

    const [isFinished, setFinished] = useState(false);
    // A single product goes before a list of products, and the lines of the order are used only
    // when the route brings neither.
    const { product, products = order?.items ?? none } = data;
    const { chosen, cards } = useLinesToComplete<Goods, ShippedLine>({
      all: product ? [product] : products,
      facts: factsOf,
      open: ({ goods, ...opening }) =>
        navigate('CreateOutStorageOrderProductEdit', {
          ...opening,
          // Keeps the price and unit of the goods beside what was entered, as the entered line may
          // differ from them.
          onComplete: (line) =>
            opening.onComplete({ ...line, agreed: { price: goods.price, unit: soldIn(goods) } }),
          isUpdatePrice: isPermitted(settings.orderItemPermission, 'view_price'),
          warehouseId: form.getFieldValue('warehouseId')?.value,
          isSample: form.getFieldValue('batchCategory')?.value === 'samples',
          formType: 'Shipment',
          shipmentType: type?.id,
          goods: {
            ...goods,
            currencyUnitLabel:
              goods.currencyUnitLabel ??
              currency ??
              (chosenCurrency && { name: chosenCurrency.value, zh_CN: chosenCurrency.label }),
          },
          needAlertZeroPrice: !!(data.fromProduction || data.fromOrder || data.fromSampleOrder),
        }),
    });

    /** What a plan has made for one customer may go to another: then the first one is still owed it, at his price. */
    const isForOrder = () =>
      !data.fromProduction || form.getFieldValue('organization_id')?.value === order?.customer?.id;
    /** The line of the order that the goods fill. */
    const orderItemOf = (goods: Goods) =>
      !isFromPlans ? goods.id : isForOrder() ? goods.orderItem?.id : undefined;

    /** The lines of the order as they were right before sending. */
    const lines = useRef<LinesNow>(undefined);
    // Ids can be undefined here: goods of a plan that go to another customer fill no line of the
    // order. The answer is both stored for priceOf and returned to takes.
    const lookUp = async () => {
      const ids = chosen.map(({ goods }) => orderItemOf(goods));
      lines.current = await linesNow(ids, settings.quantityLeft.ask);
      return lines.current;
    };
    const send = useShipping({
      form,
      lines: chosen,
      // The price fetched last wins. If the goods say 12 and the order line now says 13, the
      // result is 13; if the line isn't among the answers, it is 12. For another customer it is
      // undefined, since the price agreed with the first one doesn't apply.
      priceOf: (goods) =>
        isForOrder() ? (lines.current?.get(orderItemOf(goods))?.price ?? goods.price) : undefined,
      order,
      isFromPlans,
      shipmentType: type?.id,
      columns: params.autoFillOptionalInputs ? columns : undefined,
    });
    const { leaving } = usePlansNow();
    const { submit, submitting } = useSubmit({
      form,
      // The first problem found is the one returned: an empty choice, then settings that haven't
      // loaded, then the logistics. A setting that is there passes false to stillLoading, a
      // missing one passes its query.
      check: (shipment) => {
        if (!chosen.length) return '请至少选择一个产品';
        const waits = stillLoading(
          !currencySetting.multiCurrency && currencySetting,
          !shipmentTypes.shipmentTypes && shipmentTypes,
        );
        return waits ?? problemOfLogistics(shipment);
      },
      // Goods from production draw on two things, the plan that made them and the order line that
      // they fill, so both lists are joined. Other goods count against the order only. The lookup
      // runs anew on each call, which also renews the prices that send will use.
      takes: async () => [
        ...(data.fromProduction
          ? await leaving(
              chosen.map(({ goods, line }) => ({
                plan: goods,
                amount: { value: line.qty, unit: line.unit },
                batchCount: line.batch_count,
              })),
            )
          : []),
        ...(await shippedOfOrder(chosen, orderItemOf, await lookUp())),
      ],
      // The ids of the shipped goods travel with the answer, so that callback gets what was sent
      // and needn't read the choice again.
      send: async (shipment) => ({
        ...(await send(shipment)),
        taken: chosen.map(({ goods }) => goods.id),
      }),
      doubt: perhapsMade('出仓单', '重复发货'),
      success: '创建成功',
      // Whoever opened the screen hears of the goods only if they come from plans and the toggle
      // says that all of them have been shipped.
      callback: ({ taken }) => isFromPlans && isFinished && data.callback?.(taken),
      leave: () => leaveOrderForm(route),
    });

    const [isResting, setResting] = useState(false);
    // The rest starts before submit and ends by the timer alone. A refusal after one second still
    // leaves the button resting for three more, while submitting covers a request that takes
    // longer than the four.
    const submitOnce = () => {
      setResting(true);
      setTimeout(() => setResting(false), rest);
      return submit();
    };

    // Samples, whether the route or the order says so, set the starting category and win over the
    // batchCategory of the route. The cards of the goods are passed as children, so the fields
    // decide where they stand.
    const Fields = createFormElement(form, orderShipmentFields);
    return (
      <FormScreen
        title={title}
        submit={submitOnce}
        submitting={submitting}
        resting={isResting}
        isNext={chosen.length > 0}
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
          startCategory={data.isSample || isOfSamples(order) ? 'samples' : params.batchCategory}
          fromProduction={!!data.fromProduction}
          currency={order?.currencyUnit}
          multiCurrency={multiCurrency}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
          fields={ownFields}
        >
          {cards}
        </Fields>
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({ finished: { marginBottom: 10, backgroundColor: Colors.snow } });
