import { type ComponentRef, type ReactElement, useDeferredValue, useEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { RefreshControl } from '@/Components/Lists/RefreshControl';
import { Touchable } from '@/Components/Touchable';
import { Colors, Metrics, NewColors, Shades } from '@/Theme/Themes';
import { type GridEntry, WorkGrid } from './WorkGrid';

export type Section = {
  name: string;
  data: readonly GridEntry[];
  /** Shown while `data` is empty. */
  emptyItem?: ReactElement;
  titleRightView?: ReactElement;
};

type Props = {
  data: readonly Section[];
  isFetching: boolean;
  /** Until the end of it, the sections stay as they were. */
  waits: boolean;
  onRefetch: () => void;
  onScroll: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  gridOnClick: (entry: GridEntry) => void;
};

/** Who taps sooner after entries have moved has aimed at what stood there before. */
const timeToSee = 400;

/** What header and tab bar leave of the screen. */
const height = Metrics.screenHeight - 124;

/** The sections as far as the screen holds them. A title is 55 high, a row of three entries 92, an `emptyItem` 100. */
function inSight(sections: readonly Section[]) {
  let room = height;
  return sections.flatMap((section) => {
    if (room <= 0) return [];
    const data = section.data.slice(0, 3 * Math.ceil(room / 92));
    room -= 55 + (data.length > 0 ? 92 * Math.ceil(data.length / 3) : 100);
    return [{ ...section, data }];
  });
}

/** The menu in sections, with a column of tabs that follow the scroll and lead to them. */
export function WorkGridSection({ data, isFetching, waits, onRefetch, onScroll, gridOnClick }: Props) {
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const heights = useRef<Record<string, number>>({});
  const [current, setCurrent] = useState(0);
  const [sections, setSections] = useState<readonly Section[]>([]);
  if (!waits && sections !== data) setSections(data);
  // At first only what the user sees: the rest is drawn right after it, out of sight.
  const isSeen = useDeferredValue(sections.length > 0, false);
  const drawn = isSeen ? sections : inSight(sections);

  const places = sections.map(({ name, data: entries }) => [name, ...entries.map(({ text }) => text)]).join();
  const last = useRef('');
  const movedAt = useRef(-Infinity);
  useEffect(() => {
    if (last.current) movedAt.current = Date.now();
    last.current = places;
  }, [places]);
  const open = (entry: GridEntry) => {
    if (Date.now() - movedAt.current > timeToSee) gridOnClick(entry);
  };

  /** Summed up: a browser doesn't tell that a section has moved because one above it has grown. */
  const topOf = (index: number) =>
    sections.slice(0, index).reduce((top, { name }) => top + (heights.current[name] ?? 0), 0);

  const follow = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    onScroll(event);
    const { y } = event.nativeEvent.contentOffset;
    const next = sections.findIndex((_, index) => topOf(index) > y);
    setCurrent(next < 0 ? sections.length - 1 : Math.max(0, next - 1));
  };

  return (
    <View style={styles.columns}>
      <ScrollView style={styles.tabs} showsVerticalScrollIndicator={false}>
        {sections.map(({ name }, index) => (
          <Touchable
            key={name}
            role="tab"
            selected={index === current}
            onPress={() => list.current?.scrollTo({ y: topOf(index) + 1, animated: true })}
            style={[styles.tab, index === current && styles.currentTab]}
          >
            {index === current && <View style={styles.bar} />}
            <Text style={[styles.tabText, index === current && styles.currentTabText]}>{name}</Text>
          </Touchable>
        ))}
      </ScrollView>
      <ScrollView
        ref={list}
        style={styles.list}
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={follow}
        refreshControl={
          <RefreshControl refreshing={isFetching} onRefresh={onRefetch} colors={[Colors.primary]} />
        }
      >
        {drawn.map(({ name, data: entries, emptyItem, titleRightView }, index) => (
          <View
            key={name}
            style={index === sections.length - 1 && styles.last}
            onLayout={({ nativeEvent }) => {
              heights.current[name] = nativeEvent.layout.height;
            }}
          >
            <View style={styles.title}>
              <Text role="heading" style={styles.titleText}>
                {name}
              </Text>
              {titleRightView}
            </View>
            {entries.length > 0 ? <WorkGrid data={entries} onClick={open} /> : emptyItem}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: 'row' },
  tabs: { flexGrow: 0, width: 89, backgroundColor: NewColors.background },
  tab: { height: 55, alignItems: 'center', justifyContent: 'center' },
  currentTab: { backgroundColor: Colors.snow },
  bar: { position: 'absolute', left: 0, width: 4, height: 14.5, backgroundColor: Shades.night },
  tabText: { fontSize: 14, color: Colors.charcoal },
  currentTabText: { fontSize: 16.5, fontWeight: 'bold', color: Shades.night },
  list: { flex: 1, backgroundColor: Colors.snow },
  title: {
    height: 55,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  titleText: { fontSize: 15, color: NewColors.tabDesc },
  // The last section fills the screen: so it can be scrolled to the top, and not out of sight.
  last: { minHeight: height },
});
