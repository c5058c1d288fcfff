import { useState } from 'react';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { hasRole, isOn } from '@/Data/permits';
import {
  batchClothWarehouseStockMode,
  fetchReceptionLengthWeightCoefficientConvertSetting,
} from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { differenceOf, questionAbout } from '@/Forms/records/differenceOf';
import { useSubmit } from '@/Forms/useSubmit';
import { sends } from '@/Store/press';
import { finishReception } from '../changeQueries';
import { fetchReception } from '../queries';
import { GoodQuantityComparisonCard } from './GoodQuantityComparisonCard';
import { looseOn } from './looseOn';
import { ReceivedStockModal } from './ReceivedStockModal';
import { ReceptionFrame } from './ReceptionFrame';
import { ReceptionItemCard } from './ReceptionItemCard';

/** Names a line of which far less or far more is in stock than has come. Defective goods may be among it, or not. */
function oddLine(line: ReceptionItemFragment) {
  const { receivedQuantity: good, receivedDefectiveQuantity: defective, receivedBatchCount } = line;
  const loose = looseOn(line);
  const has = line.completedQuantity + loose.quantity;
  const quantity = good === null ? null : Math.max(good, Math.min(has, good + defective));
  const rolls = [line.totalBatchCount + loose.batchCount, receivedBatchCount] as const;
  // Nothing is missing once all rolls are there; of what is stored by its quantity, nobody counts them.
  const areAllThere = rolls[0] >= (receivedBatchCount ?? 0);
  return differenceOf({ ...line, quantity }, '入仓', has, areAllThere ? rolls : undefined);
}

/** Goods that are there: they become rolls and stock, and are inspected. */
export const ReceptionDetail = withData(
  [
    fetchReception,
    batchClothWarehouseStockMode,
    fetchReceptionLengthWeightCoefficientConvertSetting,
    fetchCurrentStaffWithRole,
    finishReception,
  ],
  function ReceptionDetail({ reception: query, finishReception, ...settings }) {
    const [rough, setRough] = useState<ReceptionItemFragment>();
    const { submit: finish } = useSubmit({
      // It leaves the list of those whose rolls are still to be entered, and a colleague may be at it.
      check: async () => {
        const { reception: now } = await query.refetch();
        return questionAbout((now?.items ?? []).flatMap(oddLine), '标记验布完成', '尚有产品未入仓');
      },
      send: (id: string) => finishReception({ variables: { input: { id } } }),
      doubt: false,
      busy: '提交中...',
      success: '标记验布完成成功！',
    });
    /** The line of the order for which these goods came. */
    const orderedOf = ({ productVariant }: ReceptionItemFragment) =>
      query.reception?.order?.items.find((line) => line.productVariant.id === productVariant.id);
    const compares = hasRole(
      settings.currentStaffWithRole.viewer,
      'root',
      'financial_officer',
      'warehouse_manager',
    );
    return (
      <>
        <ReceptionFrame
          query={query}
          menu={({ id, status }) =>
            status === 'arrived'
              ? [{ label: '标记验布完成', onPress: sends('finishReception', () => void finish(id)) }]
              : []
          }
          drawItem={(item, actions) => (
            <ReceptionItemCard
              data={item}
              production={query.reception?.production}
              convertSetting={isOn(settings.receptionLengthWeightCoefficientConvertSetting)}
              batchClothWarehouseStockMode={isOn(settings.batchClothWarehouseStockMode)}
              onWarehouseQuantity={setRough}
              {...actions}
            />
          )}
          drawComparison={
            compares
              ? (item) => <GoodQuantityComparisonCard data={item} ordered={orderedOf(item)} />
              : undefined
          }
        />
        {rough && <ReceivedStockModal item={rough} onClose={() => setRough(undefined)} />}
      </>
    );
  },
);
