/*
 * Lists raw cloths with filters, a menu of actions and a batch mode for merging. The route's type
 * decides whether the cards show stock or describe the cloth, and whether the menu offers to
 * create opening stock. Starting a merge from the menu turns on batch mode; the cards then change
 * the checked values, and the bar at the bottom submits them to the merge screen.
 */
import { useCallback } from 'react';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { useBatch } from '@/Components/Lists/useBatch';
import { PopoverMenu } from '@/Components/Menus/PopoverMenu';
import type { RawClothsQueryVariables } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { rawClothPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { type ListFilters, tagFilter, textFilter } from '@/Forms/listFilters';
import { namedOption } from '@/Forms/recordOptions';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { navigate, opens, paramsOf } from '@/Store/navigation';
import { typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { fetchRawCloths, fetchRawClothTags } from '../queries';
import { type ListedRawCloth, RawClothCard } from './RawClothCard';

/**
 * The names are variables of the raw cloths query, and the type argument ties the filters to them.
 */
const filters: ListFilters<RawClothsQueryVariables> = [
  textFilter('名称', 'pyNameOrPyAliasCont'),
  tagFilter(fetchRawClothTags, 'tagIds'),
  textFilter('规格', 'specCont'),
  textFilter('克重', 'gramWeightEq', { keyboardType: 'numeric' }),
];

/** The greige cloths that are bought and given to factories: as such, or with what lies where. */
export const RawClothList = withData(
  [fetchRawCloths, rawClothPermission],
  function RawClothList({ rawCloths, rawClothPermission, route }) {
    // Any type other than stock gives the plain list.
    const showsStock = paramsOf<'RawClothList'>(route).type === 'stock';
    const list = useDocumentList(rawCloths, 'rawCloths', {});
    // The two functions are split off because the remaining batch state is spread into every card
    // as its selection props.
    const { startBatch, endBatch, ...batch } = useBatch<ListedRawCloth>(list.rows.data, true);

    // Merging needs at least two cloths. With fewer, a message appears and batch mode stays on, so
    // the selection is kept. Nothing is merged here: the chosen cloths go to the next screen as
    // options, each with the label of its quantity unit.
    const merge = () => {
      if (batch.checkedValues.length < 2) return Toast.fail('请至少选择两个坯布进行合并');
      const customers = batch.checkedValues.map((cloth) => ({
        ...namedOption(cloth),
        unit: typeToLabel(cloth.rawProductVariant?.quantityUnitLabel),
      }));
      // The options were built above from the checked values, so ending the batch afterwards does
      // not take them away from the screen just opened.
      navigate('MergeCustomers', { customers, type: 'rawCloth', title: '选择坯布' });
      endBatch();
    };

    // The batch object is new on each render, as rest destructuring creates it, so having it as a
    // dependency would renew this function every time. Its two changing parts are listed instead.
    // Any further batch state that the cards come to depend on has to be added here, or they would
    // be drawn with old values.
    const drawCloth = useCallback(
      (cloth: ListedRawCloth) => <RawClothCard {...batch} cloth={cloth} showsStock={showsStock} />,
      [showsStock, batch.batchOperate, batch.checkedValues],
    );
    return (
      <DocumentList
        list={{
          ...list,
          tabs: [[{ id: 'all', title: '全部坯布', isSelected: true, onClick: () => list.clear() }]],
        }}
        filters={filters}
        right={
          <PopoverMenu
            data={[
              ...(isPermitted(rawClothPermission, 'create')
                ? [
                    {
                      label: '创建坯布',
                      onPress: opens('CreateRawClothProductVariant'),
                    },
                  ]
                : []),
              { label: '合并坯布', onPress: startBatch('replaceRawCloth', { opens: true }) },
              ...(showsStock
                ? [
                    {
                      label: '创建期初库存',
                      onPress: opens('CreateWarehouseStock', { variantCategory: 'raw' }),
                    },
                  ]
                : []),
            ]}
          />
        }
        draw={drawCloth}
      >
        {batch.batchOperate && (
          <BatchBar
            title="合并坯布"
            count={batch.checkedValues.length}
            busy={false}
            onSubmit={merge}
            onClose={endBatch}
          />
        )}
      </DocumentList>
    );
  },
);
