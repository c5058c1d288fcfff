/*
 * Shows what a factory holds of one product variant, with the movements in the leading tabs and
 * the stock of each vat in the last. Pressing a vat opens the page for that vat alone.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { MissingPage } from '@/Components/MissingRecord';
import type { FactoryTotalStockQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { unknown } from '@/Forms/stockLine/stockTexts';
import { fetchFactoryTotalStock } from '@/Screens/Products/stockQueries';
import { navigate } from '@/Store/navigation';
import { figure } from '@/Utilities/figure';
import { StockFrame, StockRecords } from '../StockFrame';
import { figuresOf } from './figuresOf';
import { historyPages } from './historyPages';

/**
 * The row type is derived from the query, so it follows the fields that the query asks for.
 */
type Vat = NonNullable<FactoryTotalStockQuery['factoryTotalStock']>['stocks']['nodes'][number];

/** What one factory holds of finished goods of one kind, vat by vat. */
export const ProductVariantFactoryTotalStockDetail = withData(
  [fetchFactoryTotalStock],
  function ProductVariantFactoryTotalStockDetail({ factoryTotalStock: query }) {
    const { factoryTotalStock: stock } = query;
    const title = '成品在厂库存详情';
    if (!stock) return <MissingPage title={title} query={query} />;

    const { productVariant: variant, stocks } = stock;
    // A vat without a number, or with an empty one, gets the text for unknown in its title. The
    // whole row is passed on as the data of the next screen.
    const drawVat = (vat: Vat) => (
      <RecordCard
        record={vat}
        title={`缸号：${vat.rawNum || unknown}`}
        labelWidth={112}
        rows={[['当前剩余数量：', figure(vat, 'quantity')]]}
        onPress={() => navigate('ProductVariantFactoryStockDetail', { data: vat })}
      />
    );
    // The total has no unit of its own here, so that of the variant is added before the figures
    // are made, and the card likewise goes by the id of the variant. The number in the vat tab
    // counts the rows that came with the answer.
    return (
      <StockFrame
        title={title}
        record={{ id: variant.id }}
        name={variant.name}
        {...figuresOf({ ...stock, quantityUnitLabel: variant.quantityUnitLabel })}
        images={stock.availableImages}
        pages={[
          ...historyPages(stock),
          {
            id: 'vats',
            title: `缸号库存 ( ${stocks.nodes.length} )`,
            page: <StockRecords name="在厂库存" rows={stocks.nodes} draw={drawVat} />,
          },
        ]}
      />
    );
  },
);
