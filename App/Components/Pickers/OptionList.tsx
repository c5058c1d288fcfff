/*
 * Draws options as a paginated list whose ticks live in the `picking` handed in, so the list
 * itself holds no choice. Drawn rows report their heights and the list its scroll offset. Both are
 * kept in refs, because only a slide reads them and a change needs no redraw. When a slide ends,
 * these numbers and the finger's path become a range of rows, and their ticks are turned in one
 * call of `setTicked`.
 */
import { useRef } from 'react';
import { View } from 'react-native';
import { fill } from '@/Theme/fill';
import { PaginatedList } from '../Lists/PaginatedList';
import { useAskAgain } from '../Lists/useAskAgain';
import type { OptionSource, SelectOption } from './options';
import { type Action, type Mark, PickerOption } from './PickerOption';
import { rowsBetween } from './rowsBetween';
import { SlideStrip } from './SlideStrip';
import type { Picking } from './useTicked';

export type OptionListProps<Option extends SelectOption> = OptionSource<Option> & {
  picking: Picking<Option>;
  mark: Mark;
  /** What a touch does in place of turning the option's tick. */
  onPress?: (option: Option) => void;
  onDelete?: (option: Option) => void;
  /** What else an option offers. */
  action?: (option: Option) => Action | undefined;
  /** A finger drawn down the left edge turns the ticks of all rows it passes. */
  slideSelect?: boolean;
};

export function OptionList<Option extends SelectOption>(props: OptionListProps<Option>) {
  const { optionsData, picking, mark, pagination, onPress = picking.toggle, onDelete, action } = props;
  const { ticked, setTicked } = picking;
  const heights = useRef(new Map<Option['value'], number>());
  const offset = useRef(0);
  useAskAgain(optionsData, props, () => props.onFetch?.(1));

  const drawOption = (option: Option) => (
    <View onLayout={({ nativeEvent }) => heights.current.set(option.value, nativeEvent.layout.height)}>
      <PickerOption
        option={option}
        mark={mark}
        place={ticked.findIndex(({ value }) => value === option.value) + 1}
        onPress={() => onPress(option)}
        onDelete={onDelete && (() => onDelete(option))}
        action={action?.(option)}
      />
    </View>
  );

  const slide = (start: number, end: number) => {
    // Rows that a quick scroll has left out were never drawn.
    const measured = [...heights.current.values()];
    const usual = measured.reduce((sum, height) => sum + height, 0) / measured.length;
    // Follows the order of `optionsData`, so that a row index found from these heights also fits
    // the options.
    const all = optionsData!.map(({ value }) => heights.current.get(value) ?? usual);
    const rows = rowsBetween(start, end, all, offset.current);
    if (!rows) return;
    // `last` is itself a passed row, and `slice` leaves its end out, hence the 1.
    const passed = optionsData!.slice(rows.first, rows.last + 1);
    // Compares by value, so an option loaded again as a new object still counts as the same one.
    const without = (some: readonly Option[], others: readonly Option[]) =>
      some.filter(({ value }) => !others.some((other) => other.value === value));
    // With A and B ticked and B and C passed, the first part leaves A and the second adds C.
    // Remaining ticks keep their order in front, and new ones join behind them in list order,
    // which matters where places are numbered.
    setTicked([...without(ticked, passed), ...without(passed, ticked)]);
  };

  return (
    <View style={fill}>
      <PaginatedList
        data={optionsData}
        itemKey="value"
        renderItem={drawOption}
        isFetching={props.isFetching}
        error={props.error}
        empty={props.empty}
        onFetch={props.onFetch}
        {...(pagination && {
          currentPage: props.currentPage,
          totalPage: props.totalPage,
        })}
        noRefresh={!pagination}
        onScroll={({ nativeEvent }) => {
          offset.current = nativeEvent.contentOffset.y;
        }}
      />
      {props.slideSelect && !!optionsData?.length && <SlideStrip onSlide={slide} />}
    </View>
  );
}
