import { type ReactNode, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pager } from '../Pager';
import { TabRow, type TabRowControl } from './TabRow';

type Props = { pages: readonly { title: string; page: ReactNode }[] };

/** The pages of a record, side by side. Each is built when it is first opened, so that only then it asks the server. */
export function SwipeTabs({ pages }: Props) {
  const titles = useRef<TabRowControl>(null);
  const [active, setActive] = useState(0);
  const [opened, setOpened] = useState([0]);

  const open = (index: number) => {
    setActive(index);
    setOpened([...opened, index]);
    // The title before it stays in sight.
    titles.current?.scrollToTabIndex(Math.max(0, index - 1));
  };

  return (
    <View style={styles.area}>
      <TabRow
        ref={titles}
        buttons={pages}
        isActive={(button) => button === pages[active]}
        onPress={(button) => open(pages.indexOf(button))}
      />
      <Pager index={active} onChange={open}>
        {pages.map(({ title, page }, index) => (
          <View key={title} style={styles.area}>
            {opened.includes(index) && page}
          </View>
        ))}
      </Pager>
    </View>
  );
}

const styles = StyleSheet.create({ area: { flex: 1 } });
