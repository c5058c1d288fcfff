/*
 * Lets the user walk down a category tree, search the level shown, and hand on an existing
 * category or a new one made of the text. The path is kept here, the text and the tick come from
 * `useTicked`, and the categories come from the screen, which `dataRefetch` asks for another
 * level. Opening a row, going back along the path and starting over all pass through `show`.
 * Confirming and leaving both end at the top level again.
 */
import { Fragment, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Fonts, Shades } from '@/Theme/Themes';
import { Icon } from '../Icon';
import { PaginatedList } from '../Lists/PaginatedList';
import { SearchBar } from '../SearchBar';
import { FullScreenModal } from '../Sheets/FullScreenModal';
import { ModalHeader } from '../Sheets/ModalHeader';
import { TextButton } from '../TextButton';
import { Touchable } from '../Touchable';
import type { OptionSource } from './options';
import { type CategoryOption, ProductCategoryList } from './ProductCategoryList';
import { useTicked } from './useTicked';

type Level = Pick<CategoryOption, 'value' | 'label'>;

/** A category to be made below `parentId`. `prefixLabel` holds the names that lead there. */
type NewCategory = {
  type: 'new';
  label: string;
  value: string;
  prefixLabel: string;
  /**
   * Left undefined for a new category at the top level.
   */
  parentId?: Level['value'];
};

/** An existing one is called by all the names that lead to it. */
export type ChosenCategory = CategoryOption | NewCategory;

export type CategoryPickerProps = OptionSource<CategoryOption> & {
  label?: string;
  /** While the categories of another level load, those that were shown must not be touched. */
  isFetching?: boolean;
  /** Asks for the categories below the one with that id; for those at the top without one. */
  dataRefetch?: (id: Level['value']) => unknown;
  onChangeText?: (text: string) => unknown;
  onCancel?: () => unknown;
  noCreate?: boolean;
  /** Categories that have others below them can be chosen, too. */
  everyLevelSelection?: boolean;
};

type Props = CategoryPickerProps & {
  visible: boolean;
  onSelect: (category?: ChosenCategory) => void;
};

/**
 * Stays the first of `levels`, so the path is never empty and its last entry can be read without a
 * check. Its null value is the id passed when the top level is asked for.
 */
const top: Level = { value: null, label: '产品分类' };

/**
 * Food and Fruit become "Food > Fruit"; an empty path gives an empty text.
 */
const namesOf = (levels: readonly Level[]) => levels.map(({ label }) => label).join(' > ');

/** Walks the tree of product categories level by level. The screen holds the categories of the level shown. */
export function ProductCategoryPicker(props: Props) {
  const {
    label,
    optionsData,
    dataRefetch,
    onChangeText,
    onSelect,
    noCreate,
    pagination,
    isFetching,
    visible,
  } = props;
  const { text, setText, ticked, setTicked } = useTicked<CategoryOption>({ visible, startsOver: true });
  const [levels, setLevels] = useState([top]);
  const [chosen] = ticked;
  // The path without `top`, whose name and null id must not get into what is handed on.
  const below = levels.slice(1);
  // Unless the screen searches, their names do.
  const word = onChangeText ? '' : text.toLowerCase();
  // An empty word is part of every label, so results that the screen has searched itself pass
  // through whole.
  const found = optionsData?.filter((category) => category.label.toLowerCase().includes(word));
  // Text alone offers a new category; a tick takes precedence over it.
  const creates = !noCreate && !chosen && text !== '';

  // Takes the whole new path: a row appends to it, a touch on an earlier level cuts it. The tick
  // has to go with the old level, because `confirm` puts the names of the current path before the
  // chosen one.
  const show = (next: Level[]) => {
    setLevels(next);
    setTicked([]);
    dataRefetch?.(next.at(-1)!.value);
  };

  // Clears the text both here and at the screen, then asks for the top level again, so that no old
  // search or path is left for the next opening.
  const startOver = () => {
    setText('');
    onChangeText?.('');
    show([top]);
  };

  const confirm = () => {
    // Fruit chosen below Food is handed on as "Food > Fruit". The spread makes a copy, so the
    // label of the option in the list stays short.
    if (chosen) onSelect({ ...chosen, label: namesOf([...below, chosen]) });
    else if (!creates) onSelect();
    else {
      const parentId = below.at(-1)?.value;
      // "Kiwi" typed below Food > Fruit gives the label "Kiwi", the prefix "Food > Fruit" and the
      // id of Fruit as the parent.
      onSelect({ type: 'new', label: text, value: text, prefixLabel: namesOf(below), parentId });
    }
    // Follows all three outcomes, after `onSelect` has received what was chosen.
    startOver();
  };

  // Resets before the screen hears `onCancel`.
  const leave = () => {
    startOver();
    props.onCancel?.();
  };

  // A touch on the name opens a category with children, so such a category can be chosen only by
  // its mark. One without children is chosen by either.
  const drawCategory = (category: CategoryOption) => {
    const choose = () => setTicked([category]);
    return (
      <ProductCategoryList
        data={category}
        selectedItem={chosen}
        everyLevelSelection={props.everyLevelSelection}
        onPress={category.data?.children?.length ? () => show([...levels, category]) : choose}
        selectItem={choose}
      />
    );
  };

  return (
    <FullScreenModal visible={visible} onLeave={leave}>
      <ModalHeader
        title={label ? `选择${label}` : '搜索列表'}
        onLeave={leave}
        right={<TextButton title={creates ? '创建' : '完成'} onPress={confirm} />}
      />
      <SearchBar
        value={text}
        placeholder={`请输入${label || top.label}`}
        onChange={(next) => {
          setText(next);
          onChangeText?.(next);
        }}
      />
      <View style={styles.levels}>
        {levels.map((level, index) => (
          <Fragment key={index}>
            {index > 0 && <Icon name="ios-arrow-forward" size={12} color={Colors.rightArrow} />}
            <Touchable onPress={() => show(levels.slice(0, index + 1))} hitSlop={8}>
              <Text style={index < levels.length - 1 ? styles.earlier : styles.last}>{level.label}</Text>
            </Touchable>
          </Fragment>
        ))}
      </View>
      <PaginatedList
        data={isFetching ? undefined : found}
        itemKey="value"
        renderItem={drawCategory}
        isFetching={isFetching}
        onFetch={pagination ? props.onFetch : () => dataRefetch?.(levels.at(-1)!.value)}
        {...(pagination && { currentPage: props.currentPage, totalPage: props.totalPage })}
        noRefresh={!pagination}
      />
    </FullScreenModal>
  );
}

const styles = StyleSheet.create({
  levels: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 15,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: Shades.listLine,
  },
  earlier: { fontSize: Fonts.size.small, color: Shades.azure },
  last: { fontSize: Fonts.size.small, color: Shades.ash },
});
