/*
 * Binds the mutations and look-ups for transfer lines to handlers that the cards and the screen
 * can press. Look-ups share one `lookUp`: each asks first and then returns a function that opens
 * the next screen. Voiding and adding go through submit flows of their own. The transfer may be
 * absent while it loads, so most handlers reach into it with optional access.
 */
import type { TransferShipmentQuery } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { type GoodsValues, goodsInput, goodsLinesOf } from '@/Forms/goodsLine/goodsLines';
import { fetchFreeGoods, takenOfWarehouse } from '@/Forms/goodsLine/takenOfWarehouse';
import { useLookup } from '@/Forms/records/useLookup';
import { useVoid } from '@/Forms/records/useVoid';
import { voidingOfPicked } from '@/Forms/records/voidingOfPicked';
import { useSubmit } from '@/Forms/useSubmit';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Toast } from '@/Utilities/Toast';
import { fetchRecommandedShipmentItemBatchCloths } from '../BatchCloths/pickingQueries';
import { useRollMarks } from '../BatchCloths/useRollMarks';
import { useStockMoves } from '../Picking/pickingKinds';
import {
  batchCreateTransferShipmentItem,
  deleteTransferShipmentItem,
  fetchRecommendedRolls,
} from './transferQueries';

export type Transfer = NonNullable<TransferShipmentQuery['transferShipment']>;
export type TransferLine = Transfer['items'][number];

/** The form closes once its lines are there: after a refusal it still holds what was typed. */
type Entered = { values: GoodsValues; form: { goBack: () => void } };

/** What can be done with the lines of a transfer; the screen draws `colourMenu`. `read` asks for the transfer anew. */
export function useTransferLines(
  transfer: Transfer | null | undefined,
  read: () => Promise<{ transferShipment: Transfer | null }>,
) {
  const data = useData(
    [
      fetchRecommandedShipmentItemBatchCloths,
      fetchRecommendedRolls,
      batchCreateTransferShipmentItem,
      deleteTransferShipmentItem,
      fetchFreeGoods,
    ],
    {},
  );
  const lookUp = useLookup();
  const moves = useStockMoves('TransferShipmentItem');
  const { markRolls, colourMenu } = useRollMarks();

  // The lines are read anew for the question, since a colleague may have picked for one of them; a
  // transfer that is gone counts as having none.
  const { voids } = useVoid({
    question: voidingOfPicked(async () => (await read()).transferShipment?.items ?? []),
    by: data.deleteTransferShipmentItem,
    success: '作废单项成功',
    blocked: { destroyingType: 'TransferShipmentItem', lineOnly: true },
  });

  const { submit: add } = useSubmit({
    // Measured against the warehouse that the goods leave, not the one they go to.
    takes: ({ values }: Entered) =>
      takenOfWarehouse(goodsLinesOf(values), transfer?.fromWarehouse?.id, data.freeGoods.ask),
    send: async ({ values, form }: Entered) => {
      const answer = await data.batchCreateTransferShipmentItem({
        variables: { input: { id: transfer!.id, items: goodsLinesOf(values).map(goodsInput) } },
      });
      // The form travels with the answer so that `callback` can close the very form that was
      // submitted.
      return { ...answer, form };
    },
    marks: ({ values }) => goodsLinesOf(values).map((line) => line.id),
    success: '添加产品成功',
    busy: '添加中...',
    callback: ({ form }) => form.goBack(),
  });

  const actions = {
    voids,
    // Returns a handler and does not navigate itself, so a card may call this while drawing,
    // whereas `showPicked` goes there at once and has to be wrapped. The status is added because a
    // line does not carry that of its transfer.
    pick: (line: TransferLine) =>
      opens('TransferShipmentPickingStorage', {
        product: { ...line, status: transfer?.status },
      }),
    showPicked: (line: TransferLine) =>
      navigate('PickedBatchClothDetail', {
        transferShipmentItem: line,
        multiMode: true,
        onSubmitMultiMode: markRolls,
      }),
    recommend: ({ id }: TransferLine) =>
      lookUp(async () => {
        const { transferShipmentItem: line } = await data.recommendedRolls.ask({ id });
        // Without recommendations the screen opens with an empty list.
        const batchCloths = line?.recommendBatchCloths ?? [];
        // Handed back and not called here, so that `lookUp` can drop it when the user has gone on
        // meanwhile.
        return () => navigate('RecommendBatchCloth', { data: { batchCloths } });
      }),
    /** Offers what lies free for it in the warehouse that the goods leave. */
    choose: ({ id: lineId, productVariant }: TransferLine) =>
      lookUp(async () => {
        // Serves both the look-up and the screen opened after it, so that the list is narrowed the
        // same way as the check that found rolls.
        const filter = {
          productVariantId: productVariant.id,
          allocatingToTransferShipment: true,
          holding: false,
          warehouseId: transfer?.fromWarehouse?.id,
          stockStatus: 'in_stock',
        } as const;
        const { batchCloths } = await data.recommandedBatchCloths.ask(filter);
        // With nothing found, no function is returned and the user stays where they are, with a
        // message that names the warehouse.
        if (!batchCloths.nodes.length) {
          Toast.fail(`${transfer?.fromWarehouse?.name ?? '当前仓库'}无该产品规格布匹`);
          return;
        }
        return () =>
          navigate('PickedBatchClothDetail', {
            defaultFilterValue: { ...filter, shipmentItemId: null },
            noWarehouse: true,
            mode: 'outOfStock',
            // The message of success waits for the move; if that is rejected, it does not appear.
            async onItemPress({ code }: { code: string }) {
              await moves.pick({ code, lineId });
              Toast.short('出仓成功');
            },
          });
      }),
  };

  const addProducts = sends('batchCreateTransferShipmentItem', () =>
    navigate('CreateTransferShipmentProduct', {
      warehouseId: transfer?.fromWarehouse?.id,
      samples: 'goods',
      // Packs the two arguments of the product screen into the single one that `add` takes.
      onSubmit: (values: Entered['values'], form: Entered['form']) => add({ values, form }),
    }),
  );

  return { actions, addProducts, colourMenu };
}

export type TransferLineActions = ReturnType<typeof useTransferLines>['actions'];
