import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import type { Time } from '@/Utilities/dates';
import { sameValue } from '@/Utilities/sameValue';
import type { FilterMenuItem, FilterMenuRef } from './FilterMenu';
import { type FilterEntry, type FilterVariables, noFilters } from './filterEntries';
import { isLinked, isProductTitle, offersOfProduct } from './offersOfProduct';
import type { FilterBarRef, FilterChoice } from './useFilterBar';

export type Sort = { field: string; direction: 'ASC' | 'DESC' };

/** A filter that a screen is opened with: the value of one variable, or the two ends of a range. */
type Preset = {
  filterValue: FilterEntry['filterValue'];
  value?: unknown;
  /** Shown for `value`. */
  label?: string;
  startDate?: Time;
  endDate?: Time;
  startTime?: Time;
  endTime?: Time;
};

export type FilterHeaderRef = {
  /** Shows filters that were set elsewhere. Nothing is fetched. */
  setFilterValues: (values: {
    firstFilter?: Preset;
    secondFilter?: Preset;
    filterMenuValue?: FilterVariables;
    productId?: string | null;
    sort?: Sort;
  }) => void;
  /** Lifts every filter and the sort, but not what is ticked in the menu. Nothing is fetched. */
  clearFilterState: () => void;
  clearFilterMenu: () => void;
  /** The product that one of the bars filters by. */
  productId: string | null;
};

export type HeldFiltersProps = {
  ref?: Ref<FilterHeaderRef>;
  /** Both bars offer them; the second one opens on the third, or on the last of fewer. */
  filterHeaderConfig?: readonly FilterEntry[];
  /** The sections of "筛选". */
  filterMenuItems?: readonly FilterMenuItem[];
  defaultSortFilter?: Sort | readonly Sort[];
  /** What the list was opened with. It holds for a section of the menu until something is chosen or lifted there. */
  scope?: FilterVariables;
  /** The variables of the first bar at the start. */
  firstFilter?: FilterVariables;
  /**
   * Hears of all that the list is filtered and sorted by, after each change. The variables of a bar that holds nothing
   * are left out: lay these over `noFilters(filterHeaderConfig)`.
   */
  fetchFilterStorage?: (variables: FilterVariables) => void;
  /**
   * Once a product is chosen in one bar, the colours or patterns in the other are to be those of this product. Without
   * this function the header asks for them itself, where an entry has them from a query.
   */
  refetchByProductId?: (kind: 'color' | 'factoryPattern', productId: string) => void;
  /** A bar that is switched to another entry lifts its filter. */
  refetchAfterTitleChange?: boolean;
};

/** Something for each bar. */
type Pair<T> = readonly [first: T, second: T];

type Held = {
  variables: Pair<FilterVariables>;
  menu: FilterVariables;
  sort: Sort | readonly Sort[];
  productId: string | null;
  /** The entry on which the bar stands. */
  titles: Pair<string>;
};

/** Which of the two filter bars. */
type Bar = 0 | 1;

const newestFirst: Sort = { direction: 'DESC', field: 'CreatedAt' };

const withValue = <T>([first, second]: Pair<T>, bar: Bar, value: T): Pair<T> =>
  bar === 0 ? [value, second] : [first, value];

/** Whether one of the bars still narrows the list to a product. */
const isByProduct = ({ variables }: Held) =>
  variables.some(({ productNameCont, productId }) => productNameCont || productId);

const fieldOf = (sort: Held['sort']) => ('field' in sort ? sort.field : undefined);

/** All that a list is filtered and sorted by, and what changes it. */
export function useHeldFilters(props: HeldFiltersProps) {
  const { filterHeaderConfig: entries = [], filterMenuItems: sections = [], scope = {} } = props;
  const { defaultSortFilter = newestFirst } = props;
  const first = useRef<FilterBarRef>(null);
  const second = useRef<FilterBarRef>(null);
  const menu = useRef<FilterMenuRef>(null);
  const bars = [first, second] as const;
  /** Where the second bar opens: on the third entry, or the last of fewer. */
  const secondStart = Math.max(0, Math.min(2, entries.length - 1));

  const [held, setHeld] = useState<Held>(() => ({
    variables: [props.firstFilter ?? {}, {}],
    menu: {},
    sort: defaultSortFilter,
    productId: null,
    titles: [entries[0]?.dropDownTitle ?? '', entries[secondStart]?.dropDownTitle ?? ''],
  }));

  const [knownSort, setKnownSort] = useState(defaultSortFilter);
  if (!sameValue(knownSort, defaultSortFilter)) {
    setKnownSort(defaultSortFilter);
    const field = fieldOf(defaultSortFilter);
    if (field && field !== fieldOf(held.sort)) setHeld({ ...held, sort: defaultSortFilter });
  }

  /** What holds for these variables as long as nothing is chosen. */
  const opened = (names: readonly string[]) =>
    Object.fromEntries(names.map((name) => [name, scope[name] ?? null]));
  const openedMenu = opened(sections.map(({ filterValue }) => filterValue));

  const apply = (next: Held, lifted: readonly string[] = []) => {
    setHeld(next);
    props.fetchFilterStorage?.({
      ...openedMenu,
      ...next.variables[0],
      ...next.variables[1],
      ...next.menu,
      orderBy: next.sort,
      ...opened(lifted),
    });
  };

  const offers = offersOfProduct(entries, props.refetchByProductId);

  const lift = (from: Held, bar: Bar): Held => {
    bars[bar].current?.clearFilterState();
    return { ...from, variables: withValue(from.variables, bar, {}) };
  };

  const forgetProduct = (from: Held): Held => {
    offers.lift();
    return { ...from, productId: null };
  };

  /** Colours are no longer those of a product by which nobody filters any more. */
  const withoutLifted = (next: Held) => (next.productId && !isByProduct(next) ? forgetProduct(next) : next);

  const change =
    (bar: Bar) =>
    (values: FilterVariables, { filterValue, data }: FilterChoice) => {
      const next = { ...held, variables: withValue(held.variables, bar, values) };
      const isProduct = filterValue === 'productNameCont' || filterValue === 'productId';
      const productId: string | undefined = isProduct ? (data?.id ?? data?.data?.id) : undefined;
      if (!offers.exist || !productId) return apply(withoutLifted(next));

      // The colour chosen beside the product before this one is none of this one's.
      const now = { ...(isLinked(held) ? lift(next, bar === 0 ? 1 : 0) : next), productId };
      apply(now, isLinked(held) ? ['colorCodeCont', 'factoryPatternCodeCont'] : []);
      offers.narrow(now);
    };

  const clear = (bar: Bar) => () => {
    const next = lift(held, bar);
    apply(offers.exist && isProductTitle(held.titles[bar]) ? forgetProduct(next) : withoutLifted(next));
  };

  const switched =
    (bar: Bar) =>
    ({ title }: { title: string }) => {
      const before = held.titles[bar];
      if (!offers.exist || title === before) return;
      let next: Held = { ...held, titles: withValue(held.titles, bar, title) };
      const lifts = props.refetchAfterTitleChange && Object.keys(held.variables[bar]).length > 0;
      if (lifts) next = lift(next, bar);
      if (props.refetchAfterTitleChange && isProductTitle(before)) next = forgetProduct(next);
      if (lifts) apply(next);
      else setHeld(next);
      offers.narrow(next);
    };

  const sortBy = (field: string) => {
    const turned = 'field' in held.sort && held.sort.field === field && held.sort.direction === 'DESC';
    apply({ ...held, sort: { field, direction: turned ? 'ASC' : 'DESC' } });
  };

  const chooseInMenu = (chosen: FilterVariables) =>
    apply({ ...held, menu: { ...noFilters(sections), ...chosen } });

  /** Shows the preset in its bar; gives its variables, and the title of its entry. */
  const preset = (bar: Bar, { filterValue, value, label, ...range }: Preset) => {
    const { startDate, endDate, startTime, endTime } = range;
    const variables = Array.isArray(filterValue)
      ? { [filterValue[0]]: startDate || startTime, [filterValue[1]]: endDate || endTime }
      : { [filterValue as string]: value };
    const activeIndex = entries.findIndex((entry) => sameValue(entry.filterValue, filterValue));
    if (activeIndex >= 0) {
      bars[bar].current?.setFilterState({
        activeIndex,
        filterValue: variables,
        ...(label !== undefined && { filterText: label }),
      });
    }
    return { variables, title: entries[activeIndex]?.dropDownTitle };
  };

  // A screen may call several of these at once: each goes on from what the one before has set.
  useImperativeHandle(props.ref, () => ({
    productId: held.productId,
    setFilterValues({ firstFilter, secondFilter, filterMenuValue, productId = null, sort: given }) {
      const presets = [firstFilter && preset(0, firstFilter), secondFilter && preset(1, secondFilter)];
      setHeld(({ variables, titles, menu, sort }) => ({
        variables: [presets[0]?.variables ?? variables[0], presets[1]?.variables ?? variables[1]],
        titles: [presets[0]?.title ?? titles[0], presets[1]?.title ?? titles[1]],
        menu: filterMenuValue ?? menu,
        productId,
        sort: given ?? sort,
      }));
    },
    clearFilterState() {
      for (const bar of bars) bar.current?.clearFilterState();
      offers.lift();
      setHeld(({ titles }) => ({
        variables: [{}, {}],
        menu: {},
        sort: defaultSortFilter,
        productId: null,
        titles,
      }));
    },
    clearFilterMenu: () => menu.current?.clearFilterState(),
  }));

  return {
    held,
    menuValues: { ...openedMenu, ...held.menu } as FilterVariables,
    first,
    second,
    secondStart,
    menu,
    change,
    clear,
    switched,
    sortBy,
    chooseInMenu,
  };
}
