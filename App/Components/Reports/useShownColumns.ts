import { useMemo } from 'react';
import printSetting from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { type DocumentColumn, isNested } from './tableRows';

export type ReportColumn = DocumentColumn & {
  dataIndexs?: readonly ReportColumn[];
  /** Stays away until somebody chooses it. */
  optional?: boolean;
};

const titled = (columns: readonly ReportColumn[]): ReportColumn[] =>
  columns.flatMap((column) => (isNested(column) ? titled(column.dataIndexs ?? []) : column));

/**
 * The columns of a report that this phone's user wants to see, and a switch for each of them. `columns` must be the same
 * list each time; the choices are kept under the report's own name.
 */
export function useShownColumns(report: string, columns: readonly ReportColumn[]) {
  const chosen = useAppSelector((state) => state.printSetting.payload);
  const dispatch = useAppDispatch();
  return useMemo(() => {
    const key = ({ dataIndex }: ReportColumn) => `${report}_${dataIndex}` as const;
    const isShown = (column: ReportColumn): boolean => chosen[key(column)] ?? !column.optional;
    const shownOf = (group: readonly ReportColumn[]): ReportColumn[] =>
      group.flatMap((column) => {
        if (isNested(column)) return { ...column, dataIndexs: shownOf(column.dataIndexs ?? []) };
        return isShown(column) ? column : [];
      });
    return {
      columns: shownOf(columns),
      switches: titled(columns).map((column) => ({
        label: `显示${column.title ?? ''}`,
        checked: isShown(column),
        onChange: (on: boolean) => void dispatch(printSetting.printSettingSuccess({ [key(column)]: on })),
      })),
    };
  }, [chosen, report, columns]);
}
