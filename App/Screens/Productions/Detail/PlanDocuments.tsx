/*
 * Gathers the documents of a plan and its subordinate plans into one list, grouped by kind. Each
 * group becomes a heading row followed by its cards, and a kind without items adds nothing. Rows
 * carry their own draw function, so the list can mix kinds without knowing them.
 */
import type { ReactElement } from 'react';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import type { PlanDocumentsFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { withData } from '@/Data/withData';
import { RawClothTransferCard } from '@/Screens/Factories/RawClothTransferCard';
import { ReceptionCard } from '@/Screens/IncomingStorage/ReceptionCard';
import { ShipmentRecordCard } from '@/Screens/Shipments/ShipmentRecordCard';
import { ProductionCard } from '../ProductionCard';
import { fetchProductionDocuments } from './queries';

/**
 * The id includes the group's title, so two kinds of document with the same id do not clash as
 * rows.
 */
type Row = { id: string; draw: () => ReactElement };
/** Each kind under its name, where there are any. */
const group = <Item extends { id: string }>(
  title: string,
  items: readonly Item[],
  draw: (item: Item) => ReactElement,
): Row[] =>
  items.length
    ? [
        { id: title, draw: () => <ListHeading>{`${title} ( ${items.length} )`}</ListHeading> },
        ...items.map((item) => ({ id: `${title} ${item.id}`, draw: () => draw(item) })),
      ]
    : [];

/** Several cards may leave with one document. */
const onceEach = <Item extends { id: string }>(items: readonly Item[]) => [
  ...new Map(items.map((item) => [item.id, item])).values(),
];

/** Where the goods of the plan went: into the warehouse, to the customer, to other factories and into further plans. */
export const PlanDocuments = withData(
  [fetchProductionDocuments],
  function PlanDocuments({ productionDocuments: query }) {
    const hideCustomer = !useSeesCustomers();
    const { production: plan } = query;
    const parts = plan ? [plan, ...plan.subordinates] : [];
    // Collects one kind across all parts and drops repeats by id: receptions 1 and 2 of the plan
    // with 2 and 3 of a subordinate give 1, 2, 3, and the heading counts 3.
    const documents = <Item extends { id: string }>(of: (part: PlanDocumentsFragment) => readonly Item[]) =>
      onceEach(parts.flatMap(of));
    // Stays empty-handed, not an empty list, until the plan is there. Further plans are taken from
    // the plan alone, not from its subordinates.
    const rows = plan && [
      ...group(
        '入仓单',
        documents(({ receptions }) => receptions),
        (reception) => <ReceptionCard data={reception} />,
      ),
      ...group(
        '出仓单',
        documents(({ shipments }) => shipments),
        (shipment) => <ShipmentRecordCard data={shipment} hideCustomer={hideCustomer} />,
      ),
      ...group(
        '调拨单',
        documents(({ rawClothsTransfers }) => rawClothsTransfers),
        (transfer) => <RawClothTransferCard data={transfer} />,
      ),
      ...group('后续生产计划', plan.followOns, (next) => <ProductionCard data={next} />),
    ];
    return <PaginatedList {...allRows(query, rows)} renderItem={({ draw }) => draw()} />;
  },
);
