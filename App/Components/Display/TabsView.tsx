/*
 * Keeps a row of tabs and a pager in step through one index, which a touch on a tab sets and so
 * does the pager when it reports a change. Every page is cloned with the same handler, so the
 * parent hears of a choice in one place.
 */
import { Children, cloneElement, type ReactElement, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Pager } from '../Pager';
import { Touchable } from '../Touchable';

/** A page and the label of its tab. */
type Page = ReactElement<{ tabLabel?: string; onChange?: (value: any) => void }>;

type Props<Value> = {
  activeColor?: string;
  /** Called before `onChange`. */
  extraChange?: (value: Value) => void;
  /** A choice on any of the pages. */
  onChange?: (value: Value) => void;
  children: Page | Page[];
};

/** Pages of options with a tab for each. */
export function TabsView<Value>({
  activeColor = Colors.primary,
  extraChange,
  onChange,
  children,
}: Props<Value>) {
  // A position, not a key: if an earlier page goes away, the same number means another page.
  const [active, setActive] = useState(0);
  // Makes a list of a single child too, leaves out null and false, and gives each page the key
  // that its tab uses.
  const pages = Children.toArray(children) as Page[];
  // Takes the place of an `onChange` that a page brings along, which is then not called.
  const choose = (value: Value) => {
    extraChange?.(value);
    onChange?.(value);
  };

  return (
    <View style={styles.area}>
      <View role="tablist" style={styles.tabs}>
        {pages.map(({ key, props }, index) => (
          <Touchable
            key={key}
            role="tab"
            selected={index === active}
            onPress={() => setActive(index)}
            style={[styles.tab, index === active && { borderBottomColor: activeColor }]}
          >
            <Text style={[styles.label, index === active && { color: activeColor }]}>{props.tabLabel}</Text>
          </Touchable>
        ))}
      </View>
      <Pager index={active} onChange={setActive}>
        {pages.map((page) => cloneElement(page, { onChange: choose }))}
      </Pager>
    </View>
  );
}

/**
 * The transparent line under a resting tab holds the room of the coloured one, so labels don't
 * move when the choice changes.
 */
const styles = StyleSheet.create({
  area: { flex: 1 },
  tabs: {
    flexDirection: 'row',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Colors.border,
  },
  tab: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderBottomColor: 'transparent',
  },
  label: { fontSize: 15, color: Colors.content },
});
