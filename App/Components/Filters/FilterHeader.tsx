import { Animated, StyleSheet, View } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { FilterMenu } from './FilterMenu';
import { FilterSearchBar, type FilterSearchBarProps } from './FilterSearchBar';
import { SortButton } from './SortButton';
import { type HeldFiltersProps, useHeldFilters } from './useHeldFilters';
import { shrunk } from './useShrinkingHeader';

type Props = HeldFiltersProps & {
  sortFilters?: readonly { key: string; title: string }[];
  needShowSecondFilter?: boolean;
  /** How far the list is scrolled: see `useShrinkingHeader`. */
  scrolled?: Animated.Value;
  keepValueWhileHeaderIndexNotChange?: boolean;
  showSelectedIds?: readonly string[];
  /** Where the menu holds but one thing to filter by. */
  menuTitle?: string;
  /** Keeps clear of the line under a navigation bar. */
  belowNavBar?: boolean;
  /** For the first bar alone. */
  defaultHeaderProps?: Partial<FilterSearchBarProps>;
};

/**
 * The heights of the first bar, of the second one with the line above it, and of the row with the sorts and the menu.
 */
const heights = { first: 40, second: 41, controls: 46 };
/** Under bars that stand alone. */
const foot = 6;

/** Filters and sorts the list below it, and hands the screen all of that as one set of query variables. */
export function FilterHeader(props: Props) {
  const { filterHeaderConfig, sortFilters = [], filterMenuItems = [], needShowSecondFilter = true } = props;
  const {
    held,
    menuValues,
    first,
    second,
    secondStart,
    menu,
    change,
    clear,
    switched,
    sortBy,
    chooseInMenu,
  } = useHeldFilters(props);

  const bar = (index: 0 | 1) => ({
    filterHeaderConfig,
    onChange: change(index),
    clearFilter: clear(index),
    scope: props.scope,
    productId: held.productId,
  });
  const looks = { keepValueWhileHeaderIndexNotChange: props.keepValueWhileHeaderIndexNotChange };

  const hasMenu = filterMenuItems.length > 0;
  const controls = sortFilters.length + Number(hasMenu);
  const share = controls > 1 && styles.share;
  const height =
    heights.first + (needShowSecondFilter ? heights.second : 0) + (controls ? heights.controls : foot);
  const shrinking = props.scrolled && shrunk(props.scrolled, height);
  return (
    <View style={props.belowNavBar && styles.belowNavBar}>
      <Animated.View style={[styles.header, { height: shrinking?.height ?? height }]}>
        <Animated.View style={{ opacity: shrinking?.opacity ?? 1 }}>
          <FilterSearchBar
            {...looks}
            titleCallback={switched(0)}
            filterStyle={[styles.bar, needShowSecondFilter && styles.upper]}
            {...props.defaultHeaderProps}
            {...bar(0)}
            ref={first}
          />
          {needShowSecondFilter && (
            <FilterSearchBar
              {...looks}
              {...bar(1)}
              ref={second}
              defaultActiveIndex={secondStart}
              titleCallback={switched(1)}
              filterStyle={[styles.bar, styles.lower]}
            />
          )}
          {controls > 0 && (
            <View style={[styles.row, sortFilters.length > 0 && hasMenu && styles.ruled]}>
              {sortFilters.map(({ key, title }) => (
                <View key={key} style={share}>
                  <SortButton
                    title={title}
                    direction={
                      'field' in held.sort && held.sort.field === key ? held.sort.direction : undefined
                    }
                    onPress={() => sortBy(key)}
                  />
                </View>
              ))}
              {sortFilters.length > 0 && hasMenu && <View style={styles.separator} />}
              {hasMenu && (
                <View style={[styles.menu, share]}>
                  <FilterMenu
                    ref={menu}
                    title={props.menuTitle ?? '筛选'}
                    data={filterMenuItems.map((item) => ({
                      ...item,
                      initialValue: item.optionsData?.find(
                        ({ value }) => value != null && value === menuValues[item.filterValue],
                      ),
                    }))}
                    showSelectedIds={props.showSelectedIds}
                    onChange={chooseInMenu}
                    maxHeight={400}
                    tintColor={Shades.smoke}
                    menuLabelStyle={styles.menuLabel}
                    sectionStyle={styles.menuTitle}
                    bgColor="transparent"
                  />
                </View>
              )}
            </View>
          )}
        </Animated.View>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  belowNavBar: { paddingTop: 8, backgroundColor: Colors.snow },
  // The header stays white while its content fades, so that it parts the rows above and below it by no grey strip.
  header: { overflow: 'hidden', backgroundColor: Colors.snow },
  bar: { marginHorizontal: 15 },
  upper: {
    borderBottomLeftRadius: 0,
    borderBottomRightRadius: 0,
    borderBottomWidth: 1,
    borderBottomColor: Shades.timelineLine,
  },
  lower: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  row: {
    height: heights.controls,
    paddingHorizontal: 15,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  ruled: { borderBottomWidth: 1, borderBottomColor: Shades.headerLine },
  separator: { width: 1, height: 20, backgroundColor: Shades.headerLine },
  share: { flex: 1 },
  menu: { minWidth: 50 },
  menuTitle: { height: 46 },
  menuLabel: { fontSize: 14 },
});
