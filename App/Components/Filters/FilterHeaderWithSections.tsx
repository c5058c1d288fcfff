/*
 * Draws the header of a list in two rows: the back button, a search box and an optional element at
 * the end, and below them icon buttons that choose what the box searches. All of it hangs on one
 * bar from useFilterBar. Pressing a section moves the bar to another entry, and the slot in the
 * box then draws the input of that entry. The header keeps no state of its own.
 */
import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Rect, Svg } from 'react-native-svg';
import { Gradient } from '@/Images/Gradient';
import FilterHeaderStyles from '@/Theme/FilterHeaderStyles';
import { Colors } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { IconTabBar } from '../Tabs/IconTabBar';
import { BackButton, type BackButtonProps } from './BackButton';
import { ClearFilterButton } from './ClearFilterButton';
import { FilterSlot } from './FilterSlot';
import { type FilterBarProps, useFilterBar } from './useFilterBar';

/**
 * The whole object is handed on to BackButton and useFilterBar, so the props of both are accepted
 * beside the header's own.
 */
type Props = BackButtonProps &
  FilterBarProps & {
    /**
     * Left out, it counts as true; with false only the upper row is drawn.
     */
    showHeaderSections?: boolean;
    rightElement?: ReactElement | null;
    /**
     * Compared with undefined further down, so 0 counts as a padding too, where a plain truth test
     * would skip it.
     */
    topPaddingHorizontal?: number;
    bottomPaddingLeft?: number;
    filterStyle?: StyleProp<ViewStyle>;
  };

/** A search box, and under it the buttons that say what is searched. */
export function FilterHeaderWithSections(props: Props) {
  const { clearFilter, showHeaderSections = true, rightElement, topPaddingHorizontal } = props;
  const { leftIcon = true, leftElement } = props;
  const bar = useFilterBar(props);
  // A leftIcon that is left out counts as true, so the shared title row style is dropped only when
  // leftIcon is switched off and there is no leftElement either.
  const isTitleRow = leftIcon || !!leftElement;
  return (
    <View style={styles.header}>
      <View
        style={[
          isTitleRow && FilterHeaderStyles.headerView,
          styles.row,
          topPaddingHorizontal !== undefined && { paddingHorizontal: topPaddingHorizontal },
        ]}
      >
        <BackButton {...props} />
        <View style={[FilterHeaderStyles.filterWithSectionView, props.filterStyle]}>
          <Icon name="search" size={16} color={Colors.label} />
          <View style={styles.slot}>
            <FilterSlot bar={bar} productId={props.productId} />
          </View>
          {clearFilter && <ClearFilterButton bar={bar} onPress={clearFilter} />}
        </View>
        {rightElement}
      </View>
      {showHeaderSections && (
        <View style={[styles.sections, { paddingLeft: props.bottomPaddingLeft }]}>
          <IconTabBar
            data={bar.entries.map(({ dropDownTitle, defaultIcon, activeIcon }, index) => ({
              title: dropDownTitle,
              key: `${dropDownTitle}-${index}`,
              defaultIcon,
              activeIcon,
              // The index is the place in bar.entries, which is what switchTo takes. It also ends
              // the key, so two entries with the same title stay apart, as "客户-0" and "客户-1".
              onPress: () => bar.switchTo(index),
            }))}
            defaultActiveIndex={props.defaultActiveIndex}
          />
          <View style={styles.fade}>
            <Svg width={32} height={60} aria-hidden>
              <Gradient id="sections" from={Colors.snow} to={Colors.snow} toOpacity={0} x2={32} y2={0} />
              <Rect width={32} height={60} fill="url(#sections)" />
            </Svg>
          </View>
        </View>
      )}
    </View>
  );
}

/**
 * The fade is mirrored, which puts the opaque start of its gradient on the right. It is 32 wide
 * and reaches 20 past the edge, where the hidden overflow of the sections cuts it, so 12 stay in
 * view. Without pointerEvents "none" it would take the touches meant for the buttons under it.
 */
const styles = StyleSheet.create({
  header: { paddingBottom: 10, backgroundColor: Colors.snow },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  slot: { flex: 1, marginLeft: 8 },
  sections: { marginTop: 12, overflow: 'hidden' },
  // Tells that the row goes on.
  fade: {
    position: 'absolute',
    right: -20,
    top: -12,
    pointerEvents: 'none',
    transform: [{ scaleX: -1 }],
  },
});
