import { type Data, useData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { leave } from '@/Store/navigation';
import { deleteRawClothsReception } from '../changeQueries';
import { type fetchRawClothsReception, fetchSundryCount } from '../queries';

type Around = {
  /** The same record is called by what was bought, and by what came of it. */
  called: '采购单' | '入仓单';
  query: Data<[typeof fetchRawClothsReception]>['rawClothsReception'];
  routeKey: string;
};

/** Voids a purchase, and asks what becomes of the rolls that were typed in for it. */
export function useVoidPurchase({ called, query, routeKey }: Around) {
  const { deleteRawClothsReception: by, sundryCount } = useData(
    [deleteRawClothsReception, fetchSundryCount],
    {},
  );
  return useVoid({
    question: {
      title: `作废${called}`,
      message: `您确认要作废该${called}吗？`,
      confirm: '确认作废',
    },
    rolls: {
      of: '产品采购单',
      come: '已手动录入',
      look: async () => {
        const { batchCloths, held, rawClothsReception: purchase } = await query.refetch();
        const sundries = purchase && (await sundryCount.ask({ payeeId: purchase.id })).payables;
        const count = sundries?.pageInfo.totalCount;
        const further = [
          called === '入仓单' && '所属采购单会一并作废。',
          count && `${count} 笔杂费不会作废，仍需支付。`,
        ];
        return {
          batchClothsMeta: batchCloths,
          batchCloths,
          held,
          stays: further.filter(Boolean).join('\n'),
        };
      },
    },
    by,
    send: (id, withManualBatchCloths) => by({ variables: { input: { id, withManualBatchCloths } } }),
    success: `删除${called}成功`,
    // What came of a purchase is shown above it, and both are gone.
    leave: called === '入仓单' ? () => leave(routeKey, 1) : routeKey,
    blocked: { destroyingType: 'RawClothsReception', key: routeKey },
  });
}
