/*
 * Opens the shared list of inspected rolls with the quality fixed to defective.
 */
import { qualitySorts, useRollFilters } from '@/Screens/BatchCloths/rollFilters';
import { InspectedRolls } from './InspectedRolls';

const quality = { qcStatus: 'defective', defecting: null } as const;

/** The rolls that a period's inspection has found defective. */
export function DefectiveBatchCloths() {
  const { filters, follow } = useRollFilters();
  // `quality` already settles `qcStatus`, so a filter for it is not offered.
  const others = filters.filter(({ filterValue }) => filterValue !== 'qcStatus');
  return (
    <InspectedRolls
      title="次品布匹"
      quality={quality}
      filterHeader={() => ({ filterHeaderConfig: others, sortFilters: qualitySorts })}
      onFilter={follow}
    />
  );
}
