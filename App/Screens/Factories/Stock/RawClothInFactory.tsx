/*
 * Detail page of one stock at a factory, with its key facts above and five pages of records below.
 * Receipts, usages and changes arrive in full with the stock and are drawn by the small functions
 * here, while the two transfer pages load their own rows and take just the stock from this page.
 * The counts in the page titles follow that split.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { MissingPage } from '@/Components/MissingRecord';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { RawClothsStockWithRecordsQuery, RawClothsUsageFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { unknown, variantName } from '@/Forms/stockLine/stockTexts';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getPercentage } from '@/Utilities/numbers';
import { FactoryLink } from '../FactoryLink';
import { StockFrame, StockRecords } from '../StockFrame';
import { rawClothsStock } from '../stockQueries';
import { UsageCard, usedInAll } from '../UsageCard';
import { TransfersIn, TransfersOut } from './StockTransfers';

/**
 * The query may answer with no stock. This is the type after that case is ruled out, and the
 * record types below are derived from it by index.
 */
type Stock = NonNullable<RawClothsStockWithRecordsQuery['rawClothsStock']>;

/**
 * For moments at which something was recorded, shown to the minute. The date of a change goes
 * through formatDate without this pattern.
 */
const time = (at: string | null | undefined) => formatDate(at, 'YYYY-MM-DD HH:mm');

/**
 * A receipt may lack its shipment, and a shipment its warehouse or purchase. Rows that depend on
 * these give a falsy entry instead of a row with an empty value, and without a shipment the card
 * can't be pressed.
 */
function drawReceipt(receipt: Stock['rawClothsShipmentItems'][number]) {
  const { shipment } = receipt;
  const bought = shipment?.rawClothsReception;
  return (
    <RecordCard
      record={receipt}
      rows={[
        shipment?.warehouse && ['发货仓库：', shipment.warehouse.name],
        bought && [`来源${typeToLabel(bought.shipperTypeLabel)}：`, bought.shipperName],
        ['实发数量：', figure(receipt, 'batchQuantity')],
        ['签收数量：', figure(receipt, 'receivedQuantity')],
        receipt.factoryNumber && ['纺织厂编号：', receipt.factoryNumber],
        ['创建人：', shipment?.creator?.name],
        ['创建时间：', time(shipment?.createdAt)],
      ]}
      onPress={shipment ? () => navigate('RawClothShipmentDetail', { data: { id: shipment.id } }) : undefined}
    />
  );
}

/**
 * Takes the stock first because a change carries a bare number, and figure needs the stock for its
 * unit. The result is the drawer for the single rows. A change without rolls shows 0.
 */
const drawChange = (stock: Stock) => (change: Stock['rawClothsChanges'][number]) => (
  <RecordCard
    record={change}
    rows={[
      ['调整原因：', typeToLabel(change.reasonLabel)],
      ['具体原因：', change.note],
      ['调整数量：', figure(stock, 'quantity', change.quantity)],
      ['调整匹数：', `${change.batchCount ?? 0} 匹`],
      ['操作人：', change.creator?.name],
      ['操作时间：', formatDate(change.changedAt)],
    ]}
  />
);

/**
 * Needs nothing from the stock, unlike drawChange, so one function serves all renders.
 */
const drawUsage = (usage: RawClothsUsageFragment) => <UsageCard usage={usage} isLink />;

/** Goods of one number at a factory: how much is left, and all that came, was used, moved and corrected. */
export const RawClothInFactory = withData(
  [rawClothsStock, fetchCurrentStaffWithRole],
  function RawClothInFactory({ rawClothsStock: query, currentStaffWithRole }) {
    const { rawClothsStock: stock } = query;
    // Everything below reads fields of the stock and depends on this return. A hook added to this
    // component would have to stand above it, as hooks must run in the same order on each render.
    if (!stock) return <MissingPage title="在厂产品详情" query={query} />;

    // The yield is a fraction and the loss its complement: 0.92 leaves 0.08. Both rows are left
    // out when it is missing or 0, and the !! turns such a 0 into false.
    const { productVariant: variant, yieldRate } = stock;
    // These lists are complete, so their length is the count in the title. Transfers are paged,
    // which is why their titles use totalCount instead.
    const { rawClothsShipmentItems: receipts, rawClothsUsages: usages, rawClothsChanges: changes } = stock;
    // Either may be absent, depending on the goods. Without a product, width and weight show 0;
    // without a raw cloth, the detail page is opened with the variant's id alone.
    const { rawCloth, product } = variant;
    // For viewers with any other role, or none, the factory is shown without a link.
    const opensFactory = currentStaffWithRole.viewer?.role?.name === 'root';
    const title = (name: string, count: number) => `${name}（${count}）`;
    // The page ids identify the tabs apart from their titles, which change with the counts.
    return (
      <StockFrame
        title="在厂产品详情"
        summary={<SummaryBar content={usedInAll(query.rawClothsUsagesMeta)} />}
        record={stock}
        name={variantName(variant)}
        facts={[
          ['工厂：', <FactoryLink key="factory" small factory={stock.factory} isLink={opensFactory} />],
          ['坯号：', stock.rawNum || unknown],
          ['剩余数量：', figure(stock, 'quantity')],
        ]}
        more={[
          ['纺织厂编号：', stock.factoryNumbers.join(', ')],
          ['门幅：', product ? figure(product, 'width') : '0'],
          ['克重：', product ? figure(product, 'gramWeight') : '0'],
          !!yieldRate && ['实时成品率：', `${getPercentage(yieldRate, 1)} %`],
          !!yieldRate && ['实时损耗率：', `${getPercentage(1 - yieldRate, 1)} %`],
          stock.images.length > 0 && [
            '期初库存附件：',
            <ImageGallery key="images" images={stock.images.map(({ url }) => url)} />,
          ],
        ]}
        images={variant.availableImages}
        onPress={() => navigate('RawClothDetail', { data: { id: variant.id, rawClothId: rawCloth?.id } })}
        pages={[
          {
            id: 'receipts',
            title: title('入厂记录', receipts.length),
            page: <StockRecords name="产品入厂记录" rows={receipts} draw={drawReceipt} />,
          },
          {
            id: 'usages',
            title: title('投料记录', usages.length),
            page: <StockRecords name="产品投料记录" rows={usages} draw={drawUsage} />,
          },
          {
            id: 'in',
            title: title('转入记录', stock.toTransfers.pageInfo.totalCount),
            page: <TransfersIn stock={stock} />,
          },
          {
            id: 'out',
            title: title('转出记录', stock.fromTransfers.pageInfo.totalCount),
            page: <TransfersOut stock={stock} />,
          },
          {
            id: 'changes',
            title: title('调整记录', changes.length),
            page: <StockRecords name="产品调整记录" rows={changes} draw={drawChange(stock)} />,
          },
        ]}
      />
    );
  },
);
