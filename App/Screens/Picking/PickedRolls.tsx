import { memo, type ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { PageButtons } from '@/Components/Lists/PageButtons';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PickedBatchClothTile } from '@/Components/Rolls/PickedBatchClothTile';
import { Touchable } from '@/Components/Touchable';
import { useNewest } from '@/Components/useNewest';
import { Colors } from '@/Theme/Themes';
import { sameValue } from '@/Utilities/sameValue';
import { Toast } from '@/Utilities/Toast';
import type { usePickedPage } from './usePickedPage';
import type { RollOnLine } from './usePicking';

type Place = ReturnType<typeof usePickedPage<{ id: string }>>;
export type PickedRoll = NonNullable<Place['shown']>['rolls'][number];

type TileProps = {
  roll: PickedRoll;
  number: string;
  onOpen: (roll: PickedRoll) => void;
  onOperate?: (roll: PickedRoll) => void;
  /** What `onOperate` does, in a word. */
  operation?: string;
  onRemove?: (roll: RollOnLine) => void;
};

function Tile({ roll, number, onOpen, onOperate, operation = '操作', onRemove }: TileProps) {
  const isPacked = roll.packageNumber != null;
  const operate = () => (isPacked ? Toast.short('布匹已打包，请拆包后重试') : onOperate?.(roll));
  return (
    <PickedBatchClothTile
      data={roll}
      index={number}
      isPackage={!!roll.package}
      deletable={!!onRemove}
      onDelete={onRemove}
      clickBatchCloth={onOpen}
      button={
        onOperate && (
          <Touchable
            label={`${operation} ${roll.code}`}
            onPress={operate}
            hitSlop={4}
            style={[styles.operate, isPacked && styles.off]}
          >
            <Text style={styles.operateText}>{operation}</Text>
          </Touchable>
        )
      }
    />
  );
}

/** A page is read anew after each change: only the tiles that it has changed are drawn again. */
const SteadyTile = memo(Tile, (one, other) => one.number === other.number && sameValue(one.roll, other.roll));

type Props = Pick<TileProps, 'onOpen' | 'onOperate' | 'operation' | 'onRemove'> & {
  picking: Pick<Place, 'shown' | 'error' | 'turnToPage' | 'refresh'>;
  /** What stands on a tile, by its place in the whole list, which begins with 1. */
  numberOf?: (place: number) => string;
  header?: ReactElement;
};

const perPage = 30;

/** The rolls on a line, five in a row and 30 to a page. */
export function PickedRolls({ picking, numberOf = String, header, ...on }: Props) {
  const { shown, error, turnToPage, refresh } = picking;
  const { page = 1, pages = 1 } = shown ?? {};
  const onOpen = useNewest(on.onOpen);
  const onOperate = useNewest((roll: PickedRoll) => on.onOperate?.(roll));
  const onRemove = useNewest((roll: RollOnLine) => on.onRemove?.(roll));
  return (
    <View style={styles.area}>
      <PaginatedList
        data={shown?.rolls}
        itemKey="id"
        numColumns={5}
        noRefresh
        error={shown ? undefined : error}
        onFetch={refresh}
        ListHeaderComponent={header}
        listStyle={styles.list}
        endSpace={20}
        renderItem={(roll, index) => (
          <SteadyTile
            roll={roll}
            number={numberOf((page - 1) * perPage + index + 1)}
            onOpen={onOpen}
            onOperate={on.onOperate && onOperate}
            operation={on.operation}
            onRemove={on.onRemove && onRemove}
          />
        )}
      />
      <PageButtons page={page} pages={pages} onTurn={turnToPage} />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  list: { paddingHorizontal: 5 },
  operate: {
    height: 32,
    marginTop: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 5,
    backgroundColor: '#E1F0FD',
  },
  operateText: { fontSize: 13, color: Colors.primary },
  off: { opacity: 0.4 },
});
