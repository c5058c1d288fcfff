/*
 * Shows a purchase as a card with its purchased, received and payable totals, which unfolds into
 * one entry per line. Each entry has a button that opens the financial form for that line. The
 * purchase id is handed down beside the line because the form reloads the line through its
 * purchase. Nothing is computed or kept here: the totals arrive ready from the query.
 */
import { StyleSheet } from 'react-native';
import { Button } from '@/Components/Button';
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type {
  PayableLineFragment,
  ProductVariantCategory,
  RawClothsReceptionsWithPayableQuery,
} from '@/Data/generated/graphql';
import { billedLine } from '@/Screens/Purchases/billedLine';
import { navigate, opens } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure, perUnit } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

/**
 * The list screen uses this type for its rows, so the card and the list follow the same query.
 */
export type PayablePurchase = RawClothsReceptionsWithPayableQuery['rawClothsReceptions']['nodes'][number];
type Line = PayableLineFragment;

/**
 * `variantCategory` does not affect what is drawn; it is passed on to the detail screen when the
 * card is pressed.
 */
type Props = { data: PayablePurchase; variantCategory: ProductVariantCategory };

/**
 * The quantity is ready-made text and is not converted. A missing count shows as 0, so null with
 * "20 m" reads "0 匹 20 m".
 */
const rolls = (count: number | null, quantity: string | null) => `${count ?? 0} 匹 ${quantity ?? ''}`;

/** A purchase with what is payable for each of its lines. */
export const PurchasePayableCard = ({ data, variantCategory }: Props) => (
  <RecordCard
    record={data}
    title={data.shipperName}
    badges={[[typeToLabel(data.shipperTypeLabel)]]}
    rows={[
      !!data.order?.customerName && ['客户名', data.order.customerName],
      !!data.order?.orderNumber && ['订单号', data.order.orderNumber],
      ['采购详情', rolls(data.totalPurchasedBatchCount, data.totalPurchasedQuantity)],
      ['签收详情', rolls(data.totalReceivedBatchCount, data.totalReceivedQuantity)],
      ['应付详情', rolls(data.totalFinancialBatchCount, data.totalFinancialQuantityWithUnit)],
      ['实际数量', data.totalRealQuantity],
    ]}
    images={data.skuImages}
    unfolds={{
      count: data.items.length,
      // A function and not a finished list, so the line elements are built when `RecordCard` calls
      // it; `count` is available without drawing them.
      draw: () =>
        data.items.map((line, index) => (
          <PurchasePayableLine key={line.id} {...{ line, index }} purchaseId={data.id} />
        )),
    }}
    foot={`${data.creator?.name ?? ''} ${formatDate(data.createdAt, 'YYYY-MM-DD | HH:mm')}`.trim()}
    onPress={() => navigate('RawClothReceptionPurchaseDetail', { data, variantCategory })}
  />
);

type LineProps = { line: Line; index: number; purchaseId: string };

/**
 * 应付单价 shows just the settled price, with 0 if there is none, whereas the form behind the button
 * starts from `detailPrice` in that case. The button passes the whole line as `data`, which the
 * form uses for its first values.
 */
function PurchasePayableLine({ line, index, purchaseId }: LineProps) {
  const { productVariant: variant } = line;
  return (
    <RecordLine
      index={index}
      title={variant.name}
      rows={[
        ['品名', variant.title],
        [typeToLabel(variant.variantTypeLabel), variant.variantCode],
        !!variant.rawCloth?.name && ['坯布', variant.rawCloth.name],
        ['应付单价', `${line.financialPrice ?? 0} ${perUnit(billedLine(line), '/')}`],
        ['应付金额', figure(line, 'financialAmount')],
        ['采购详情', rolls(line.financialBatchCount, line.financialQuantityWithUnit)],
      ]}
      images={variant.availableImages}
      side={
        <Button
          title="财务粗码"
          look="ghost"
          onPress={opens('updatePurchaseItem', { type: 'rawReception', data: line, purchaseId })}
          style={styles.button}
        />
      }
    />
  );
}

/**
 * A minimum width, so a longer title can still widen the button.
 */
const styles = StyleSheet.create({ button: { minWidth: 90 } });
