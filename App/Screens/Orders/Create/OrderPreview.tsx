import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { currencyUnits } from '@/Data/enumQueries';
import { isPermitted } from '@/Data/permits';
import { productVariantPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { useNewChoices } from '@/Forms/fields/newChoices';
import { quantityOf, variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { perhapsMade } from '@/Forms/records/madeOrNot';
import { useSubmit } from '@/Forms/useSubmit';
import { PreviewHeader } from '@/Forms/wizard/PreviewHeader';
import { useFlowEnd } from '@/Forms/wizard/useFlowEnd';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import { replace } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Colors, Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { getCurrencyUnit } from '@/Utilities/labels';
import type { OrderValue } from '../orderValue';
import { orderItemPermission } from '../queries';
import { OrderPreviewHead } from './OrderPreviewHead';
import { OrderPreviewInfoCard } from './OrderPreviewInfoCard';
import { OrderPreviewProductCard } from './OrderPreviewProductCard';
import { isSameLine, type OrderDraft } from './orderInput';
import { orderSenders, sendOrder } from './sendOrder';

/** Why the server needn't be asked yet. */
function problemOf(lines: readonly ProductLine[], showPrice: boolean) {
  if (!lines.length) return '请至少添加一款产品';
  // An empty price is one that was asked for anew and not found; carts bring lines that never had any.
  const isUnpriced = ({ price }: ProductLine) => showPrice && price === '';
  if (lines.some((line) => !variantOf(line) || !quantityOf(line) || isUnpriced(line)))
    return '请填写完全产品的信息';
  if (lines.some(({ widthUnit, gramWeightUnit }) => widthUnit?.value === '' || gramWeightUnit?.value === ''))
    return '请选择正确的门幅克重单位';
  return undefined;
}

/** Where the list shows new orders like this one. */
const listOf = ({ variantCategory, order_type: type }: OrderValue) => ({
  variantCategory: variantCategory?.value,
  orderTypeId: type?.value,
  orderStatusId: type?.data?.orderStatuses?.[0]?.id,
});

/** The last step of a new order: shows all that was taken down, and creates the order. */
export const OrderPreview = withData(
  [...orderSenders, currencyUnits, orderItemPermission, productVariantPermission],
  function OrderPreview({ currencyUnits, navigation, route, ...senders }) {
    const dispatch = useAppDispatch();
    const draft = useAppSelector((state) => state.orderFormDraft as unknown as OrderDraft);
    const order = draft.orderValue ?? {};
    const lines = Object.values(draft.products);
    const { callback, offerId, route: openedFrom } = route.params ?? {};
    const { multiCurrency, mainCurrencyUnit } = senders.currencySetting;
    const showPrice = isPermitted(senders.orderItemPermission, 'view_price');
    const showCost = isPermitted(senders.productVariantPermission, 'view_cost');
    const { resolveInvoiceTitle } = useNewChoices();
    const { flow, end, ...lineDraft } = useFlowEnd({
      draft: 'orderFormDraft',
      record: '订单',
      owner: ({ orderFormDraft }) => orderFormDraft.orderValue?.organization_id?.value,
      isSameLine,
    });

    /** Of an order split into several, some may have been made already. */
    const forget = (ids: string[]) => {
      lineDraft.forget(ids);
      dispatch(shoppingCart.removeSomeItems(ids, 'order'));
    };

    const { submit, submitting } = useSubmit({
      draft: 'orderFormDraft',
      check: () => {
        if (multiCurrency?.flag && !order.currencyUnitAndExchangeRate?.picker)
          return '请填写货币信息和汇率信息';
        return problemOf(lines, showPrice);
      },
      send: async () => {
        let orderValue = order;
        await resolveInvoiceTitle(order, (made) => {
          orderValue = { ...order, ...made };
          dispatch(orderFormDraft.orderFormValuesDraft(orderValue));
        });
        return sendOrder({ ...draft, orderValue }, senders, offerId, forget);
      },
      doubt: perhapsMade('订单', '重复下单'),
      marks: () => Object.keys(draft.products),
      success: '创建订单成功',
      refetch: callback,
      leave: ({ made }) => {
        dispatch(shoppingCart.removeSomeItems(Object.keys(draft.products), 'order'));
        if (!end(draft.products)) return;
        const single = openedFrom === 'OrderDetail' ? 'NestedOrderDetail' : 'OrderDetail';
        const detail = made.error ? 'AuditingOrderDetail' : single;
        // What is done to the order there, its caller hears of, too.
        const [first, ...others] = made.orders;
        if (first && !others.length) replace(flow, detail, { data: { ...first, refetch: callback } });
        else replace(flow, 'Order', { defaultFilterValue: listOf(order) });
      },
    });

    const remove = async ({ id }: ProductLine) => {
      if (await dialog.confirm({ message: '确认删除该产品吗?' }))
        dispatch(orderFormDraft.orderFormRemoveProductItem(id));
    };

    const currency = multiCurrency?.flag
      ? order.currencyUnitAndExchangeRate?.picker?.label
      : getCurrencyUnit(mainCurrencyUnit?.val, currencyUnits.__type?.enumValues);

    // The order may have been edited since this step was opened.
    const lineParams = {
      formType: 'Order',
      goBackAfterSubmit: true,
      orderType: order.order_type,
      variantCategory: order.variantCategory?.value,
      customerId: order.organization_id?.value,
    };
    return (
      <View style={styles.page}>
        <PreviewHeader title="订单预览" record="订单" submit={submit} submitting={submitting} />
        <OrderPreviewHead order={draft} currency={currency ?? ''} showPrice={showPrice} />
        <ScrollView contentContainerStyle={styles.body}>
          <OrderPreviewInfoCard
            orderDetail={draft}
            navigation={navigation}
            lineParams={lineParams}
            params={route.params}
          />
          <Card>
            <Text role="heading" style={styles.title}>
              产品信息
            </Text>
            {lines.map((line, index) => (
              <OrderPreviewProductCard
                key={line.id}
                data={line}
                index={index}
                taxInclusive={!!order.taxInclusive}
                currencyUnit={currency ?? ''}
                showPrice={showPrice}
                showCost={showCost}
                onRemove={remove}
                onPress={(data) => navigation.navigate('product', { ...lineParams, data })}
              />
            ))}
          </Card>
        </ScrollView>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.background },
  body: { padding: 10, paddingBottom: 40 },
  title: Texts.name,
});
