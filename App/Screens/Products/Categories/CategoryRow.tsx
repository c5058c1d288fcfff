/*
 * Draws one line of the category list: the name with its number of children, the actions the user
 * is offered, and an arrow if there is a level below. Opening and adding are handed in by the
 * list, while editing and deleting are put together here from the category itself.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import { useOffers } from '@/Components/useOffers';
import type { ProductCategoriesQuery } from '@/Data/generated/graphql';
import type { Data } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import { isRed, type Press } from '@/Store/press';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import type { deleteProductCategory } from '../queries';

/**
 * Rows of the top level and of a nested one both have to bring these fields. `name` and `code`
 * also go along to the edit form.
 */
export type ListedCategory = Pick<
  ProductCategoriesQuery['productCategories'][number],
  'id' | 'name' | 'code' | 'childrenCount'
>;

type Props = {
  category: ListedCategory;
  index: number;
  deleteCategory: Data<[typeof deleteProductCategory]>['deleteProductCategory'];
  /** Adds a category below this one. */
  onAdd: Press;
  /**
   * Called only for a category with children, since the name can't be pressed otherwise.
   */
  onOpen: (category: ListedCategory) => void;
};

/**
 * Nine characters still fit as they are; a name of ten is cut to its first eight plus three dots,
 * so that the count behind it stays in sight.
 */
const shortened = (name: string) => (name.length > 9 ? `${name.slice(0, 8)}...` : name);

/** A category with what can be done to it. Only one that holds others can be opened. */
export function CategoryRow({ category, index, deleteCategory, onAdd, onOpen }: Props) {
  const { id, name, childrenCount } = category;
  const { voids } = useVoid({
    question: { title: '提醒', message: `确认删除 ${name} ？`, confirm: '确认' },
    by: deleteCategory,
    success: '删除成功',
    blocked: { destroyingType: 'ProductCategory' },
  });
  // The category goes along with its id, so the form has values to start from.
  const edit = opens('CreateOrUpdateProductCategory', { categoryId: id, category });

  const isOpened = childrenCount > 0;
  const offers = useOffers();
  // The buttons appear in the order written here, and an action that `offers` turns down gets
  // none. The keys serve as title, as React key and, with the full name, as label, so they must
  // differ from each other.
  const actions = Object.entries({ 编辑: edit, 增加: onAdd, 删除: voids(id) }).filter(([, act]) =>
    offers(act),
  );
  // The first row has no line above it. The arrow's box stays even when it is empty, which keeps
  // the buttons of all rows in one column.
  return (
    <View style={[styles.row, index > 0 && styles.parted]}>
      <Touchable disabled={!isOpened} onPress={() => onOpen(category)} style={styles.name}>
        <Text numberOfLines={1} style={styles.text}>
          {`${shortened(name)}（ ${childrenCount} ）`}
        </Text>
      </Touchable>
      {actions.map(([title, act]) => (
        <Touchable key={title} label={`${title}${name}`} onPress={act} style={styles.area}>
          <Text style={[styles.button, isRed(act) && styles.final]}>{title}</Text>
        </Touchable>
      ))}
      <View style={styles.arrow}>
        {isOpened && <Icon name="ios-arrow-forward" size={16} color={Colors.rightArrow} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { height: 45, flexDirection: 'row', alignItems: 'center', backgroundColor: Colors.snow },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  name: { flex: 1, height: 44, paddingLeft: 15, justifyContent: 'center' },
  text: Texts.text,
  // As high as the row, for thumbs; the frame is drawn small.
  area: { height: 44, paddingHorizontal: 3, justifyContent: 'center' },
  button: {
    paddingHorizontal: 7,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 4,
    borderColor: Colors.primary,
    fontSize: 12,
    color: Colors.primary,
  },
  final: { borderColor: Colors.fire, color: Colors.fire },
  arrow: { width: 26, alignItems: 'center' },
});
