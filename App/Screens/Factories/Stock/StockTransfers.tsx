/*
 * Two paged lists of the transfers of one stock, one for each direction. They share the drawing of
 * a card and the heading, and differ in query, wording and which end of the transfer is named. The
 * stock comes from the caller because a transfer holds bare numbers and the stock knows their
 * unit.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import type { FactoryStockFragment, StockTransferFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { fetchTransfersIn, fetchTransfersOut } from '../stockQueries';

type Props = { stock: Pick<FactoryStockFragment, 'quantity' | 'quantityUnitLabel'> };
/**
 * The stock at the far end may be null; its row then has no factory name.
 */
type AtOtherEnd = { factory: { name: string } } | null;

const ways = {
  in: { name: '转入', end: '来源工厂：' },
  out: { name: '转出', end: '目标工厂：' },
};

/**
 * Direction and stock are fixed first, the transfer and its far end come with each row. A transfer
 * of 20 made for the reason 'error' shows as -20, and a missing quantity or roll count as 0.
 */
const drawTransfer =
  (way: keyof typeof ways, stock: Props['stock']) => (transfer: StockTransferFragment, other: AtOtherEnd) => {
    // A mistaken one counts against what it has moved.
    const sign = transfer.reason === 'error' ? -1 : 1;
    const { name, end } = ways[way];
    return (
      <RecordCard
        record={transfer}
        rows={[
          [end, other?.factory.name],
          [`${name}数量：`, figure(stock, 'quantity', sign * (transfer.quantity ?? 0))],
          [`${name}匹数：`, `${sign * (transfer.batchCount ?? 0)} 匹`],
          ['操作人：', transfer.creator?.name],
          ['操作时间：', formatDate(transfer.createdAt, 'YYYY-MM-DD HH:mm')],
        ]}
      />
    );
  };

/**
 * Neither a count of 0 nor one that isn't known yet gets a heading.
 */
const heading = (name: string, count?: number) =>
  count ? <ListHeading>{`产品${name}记录 ( ${count} )`}</ListHeading> : undefined;

/** What came into a stock from other factories. */
export const TransfersIn = withData(
  [fetchTransfersIn, props<Props>()],
  function TransfersIn({ transfersIn, stock }) {
    const draw = drawTransfer('in', stock);
    // The path names where the paged list lies within the query's answer, so it has to change
    // along with the query. For goods that came in, the other end is fromStock.
    return (
      <PaginatedList
        {...pagedRows(transfersIn, 'rawClothsStock.toTransfers')}
        renderItem={(transfer) => draw(transfer, transfer.fromStock)}
        ListHeaderComponent={heading('转入', transfersIn.rawClothsStock?.toTransfers.pageInfo.totalCount)}
      />
    );
  },
);

/** What went from there to others. */
export const TransfersOut = withData(
  [fetchTransfersOut, props<Props>()],
  function TransfersOut({ transfersOut, stock }) {
    const draw = drawTransfer('out', stock);
    // The mirror image of TransfersIn: the rows lie under fromTransfers, and the other end is
    // toStock.
    return (
      <PaginatedList
        {...pagedRows(transfersOut, 'rawClothsStock.fromTransfers')}
        renderItem={(transfer) => draw(transfer, transfer.toStock)}
        ListHeaderComponent={heading('转出', transfersOut.rawClothsStock?.fromTransfers.pageInfo.totalCount)}
      />
    );
  },
);
