/*
 * Lists the stocks that lie at a factory as cards, with actions to use, adjust, complete or
 * transfer each of them. The rows are taken from the factory that the caller has loaded, and
 * `query` goes with them into `allRows`. In an approval the cards get neither actions nor a press,
 * and the button for completed stocks is disabled. Those completed stocks are counted apart and
 * have a screen of their own.
 */
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { TextButton } from '@/Components/TextButton';
import { NamedHere } from '@/Components/useOffers';
import type { FactoryStockFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { stockName, unknown } from '@/Forms/stockLine/stockTexts';
import { navigate, opens } from '@/Store/navigation';
import { Fonts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import type { Factory } from '../factoryQueries';
import { completeRawClothsStock } from '../stockQueries';

/**
 * Kept outside the component so that every render hands the same object to `NamedHere`.
 */
const nobody = {};

type Props = {
  query: Parameters<typeof allRows>[0];
  factory: Factory;
  isAuditing: boolean;
};

/** The goods that lie at the factory now, and what can be done with them there. */
export const FactoryStocks = withData(
  [completeRawClothsStock, props<Props>()],
  function FactoryStocks({ query, factory, isAuditing, route, completeRawClothsStock }) {
    const { completedRawClothsStocksCount: closed } = factory;
    const rows = allRows(query, factory.rawClothsStocks);
    // Missing rows count as 0. The heading appears if there are stocks or completed ones: with
    // none at the factory but 2 completed it reads "在厂坯号 ( 0 )", so that the way to the completed
    // ones stays open.
    const count = rows.data?.length ?? 0;
    const { step } = useActions({ routeKey: route.key });
    /** A slip would take cloth out of sight that is still there. */
    const asksToClose = (stock: FactoryStockFragment) => {
      // Only a remainder above 0 adds a second line that names what is left. With a quantity of 0
      // or below, the question stands alone.
      const rest = stock.quantity > 0 ? `\n还剩 ${figure(stock, 'quantity')}` : '';
      return { title: '请确认', message: `确定完成产品 ${stockName(stock)} 吗？${rest}`, confirm: '确定' };
    };
    // Completing is the only action that runs from the card itself, so it asks first, and it sends
    // just the id of the stock. The other three open screens and give them the whole stock, so
    // those can start from its values.
    const actionsOn = (stock: FactoryStockFragment) => ({
      投料: opens('CreateRawCloth', { data: stock }),
      调整: opens('ChangeRawCloth', { data: stock }),
      完成: step(completeRawClothsStock, {
        question: asksToClose(stock),
        input: { id: stock.id },
        success: '完成成功',
      }),
      转厂: opens('TransferRawCloth', { data: stock }),
    });
    // Whoever has entered the factory doesn't keep the goods there.
    return (
      <NamedHere value={nobody}>
        <PaginatedList
          {...rows}
          renderItem={(stock) => (
            <GoodsLineCard
              name={stock.productVariant.name}
              badges={[
                stock.productVariant.variantCode !== stock.productVariant.name && [
                  `${typeToLabel(stock.productVariant.variantTypeLabel)} ${stock.productVariant.variantCode ?? ''}`,
                ],
              ]}
              images={stock.productVariant.availableImages}
              values={{
                '坯号：': stock.rawNum || unknown,
                '当前剩余匹数：': stock.batchCount !== 0 && `${stock.batchCount} 匹`,
                '当前剩余数量：': figure(stock, 'quantity'),
              }}
              large={isAuditing ? {} : actionsOn(stock)}
              onPress={
                isAuditing ? undefined : () => navigate('RawClothInFactory', { data: { id: stock.id } })
              }
            />
          )}
          ListHeaderComponent={
            count || closed ? (
              <ListHeading
                right={
                  !!closed && (
                    <TextButton
                      title={`已完成坯号 ( ${closed} )`}
                      fontSize={Fonts.size.small}
                      disabled={isAuditing}
                      onPress={() => navigate('FinishedRawClothsStocks', { id: factory.id })}
                    />
                  )
                }
              >
                {`在厂坯号 ( ${count} )`}
              </ListHeading>
            ) : undefined
          }
        />
      </NamedHere>
    );
  },
);
