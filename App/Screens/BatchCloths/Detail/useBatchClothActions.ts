/*
 * Works out what may be done with a roll in its present state, and returns it as one main action
 * for the page and a list of entries for the menu. The steps that change the roll are prepared
 * first, each with its question and success text; then the state (merged into another, holding
 * others, on a shipment, already gone) decides which are offered. Other entries open a screen with
 * params taken from the roll. As a hook it runs on each render, also before the roll has loaded.
 */
import { openRoll } from '@/Components/Rolls/BatchClothListItem';
import type { DetailAction } from '@/Components/Sheets/DetailActionSheet';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, opens, type Params } from '@/Store/navigation';
import type { Press } from '@/Store/press';
import { sends } from '@/Store/press';
import { heldAmong } from '@/Utilities/heldAmong';
import { typeToLabel } from '@/Utilities/labels';
import { getTextWithPrefix } from '@/Utilities/texts';
import {
  deleteBatchCloth,
  putBatchClothBackToStock,
  unpackBatchCloth,
  updateBatchCloth,
} from '../changeQueries';
import { usePutIntoStock } from '../usePutIntoStock';

type Options = {
  /** Nothing can be done before it is there. */
  cloth: FullBatchClothFragment | null | undefined;
  /** The company follows its production digitally: rolls and defects name who answers for them. */
  isDigital: boolean;
  /**
   * Names the page these actions belong to; voiding passes it on as the page to leave.
   */
  routeKey: string;
};

/**
 * `busy` reflects a step under way, and `busyTitle` is given where the button has a text of its
 * own for that time.
 */
export type MainAction = { title: string; busyTitle?: string; busy: boolean; onPress: Press };

/** All that can be done with a roll: the entries of its menu, and what its page offers first. */
export function useBatchClothActions({ cloth, isDigital, routeKey }: Options) {
  const change = useData(
    [deleteBatchCloth, putBatchClothBackToStock, unpackBatchCloth, updateBatchCloth],
    {},
  );
  const put = usePutIntoStock();
  // The defaults let the hooks below run while `cloth` is still missing: React needs them called
  // in the same order on every render, so there can be no early return.
  const { id = '', code = '', sample = false, stockPosition, package: pack } = cloth ?? {};
  // A roll that holds others, as opposed to `merged`, which is set on a roll that is held by
  // another. The two are tested separately throughout.
  const isParent = !!cloth?.children.length;
  /** The whole that a merged roll is a part of: only as such is its cloth sold, cut and held. */
  const merged = cloth?.parent;

  const record = `布匹 ${code}`;
  // Put before several of the questions below, so that the user learns of a hold before
  // confirming; it is empty while there is no roll.
  const held = cloth ? heldAmong([cloth]) : '';
  const around = { routeKey, record };
  const { step } = useActions(around);
  /** The button turns busy for its own step only. */
  const main = useActions(around);

  // `voids` is used in two places: as the main action of a plain roll, and as a menu entry for one
  // that holds others.
  const { voids, voiding } = useVoid({
    record,
    question: {
      title: '作废布匹',
      message: `${held}确定要作废布匹吗？`,
      confirm: '确定作废',
    },
    by: change.deleteBatchCloth,
    success: '删除布匹成功',
    leave: routeKey,
    blocked: { destroyingType: 'BatchCloth', key: routeKey },
  });

  // Receives the code of the position chosen in `move`. The second argument of `put` gives the
  // roll's id together with its code.
  const { submit: changePosition } = useSubmit({
    send: (stockPositionCode: string) =>
      put({ stocks: [{ batchClothId: id, stockPositionCode }] }, [{ id, code }]),
    success: '更改仓位成功',
    failure: '更改仓位失败',
    doubt: false,
  });

  // The shipment line the roll was picked for, with the type that tells the server which kind of
  // line the id belongs to. A finished cloth line is preferred to a raw cloth one; without either
  // the result is falsy, and that is what `mainAction` tests.
  const line = cloth?.shipmentItem
    ? { shipmentItemId: cloth.shipmentItem.id, shipmentItemType: 'ShipmentItem' }
    : cloth?.rawClothsShipmentItem && {
        shipmentItemId: cloth.rawClothsShipmentItem.id,
        shipmentItemType: 'RawClothsShipmentItem',
      };
  // `line` is asserted because this is only offered when there is one. The object is built on
  // every render all the same, and spreading an absent `line` merely adds nothing.
  const cancelPicking = main.step(change.putBatchClothBackToStock, {
    question: { title: '取消配货', message: '确定要取消配货吗？', cancel: '不', confirm: '确定' },
    input: { shipmentItems: [{ batchClothCode: code, ...line! }] },
    success: '取消配货成功',
    leaves: true,
  });
  const unpack = main.step(change.unpackBatchCloth, {
    question: { title: '确定', message: '您确定要拆包吗？' },
    input: { id },
    success: '拆包成功',
    leaves: true,
  });

  // What has left with a shipment is neither put back nor voided. Marked as gone by hand, it may still wait for its lorry.
  const { shipment } = cloth?.shipmentItem ?? cloth?.rawClothsShipmentItem ?? {};
  const hasLeft = shipment?.status === 'shipped' || shipment?.status === 'delivered';
  // The order of the cases is the rule. A part of a merged roll leads to the whole, whatever else
  // holds for it. A roll that has left offers nothing. One that is picked must be taken off its
  // shipment before it can be unpacked or voided: a parent with a line whose shipment is still
  // `picking` gets 取消配货, and 拆包 only once the line is gone.
  const mainAction: MainAction | undefined = merged
    ? { title: '查看新布匹', busy: false, onPress: () => openRoll(merged.code) }
    : hasLeft
      ? undefined
      : line
        ? { title: '取消配货', busyTitle: '取消中…', busy: main.acting, onPress: cancelPicking }
        : isParent
          ? { title: '拆包', busy: main.acting, onPress: unpack }
          : { title: '作废布匹', busyTitle: '作废中…', busy: voiding, onPress: voids(cloth ?? id) };

  // Uses `step` and not `main.step`, so the main button does not turn busy for an action started
  // in the menu. The same goes for `switchSample`.
  const markAsShipped = step(change.updateBatchCloth, {
    question: {
      title: '确定',
      message: `${held}当前布匹状态为 ${typeToLabel(cloth?.stockStatusLabel)}, 您确定要转为 已出仓 吗？`,
    },
    input: { id, stockStatus: 'shipped' },
    success: '转为已出仓布匹成功',
  });

  // The kind the roll would become, not the one it is; question, success text and menu label all
  // use it.
  const other = sample ? '大货布匹' : '样品布匹';
  const switchSample = step(change.updateBatchCloth, {
    question: { title: '确定', message: `${held}确定将该布匹转为${other}吗？` },
    input: { id, sample: !sample },
    success: `转为${other}成功`,
  });

  // Opens the picker of positions with the roll's present warehouse filled in. The choice comes
  // back through `selectPosition`, which starts the change.
  const move = () =>
    navigate('SelectStockPosition', {
      // A roll that lies nowhere yet can still be put somewhere.
      initialValue: stockPosition
        ? { warehouse: { label: stockPosition.warehouse.name, value: stockPosition.warehouse.id } }
        : undefined,
      selectPosition: ({ stock_position }) => changePosition(stock_position),
    });

  // Builds an entry that opens a screen; the params are given as a function, not as a ready
  // object.
  const opening = (action: Omit<DetailAction, 'onPress'>, route: string, params: () => Params) => ({
    ...action,
    onPress: opens(route, params),
  });

  // In the order of the menu; a condition that fails leaves a falsy value in its place. Cutting,
  // splitting, moving and switching the kind are withheld from a roll that holds others, and
  // selling, cutting and holding from one that is part of another. Voiding appears here for a
  // parent because its main action is 拆包. The report opens on the first child if there is one,
  // with `type` telling that it is a parent. Package details need a numeric package number, and 0
  // counts as one.
  const entries: (DetailAction | false | null | undefined)[] = [
    opening({ label: '编辑布匹', icon: 'edit' }, 'BatchClothsEdit', () => ({
      data: cloth,
      isMergePackBatchCloth: isParent,
      flag: isDigital,
    })),
    opening({ label: '质检报告', icon: 'chart' }, 'DefaultBatchClothReport', () => ({
      id: cloth?.children[0]?.id ?? id,
      type: isParent,
      batchCloth: cloth ?? {},
    })),
    !merged &&
      opening({ label: '可配货出仓单', icon: 'truck' }, 'OutStorages', () => ({
        variantCategories: ['finished', 'intermediary', 'raw'],
        defaultFilterText:
          (cloth?.productVariant.name ?? '') + getTextWithPrefix(cloth?.productVariant.variantCode),
        defaultFilterValue: { status: 'picking', productVariantId: cloth?.productVariant.id },
        defaultActiveIndex: 5,
        defaultActiveTab: 1,
      })),
    !merged && { label: '转为出仓状态', icon: 'logout', onPress: markAsShipped },
    !isParent &&
      !merged &&
      opening({ label: '剪样', icon: 'scissors' }, 'DivideClothDivide', () => ({
        sample: true,
        data: cloth,
      })),
    !isParent &&
      !merged &&
      opening({ label: '分匹', icon: 'split' }, 'DivideClothDivide', () => ({
        sample,
        data: cloth,
      })),
    !isParent && { label: '更改仓位', icon: 'warehouse', onPress: sends('putBatchClothIntoStock', move) },
    !isParent && { label: `转为${other}`, icon: 'swap', onPress: switchSample },
    opening({ label: '瑕疵管理', icon: 'alert' }, 'BatchClothDefects', () => ({
      id,
      flag: isDigital,
    })),
    !cloth?.hold && !merged && opening({ label: '预占', icon: 'lock' }, 'HoldBatchCloth', () => ({ id })),
    isParent && !merged && { label: '作废', icon: 'trash', onPress: voids(cloth ?? id) },
    pack &&
      typeof cloth?.packageNumber === 'number' &&
      opening({ label: '打包详情', icon: 'package' }, 'PackageDetail', () => ({
        id: pack.id,
        canEdit: true,
      })),
  ];

  // Drops the entries whose condition failed, so the menu receives real actions only.
  return { main: mainAction, entries: entries.filter((entry) => !!entry) };
}
