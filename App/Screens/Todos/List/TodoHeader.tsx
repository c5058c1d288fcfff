/*
 * Draws the tabs above the to-do list with a search button beside them. It holds no state: the
 * parent passes the active segment and hears of taps through callbacks.
 */
import { StyleSheet } from 'react-native';
import { IconButton } from '@/Components/IconButton';
import { LargeTabs } from '@/Components/Tabs/LargeTabs';
import { Colors } from '@/Theme/Themes';

/** The two parts of the list. */
export const todoSegments = [
  { value: 'open', label: '待办', completed: false, orderBy: { field: 'CreatedAt', direction: 'DESC' } },
  { value: 'done', label: '完成', completed: true, orderBy: { field: 'CompletedAt', direction: 'DESC' } },
] as const;

/**
 * Derived from the array, so a new segment joins the type by itself.
 */
export type TodoSegment = (typeof todoSegments)[number];

type Props = {
  active: TodoSegment;
  onChange: (segment: TodoSegment) => void;
  /** Only what a keyword finds is shown. */
  searched: boolean;
  onSearchClick: () => void;
};

/**
 * With a keyword set, the icon takes the primary colour and the label changes from `搜索` to
 * `修改关键字`.
 */
export const TodoHeader = ({ active, onChange, searched, onSearchClick }: Props) => (
  <LargeTabs<TodoSegment> menuData={todoSegments} active={active} onChange={onChange}>
    <IconButton
      name="search"
      label={searched ? '修改关键字' : '搜索'}
      color={searched ? Colors.primary : Colors.charcoal}
      onPress={onSearchClick}
      style={styles.search}
    />
  </LargeTabs>
);

const styles = StyleSheet.create({ search: { width: 54, height: 44 } });
