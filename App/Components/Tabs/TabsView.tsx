/*
 * Shows a tab for each child and the children themselves as pages of a pager. The index of the
 * open page is held here and moved both by a touch on a tab and by the pager's `onChange`, which
 * keeps the two in step.
 */
import { Children, cloneElement, type ReactElement, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { Pager } from '../Pager';
import { Tab } from './Tab';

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
  const [active, setActive] = useState(0);
  // `toArray` drops null, undefined and booleans, so a page may be conditional, and it gives each
  // element a key, which its tab shares.
  const pages = Children.toArray(children) as Page[];
  // Put into each page below, in place of an `onChange` the page was given itself. A choice
  // doesn't turn the page.
  const choose = (value: Value) => {
    extraChange?.(value);
    onChange?.(value);
  };

  return (
    <View style={styles.area}>
      <View role="tablist" style={styles.tabs}>
        {pages.map(({ key, props }, index) => (
          <Tab
            key={key}
            title={props.tabLabel ?? ''}
            active={index === active}
            onPress={() => setActive(index)}
            buttonStyle={styles.tab}
            buttonActiveStyle={{ borderBottomColor: activeColor }}
            activeTextStyle={{ color: activeColor }}
          />
        ))}
      </View>
      <Pager index={active} onChange={setActive}>
        {pages.map((page) => cloneElement(page, { onChange: choose }))}
      </Pager>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  tabs: {
    flexDirection: 'row',
    backgroundColor: Colors.snow,
    borderBottomWidth: 1,
    borderBottomColor: Colors.border,
  },
  tab: { flex: 1 },
});
