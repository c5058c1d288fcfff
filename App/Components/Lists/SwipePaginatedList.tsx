/*
 * Puts each row of a PaginatedList into a SwipeRow and holds what the rows share: which one stands
 * open, and whether the hint has been given. With a single `openKey`, opening one row closes the
 * one before.
 */
import { type ReactElement, type Ref, useState } from 'react';
import { PaginatedList, type PaginatedListProps, type PaginatedListRef } from './PaginatedList';
import { SwipeRow } from './SwipeRow';

type Row<T> = { item: T; index: number };
/** The rows that stand open, by key. */
type OpenRows = Record<string, { closeRow: () => void }>;
type Draw<T> = (row: Row<T>, openRows: OpenRows) => ReactElement | null;

/**
 * `itemKey` is left out because the list's key and `openKey` both rest on `id`.
 */
type Props<T> = Omit<PaginatedListProps<T>, 'itemKey' | 'renderItem' | 'listStyle' | 'ref'> & {
  renderItem: Draw<T>;
  /** The actions behind a row, 150 wide at its right. */
  renderHiddenItem: Draw<T>;
  ref?: Ref<Pick<PaginatedListRef, 'onReset'>>;
};

export function SwipePaginatedList<T extends { id: string }>({
  renderItem,
  renderHiddenItem,
  ref,
  ...list
}: Props<T>) {
  const [openKey, setOpenKey] = useState<string>();
  const [isHinted, setIsHinted] = useState(false);
  // Holds one entry at most, so a lookup by another row's key gives undefined.
  const openRows: OpenRows =
    openKey === undefined ? {} : { [openKey]: { closeRow: () => setOpenKey(undefined) } };

  // New at each render, which makes the list draw its rows again with the current `openKey`.
  const drawRow = (item: T, index: number) => {
    const row = { item, index };
    return (
      <SwipeRow
        rowKey={item.id}
        openKey={openKey}
        setOpenKey={setOpenKey}
        hint={index === 0 && !isHinted}
        onHinted={() => setIsHinted(true)}
        actions={renderHiddenItem(row, openRows)}
      >
        {renderItem(row, openRows)}
      </SwipeRow>
    );
  };

  return <PaginatedList {...list} ref={ref as Ref<PaginatedListRef>} renderItem={drawRow} />;
}
