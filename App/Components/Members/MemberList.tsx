import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { type ReactElement, type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Colors, NewColors, Texts } from '@/Theme/Themes';
import { type Member, type MemberGroups, parseGroups } from '@/Utilities/memberGroups';
import { ListEmptyView } from '../Lists/ListEmptyView';
import { ListFailedView } from '../Lists/ListFailedView';
import { ListPlaceholder } from '../Lists/ListPlaceholder';
import { useAskAgain } from '../Lists/useAskAgain';
import { useTicked } from '../Pickers/useTicked';
import { SearchBar } from '../SearchBar';
import { useDebounced } from '../useDebounced';
import { CheckedMembers } from './CheckedMembers';
import { LetterIndex } from './LetterIndex';
import { MemberRow } from './MemberRow';

/** A grouped list as the server answers it, or parsed. The server's null means nobody. */
export type Groups = MemberGroups | string | null;

type MemberCell = { item: Member; index: number };

export type MemberSource = {
  /** Everyone; absent while they load. */
  members?: Groups;
  /** The members that the last search found. */
  searchData?: Groups;
  search?: (text: string) => unknown;
  /** By these two the list tells members that still load from those that could not be had, and asks for these again. */
  isFetching?: boolean;
  onRetry?: () => unknown;
  /** Why they could not be had. */
  error?: Error;
};

type Props = MemberSource & {
  placeholder?: string;
  noSearchBar?: boolean;
  /** A name can be typed at once. */
  autoFocus?: boolean;
  /** Several may be checked. */
  checkMode?: boolean;
  /** Who is checked at first: their ids, and their names in the same order. */
  checkedMembers?: readonly string[];
  checkedMembersName?: readonly string[];
  onChange?: (ids: string[], names: string[]) => unknown;
  itemClick?: (id: string, name: string, row: MemberCell) => unknown;
  /** Draws a row in place of the list's own. */
  cell?: (row: MemberCell) => ReactElement | null;
  sectionHeader?: (section: { title: string }) => ReactElement | null;
  /** Stands at the right of the list's own rows. */
  extraView?: (member: Member) => ReactNode;
  ListHeaderComponent?: FlashListProps<unknown>['ListHeaderComponent'];
  ListFooterComponent?: FlashListProps<unknown>['ListFooterComponent'];
};

type Row = { title: string; item?: undefined } | (MemberCell & { first: boolean });

const groupsOf = (groups: Groups | undefined) =>
  typeof groups === 'string' ? parseGroups(groups) : (groups ?? {});

/** The letters and their people in one list, and where each letter stands in it. */
function toRows(groups: MemberGroups) {
  const letters = Object.keys(groups).filter((letter) => groups[letter]!.length);
  // What begins with no letter comes last.
  letters.sort((a, b) => Number(/[a-z]/i.test(b)) - Number(/[a-z]/i.test(a)) || a.localeCompare(b));
  const rows: Row[] = [];
  const places = letters.map((title) => {
    rows.push({ title });
    const members = groups[title]!;
    for (const [index, item] of members.entries()) rows.push({ item, index, first: index === 0 });
    return rows.length - members.length - 1;
  });
  return { letters, places, rows };
}

/** People by the initials of their names, with a search of its own. */
export function MemberList(props: Props) {
  const { checkMode = false, checkedMembers = [], checkedMembersName = [], cell, sectionHeader } = props;
  const { isFetching = false, onRetry } = props;
  const list = useRef<FlashListRef<Row>>(null);
  const [everAsked, setEverAsked] = useState(isFetching);
  if (isFetching && !everAsked) setEverAsked(true);
  const [initial] = useState(() =>
    checkedMembers.map((value, index) => ({ value, label: checkedMembersName[index] ?? '' })),
  );
  const { ticked, setTicked, isTicked, text, setText } = useTicked<(typeof initial)[0]>({
    visible: true,
    value: initial,
  });

  const [searched, setSearched] = useState('');
  const find = useDebounced(
    (entered: string) => {
      setSearched(entered);
      // Whoever had leafed down would miss the first of those found.
      list.current?.scrollToOffset({ offset: 0, animated: false });
      props.search?.(entered);
    },
    500,
    1000,
  );
  useEffect(() => find.cancel, [find]);

  useAskAgain(props.members, props, onRetry);

  const found = groupsOf(props.searchData);
  const foundNobody = props.searchData !== undefined && searched !== '' && !Object.keys(found).length;
  const shown = searched !== '' && props.searchData !== undefined ? found : groupsOf(props.members);
  const { letters, places, rows } = useMemo(() => toRows(shown), [shown]);

  const check = (next: typeof initial) => {
    setTicked(next);
    props.onChange?.(
      next.map(({ value }) => value),
      next.map(({ label }) => label),
    );
  };

  const press = (row: MemberCell) => {
    const { id, name } = row.item;
    if (!checkMode) return props.itemClick?.(id, name, row);
    const others = ticked.filter(({ value }) => value !== id);
    check(others.length < ticked.length ? others : [...ticked, { value: id, label: name }]);
  };

  const drawRow = (row: Row) => {
    if (!row.item) {
      return (
        sectionHeader?.(row) ?? (
          <View style={styles.section}>
            <Text role="heading" style={styles.letter}>
              {row.title}
            </Text>
          </View>
        )
      );
    }
    if (cell) return cell(row);
    return (
      <MemberRow
        member={row.item}
        first={row.first}
        checked={isTicked({ value: row.item.id, label: '' })}
        multiple={checkMode}
        onPress={() => press(row)}
      >
        {props.extraView?.(row.item)}
      </MemberRow>
    );
  };

  return (
    <View style={styles.area}>
      {!props.noSearchBar && (
        <SearchBar
          autoFocus={props.autoFocus}
          value={text}
          placeholder={props.placeholder ?? '请选择客户'}
          busy={isFetching}
          onChange={(entered) => {
            setText(entered);
            find(entered);
          }}
        />
      )}
      {checkMode && (
        <CheckedMembers
          names={ticked.map(({ label }) => label)}
          onRemove={(index) => check(ticked.filter((_, place) => place !== index))}
        />
      )}
      {foundNobody ? (
        <View style={styles.nobody}>
          <Text style={styles.none}>无结果</Text>
          <Text style={styles.searched}>{`"${searched}"`}</Text>
        </View>
      ) : props.members === undefined ? (
        everAsked && !isFetching && onRetry ? (
          <ListFailedView error={props.error} onRetry={onRetry} />
        ) : (
          <ListPlaceholder count={4} />
        )
      ) : (
        <View style={styles.area}>
          <FlashList
            ref={list}
            data={rows}
            keyExtractor={(row) => (row.item ? row.item.id : row.title)}
            getItemType={(row) => (row.item ? 'member' : 'letter')}
            renderItem={({ item }) => drawRow(item)}
            ListHeaderComponent={props.ListHeaderComponent}
            ListFooterComponent={props.ListFooterComponent}
            ListEmptyComponent={ListEmptyView}
            // A screenful at once: two by two, each step would measure the page anew before anybody sees a name.
            overrideProps={{ initialDrawBatchSize: 30 }}
            maintainVisibleContentPosition={{ disabled: true }}
            showsVerticalScrollIndicator={false}
            keyboardShouldPersistTaps="handled"
          />
          {letters.length > 1 && (
            <LetterIndex
              letters={letters}
              onLetter={(index) =>
                void list.current?.scrollToIndex({ index: places[index]!, animated: false })
              }
            />
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, backgroundColor: Colors.snow },
  section: {
    height: 22,
    paddingLeft: 15,
    justifyContent: 'center',
    backgroundColor: NewColors.sectionBackground,
  },
  letter: Texts.note,
  nobody: { flex: 1, alignItems: 'center', paddingTop: 80, gap: 12 },
  none: { fontSize: 36, fontWeight: 'bold', color: Colors.content },
  searched: { color: Colors.description },
});
