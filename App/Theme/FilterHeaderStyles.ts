/*
 * Styles for a header with a filter box, icons and up to three parts side by side. headerView sets
 * its zIndex after the spread, so 999 replaces the 1 it would inherit.
 */
import { StyleSheet } from 'react-native';
import Colors from './Colors';
import FormScreenStyles from './FormScreenStyles';

const box = {
  minHeight: 40,
  flexDirection: 'row',
  alignItems: 'center',
  borderRadius: 5,
  backgroundColor: Colors.background,
} as const;
/**
 * Keeps 15 free on both sides.
 */
const besideIcon = { marginHorizontal: 15 } as const;
/**
 * Against the flex of 2 in centerItem this gives 1:2:1, or 90, 180 and 90 of 360.
 */
const side = { flex: 1, justifyContent: 'center' } as const;

/** For headers that hold a filter. */
const FilterHeaderStyles = StyleSheet.create({
  /** The menus and the shadow of the header lie over what follows. */
  headerView: { ...FormScreenStyles.headerView, zIndex: 999 },
  filterView: box,
  filterWithSectionView: { ...box, flex: 1, paddingLeft: 12 },
  leftIconView: besideIcon,
  headerTitleView: besideIcon,
  iconView: besideIcon,
  heading: { flexDirection: 'row', alignItems: 'center' },
  sideItem: side,
  centerItem: { flex: 2, alignItems: 'center', justifyContent: 'center' },
  leftItem: { ...side, alignItems: 'flex-start' },
  rightItem: { ...side, alignItems: 'flex-end' },
});

export default FilterHeaderStyles;
