/*
 * Renders the head of a shipment draft: customer, quantities, pictures, amounts, product cards and
 * a table of the base values. It keeps no state of its own: whether the products are shown, and
 * their removal, belong to the parent. Two links lead back to earlier steps, each with different
 * params: the base step gets what the flow was opened with, the product step what the steps have
 * gathered.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { picturesOf, quantityOf, totalsOf, unitOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import type { Screen } from '@/Store/nav';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { ShipmentDraftProductCard } from './ShipmentDraftProductCard';
import { decimals } from './shipmentInput';
import type { ShipmentDraft, ShipmentValue } from './shipmentValue';
import type { Brought } from './startShipment';

type Props = {
  navigation: Pick<Screen['navigation'], 'navigate'>;
  /** What the flow was opened with. */
  brought?: Brought;
  /** What its steps hand on. */
  params?: object;
  orderDetail: ShipmentDraft;
  currencyUnit: string;
  showProducts: boolean;
  switchShowProducts: () => void;
  removeProduct: (line: ProductLine) => void;
};

const none = '暂无';
/**
 * `||` instead of `??`, because an empty list joins to '' and that, too, has to read 暂无. Two
 * options give their labels with a space between them.
 */
const names = (options: readonly { label: string }[] | null | undefined) =>
  options?.map(({ label }) => label).join(' ') || none;

/**
 * Rows without `|| none` (customer, phone, address, warehouse notes) pass undefined on when there
 * is nothing to show; the others fall back to 暂无. The count is a plain number, so 0 stays 0.
 * Warehouse notes are joined by line breaks, one to a line.
 */
const rows = (shipment: ShipmentValue, count: number) =>
  [
    ['客户', shipment.organization_id?.label],
    ['产品类型', shipment.batch_category?.label || none],
    ['仓库', shipment.warehouse_id?.label || none],
    ['关联订单', shipment.order_index?.label || none],
    ['产品数', count],
    ['收货人电话', shipment.connector_phone?.label],
    ['收货地址', shipment.receiver_address?.label],
    ['下单时间', formatDate(shipment.orderedAt) || none],
    ['预计交付时间', formatDate(shipment.delivery_date) || none],
    ['颜色标签', shipment.colorTag?.label || none],
    ['关联销售', names(shipment.seller)],
    ['当前抄送人', names(shipment.noticer_ids)],
    ['仓库注意事项', shipment.warehouse_attention?.map(({ label }) => label).join('\n')],
    ['物流公司', shipment.logisticsCompanyId?.label || none],
    ['物流单号', shipment.logisticsNumber || none],
  ] as const;

/** All that a shipment under way holds, what it comes to, and the ways back to the steps that took it down. */
export function ShipmentDraftHeader(props: Props) {
  const { navigation, params, orderDetail, currencyUnit, showProducts, switchShowProducts } = props;
  const shipment = orderDetail.orderValue ?? {};
  const lines = Object.values(orderDetail.products);
  const taxInclusive = !!shipment.taxInclusive;
  // `decimals` comes from the module that also builds the input of the request; the totals and the
  // quantities below both use it.
  const { beforeTax, tax, total } = totalsOf(lines, taxInclusive, decimals);
  // Listed line by line and not added up, since lines may differ in unit: two lines of 10 metres
  // read "10 米, 10 米". The trim drops the space left where a unit is empty.
  const quantities = lines.map((line) => `${quantityOf(line, decimals)} ${unitOf(line)}`.trim());

  // Opens the product step for an existing line, or for a new one when called without. `data`
  // stands after the spread because `params` may still carry the `data` of a cart: for a new line
  // the undefined written here replaces it. `goBackAfterSubmit` replaces the value from `params`
  // in the same way, so the step returns here.
  const openLine = (data?: ProductLine) =>
    navigation.navigate('product', {
      ...params,
      data,
      goBackAfterSubmit: true,
      formType: 'Shipment',
      variantCategory: shipment.variantCategory?.value,
    });
  // The link for a further product calls `openLine()` in an arrow function, as the press event
  // would otherwise arrive as `data`. The link to the base step adds `goBackAfterSubmit`, which
  // makes that step edit the draft instead of laying the brought values over it.
  return (
    <>
      <Card>
        <View style={styles.head}>
          <View style={styles.texts}>
            <Text role="heading" style={styles.title}>
              {shipment.organization_connector?.label}
            </Text>
            <Text style={styles.quantity}>{`数量总计：${quantities.join(', ')}`}</Text>
          </View>
          <ImageGallery images={lines.flatMap(picturesOf)} border />
        </View>
        <View style={styles.costs}>
          {(
            [
              ['税前应收：', beforeTax],
              ['税额小计：', tax],
              ['价税合计：', total],
            ] as const
          ).map(([label, amount], index) => (
            <View key={label} style={styles.cost}>
              <Text style={styles.label}>{label}</Text>
              <Text
                style={[styles.amount, index === 0 && styles.highlight]}
              >{`${amount} ${currencyUnit}`}</Text>
            </View>
          ))}
        </View>
        <View style={styles.links}>
          <TextButton
            title="修改基础信息"
            onPress={() => navigation.navigate('index', { ...props.brought, goBackAfterSubmit: true })}
          />
          <View style={styles.divider} />
          <TextButton title="继续添加产品" onPress={() => openLine()} />
        </View>
      </Card>

      <Card>
        {showProducts &&
          lines.map((line, index) => (
            <ShipmentDraftProductCard
              key={line.id}
              data={line}
              index={index}
              currencyUnit={currencyUnit}
              taxInclusive={taxInclusive}
              onRemove={props.removeProduct}
              onPress={openLine}
            />
          ))}
        <Button title={showProducts ? '收起产品' : '查看产品'} look="ghost" onPress={switchShowProducts} />
      </Card>

      <Card>
        <InfoRows rows={rows(shipment, lines.length)} />
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  title: Texts.heading,
  quantity: Texts.quiet,
  costs: { marginTop: 12, padding: 10, gap: 6, borderRadius: 6, backgroundColor: Colors.background },
  cost: { flexDirection: 'row', justifyContent: 'space-between', gap: 10 },
  label: Texts.quiet,
  amount: { ...Texts.body, flexShrink: 1, textAlign: 'right' },
  highlight: { fontWeight: 'bold', color: Colors.bloodOrange },
  links: { marginTop: 10, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-around' },
  divider: { width: Metrics.hairlineWidth, height: 20, backgroundColor: Colors.steel },
});
