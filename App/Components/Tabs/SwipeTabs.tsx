import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { fill } from '@/Theme/fill';
import { Pager } from '../Pager';
import { TabRow } from './TabRow';

/** A title may change, as one with a count does. The `id` stays, and with it the page. */
type TabPage<Id extends string = string> = { id: Id; title: string; page: ReactNode };

type Props<Id extends string> = {
  /** They may come and go with what the user is permitted: the open one stays open. */
  pages: readonly TabPage<Id>[];
  /** The page to open first, in place of the first one. */
  initialId?: NoInfer<Id>;
  /** Hears of each page that the user turns to. */
  onOpen?: (id: Id) => void;
  /** A few titles share the width of the phone. */
  shared?: boolean;
};

/** The pages of a record, side by side. Each is built when it is first opened, so that only then it asks the server. */
export function SwipeTabs<Id extends string>({ pages, initialId, onOpen, shared }: Props<Id>) {
  const isThere = (id?: Id) => pages.some((page) => page.id === id);
  const [turned, setTurned] = useState(false);
  /** The one opened last comes last. */
  const [opened, setOpened] = useState<readonly Id[]>([]);
  const open = !turned && isThere(initialId) ? initialId : (opened.findLast(isThere) ?? pages[0]?.id);
  if (open !== undefined && open !== opened.at(-1)) {
    setOpened([...opened.filter((id) => id !== open), open]);
  }

  const turnTo = (index: number) => {
    const { id } = pages[index]!;
    if (id === open) return;
    setTurned(true);
    setOpened([...opened.filter((other) => other !== id), id]);
    onOpen?.(id);
  };

  return (
    <View style={fill}>
      <TabRow
        buttons={pages}
        shared={shared}
        isActive={({ id }) => id === open}
        onPress={(button) => turnTo(pages.indexOf(button))}
      />
      <Pager
        index={Math.max(
          0,
          pages.findIndex(({ id }) => id === open),
        )}
        onChange={turnTo}
      >
        {pages.map(({ id, page }) => (
          <View key={id} style={fill}>
            {opened.includes(id) && page}
          </View>
        ))}
      </Pager>
    </View>
  );
}
