/*
 * Lists the records that block a void, in groups that fold open one at a time, and offers the void
 * itself once no group holds any. The query delivers the groups, which are flattened into one
 * array of rows: a head, then the records if the group is open. A last row with the closing text
 * follows when nothing is left. `kind`, found from the route's `destroyingType`, supplies the
 * label and the request that `useVoid` sends after its question.
 */
import { type ReactElement, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { leave, paramsOf } from '@/Store/navigation';
import ListScreenStyles from '@/Theme/ListScreenStyles';
import { Shades, Texts } from '@/Theme/Themes';
import { BlockerHead, BlockerRow } from './BlockerRow';
import { blockerKind, voidOf } from './blockerKinds';
import { destroyDependencies } from './deleteListQueries';

/**
 * Rows are finished elements with a key, so heads, records and the closing text can share one
 * list.
 */
type Row = { key: string; row: ReactElement };

const drawRow = ({ row }: Row) => row;

/** The records that keep another one from being voided. Once they are gone, that one can go from here, too. */
export const DeleteList = withData(
  [destroyDependencies],
  function DeleteList({ destroyDependencies: query, route }) {
    const { id, destroyingType, OtherDeleteList, lineOnly, withBatchCloths } = paramsOf<'DeleteList'>(route);
    const kind = blockerKind(destroyingType);
    const { label = '数据' } = kind;
    // Undefined until a head is tapped, null when the open group was closed. With one value for
    // both, closing the group that is open at first would open it again at once.
    const [chosen, setChosen] = useState<string | null>();
    const groups = query.destroyDependencies;
    // The second group is the one that is open at first.
    const open = chosen === undefined ? groups?.[1]?.model : chosen;
    // Undefined while there are no groups yet, so the void isn't offered before the answer. An
    // empty array of groups counts as free.
    const isFree = groups?.every(({ dependencies }) => dependencies.length === 0);

    const { voids } = useVoid({
      question: {
        title: `作废${label}`,
        message: `您确认要作废当前${label}吗？`,
        confirm: '确认作废',
      },
      ...voidOf(kind, route.key, withBatchCloths && { withBatchCloths }),
      success: '作废单项成功',
      // Below the first list stands the screen of the record that is gone now.
      leave: () => leave(route.key, OtherDeleteList ? 0 : 1),
    });

    const rows = groups?.flatMap((group, index): Row[] => {
      const { model, dependencies } = group;
      const isOpen = model === open;
      // Choosing a group replaces the one before, so at most one model is open.
      const toggle = () => setChosen(isOpen ? null : model);
      const head = <BlockerHead group={group} color={colors[index]} open={isOpen} onToggle={toggle} />;
      // A closed group still gives its head, but no records.
      const records = isOpen ? dependencies : [];
      return [
        { key: model ?? '', row: head },
        ...records.map((record) => ({
          key: record.id!,
          row: <BlockerRow model={model ?? ''} record={record} />,
        })),
      ];
    });
    if (isFree) {
      const text = `已没有关联数据，${lineOnly ? '可返回重新作废单项' : `现在可以作废该${label}`}`;
      // `rows` is there whenever `isFree` is true, since both come from `groups`.
      rows?.push({
        key: 'free',
        row: (
          <>
            <Text style={styles.free}>{text}</Text>
            {!lineOnly && kind.destroy && (
              // No `Press`: whoever comes here was offered the void, perhaps as an owner, who isn't known here.
              <Button title="作废数据" look="danger" onPress={() => voids(id)()} style={styles.button} />
            )}
          </>
        ),
      });
    }

    return (
      <View style={ListScreenStyles.container}>
        <NavBar title="关联数据" />
        <PaginatedList {...allRows(query, rows)} itemKey="key" renderItem={drawRow} />
      </View>
    );
  },
);

const palette = [Shades.sky, '#5760FF', '#FF7121', '#00A74E', '#F14444'];
/**
 * Five colours twice and the first once more make 11, one for each index from 0 to 10.
 */
const colors = [...palette, ...palette, palette[0]];

const styles = StyleSheet.create({
  free: { ...Texts.quiet, padding: 25, textAlign: 'center' },
  button: { marginHorizontal: 15 },
});
