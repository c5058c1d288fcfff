/*
 * Builds the two history tabs of a stock page, incoming first, each titled with the number of its
 * rows, from one shared pattern.
 */
import type { ComponentProps } from 'react';
import { StockRecords } from '../StockFrame';
import { HistoryCard } from './HistoryCard';

/**
 * Taken from the card's own prop, so a query that selects too little fails type checking.
 */
type Histories = { nodes: readonly ComponentProps<typeof HistoryCard>['record'][] };

/** What came and what left, each in a tab. */
export const historyPages = ({
  inHistories,
  outHistories,
}: {
  inHistories: Histories;
  outHistories: Histories;
}) =>
  (
    [
      ['in', '入库记录', inHistories.nodes],
      ['out', '出库记录', outHistories.nodes],
    ] as const
  ).map(([direction, name, rows]) => ({
    id: direction as string,
    title: `${name} ( ${rows.length} )`,
    page: (
      <StockRecords
        name={name}
        rows={rows}
        draw={(record) => <HistoryCard record={record} direction={direction} />}
      />
    ),
  }));
