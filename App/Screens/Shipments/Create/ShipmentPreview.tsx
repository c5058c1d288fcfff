/*
 * Renders the body of a shipment's preview inside a flow that owns the data. Values and lines come
 * in as `now`, and changes go out through the callbacks for editing the base, opening a line and
 * removing one. The permits decide whether amounts appear, both in the sum at the top and on the
 * product cards. Its one piece of local state is whether the product cards are unfolded.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { currencyUnits } from '@/Data/enumQueries';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { picturesOf, quantityOf, totalsOf, unitOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { hidesShipmentPrices, shipmentPricePermits } from '@/Forms/productLine/shipmentPrices';
import type { PreviewBody } from '@/Forms/wizard/defineFlow';
import { PreviewScroll } from '@/Forms/wizard/FlowPreview';
import { ownFields } from '@/Forms/wizard/flowDraft';
import { OwnFieldRows } from '@/Forms/wizard/OwnFieldRows';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { getCurrencyUnit } from '@/Utilities/labels';
import { dealNumber } from '@/Utilities/numbers';
import { ShipmentDraftProductCard } from './ShipmentDraftProductCard';
import type { ShipmentValue } from './shipmentValue';
import type { Brought } from './startShipment';

const none = '暂无';
/**
 * An empty list joins to '', which `||` turns into 暂无 just as it does a missing list.
 */
const names = (options: readonly { label: string }[] | null | undefined) =>
  options?.map(({ label }) => label).join(' ') || none;

/**
 * The same rows, order and fallbacks as in ShipmentDraftHeader, so a change to one usually
 * concerns the other. Customer, phone, address and warehouse notes have no fallback and may be
 * undefined.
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

/** All that was taken down of a new shipment, and what it comes to. */
export const ShipmentPreview = withData(
  [
    currencyUnits,
    fetchCurrencySetting,
    ...shipmentPricePermits,
    props<PreviewBody<Brought, ShipmentValue, ProductLine>>(),
  ],
  function ShipmentPreview({ now, editBase, openLine, remove, currencyUnits, currencySetting, ...permits }) {
    const { values: shipment, lines } = now;
    // The cards start folded; the pictures and quantities above them are shown regardless.
    const [showProducts, setShowProducts] = useState(false);
    const { multiCurrency, mainCurrencyUnit } = currencySetting;
    // The brackets make `?? ''` cover both branches: without them a shipment lacking a chosen
    // currency would print "undefined" after the amounts.
    const currencyUnit =
      (multiCurrency?.flag
        ? shipment.currencyUnit?.label
        : getCurrencyUnit(mainCurrencyUnit?.val, currencyUnits.__type?.enumValues)) ?? '';
    const taxInclusive = !!shipment.taxInclusive;
    // `permits` is what remains of the props, including the answers of `shipmentPricePermits`. One
    // result serves the whole screen, so the sums and the cards can't disagree.
    const hidesPrices = hidesShipmentPrices(permits);
    // Worked out even when prices are hidden; the amounts are then merely not rendered. Whether
    // the lines' prices contain tax is a matter of the whole shipment, and the cards get the same
    // flag.
    const { beforeTax, tax, total } = totalsOf(lines, taxInclusive);
    // One entry for each line instead of a sum, because metres and kilograms can't be added: "10
    // 米, 3 公斤".
    const quantities = lines.map((line) => `${quantityOf(line)} ${unitOf(line)}`.trim());

    // `openLine()` is wrapped so that the press event isn't taken for a line to edit, whereas a
    // card passes its own line. The amount before tax, at index 0, is the highlighted one. The
    // card with the company's own fields appears only if there are some, as an empty card would be
    // left otherwise.
    return (
      <PreviewScroll>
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
          {!hidesPrices && (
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
                  >{`${dealNumber(amount)} ${currencyUnit}`}</Text>
                </View>
              ))}
            </View>
          )}
          <View style={styles.links}>
            <TextButton title="修改基础信息" onPress={editBase} />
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
                hidesPrice={hidesPrices}
                onRemove={remove}
                onPress={openLine}
              />
            ))}
          <Button
            title={showProducts ? '收起产品' : '查看产品'}
            look="ghost"
            onPress={() => setShowProducts(!showProducts)}
          />
        </Card>

        <Card>
          <InfoRows rows={rows(shipment, lines.length)} />
        </Card>
        {ownFields(now).length > 0 && (
          <Card>
            <OwnFieldRows draft={now} />
          </Card>
        )}
      </PreviewScroll>
    );
  },
);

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
