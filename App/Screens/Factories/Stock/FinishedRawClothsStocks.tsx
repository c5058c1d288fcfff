/*
 * Lists the completed stocks of one factory with their totals, and lets the user narrow the list
 * to one stock, open it or restore it. The filter keeps only a chosen id and is applied anew to
 * the loaded stocks on each render, so it gives way by itself once that stock is gone from them.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { SelectField } from '@/Components/Pickers/SelectField';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { withData } from '@/Data/withData';
import type { Choice } from '@/Forms/defineForm';
import { useActions } from '@/Forms/records/useActions';
import { stockName, stockOption, unknown } from '@/Forms/stockLine/stockTexts';
import { navigate } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { figure } from '@/Utilities/figure';
import { fetchFactoryFinishedStocksById } from '../factoryQueries';
import { restoreRawClothsStock } from '../stockQueries';

/** The stocks of a factory that are done with, each to be looked up and taken back. */
export const FinishedRawClothsStocks = withData(
  [fetchFactoryFinishedStocksById, restoreRawClothsStock],
  function FinishedRawClothsStocks({ factory: query, restoreRawClothsStock, route }) {
    // May be missing, so everything below reads it with optional access and the summary is then
    // left without text.
    const { factory } = query;
    // Holds the picked option, whose value is a stock id, and not the stock, so the card is drawn
    // from the current query data.
    const [only, setOnly] = useState<Choice>();
    const { step } = useActions({ routeKey: route.key });
    // When the chosen id is no longer among these, chosen is an empty list. Its length of 0 then
    // brings back all the stocks and clears the selector, where a plain filter would leave an
    // empty page.
    const stocks = factory?.rawClothsStocks;
    // The chosen one may have been taken back since.
    const chosen = stocks?.filter(({ id }) => id === only?.value);

    // Called while a card is drawn, and its result becomes the card's 恢复 action. It must therefore
    // only prepare the step; the question to the user names the stock concerned.
    const restore = (stock: NonNullable<typeof stocks>[number]) =>
      step(restoreRawClothsStock, {
        question: { title: '请确认', message: `确定恢复产品 ${stockName(stock)} 吗？`, confirm: '确定' },
        input: { id: stock.id },
        success: '恢复成功',
      });
    // The totals come from the factory itself and don't follow the filter: with one of eight
    // stocks chosen, the bar still counts eight.
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title={`${factory?.name ?? ''} - 已完成坯号`} />
        <SummaryBar
          content={
            factory &&
            `当前工厂总计完成 ${factory.completedRawClothsStocksCount} 个坯号，共计投料 ${factory.completedRawClothsStocksUsageQuantity ?? '0 米'}`
          }
        />
        <PaginatedList
          {...allRows(query, chosen?.length ? chosen : stocks)}
          renderItem={(stock) => (
            <GoodsLineCard
              name={stock.productVariant.name}
              badges={[]}
              images={stock.productVariant.availableImages}
              values={{
                '坯号：': stock.rawNum || unknown,
                '操作人：': stock.completer?.name ?? unknown,
                '完成时剩余数量：': figure(stock, 'quantity'),
                '总计投坯：': figure(stock, 'rawClothsUsagesQuantity'),
              }}
              large={{ 恢复: restore(stock) }}
              onPress={() => navigate('RawClothInFactory', { data: { id: stock.id } })}
            />
          )}
        />
        <ScreenFooter>
          <SelectField
            filedStyle="button"
            label="产品筛选"
            title="产品筛选"
            value={chosen?.length ? only : undefined}
            optionsData={stocks?.map(stockOption)}
            onChange={setOnly}
          />
        </ScreenFooter>
      </View>
    );
  },
);
