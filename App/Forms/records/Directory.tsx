import { type ReactElement, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DirectoryHeader } from '@/Components/Filters/DirectoryHeader';
import { type FilterVariables, noFilters } from '@/Components/Filters/filterEntries';
import type { FilterBarRef } from '@/Components/Filters/useFilterBar';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { MemberList } from '@/Components/Members/MemberList';
import { type MemberOption, MemberSelectModal } from '@/Components/Members/MemberSelectModal';
import type { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import { SegmentButtonBar } from '@/Components/Tabs/SegmentButtonBar';
import { navigate, type RouteParams } from '@/Store/navigation';
import { type Press, sends } from '@/Store/press';
import { Colors, Texts } from '@/Theme/Themes';
import { type Member, parseGroups, toldApart } from '@/Utilities/memberGroups';
import { noop } from '@/Utilities/noop';
import type { Change } from '@/Utilities/rights';
import { Toast } from '@/Utilities/Toast';
import { type ListFilters, useFilters } from '../listFilters';
import { groupedPeople } from '../queryOptions';

type Grouped<Field extends string, Variables> = {
  loading: boolean;
  error?: Error;
  variables: Variables;
  refetch: (variables?: any) => Promise<unknown>;
  offerNow: (variables?: any) => void;
  offerNext: (variables: any) => void;
} & { [F in Field]?: string | null };

type Props<Field extends string, Variables extends { pyNameCont?: string | null }> = {
  /** A query that gives them grouped by initial, as one text in `field`. */
  query: Grouped<Field, Variables>;
  field: Field;
  /** What they are called, and how they are counted: "客户", "位". */
  name: string;
  measure: string;
  /** Stands before their number. */
  inAll?: string;
  filters: ListFilters<Variables>;
  /** The variable that leaves only those with debts; absent for roles that may not know of debts. */
  debts?: (keyof Variables & string) | false;
  /** What they are to the screen that merges them, and the change that does it. */
  merge: Pick<RouteParams['MergeCustomers'], 'type'> & { by: Change };
  /** Further entries of the menu. */
  actions?: Parameters<typeof PopoverMenu>[0]['data'];
  onCreate: Press;
  row: (member: Member, isFirst: boolean) => ReactElement;
};

/**
 * The companies that one deals with, by initial: searched, narrowed to those with debts, merged, and added to.
 *
 *   <Directory
 *     query={suppliersGrouped}
 *     field="suppliersGrouped"
 *     name="供应商"
 *     measure="个"
 *     filters={supplierFilters}
 *     debts={seesAmounts && 'withRemainderAmount'}
 *     merge={{ type: 'supplier', by: 'mergeSuppliers' }}
 *     onCreate={opens('CreateSupplier')}
 *     row={(supplier, first) => <SupplierRow supplier={supplier} first={first} />}
 *   />
 */
export function Directory<Field extends string, Variables extends { pyNameCont?: string | null }>(
  props: Props<Field, Variables>,
) {
  const { query, field, name, measure, inAll = '共计', debts, actions = [] } = props;
  const { by, type } = props.merge;
  const header = useRef<FilterBarRef>(null);
  const [merging, setMerging] = useState(false);
  /** Loading covers the screen until the user has searched: then the list stays in view. */
  const [covered, setCovered] = useState(true);

  const filters = useFilters(props.filters);
  const search = (variables: FilterVariables) => {
    setCovered(false);
    query.refetch(variables).catch(() => undefined);
  };

  /** One filter at a time: it takes the place of the one before. */
  const filter = (chosen: FilterVariables) => search({ ...noFilters(filters), ...chosen });

  const clearFilters = () => {
    header.current?.clearFilterState();
    filter({});
  };

  /** The window searched the same list: what the filter bar says would no longer be true. */
  const endMerge = () => {
    setMerging(false);
    clearFilters();
  };

  const merge = (customers: MemberOption[]) => {
    if (customers.length < 2) Toast.fail(`请至少选择两${measure}${name}进行合并`);
    else navigate('MergeCustomers', { type, title: `选择${name}`, customers });
    endMerge();
  };

  const people = groupedPeople(query, field);
  // Queries that serve as options of pickers, too, load nothing by themselves.
  useEffect(() => {
    if (!query.loading) query.refetch().catch(noop);
  }, []);
  const groups = parseGroups(people.members);
  const toMerge = useMemo(
    () => (merging && people.members ? toldApart(groups) : undefined),
    [merging, people.members],
  );
  const count = Object.values(groups).flat().length;
  const showDebtors = (only: boolean) => search({ [debts as string]: only });

  return (
    <View style={styles.page}>
      <DirectoryHeader
        ref={header}
        actions={[
          { label: `合并${name}`, onPress: sends(by, () => setMerging(true), { opens: true }) },
          ...actions,
        ]}
        filterHeaderConfig={filters}
        onChange={filter}
        clearFilter={clearFilters}
        create={{ label: `新建${name}`, onPress: props.onCreate }}
      />
      <MemberList
        noSearchBar
        members={people.members}
        isFetching={people.isFetching}
        error={people.error}
        onRetry={() => query.refetch()}
        cell={({ item, index }) => props.row(item, index === 0)}
        ListHeaderComponent={
          <View style={styles.top}>
            {debts && (
              <SegmentButtonBar
                activeSelectKey={!!query.variables[debts]}
                buttons={[
                  { title: `全部${name}`, id: false, onClick: showDebtors },
                  { title: `欠款${name}`, id: true, onClick: showDebtors },
                ]}
              />
            )}
            <Text style={styles.count}>{`${inAll} ${count} ${measure}${name}`}</Text>
          </View>
        }
        ListFooterComponent={<Text style={styles.total}>{`${count} ${measure}${name}`}</Text>}
      />
      {merging && (
        <MemberSelectModal
          {...people}
          members={toMerge}
          searchData={toMerge}
          modalVisible
          title={`合并${name}`}
          checkMode
          search={(pyNameCont) => search({ pyNameCont })}
          onSubmit={merge}
          onCancel={endMerge}
        />
      )}
      <LoadingOverlay loading={covered && query.loading} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: Colors.snow },
  top: { height: 55, paddingRight: 12, flexDirection: 'row', alignItems: 'center' },
  count: { ...Texts.note, marginLeft: 'auto', flexShrink: 0 },
  total: { ...Texts.note, padding: 20, textAlign: 'center' },
});
