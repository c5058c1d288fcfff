import type {
  BatchClothOrder,
  MovedBatchClothFragment,
  PageInfoFragment,
  PickedBatchClothFragment,
  PickedForRawClothsShipmentItemQuery,
  QuantityUnit,
} from '@/Data/generated/graphql';
import type { QueryResult, QueryWrapper } from '@/Data/query';
import { surely } from '@/Data/surely';
import { useData } from '@/Data/withData';
import { getBatchClothOutOfStock, putBatchClothBackToStock } from '@/Screens/BatchCloths/changeQueries';
import {
  batchDivideAndPickingBatchCloth,
  fetchMovedRoll,
  fetchPickedForShipmentItem,
  fetchPickedForTransferShipmentItem,
  fetchPickedPackages,
  fetchRawClothsShipmentItemBatchCloths,
  pickPackage,
  unpickPackage,
} from './queries';
import type { ShipmentLine } from './shipmentLine';

/** A roll and the line on which it is, or is to be. */
export type Target = { id?: string; code: string; lineId: string };

export type MovedRoll = Pick<
  MovedBatchClothFragment,
  'id' | 'code' | 'unifieldLabelValue' | 'unifieldLabelUnitLabel'
> &
  Partial<MovedBatchClothFragment>;

/** A length to be cut off rolls for a line. */
export type Cut = { lineId: string; divide: number; quantityUnit?: QuantityUnit; sample?: boolean };

/** How the rolls of a kind of line are moved. Each change is made once, also when its answer gets lost. */
export type Moves = {
  /** The roll of a code, and the line of this kind that holds it. Only for documents whose lines are picked together. */
  find?: (code: string) => Promise<{ roll: MovedRoll; lineId?: string } | undefined>;
  /** `count`: how many rolls the line has now, where the server tells. */
  pick: (target: Target) => Promise<{ roll: MovedRoll; count?: number }>;
  putBack: (target: Target) => Promise<unknown>;
  /** Picks what it cuts off. */
  cut?: (rolls: readonly { id: string }[], cut: Cut) => Promise<unknown>;
  packages?: {
    pick: (ids: string[], shipmentId: string) => Promise<unknown>;
    putBack: (id: string, shipmentId: string) => Promise<unknown>;
  };
};

export type Picked<Line> = QueryResult<
  {
    line?: Line | null;
    /** For lines that can only be read with their document. */
    document?: { items: readonly Line[] } | null;
    /** Not every server tells them for each kind of line. */
    batchCloths: { nodes: readonly PickedBatchClothFragment[]; pageInfo: PageInfoFragment } | null;
  },
  { id: string; documentId?: string; page?: number | null; orderBy?: BatchClothOrder | null }
>;

export type PickingKind<Line> = {
  /** A line, and the page of its rolls that is asked for. */
  read: QueryWrapper<'picked', Picked<Line>>;
  useMoves: () => Moves;
  /** The figure that is spoken once a roll is picked. */
  spoken: 'unifieldLabelValue' | 'actualValue';
  /** The newest rolls stand first, and no change turns the page. */
  newestFirst?: boolean;
  /** What the user is told. */
  picked: string;
  putBack: string;
};

/** Under which name a roll knows the line that holds it. */
const fieldOf = {
  ShipmentItem: 'shipmentItem',
  TransferShipmentItem: 'transferShipmentItem',
  RawClothsShipmentItem: 'rawClothsShipmentItem',
} as const;

/** Rolls leave the stock for a line of a document, and return to it. */
export function useStockMoves(shipmentItemType: keyof typeof fieldOf): Moves {
  const data = useData([getBatchClothOutOfStock, putBatchClothBackToStock, fetchMovedRoll], {});
  const lineOf = (roll: MovedRoll) => roll[fieldOf[shipmentItemType]];
  const variables = ({ code, lineId }: Target) => ({
    input: { shipmentItems: [{ batchClothCode: code, shipmentItemId: lineId, shipmentItemType }] },
  });
  const rollOf = async (code: string) => (await data.movedRoll.ask({ code })).batchCloth;
  const onLine = async ({ code, lineId }: Target) => {
    const roll = await rollOf(code);
    return roll && lineOf(roll)?.id === lineId ? roll : undefined;
  };

  return {
    async find(code) {
      const roll = await rollOf(code);
      return roll ? { roll, lineId: lineOf(roll)?.id } : undefined;
    },
    async pick(target) {
      const answer = await surely(data.getBatchClothOutOfStock, variables(target), async () => {
        const roll = await onLine(target);
        return roll && { getBatchClothOutOfStock: { batchCloths: [roll] } };
      });
      const [roll] = answer.getBatchClothOutOfStock.batchCloths;
      if (!roll) throw new Error('服务器没有返回布匹，请先确认是否已经配货');
      return { roll, count: lineOf(roll)?.batchCount };
    },
    putBack: (target) =>
      surely(data.putBatchClothBackToStock, variables(target), async () => !(await onLine(target))),
  };
}

/** The moves of a shipment's rolls, of which a whole package can be picked at once. */
function useShipmentMoves(): Moves {
  const moves = useStockMoves('ShipmentItem');
  const data = useData(
    [pickPackage, unpickPackage, fetchPickedPackages, batchDivideAndPickingBatchCloth],
    {},
  );
  const arePicked = async (ids: string[], id: string) => {
    const { shipment } = await data.pickedPackages.ask({ id });
    return ids.every((each) => shipment?.packages.some((pack) => pack.id === each));
  };
  return {
    ...moves,
    cut(rolls, { lineId, ...cut }) {
      const input = { ...cut, shipmentItemId: lineId, ids: rolls.map(({ id }) => id) };
      return data.batchDivideAndPickingBatchCloth({ variables: { input } });
    },
    packages: {
      pick: (packageIds, shipmentId) =>
        surely(data.pickPackage, { input: { shipmentId, packageIds } }, () =>
          arePicked(packageIds, shipmentId),
        ),
      putBack: (id, shipmentId) =>
        surely(
          data.unpickPackage,
          { input: { shipmentId, packageId: id } },
          async () => !(await arePicked([id], shipmentId)),
        ),
    },
  };
}

const outOfStock = {
  spoken: 'unifieldLabelValue',
  picked: '出仓成功',
  putBack: '取消配货成功',
} as const;

/** The lines for which rolls are picked by scanning: what `usePicking` must know of each kind. */
export const shipmentLines: PickingKind<ShipmentLine> = {
  ...outOfStock,
  read: fetchPickedForShipmentItem,
  useMoves: useShipmentMoves,
};

export const transferLines: PickingKind<ShipmentLine> = {
  ...outOfStock,
  read: fetchPickedForTransferShipmentItem,
  useMoves: () => useStockMoves('TransferShipmentItem'),
};

type RawClothsLine = NonNullable<PickedForRawClothsShipmentItemQuery['document']>['items'][number];

export const rawClothsLines: PickingKind<RawClothsLine> = {
  ...outOfStock,
  spoken: 'actualValue',
  newestFirst: true,
  read: fetchRawClothsShipmentItemBatchCloths,
  useMoves: () => useStockMoves('RawClothsShipmentItem'),
};
