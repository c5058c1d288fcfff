/*
 * Shows the stock of one vat of finished goods at a factory, with its incoming and outgoing
 * movements in two tabs. The stock and the two histories come from separate queries, and a missing
 * stock replaces the whole page. The button in the navigation bar starts taking these goods out.
 */
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { MissingPage } from '@/Components/MissingRecord';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { opens } from '@/Store/navigation';
import { fetchFactoryStockInHistories, fetchFactoryStockOutHistories, fetchRawClothsStock } from '../queries';
import { StockFrame } from '../StockFrame';
import { figuresOf } from './figuresOf';
import { HistoryCard } from './HistoryCard';

/** Finished goods of one vat at a factory, and the way out from there. */
export const ProductVariantFactoryStockDetail = withData(
  [fetchRawClothsStock, fetchFactoryStockInHistories, fetchFactoryStockOutHistories],
  function ProductVariantFactoryStockDetail({ rawClothsStock: query, ...histories }) {
    const { rawClothsStock: stock } = query;
    const { factoryStockInHistories: came, factoryStockOutHistories: left } = histories;
    const title = '成品在厂库存详情';
    if (!stock) return <MissingPage title={title} query={query} />;

    const { productVariant: variant, factory } = stock;
    // The next screen expects a list of products with remaining figures, so the stock is passed as
    // a list of one with all it holds as the remainder: 120 in 4 rolls gives remainQuantity 120
    // and remainBatchCount 4. The id of the stock goes beside data, not inside it.
    const takeOut = opens('CreateReceptionOrFactoryStockFromProduction', {
      data: {
        product: [{ ...stock, remainQuantity: stock.quantity, remainBatchCount: stock.batchCount }],
        factory,
      },
      rawClothsStockId: stock.id,
    });
    // The constant assertion keeps "in" and "out" as literal types, which the direction of
    // HistoryCard requires. Inside the callback, histories means the query of that tab and hides
    // the outer variable.
    const pages = (
      [
        ['in', '入库记录', came],
        ['out', '出库记录', left],
      ] as const
    ).map(([direction, name, histories]) => {
      // This is the total reported by the server, which can exceed the rows loaded so far. It
      // counts as 0 while there is no answer, and the list then has no heading.
      const count = histories.factoryStockHistories?.pageInfo.totalCount ?? 0;
      return {
        id: direction,
        title: `${name} ( ${count} )`,
        page: (
          <PaginatedList
            {...pagedRows(histories, 'factoryStockHistories')}
            renderItem={(record) => <HistoryCard record={record} direction={direction} />}
            ListHeaderComponent={count ? <ListHeading>{`${name} ( ${count} )`}</ListHeading> : undefined}
          />
        ),
      };
    });
    return (
      <StockFrame
        title={title}
        right={<TextButton title="出厂" onPress={takeOut} />}
        record={stock}
        name={variant.name}
        {...figuresOf(stock, stock)}
        images={stock.availableImages}
        pages={pages}
      />
    );
  },
);
