/*
 * Joins `TabRow`, which draws and scrolls, to `useTabButtons`, which keeps the selection in the
 * buttons themselves.
 */
import type { Ref } from 'react';
import { TabRow, type TabRowControl } from './TabRow';
import { type TabButton, useTabButtons } from './tabButtons';

type Props = { ref?: Ref<TabRowControl>; buttons: readonly TabButton[] };

/** A scrolling row of states to choose from. */
export function TabButtons({ ref, buttons }: Props) {
  // Also redraws this component, as changed flags alone wouldn't.
  const press = useTabButtons(buttons);
  return <TabRow ref={ref} buttons={buttons} isActive={({ isSelected }) => !!isSelected} onPress={press} />;
}
