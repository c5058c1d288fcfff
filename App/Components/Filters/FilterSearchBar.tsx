import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import FilterHeaderStyles from '@/Theme/FilterHeaderStyles';
import { Shades } from '@/Theme/Themes';
import { DropdownMenu } from '../Menus/DropdownMenu';
import { ClearFilterButton } from './ClearFilterButton';
import { FilterSlot } from './FilterSlot';
import { type FilterBarProps, useFilterBar } from './useFilterBar';

export type FilterSearchBarProps = FilterBarProps & {
  /** The list of entries has closed, and shows this title. */
  titleCallback?: (shown: { title: string }) => void;
  filterStyle?: StyleProp<ViewStyle>;
};

/** One filter of a list: which one it is, and its value. */
export function FilterSearchBar(props: FilterSearchBarProps) {
  const { titleCallback, clearFilter, scope, productId, filterStyle } = props;
  const bar = useFilterBar(props);
  return (
    <View style={[FilterHeaderStyles.filterView, filterStyle]}>
      <View style={styles.titles}>
        <DropdownMenu
          data={bar.entries.map(({ dropDownTitle }) => dropDownTitle)}
          selectIndex={bar.activeIndex}
          handler={bar.switchTo}
          callback={titleCallback}
          maxHeight={410}
          tintColor={Shades.graphite}
          selectItemColor={Shades.graphite}
          bgColor="transparent"
          sectionStyle={styles.title}
        />
      </View>
      <View style={styles.slot}>
        <FilterSlot bar={bar} scope={scope} productId={productId} />
      </View>
      {clearFilter && <ClearFilterButton bar={bar} onPress={clearFilter} />}
    </View>
  );
}

const styles = StyleSheet.create({
  // Titles of up to five letters are equally wide, so that the values below each other line up.
  titles: { minWidth: '34%', maxWidth: '55%' },
  // The arrow of the title parts it from the value, whose hint needs the width on small phones.
  title: { height: 40, justifyContent: 'flex-start', paddingLeft: 12, paddingRight: 4 },
  slot: { flex: 1 },
});
