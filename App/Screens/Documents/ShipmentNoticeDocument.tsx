/*
 * Draws the delivery notice of one shipment: a grid of names and values, a table of its items and
 * a line for signatures. ShipmentNoticeDocument gets the shipment and the permission from
 * withData, settles whether prices show, and gives DocumentFrame a draw function that renders
 * Notice. Notice builds its grids from Facts and Row and fetches nothing itself.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ShipmentForNoticeQuery } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { shipmentPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { SITE_URL } from '@/Platform/settings';
import { paramsOf } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { fetchShipmentForNotice } from './queries';

/**
 * The shipment once it is known to be there. The query may answer without one, so Notice is drawn
 * only past that check.
 */
type Noticed = NonNullable<ShipmentForNoticeQuery['shipment']>;

/**
 * Tests for falsiness, so an empty string turns into the slash just as null does.
 */
const slash = (text: string | null | undefined) => text || '/';

/**
 * A null or empty cell still gets its box, so the cells after it keep their columns.
 */
type RowProps = { cells: readonly (string | null | undefined)[]; isHead?: boolean };

/** Label and value by turns; with more than two, in columns of one width. */
const Row = ({ cells, isHead = false }: RowProps) => (
  <View style={styles.row}>
    {cells.map((cell, index) => (
      <View key={index} style={[styles.cell, isHead && styles.label]}>
        <Text style={styles.text}>{cell}</Text>
      </View>
    ))}
  </View>
);

/**
 * Names and values share the row by flex. A lone pair is split 1 to 4, about 240 and 960 of the
 * 1200 wide notice; two pairs make four equal cells of about 300. Names serve as React keys, so
 * they must differ within one row.
 */
const Facts = ({ facts }: { facts: readonly (readonly [name: string, value: string])[] }) => (
  <View style={styles.row}>
    {facts.flatMap(([name, value]) => [
      <View key={name} style={[styles.cell, styles.label]}>
        <Text style={styles.text}>{name}</Text>
      </View>,
      <View key={`${name} value`} style={[styles.cell, facts.length === 1 && styles.wide]}>
        <Text style={styles.text}>{value}</Text>
      </View>,
    ])}
  </View>
);

/**
 * Each text is also the React key of its field, so none may occur twice.
 */
const signs = ['经办人：', '业务主管：', '财务主管：', '仓库主管：'];

function Notice({ shipment, seesPrices }: { shipment: Noticed; seesPrices: boolean }) {
  // The order number belongs to the shipment's order and not to an item, so each row of the table
  // repeats it, or shows a slash where there is no order.
  const { sellers, order, items } = shipment;
  // The head and the item rows add the price cell under the same condition: seven cells with
  // prices, six without. They have no fixed widths, so one cell more in either would push the
  // columns out of line. A price of null gives a slash, while 0 still goes through figure.
  return (
    <View style={styles.notice}>
      <View style={styles.grid}>
        <Facts facts={[['发货部门', ` ${sellers.map(({ name }) => name).join('、')}`]]} />
        <Facts facts={[['收货人信息', slash(shipment.receiverName)]]} />
        <Facts facts={[['收货人手机', slash(shipment.receiverMobile)]]} />
        <Facts facts={[['收货地址', shipment.addressText ?? '']]} />
        <Facts facts={[['客户名称', shipment.customerName ?? '']]} />
        <Facts
          facts={[
            ['发货时间', formatDate(shipment.shippedAt)],
            ['运费情况', ''],
          ]}
        />
        <Facts facts={[['备注', slash(shipment.note)]]} />
      </View>
      <Text style={styles.caption}>发货明细</Text>
      <View style={styles.grid}>
        <Row
          cells={['品名', '货号', '订单号', '颜色', '需求数量', ...(seesPrices ? ['单价'] : []), '备注']}
          isHead
        />
        {items.map((item) => (
          <Row
            key={item.id}
            cells={[
              slash(item.productVariant.title),
              slash(item.productVariant.name),
              slash(order?.orderNumber),
              slash(item.productVariant.variantCode),
              figure(item, 'quantity'),
              ...(seesPrices ? [slash(item.price == null ? '' : figure(item, 'price'))] : []),
              '',
            ]}
          />
        ))}
      </View>
      <View style={styles.signs}>
        {signs.map((sign) => (
          <Text key={sign} style={[styles.text, styles.sign]}>
            {sign}
          </Text>
        ))}
      </View>
      <View style={styles.grid}>
        <Row cells={['审核状态一览']} />
      </View>
    </View>
  );
}

/** What the warehouse is to send to whom, with lines for those who answer for it (发货通知书). */
export const ShipmentNoticeDocument = withData(
  [fetchShipmentForNotice, shipmentPermission],
  function ShipmentNoticeDocument({ shipment: query, shipmentPermission, route }) {
    // Changes only the height for printing; whether the price column appears depends on the
    // permission below.
    const { isPriceMode } = paramsOf<'ShipmentNoticeDocument'>(route);
    // Here these two settings count for the print height alone: in price mode with both on it is
    // 2400 + 150 + 270 = 2820.
    const { needShowDyeVatMode, needProductName } = useAppSelector((state) => state.printSetting.payload);
    const { shipment } = query;
    /** Prices show to the same roles as on statements. */
    const seesPrices = isPermitted(shipmentPermission, 'view_bill_document');
    // The shipment's own invoice title goes before that of its order. With neither, the heading
    // gets no company key at all, since spreading undefined adds nothing.
    const company = shipment?.invoiceTitle?.title ?? shipment?.order?.invoiceTitle?.title;
    return (
      <DocumentFrame
        title="发货通知书"
        query={query}
        heading={{
          name: '发货通知书',
          ...(company && { company }),
          code: shipment ? `${SITE_URL}?Shipment$${shipment.id}` : undefined,
        }}
        content={
          shipment && { width: 1230, draw: () => <Notice shipment={shipment} seesPrices={seesPrices} /> }
        }
        name="BatchClothReport-"
        titles={['生成发货通知打印版', '生成发货通知分享版']}
        printHeight={
          (isPriceMode ? 2400 : 2150) + (needShowDyeVatMode ? 150 : 0) + (needProductName ? 270 : 0)
        }
      />
    );
  },
);

/**
 * Cells draw only their right and bottom edges and the grid adds the top and left ones, so
 * neighbours share a single line. A Row or Facts outside a grid would lack two sides.
 */
const styles = StyleSheet.create({
  notice: { width: 1200 },
  grid: { borderTopWidth: 1, borderLeftWidth: 1, borderColor: 'black' },
  row: { flexDirection: 'row' },
  cell: {
    flex: 1,
    justifyContent: 'center',
    padding: 8,
    borderRightWidth: 1,
    borderBottomWidth: 1,
    borderColor: 'black',
  },
  wide: { flex: 4 },
  label: { backgroundColor: Colors.border },
  text: { fontSize: 16, color: 'black' },
  caption: { paddingVertical: 15, fontSize: 18, fontWeight: 'bold', color: 'black' },
  signs: { flexDirection: 'row', paddingVertical: 20 },
  sign: { flex: 1 },
});
