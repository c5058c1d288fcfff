/*
 * Lists the sampling tasks with a choice of status, filters, sorting and a way to create new ones.
 * `withData` supplies the query, `useDocumentList` joins it with the statuses, and `DocumentList`
 * draws the result with a `StrikeOffCard` for each task. The filters and sort orders are constants
 * outside the component, so they stay the same objects between renders.
 */
import { useCallback } from 'react';
import type { StrikeOffsQuery, StrikeOffsQueryVariables } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import {
  colorFilter,
  customerFilter,
  factoryFilter,
  type ListFilters,
  patternFilter,
  productFilter,
  queriedFilter,
  rawClothFilter,
  staffFilter,
  textFilter,
} from '@/Forms/listFilters';
import { plainOptions, whenOpened } from '@/Forms/queryOptions';
import { namedOption } from '@/Forms/recordOptions';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { fetchStrikeOffs, fetchStrikeOffTypes } from './queries';
import { StrikeOffCard } from './StrikeOffCard';

/**
 * Strings such as `customerId` and `numberCont` name variables of the list query and must match
 * them. The date range is the one filter here that fills two variables, `startDate` and `endDate`.
 */
const filters: ListFilters<StrikeOffsQueryVariables> = [
  customerFilter('customerId'),
  textFilter('任务编号', 'numberCont'),
  queriedFilter([whenOpened(fetchStrikeOffTypes)], ({ strikeOffTypes }) => ({
    dropDownTitle: '打样类型',
    inputType: 'searchView',
    filterValue: 'strikeOffTypeId',
    ...plainOptions(strikeOffTypes, strikeOffTypes.strikeOffTypes?.map(namedOption)),
  })),
  staffFilter('sellerId'),
  staffFilter('producerId', { dropDownTitle: '生产负责人' }),
  factoryFilter('factoryId'),
  productFilter.byText('productNameCont'),
  colorFilter.byText('colorCodeCont'),
  patternFilter.byText('patternColorCodeCont'),
  rawClothFilter.byText('rawClothNameCont'),
  { dropDownTitle: '创建时间', inputType: 'dateRange', filterValue: ['startDate', 'endDate'] },
];

const sorts = [
  { title: '创建时间', key: 'CreatedAt' },
  { title: '交付时间', key: 'DueAt' },
];

type StrikeOff = StrikeOffsQuery['strikeOffs']['nodes'][number];

/** What is being sampled for customers. */
export const StrikeOffListScreen = withData(
  [fetchStrikeOffs],
  function StrikeOffListScreen({ strikeOffs: query }) {
    // `strikeOffs` is the field of the answer that holds the tasks. Apart from `all`, the ids are
    // status values of a task, so they must be spelled as the server spells them.
    const list = useDocumentList(query, 'strikeOffs', {
      status: [
        { id: 'all', title: '全部' },
        { id: 'pending_approval', title: '待审核', ifAny: true },
        { id: 'pending_sampling', title: '待打样' },
        { id: 'sampling', title: '打样中' },
        { id: 'to_be_confirmed', title: '待确认' },
        { id: 'finished', title: '已完成' },
      ],
    });
    // With no dependencies the function stays the same between renders, so the list isn't handed a
    // new one each time.
    const draw = useCallback((task: StrikeOff) => <StrikeOffCard data={task} />, []);
    return (
      <DocumentList
        list={list}
        title="打样"
        filters={filters}
        sortFilters={sorts}
        onCreate={opens('StrikeOffCreateWizard', { returns: true })}
        draw={draw}
      />
    );
  },
);
