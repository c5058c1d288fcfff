/*
 * Shows one page of the rolls on a line as numbered tiles, with buttons to turn the page. The page
 * comes from `picking`, which also reads it anew; nothing is loaded or kept here. Tiles are drawn
 * again only when their number or roll changes, so the handlers given to them have to stay valid
 * across renders. Whether a tile can be operated on or removed depends on which handlers the
 * caller passes.
 */
import { memo, type ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { ListHint } from '@/Components/Lists/ListHint';
import { PageButtons } from '@/Components/Lists/PageButtons';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { PickedBatchClothTile } from '@/Components/Rolls/PickedBatchClothTile';
import { Touchable } from '@/Components/Touchable';
import { Colors, Shades } from '@/Theme/Themes';
import { sameValue } from '@/Utilities/sameValue';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import type { usePickedPage } from './usePickedPage';
import type { RollOnLine } from './usePicking';

type Place = ReturnType<typeof usePickedPage<{ id: string }>>;
/**
 * Taken from the page itself, so it follows whatever type `usePickedPage` gives its rolls.
 */
type PickedRoll = NonNullable<Place['shown']>['rolls'][number];

type TileProps = {
  roll: PickedRoll;
  number: string;
  onOpen: (roll: PickedRoll) => void;
  onOperate?: (roll: PickedRoll) => void;
  /** What `onOperate` does, in a word. */
  operation?: string;
  /** Packed rolls are operated on like others. */
  operatesPacked?: boolean;
  onRemove?: (roll: RollOnLine) => void;
  /** A roll of a package leaves with all of it. */
  inPackages?: boolean;
};

function Tile(props: TileProps) {
  const { roll, number, onOpen, onOperate, operation = '操作', operatesPacked, onRemove } = props;
  // The loose comparison counts both null and undefined as not packed. With `operatesPacked` no
  // roll is held back.
  const isPacked = !operatesPacked && roll.packageNumber != null;
  // The button of a packed roll is dimmed but still takes a press, so that the user learns why
  // nothing can be done.
  const operate = () => (isPacked ? Toast.short('布匹已打包，请拆包后重试') : onOperate?.(roll));
  return (
    <PickedBatchClothTile
      data={roll}
      index={number}
      isPackage={props.inPackages && !!roll.package}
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

type Props = Pick<TileProps, 'onOpen' | 'onOperate' | 'operation' | 'operatesPacked' | 'onRemove'> & {
  /**
   * Only what the list needs, so a caller without a whole `Picking` can use it too.
   */
  picking: Pick<Place, 'shown' | 'error' | 'turnToPage' | 'refresh'> & Pick<TileProps, 'inPackages'>;
  /** What stands on a tile, by its place in the whole list, which begins with 1. */
  numberOf?: (place: number, roll: PickedRoll) => string;
  header?: ReactElement;
  /** Stands where there are none yet. */
  hint?: string;
};

/**
 * Serves to number the tiles and has to agree with the size of the pages in `picking`, or the
 * numbers would jump or repeat from one page to the next. With 30, the first tile of page 2 gets 1
 * * 30 + 0 + 1 = 31.
 */
const perPage = 30;

/** The rolls on a line, five in a row and 30 to a page. */
export function PickedRolls({ picking, numberOf = String, header, hint, ...on }: Props) {
  const { shown, error, turnToPage, refresh } = picking;
  // Until something is shown, it stands at page 1 of 1.
  const { page = 1, pages = 1 } = shown ?? {};
  // Not every server tells which there are.
  const isUntold = shown && shown.count === undefined;
  // `SteadyTile` doesn't compare handlers, so a tile may hold one from an earlier render. These
  // wrappers lead such a tile to the newest handler of the caller.
  const onOpen = useNewest(on.onOpen);
  // This wrapper exists even if the caller gave no handler. That is why `on.onOperate &&
  // onOperate` is passed to the tile below: the wrapper alone would put a button on each roll. The
  // same goes for `onRemove`.
  const onOperate = useNewest((roll: PickedRoll) => on.onOperate?.(roll));
  const onRemove = useNewest((roll: RollOnLine) => on.onRemove?.(roll));
  return (
    <View style={styles.area}>
      <PaginatedList
        data={shown?.rolls}
        numColumns={5}
        noRefresh
        error={shown ? undefined : error}
        onFetch={refresh}
        ListHeaderComponent={header}
        ListEmptyComponent={
          <ListHint>
            {isUntold ? '公司的服务器没有提供布匹明细' : (hint ?? '还没有布匹，请扫描布匹标签')}
          </ListHint>
        }
        listStyle={styles.list}
        endSpace={20}
        renderItem={(roll, index) => (
          <SteadyTile
            roll={roll}
            number={numberOf((page - 1) * perPage + index + 1, roll)}
            onOpen={onOpen}
            onOperate={on.onOperate && onOperate}
            operation={on.operation}
            operatesPacked={on.operatesPacked}
            onRemove={on.onRemove && onRemove}
            inPackages={picking.inPackages}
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
    backgroundColor: Shades.lightBlue,
  },
  operateText: { fontSize: 13, color: Colors.primary },
  off: { opacity: 0.4 },
});
