/*
 * Opens a panel in which one option can be picked for each variable, and reports the picks
 * together when 完成 is pressed. The picks live in the state here, keyed by variable: the fields
 * write them, the title reads their labels, and confirming cuts them down to values. Initial
 * values in new data are merged into them while rendering, so a filter applied elsewhere is ticked
 * here as well.
 */
import { type Ref, useImperativeHandle, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, Shades } from '@/Theme/Themes';
import { sameValue } from '@/Utilities/sameValue';
import { OptionButtonsField } from '../Inputs/OptionButtonsField';
import { AnchoredMenu } from '../Menus/AnchoredMenu';
import { MenuTitle, type MenuTitleProps } from '../Menus/MenuTitle';
import { MoreBelow } from '../MoreBelow';
import { Touchable } from '../Touchable';
import type { FilterOption, FilterVariables } from './filterEntries';

/** A section of the menu: a variable, and what it can be. */
export type FilterMenuItem<Name extends string = string> = {
  dropDownTitle: string;
  /**
   * Also the key of the choice, so it must be unique within a menu: two sections with the same
   * name would share one choice.
   */
  filterValue: Name;
  optionsData?: readonly FilterOption[] | null;
  /** What the list is filtered by. */
  initialValue?: FilterOption;
};

export type FilterMenuRef = { clearFilterState: () => void };

type Props = MenuTitleProps & {
  ref?: Ref<FilterMenuRef>;
  data: readonly FilterMenuItem[];
  /**
   * Shown while none of the variables in showSelectedIds has a choice.
   */
  title?: string;
  /** The variables whose choices stand in the place of the title. */
  showSelectedIds?: readonly string[];
  /** Hears of all choices together, once they are confirmed. */
  onChange?: (chosen: FilterVariables) => void;
  maxHeight?: number;
};

/**
 * Whole options are kept, not values alone, because the title needs their labels.
 */
type Choices = Record<string, FilterOption>;

/** Choices among a few, one for each variable. They outlast the closing, confirmed or not. */
export function FilterMenu(props: Props) {
  const { ref, data, title, showSelectedIds = [], onChange, maxHeight } = props;
  // Starts empty, so the first data that holds a section counts as new and its initial values are
  // taken.
  const [known, setKnown] = useState<typeof data>([]);
  const [chosen, setChosen] = useState<Choices>({});
  // Setting state while rendering makes React render again at once, before the old choices are
  // shown. Remembering data in the same step is what ends the repetition.
  if (!sameValue(known, data)) {
    setKnown(data);
    const applied = data.flatMap(({ filterValue, initialValue }) =>
      initialValue ? [[filterValue, initialValue] as const] : [],
    );
    // Initial values win over earlier choices, and the other choices stay. With A1 chosen for a
    // and B1 for b, new data that brings only B2 for b gives A1 and B2.
    setChosen({ ...chosen, ...Object.fromEntries(applied) });
  }

  // Changes only the state here. After a reset the parent hears nothing until 完成 is pressed, and
  // then gets an empty object.
  const clear = () => setChosen({});
  useImperativeHandle(ref, () => ({
    // Differs from the reset button, which leaves the data known and so leaves the initial values
    // unticked.
    clearFilterState() {
      clear();
      // What the list is filtered by from now on is ticked, even if it is the same as before.
      setKnown([]);
    },
  }));

  // Variables without a choice add nothing, so the title has no stray commas. With none chosen the
  // joined text is empty and the given title takes over.
  const shown = showSelectedIds.flatMap((name) => chosen[name]?.label ?? []);
  return (
    <AnchoredMenu
      dimmed
      trigger={(open) => <MenuTitle {...props} title={shown.join('，') || title} open={open} />}
    >
      {(close) => (
        <View style={[styles.panel, { height: maxHeight ?? '100%' }]}>
          <MoreBelow style={styles.sections}>
            {data.map(({ dropDownTitle, filterValue, optionsData }) => (
              <OptionButtonsField
                key={filterValue}
                title={dropDownTitle}
                titleStyle={styles.title}
                data={optionsData}
                value={chosen[filterValue]}
                onChange={(option) => setChosen((others) => ({ ...others, [filterValue]: option }))}
              />
            ))}
          </MoreBelow>
          <View style={styles.footer}>
            <Touchable onPress={clear} style={[styles.button, styles.reset]}>
              <Text style={styles.resetText}>重置</Text>
            </Touchable>
            <Touchable
              onPress={() => {
                // A choice of { value: 7, label: '红' } for the variable color is reported as {
                // color: 7 }. Variables without a choice are absent, not null.
                onChange?.(
                  Object.fromEntries(Object.entries(chosen).map(([name, { value }]) => [name, value])),
                );
                close();
              }}
              style={[styles.button, styles.done]}
            >
              <Text style={styles.doneText}>完成</Text>
            </Touchable>
          </View>
        </View>
      )}
    </AnchoredMenu>
  );
}

/**
 * The sections take the height that the footer leaves, so both buttons stay in view however many
 * options there are.
 */
const styles = StyleSheet.create({
  panel: { maxHeight: '100%', backgroundColor: Colors.snow },
  sections: { flex: 1, paddingTop: 10 },
  title: { fontWeight: 'bold', color: Shades.graphite },
  footer: { flexDirection: 'row', gap: 15, padding: 15 },
  button: { flex: 1, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  reset: { borderWidth: 1, borderColor: '#F0F0F0' },
  resetText: { fontSize: 16, color: Shades.granite },
  done: { backgroundColor: Shades.azure },
  doneText: { fontSize: 16, color: Colors.snow },
});
