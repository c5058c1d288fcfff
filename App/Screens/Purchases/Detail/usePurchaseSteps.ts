/*
 * Works out what a user may do with a purchase, from its status, its approval and their
 * permissions. The hook binds the changes and their confirmation questions to the screen, then
 * hands back a function that takes the loaded purchase and returns its menu, whether goods may be
 * passed on, and the finishing action by itself. Some rows open other screens with the purchase as
 * data, while others send a change after a question. The finishing question reads the purchase
 * anew before it is shown.
 */
import { openEntries } from '@/Components/Menus/openEntries';
import type { ProductVariantCategory, RawClothsReceptionFragment } from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { type Data, useData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { permissionReceptionDetail } from '@/Screens/IncomingStorage/queries';
import { navigate, opens } from '@/Store/navigation';
import { type PurchaseStep, purchaseSteps } from '@/Utilities/purchaseSteps';
import {
  deleteRawClothsReceptionAllQcTasks,
  markRawClothsReceptionAsArrived,
  revertArrivedRawClothsReception,
} from '../changeQueries';
import { notArrived } from '../notArrived';
import type { fetchRawClothsReception } from '../queries';
import { useVoidPurchase } from './useVoidPurchase';

type Purchase = RawClothsReceptionFragment;

/** Where this step itself takes goods that nobody has passed on yet: with it they have come. */
function passedOnBy(purchase: Purchase | null) {
  // Undefined lets the caller fall back to its own account of the goods. One reception or one
  // shipment is enough for that, as the goods are then no longer untouched.
  if (!purchase?.autoReceiving || purchase.receptions.length || purchase.rawClothsShipments.length)
    return undefined;
  // The factory wins where both are set, and a purchase with neither leaves the name blank.
  const { autoReceivingFactory: factory, autoReceivingWarehouse: warehouse } = purchase;
  return `全部产品将自动流转到${(factory ?? warehouse)?.name ?? ''}`;
}

/** A purchase as the screen that opens it knows it. */
export type OpenedPurchase = {
  data: {
    id: string;
    /** The route of the list, see `fromPurchaseList`. */
    route?: string;
    variantCategory?: ProductVariantCategory | null;
  };
  variantCategory?: ProductVariantCategory | null;
  payeeId?: string;
};

type Around = {
  query: Data<[typeof fetchRawClothsReception]>['rawClothsReception'];
  opened: OpenedPurchase;
  routeKey: string;
};

/** What can be done about a purchase from where it stands: the rows of its menu, and whether goods may be passed on. */
export function usePurchaseSteps({ query, opened, routeKey }: Around) {
  const { data } = opened;
  const { permissionReceptionDetail: permissions, ...change } = useData(
    [
      permissionReceptionDetail,
      markRawClothsReceptionAsArrived,
      revertArrivedRawClothsReception,
      deleteRawClothsReceptionAllQcTasks,
    ],
    {},
  );
  const { step } = useActions({ routeKey });
  const { voids } = useVoidPurchase({ called: '采购单', query, routeKey });

  // The hooks have run above, so a caller may hold this back until the purchase has loaded.
  return (purchase: Purchase) => {
    const { id, status, creationAuditing, items } = purchase;
    const isWaiting = creationAuditing?.status === 'pending';
    // A pending approval blocks a step even where its `from` list names the status.
    const may = (step: PurchaseStep) =>
      (purchaseSteps[step].from as readonly string[]).includes(status) && !isWaiting;
    const isUnderWay = status === 'arrived' || status === 'purchased';

    const edit = opens('CreateRawClothReceptionPurchase', {
      data: purchase,
      receptionType: 'edit',
    });
    const reopen = step(change.revertArrivedRawClothsReception, {
      question: { title: '提示', message: '您确定要将产品采购单状态切换至待确认吗？' },
      input: { id },
    });
    const voidInspections = step(change.deleteRawClothsReceptionAllQcTasks, {
      question: {
        title: '作废采购单所属验布任务',
        message: '您确认要作废采购单所属验布任务？',
        confirm: '确认作废',
      },
      input: { id },
      success: '作废采购单所属验布任务成功',
    });
    const finish = step(change.markRawClothsReceptionAsArrived, {
      question: async () => {
        // Read when the question is asked, not when the menu was drawn, so receptions entered by
        // others in the meantime are counted.
        const { rawClothsReception: now } = await query.refetch();
        // `flat` below lets several sentences from `notArrived` take the place of the single one
        // from `passedOnBy`, each on its own line.
        const told = passedOnBy(now) ?? notArrived(now?.items);
        return { title: '确认', message: [told, '确认标记完成'].flat().join('\n') };
      },
      input: { id },
      success: '标记成功',
    });
    // Who doesn't pass goods on with the app has all that was bought.
    const isCounted = items.some((item) => item.receivedQuantity);
    // One received line makes received quantities count for all. If 50 and 20 were bought and 30
    // of the first came in, the lines carry 30 and the second's own received quantity, not 20.
    // With nothing received on either, they carry 50 and 20.
    const sendBack = opens('CreatePurchaseRefund', () => ({
      data: {
        ...purchase,
        items: items.map((item) => ({
          ...item,
          quantity: isCounted ? item.receivedQuantity : item.purchasedQuantity,
        })),
      },
      refundableType: 'RawClothsReception',
      itemRefundableType: 'RawClothsReceptionItem',
    }));
    const handInAgain = opens('CreateRawClothReceptionPurchase', {
      // Whoever has opened it by its id alone doesn't know what it buys.
      variantCategory: data.variantCategory ?? purchase.variantCategory,
      data: purchase,
      receptionType: 'reaudit',
      fromRouteKey: routeKey,
    });

    // The second place in each row is its condition. Deleting hangs on a permission alone, the
    // others on the status, and finishing also on the approval. For `rejected`, viewing, editing
    // and refunding are off while submitting again is on.
    const menu = openEntries([
      [
        '查看入仓单',
        status !== 'auditing' && status !== 'rejected',
        () =>
          navigate('RawClothsReceptionDetail', { data: { id }, variantCategory: purchase.variantCategory }),
      ],
      ['编辑采购单', status === 'purchased' || status === 'auditing', edit],
      ['重 新 确 认', status === 'arrived', reopen],
      ['标记完成', may('arrive'), finish],
      ['退货', status !== 'auditing' && status !== 'rejected', sendBack],
      ['创建杂费', isUnderWay, opens('CreatePayOthers', { rawClothsReception: purchase })],
      ['重新发起', status === 'rejected', handInAgain],
      ['作废验布任务', isUnderWay, voidInspections],
      ['删除采购单', isPermitted(permissions, 'destroy'), voids(purchase)],
    ]);
    // `mayPassOn` shares its condition with the finishing row, so the two can't disagree.
    return {
      menu,
      mayPassOn: may('arrive'),
      finish,
    };
  };
}
