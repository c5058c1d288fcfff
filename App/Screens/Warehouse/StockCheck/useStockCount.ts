import { untilAnswered } from '@/Data/connection/untilAnswered';
import { useData } from '@/Data/withData';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { hasLeft } from '@/Screens/BatchCloths/usePutAway';
import { dialog } from '@/Utilities/dialog';
import { typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { checkBatchCloth, findClothToCount, transferBatchCloth } from '../stockCheckQueries';

type Options = {
  stockCheckId: string;
  /** Where is counted. */
  positionId: string | undefined;
};

/** Nobody looks what has become of a change whose answer was lost: it does no harm when it is made twice. */
const find = async () => undefined;

/**
 * Counts the rolls of a position as their codes are read. A roll counts once, however often it is sent, so it is sent
 * until the server answers, and before the rolls that were read earlier have had theirs.
 */
export function useStockCount({ stockCheckId, positionId }: Options) {
  const change = useData([checkBatchCloth, transferBatchCloth, findClothToCount], {});

  const count = async (id: string) => {
    await untilAnswered(() => change.checkBatchCloth({ variables: { input: { id, stockCheckId } }, find }));
  };

  const codes = useCodes(
    {
      cloth: {
        async find(code) {
          const answer = await change.findCloth.ask({ code });
          if (!answer) throw new Error('布匹状态检索出错');
          const roll = answer.batchCloth;
          if (!roll) return undefined;
          const isHere = roll.stockPosition?.id === positionId;
          if (isHere) await count(roll.id);
          return { id: roll.id, isHere, left: hasLeft(roll) && typeToLabel(roll.stockStatusLabel) };
        },
        async take({ id, isHere, left }, { code }) {
          if (isHere) return Toast.success('盘仓成功');
          // A customer's return isn't taken back by a count: he would still pay for it.
          const state = left ? `，${left}` : '';
          const moves = await dialog.confirm({
            title: '请确认',
            // Several may have been read since.
            message: `该布匹账目中不在本仓，请确认是否调至本仓？\n编号：${code}${state}`,
          });
          if (moves) {
            const input = { id, toStockPositionId: positionId! };
            await untilAnswered(() => change.transferBatchCloth({ variables: { input }, find }));
          }
          await count(id);
          Toast.success(moves ? '调仓成功' : '盘仓成功');
        },
      },
    },
    // Phones send five requests to one server at a time.
    { ahead: 4 },
  );

  return { codes, count };
}
