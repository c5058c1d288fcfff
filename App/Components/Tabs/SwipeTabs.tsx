import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Pager } from '../Pager';
import { TabRow } from './TabRow';

type Props = { pages: readonly { title: string; page: ReactNode }[] };

/** The pages of a record, side by side. Each is built when it is first opened, so that only then it asks the server. */
export function SwipeTabs({ pages }: Props) {
  const [active, setActive] = useState(0);
  const [opened, setOpened] = useState([0]);

  const open = (index: number) => {
    setActive(index);
    setOpened([...opened, index]);
  };

  return (
    <View style={styles.area}>
      <TabRow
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
