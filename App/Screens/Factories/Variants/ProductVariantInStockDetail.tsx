/*
 * Shows one finished product as factories hold it: its total, its history of coming and going, and
 * a card for each factory. `withData` supplies two answers, the product itself and the totals by
 * factory. The product feeds the head and the history tabs, and the totals feed the last tab.
 * Pressing a card there passes the ids of factory and product on to the screen for that pair.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { MissingPage } from '@/Components/MissingRecord';
import type { FactoryTotalStocksQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { navigate } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { fetchFactoryTotalStocks, fetchProductVariantWithStock } from '../queries';
import { StockFrame, StockRecords } from '../StockFrame';
import { historyPages } from './historyPages';

type AtFactory = FactoryTotalStocksQuery['factoryTotalStocks'][number];

/** Where finished goods of one kind lie, and how they came there and went. */
export const ProductVariantInStockDetail = withData(
  [fetchProductVariantWithStock, fetchFactoryTotalStocks],
  function ProductVariantInStockDetail({ productVariant: query, factoryTotalStocks: held }) {
    const { productVariant: variant } = query;
    const title = '成品在厂库存';
    // Has to come before anything that reads `variant`: `historyPages` takes it apart at once, and
    // `drawFactory` relies on it being there when a card is pressed.
    if (!variant) return <MissingPage title={title} query={query} />;

    // Without an answer for the totals the tab still stands, titled with a count of 0.
    const factories = held.factoryTotalStocks ?? [];
    // The amount that carries its own unit goes first, since `quantity` can lack what isn't
    // counted in the unit of the goods. Goods kept in metres but weighed at the factory thus still
    // show 250 公斤.
    const drawFactory = ({ factory, ...stock }: AtFactory) => (
      <RecordCard
        record={factory}
        title={factory.name}
        labelWidth={144}
        rows={[
          [
            '当前正品剩余数量：',
            stock.quantityWithUnit || figure(variant, 'quantityInFactoryStock', stock.quantity),
          ],
          ['当前次品剩余数量：', figure(variant, 'quantityInFactoryStock', stock.defectiveQuantity)],
        ]}
        onPress={() =>
          navigate('ProductVariantFactoryTotalStockDetail', {
            data: { factoryId: factory.id, productVariantId: variant.id },
          })
        }
      />
    );
    // A total by factory is listed under the id of its factory, which is set as `id` on each row
    // for `StockRecords`.
    return (
      <StockFrame
        title={title}
        record={variant}
        name={variant.name}
        facts={[
          [`${typeToLabel(variant.variantTypeLabel)}：`, variant.variantCode],
          ['坯布：', variant.rawCloth?.name],
          ['在厂总库存：', variant.quantitiesInFactory || figure(variant, 'quantityInFactoryStock')],
        ]}
        images={variant.availableImages}
        pages={[
          ...historyPages(variant),
          {
            id: 'factories',
            title: `在厂库存 ( ${factories.length} )`,
            page: (
              <StockRecords
                name="在厂库存"
                rows={factories.map((each) => ({ ...each, id: each.factory.id }))}
                draw={drawFactory}
              />
            ),
          },
        ]}
      />
    );
  },
);
