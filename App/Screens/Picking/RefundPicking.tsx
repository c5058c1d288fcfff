/*
 * Gathers the rolls that a customer returns for one refund line and puts them into stock together.
 * useCollected looks up each code and refuses what doesn't belong; GatheredRolls shows the others
 * and gets from here what they take of the line and how they are sent. Rolls made by hand go
 * through a change of their own. The refund is fetched anew to work out what is left and to see
 * whether a change has arrived.
 */
import type { RefundItemFragment } from '@/Data/generated/graphql';
import { tellFailure } from '@/Data/refusals';
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { roughly } from '@/Forms/takes';
import { useCollected } from '@/Scanning/Codes/useCollected';
import {
  allocReturnToStock,
  batchCancelReturnFromRefund,
  returnBatchClothToStock,
} from '@/Screens/Refunds/queries';
import { paramsOf } from '@/Store/navigation';
import { less } from '@/Utilities/amounts';
import { amountOfRoll, type Roll } from '@/Utilities/rollQuantities';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { showWork } from '@/Utilities/working';
import { GatheredRolls, type MakeRoll } from './GatheredRolls';
import { fetchRefundedLines, fetchRollToReturn } from './queries';
import { mismatch } from './returnedGoods';

export type LineToTakeBack = {
  /** The line, as the refund's own page has it. */
  product: RefundItemFragment;
  /**
   * Finds the line among the refund's items and goes into each change as refundItemId.
   */
  id: string;
  refundId: string;
  refundType?: string;
};

const none: readonly never[] = [];

/** Takes the rolls of one line back that a customer returns: they are scanned first, and go into stock together. */
export const RefundPicking = withData(
  [
    fetchRefundedLines,
    fetchRollToReturn,
    returnBatchClothToStock,
    allocReturnToStock,
    batchCancelReturnFromRefund,
  ],
  function RefundPicking({ refundedLines: query, rollToReturn, route, ...change }) {
    const { product, id } = paramsOf<'RefundPicking'>(route);
    // Takes the data as an argument, so that what is rendered and what a refetch brings are
    // searched alike. Gives undefined if the refund or the line isn't there.
    const lineIn = ({ refund }: Pick<typeof query, 'refund'>) => refund?.items.find((item) => item.id === id);
    // The route's copy serves until the query has the line.
    const line = lineIn(query) ?? product;
    const given = line.batchCloths ?? none;
    const { product: cloth } = line.productVariant;
    const customerId = query.refund?.customer?.id;

    const gathered = useCollected({
      find: async (code) => (await rollToReturn.ask({ code })).batchCloth,
      // The first reason is the one told. mismatch has to give null or undefined for the later
      // tests to run, as ?? would stop at false. Another customer is an objection only if both
      // customers are known, so a roll without a shipment item passes that test.
      refuse({ productVariant, stockStatus, shipmentItem }) {
        const soldTo = shipmentItem?.shipment?.customer?.id;
        return (
          mismatch(line.productVariant, productVariant) ??
          (stockStatus === 'in_stock'
            ? '该布匹已在仓库'
            : customerId && soldTo && soldTo !== customerId && '该布匹售予其他客户')
        );
      },
      given,
    });
    /** Which of them are on the line by now. */
    const arrived = async () => new Set(lineIn(await query.refetch())?.batchCloths.map(({ code }) => code));

    // Here the change has arrived when the code is no longer on the line, hence the negation. The
    // catch stands before end, so that the busy sign also goes away after a failure.
    const takeOff = useNewest(async (code: string) => {
      const end = showWork('处理中...');
      const input = { batchCloths: [{ refundItemId: id, batchClothCodes: [code] }] };
      await surely(change.batchCancelReturnFromRefund, { input }, async () => !(await arrived()).has(code))
        .then(() => Toast.success('取消配货成功'))
        .catch(tellFailure);
      end();
    });
    // Where the form gives no unit, the quantity is taken in the line's own.
    const takeNew: MakeRoll = (create, { actualValue: quantity, actualUnit = line.quantityUnit }) =>
      create(async (find) => {
        const input = { refundItemId: id, batchClothsInfo: [{ quantity, quantityUnit: actualUnit }] };
        // find is passed on only if create brings one. A roll found that way is wrapped like the
        // server's answer, so the return below reads the first roll in either case; if none is
        // found, the empty result is passed on as it is.
        const answer = await change.allocReturnToStock({
          variables: { input },
          ...(find && {
            find: async () => {
              const found = await find();
              return found && { allocReturnToStock: { batchCloths: [found] } };
            },
          }),
        });
        return answer.allocReturnToStock.batchCloths[0];
      });

    return (
      <GatheredRolls
        line={line}
        verb="退货"
        given={given}
        gathered={gathered}
        cloth={cloth}
        takes={async (rolls) => {
          // The customer is credited for all that comes, but only so much was approved.
          const now = lineIn(await query.refetch()) ?? line;
          const { quantity: value, quantityUnitLabel: unit, batchCloths } = now;
          // "Two rolls come back": how much that is, they tell themselves.
          if (!value) return [];
          // Measures the rolls on the line and the new ones in the same freshly fetched unit, so
          // that the two can be set against each other.
          const amounts = (all: readonly Roll[]) => all.map((roll) => amountOfRoll(unit, roll, cloth));
          // Begins with the approved quantity, followed by what has already come in, put through
          // less.
          const left = [{ value, unit }, ...less(amounts(batchCloths))];
          // What a colleague has entered meanwhile is refused, and takes nothing.
          const own = rolls.filter((roll) => !batchCloths.some(({ code }) => code === roll.code));
          return [{ id, name: '待退数量', left, by: amounts(own), unit, more: roughly(value) }];
        }}
        send={(rolls) => {
          const items = rolls.map(({ code }) => ({ batchClothCode: code }));
          // Arrived means that all the rolls are on the line: one missing out of three makes it
          // false.
          return surely(change.returnBatchClothToStock, { input: { refundItemId: id, items } }, async () => {
            const there = await arrived();
            return rolls.every(({ code }) => there.has(code));
          });
        }}
        sent="退货成功！"
        routeKey={route.key}
        onTakeBack={takeOff}
        byLength={{ title: '手动退货', make: takeNew }}
      />
    );
  },
);
