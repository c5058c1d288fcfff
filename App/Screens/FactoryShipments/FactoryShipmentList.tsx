/*
 * Lists shipments to factories under two groups of tabs, the kind of goods and the status, with
 * the number of shipments beside a status once the server has told it. The chosen kind decides
 * three things: the filters on offer, what a new shipment is created for, and which tab leads.
 * Changing the kind goes through `list.clear`, changing the status through the list's own
 * handling.
 */
import { useCallback, useMemo } from 'react';
import type { FactoryShipmentCardFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { FactoryShipmentCard } from './FactoryShipmentCard';
import { factoryShipmentFilters } from './factoryShipmentFilters';
import { fetchRawClothsShipments } from './queries';

/** Four of them have to fit into a small phone. */
const counted = (status: string, count?: number) => (count === undefined ? status : `${status} (${count})`);

/** What warehouses send to factories, one kind of goods at a time. */
export const FactoryShipmentList = withData(
  [fetchRawClothsShipments],
  function FactoryShipmentList({ rawClothsShipments: shipments }) {
    const counts = shipments.rawClothsShipmentsMeta;
    // The kinds have to stay the first group, because the tabs are taken apart by position below.
    const list = useDocumentList(shipments, 'rawClothsShipments', {
      variantCategory: [
        { id: 'raw', title: '坯布发厂' },
        { id: 'material', title: '物料发厂' },
        { id: 'intermediary', title: '半成品发厂' },
        { id: 'finished', title: '成品发厂' },
      ],
      status: [
        { id: 'picking', title: counted('待配货', counts?.pickingCount) },
        { id: 'ready_to_ship', title: counted('待发货', counts?.readyToShipCount) },
        { id: 'shipped', title: counted('已发货', counts?.shippedCount) },
        { id: 'delivered', title: counted('已签收', counts?.deliveredCount) },
      ],
    });
    const { state } = list;
    // The cast checks nothing, so the ids of the kinds above must be values of
    // `ProductVariantCategory`.
    const variantCategory = state.variantCategory as ProductVariantCategory;
    const filters = useMemo(() => factoryShipmentFilters(variantCategory), [variantCategory]);
    // What one kind was searched by says nothing about another.
    const [kinds = [], ...further] = list.tabs;
    const turnTo = (kind: string) => list.clear({ variantCategory: kind });

    // It uses nothing from the render, so one function can serve for good and `DocumentList` isn't
    // handed a new one each time.
    const drawShipment = useCallback(
      (shipment: FactoryShipmentCardFragment) => <FactoryShipmentCard data={shipment} />,
      [],
    );
    return (
      <DocumentList
        list={{ ...list, tabs: [kinds.map((kind) => ({ ...kind, onClick: turnTo })), ...further] }}
        title="发厂单"
        filters={filters}
        onCreate={opens('CreateRawClothShipment', { variantCategory })}
        draw={drawShipment}
      />
    );
  },
);
