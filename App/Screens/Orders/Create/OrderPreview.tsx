/*
 * Shows a drafted order before it is submitted: head, general information and a card for each
 * product line. The order and the actions on it come in as props, so the component changes nothing
 * itself and passes editBase, openLine and remove on to the cards. Permissions decide separately
 * about prices and costs, and the currency is worked out once for the head and all lines.
 */
import { StyleSheet, Text } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { currencyUnits } from '@/Data/enumQueries';
import { isPermitted } from '@/Data/permits';
import { fetchCurrencySetting, orderItemPermission, productVariantPermission } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import type { PreviewBody } from '@/Forms/wizard/defineFlow';
import { PreviewScroll } from '@/Forms/wizard/FlowPreview';
import { Texts } from '@/Theme/Themes';
import { getCurrencyUnit } from '@/Utilities/labels';
import type { OrderValue } from '../orderValue';
import { OrderPreviewHead } from './OrderPreviewHead';
import { OrderPreviewInfoCard } from './OrderPreviewInfoCard';
import { OrderPreviewProductCard } from './OrderPreviewProductCard';
import type { Brought } from './startOrder';

/** All that was taken down of a new order. */
export const OrderPreview = withData(
  [
    currencyUnits,
    fetchCurrencySetting,
    orderItemPermission,
    productVariantPermission,
    props<PreviewBody<Brought, OrderValue, ProductLine>>(),
  ],
  function OrderPreview({ now, editBase, openLine, remove, currencyUnits, currencySetting, ...permissions }) {
    const { values: order, lines } = now;
    const { multiCurrency, mainCurrencyUnit } = currencySetting;
    const showPrice = isPermitted(permissions.orderItemPermission, 'view_price');
    // An empty string or a 0 counts as unpriced too: of three lines priced "27", "" and nothing,
    // two are counted. The number is shown just to those who can't see prices.
    const unpriced = lines.filter(({ price }) => !price).length;
    // With several currencies in use the order's own choice counts, otherwise the label of the
    // company's main currency. Either may be undefined, for instance while nothing is picked, and
    // is then passed on as an empty string.
    const currency = multiCurrency?.flag
      ? order.currencyUnitAndExchangeRate?.picker?.label
      : getCurrencyUnit(mainCurrencyUnit?.val, currencyUnits.__type?.enumValues);
    // Head and notice stand outside the scrolling part and stay in view. Adding a product calls
    // openLine without a line, while pressing a card hands openLine to that card.
    return (
      <>
        <OrderPreviewHead order={now} currency={currency ?? ''} showPrice={showPrice} />
        {!showPrice && unpriced > 0 && (
          <NoticeBar content={`${unpriced} 个产品还没有单价，下单后请让销售填写`} fontSize={13} />
        )}
        <PreviewScroll>
          <OrderPreviewInfoCard order={now} onEdit={editBase} onAdd={() => openLine()} />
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
                showCost={isPermitted(permissions.productVariantPermission, 'view_cost')}
                onRemove={remove}
                onPress={openLine}
              />
            ))}
          </Card>
        </PreviewScroll>
      </>
    );
  },
);

const styles = StyleSheet.create({
  title: Texts.name,
});
