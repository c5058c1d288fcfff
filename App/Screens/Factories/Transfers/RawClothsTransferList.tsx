/*
 * Lists the transfers between factories, with status tabs, filters and a button that opens the
 * creation of a new one. useDocumentList turns the query into the list state, and DocumentList
 * draws it with the filters and the card renderer given here.
 */
import { useCallback } from 'react';
import type { RawClothsTransferFragment, RawClothsTransfersQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  type ListFilters,
  pagedFactoryFilter,
  patternFilter,
  productFilter,
  rawClothFilter,
} from '@/Forms/listFilters';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { fetchRawClothsTransfers } from '@/Screens/FactoryShipments/queries';
import { opens } from '@/Store/navigation';
import { RawClothTransferCard } from '../RawClothTransferCard';

/**
 * The first argument of each filter is the query variable it sets, checked against the variables
 * type, so a renamed variable shows up as a type error. The array stands outside the component and
 * therefore stays the same between renders.
 */
const filters: ListFilters<RawClothsTransfersQueryVariables> = [
  pagedFactoryFilter('fromFactoryId', { dropDownTitle: '来源工厂' }),
  pagedFactoryFilter('toFactoryId', { dropDownTitle: '接收工厂' }),
  productFilter.byText('productName', { dropDownTitle: '货号' }),
  productFilter.byText('productTitle', { dropDownTitle: '品名' }),
  rawClothFilter('rawClothId'),
  patternFilter('factoryPatternId', { dropDownTitle: '花色' }),
  colorFilter('colorId'),
];

/** Goods that factories hand on to others. */
export const RawClothsTransferList = withData(
  [fetchRawClothsTransfers],
  function RawClothsTransferList({ rawClothsTransfers }) {
    // The ids are the status values that transfers are created with: "arrived" for those signed
    // for automatically, "shipped" for the others.
    const list = useDocumentList(rawClothsTransfers, 'rawClothsTransfers', {
      status: [
        { id: 'shipped', title: '已发货' },
        { id: 'arrived', title: '已签收' },
      ],
    });
    // Keeps the same function between renders, so that rows need not be drawn again on its
    // account. It uses nothing but its argument; a value from the component used here would have
    // to join the dependency list.
    const draw = useCallback(
      (transfer: RawClothsTransferFragment) => <RawClothTransferCard data={transfer} />,
      [],
    );
    return (
      <DocumentList
        list={list}
        filters={filters}
        createTitle="创建"
        onCreate={opens('CreateRawClothTransfer')}
        draw={draw}
      />
    );
  },
);
