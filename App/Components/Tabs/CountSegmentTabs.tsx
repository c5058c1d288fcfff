/*
 * Turns a list of items into framed tabs and remembers which one is selected, starting with the
 * first. A press moves the selection here and then tells the caller the index and the item.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { BorderedSegmentedControl } from './BorderedSegmentedControl';
import type { TabItem } from './SegmentTabs';

type Props<Item extends TabItem> = {
  data?: readonly Item[];
  /** The count under the name. */
  multipleLine?: boolean;
  onTabChange?: (index: number, item: Item) => void;
};

/**
 * A count of 0 is written as "( 0 )"; only a null or missing one leaves the brackets empty.
 */
const countOf = ({ extraString }: TabItem) => `( ${extraString ?? ''} )`;

/** Lists to switch between, each with its count in brackets. */
export function CountSegmentTabs<Item extends TabItem>(props: Props<Item>) {
  const { data = [], multipleLine = false, onTabChange } = props;
  const [active, setActive] = useState(0);
  return (
    <BorderedSegmentedControl
      values={data.map((item) => (multipleLine ? `${item.name}-${countOf(item)}` : item.name))}
      suffix={multipleLine ? undefined : (index) => ` ${countOf(data[index]!)}`}
      multipleLine={multipleLine}
      selectedIndex={active}
      onTabPress={(index) => {
        // The selection lives here alone, so the caller can't move it through a prop.
        setActive(index);
        onTabChange?.(index, data[index]!);
      }}
      tabsContainerStyle={styles.row}
      tabStyle={styles.tab}
    />
  );
}

const styles = StyleSheet.create({
  row: { width: '100%', minHeight: 35 },
  tab: { paddingVertical: 2 },
});
