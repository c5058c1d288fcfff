/*
 * Sets the way back, the filter and an optional right end in one row. `BackButton` and
 * `FilterSearchBar` both get the whole props; the caller's `filterStyle` comes after the row's
 * own, so it can override the `flex`.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import FilterHeaderStyles from '@/Theme/FilterHeaderStyles';
import { HeaderSide, type Side } from '../HeaderSide';
import { BackButton, type BackButtonProps } from './BackButton';
import { FilterSearchBar, type FilterSearchBarProps } from './FilterSearchBar';

type Props = BackButtonProps &
  FilterSearchBarProps & {
    rightElement?: Side;
    rightClick?: () => void;
    rightIconColor?: string;
    style?: StyleProp<ViewStyle>;
  };

/** The title row of a list, with a filter in the place of the title. */
export function BackFilterHeader(props: Props) {
  // `leftIcon` needs its default here too: the one inside `BackButton` doesn't reach the spacer,
  // which stands at the right while there is no `rightElement`.
  const { rightElement, rightClick, rightIconColor, leftIcon = true, filterStyle, style } = props;
  return (
    <View style={[FilterHeaderStyles.headerView, styles.row, style]}>
      <BackButton {...props} />
      <FilterSearchBar {...props} filterStyle={[styles.bar, filterStyle]} />
      {rightElement ? (
        <HeaderSide element={rightElement} color={rightIconColor} onPress={rightClick} />
      ) : (
        leftIcon && <View style={styles.spacer} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ row: { gap: 10 }, bar: { flex: 1 }, spacer: { width: 30 } });
