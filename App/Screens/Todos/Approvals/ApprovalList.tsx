/*
 * Shows what waits for approval in tabs, one per kind, with the number waiting in each title. The
 * counts load first and fix the order of the tabs; the open tab then fetches its own list with the
 * current filters. A decision made on another screen comes back as the approvalDecided event,
 * which hides the card before the list is fetched again.
 */
import { useCallback, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import type { FilterVariables } from '@/Components/Filters/filterEntries';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { ApprovalCountsQuery } from '@/Data/generated/graphql';
import { useData, withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { goBack } from '@/Store/navigation';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { events } from '@/Utilities/events';
import { useNewest } from '@/Utilities/useNewest';
import { ApprovalCard } from './ApprovalCard';
import { type ApprovalKind, approvalKinds } from './approvalKinds';
import { approvalCounts } from './approvalQueries';

type Kind = { kind: ApprovalKind };

/** What waits of one kind. It is asked for when its tab opens. */
function Waiting({ kind, filters }: Kind & { filters: FilterVariables }) {
  const list = useData([kind.query], { filters })[kind.query.property] as any;
  // Gone at once: left until the list comes anew, it would move the next ones while they are being touched.
  const rows = pagedRows<any, string>(list, 'auditings');
  // Holds the approval objects, not their ids. The filter below compares by identity, so an object
  // that comes anew under the same id is shown.
  const [decided, setDecided] = useState<readonly any[]>([]);
  const take = useNewest((id: string) => {
    const taken = rows.data?.filter((approval: any) => approval.id === id) ?? [];
    setDecided([...decided, ...taken]);
  });
  // Subscribes once per mount, so take relies on useNewest to see the current rows. What events.on
  // returns serves React as the cleanup.
  useEffect(() => events.on('approvalDecided', take), []);

  const read = useNewest(async () => (await list.refetch()).auditings?.nodes ?? []);
  // The empty dependencies keep the renderer stable between renders. They may leave out kind
  // because the key on Waiting mounts it anew for another kind.
  const draw = useCallback((approval: any) => <ApprovalCard kind={kind} data={approval} read={read} />, []);
  const waiting = rows.data?.filter((approval: any) => !decided.includes(approval));
  return <PaginatedList<any> {...rows} data={waiting} renderItem={draw} />;
}

function FilteredHeader({ kind, onChange }: Kind & { onChange: (filters: FilterVariables) => void }) {
  const bar = useRef<FilterBarRef>(null);
  return (
    <BackFilterHeader
      ref={bar}
      filterHeaderConfig={useFilters(kind.filters!)}
      onChange={onChange}
      clearFilter={() => {
        // The bar keeps its own state, so it is cleared apart from the variables of the list.
        bar.current?.clearFilterState();
        onChange({});
      }}
      onLeftIconClick={goBack}
    />
  );
}

const countOf = (counts: Partial<ApprovalCountsQuery>, { type }: ApprovalKind) =>
  counts[type]?.pageInfo.totalCount ?? 0;

/** All that waits for the signed-in staff member to approve it, a tab for each kind of record. */
export const ApprovalList = withData([approvalCounts], function ApprovalList({ approvalCounts: counts }) {
  const [chosen, setChosen] = useState<ApprovalKind>();
  const [filters, setFilters] = useState<FilterVariables>({});
  // Filled on the first render that has counts, then kept. With counts 0, 2, 0, 1 the second and
  // fourth kinds come first, then the first and third, as the sort is stable.
  const order = useRef<ApprovalKind[]>(undefined);

  // With no kind counted there is nothing to build tabs from, so the missing page takes over. The
  // hooks stand above this return.
  const isCounted = approvalKinds.some(({ type }) => counts[type]);
  if (!isCounted) return <MissingPage title="待审核列表" query={counts} />;
  // What has something to decide stands first. The tabs stay where they are while it is decided.
  order.current ??= approvalKinds.toSorted(
    (a, b) => Number(!countOf(counts, a)) - Number(!countOf(counts, b)),
  );
  const kind = chosen ?? order.current[0]!;
  // Filters belong to the query of one kind, so they are emptied together with the change of tab.
  const open = (next: ApprovalKind) => {
    setFilters({});
    setChosen(next);
  };
  return (
    <View style={ListScreenStyles.container}>
      {kind.filters ? <FilteredHeader kind={kind} onChange={setFilters} /> : <NavBar title="待审核列表" />}
      <TabButtons
        buttons={order.current.map((each) => ({
          id: each.type,
          title: `${each.title}（ ${countOf(counts, each)} ）`,
          isSelected: each === kind,
          onClick: () => open(each),
        }))}
      />
      <Waiting key={kind.type} kind={kind} filters={filters} />
    </View>
  );
});
