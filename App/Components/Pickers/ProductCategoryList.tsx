/*
 * Draws one category with up to two touch areas and keeps no state of its own. The name calls
 * `onPress`, which the picker sets to open a category with children or to choose one without. The
 * mark before it appears only with `everyLevelSelection` and calls `selectItem`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Shades } from '@/Theme/Themes';
import { CheckMark } from '../CheckMark';
import { Icon } from '../Icon';
import { Touchable } from '../Touchable';
import type { SelectOption } from './options';

/**
 * The children are `unknown` because only their number is read, never their content.
 */
export type CategoryOption = Omit<SelectOption<{ children?: readonly unknown[] | null }>, 'type'>;

type Props = {
  data: CategoryOption;
  selectedItem?: CategoryOption;
  /** Offers to choose a category that has others below it. */
  everyLevelSelection?: boolean;
  onPress: () => void;
  /**
   * Separate from `onPress`, so that a category with children can be chosen without being opened.
   */
  selectItem: () => void;
};

/** One category of the level that is shown. */
export function ProductCategoryList({ data, selectedItem, everyLevelSelection, onPress, selectItem }: Props) {
  // Compares values, so the mark survives when the same category arrives as a new object.
  const chosen = selectedItem?.value === data.value;
  // Missing data, null and an empty list all count as no children: the row then acts as a radio
  // button and shows no arrow.
  const hasChildren = !!data.data?.children?.length;
  return (
    <View style={styles.row}>
      {everyLevelSelection && (
        <Touchable
          role="radio"
          checked={chosen}
          label={`选择${data.label}`}
          onPress={selectItem}
          hitSlop={12}
        >
          <CheckMark checked={chosen} />
        </Touchable>
      )}
      <Touchable
        role={hasChildren ? 'button' : 'radio'}
        checked={hasChildren ? undefined : chosen}
        onPress={onPress}
        style={styles.category}
      >
        <Text style={styles.name}>{data.label}</Text>
        {hasChildren && <Icon name="ios-arrow-forward" size={16} color={Colors.rightArrow} />}
        {!everyLevelSelection && chosen && <Icon name="tick" size={20} color={Colors.primary} />}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 15,
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Shades.listLine,
  },
  category: {
    flex: 1,
    minHeight: 50,
    paddingVertical: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
  },
  name: { flex: 1, fontSize: Fonts.size.medium, color: Shades.granite },
});
