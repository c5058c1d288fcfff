/*
 * Sets up the shared list of inspected rolls for those with flaws, and builds its filters from
 * three queries. The counts per kind of flaw become the options of a search filter, while stock
 * status and quality level form a menu that is there for finished goods only.
 */
import { batchClothStockStatus } from '@/Data/enumQueries';
import { withData } from '@/Data/withData';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption } from '@/Forms/recordOptions';
import { topDefects } from '@/Screens/BatchCloths/listQueries';
import { fetchBatchClothLevel } from '@/Screens/BatchCloths/queries';
import { qualitySorts } from '@/Screens/BatchCloths/rollFilters';
import { getTextWithPrefix } from '@/Utilities/texts';
import { InspectedRolls } from './InspectedRolls';

const quality = { qcStatus: null, defecting: true };

/** The rolls on which a period's inspection has found flaws, also those that were let pass. */
export const Defectives = withData(
  [topDefects, batchClothStockStatus, fetchBatchClothLevel],
  function Defectives({ topDefects: query, batchClothStockStatus: stockStatus, qcLevels }) {
    const found = query.topDefects;
    // Stays undefined until the counts have arrived. A count without a type is part of this total,
    // though it gets no option below.
    const total = found?.reduce((sum, { defectCount }) => sum + defectCount, 0);
    // Each label runs from the topmost kind down to the flaw itself, then its count, as in "织造 -
    // 破洞 - 3". The ancestors come nearest first, hence the `reverse`.
    const options = found?.flatMap(({ defectType: type, defectCount }) => {
      const names = type?.selfAndAncestors.map(({ name }) => name).reverse();
      return type ? { value: type.id, label: [...names!, defectCount].join(' - ') } : [];
    });
    const menu = [
      { dropDownTitle: '库存状态', filterValue: 'stockStatus', optionsData: enumOptions(stockStatus) },
      {
        dropDownTitle: '布匹等级',
        filterValue: 'qcLevelId',
        optionsData: qcLevels.qcLevels?.map(namedOption),
      },
    ];
    return (
      <InspectedRolls
        title="质检瑕疵"
        quality={quality}
        filterHeader={(category) => ({
          filterHeaderConfig: [
            {
              dropDownTitle: '瑕疵类型',
              inputType: 'searchView',
              filterValue: 'defectTypeId',
              ...plainOptions(
                query,
                options && [{ value: 'all', label: `全部${getTextWithPrefix(total)}` }, ...options],
              ),
            },
          ],
          needShowSecondFilter: false,
          sortFilters: qualitySorts,
          filterMenuItems: category === 'finished' ? menu : [],
        })}
      />
    );
  },
);
