/*
 * Gives a screen the actions for its shipment lines and the dialogs that go with them. An action
 * takes a line and returns a handler that navigates, asks and sends a change, or puts the line
 * into the open state, from which the alias or stock dialog is drawn. Those handlers only set
 * state, so a screen that uses the actions has to render the dialogs as well. Questions about
 * picked goods are put with lines fetched anew, not with those on screen.
 */
import { useRef, useState } from 'react';
import { TextDialog } from '@/Components/Inputs/TextDialog';
import type { ShipmentItemFragment } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { ShippedStockModal } from '@/Forms/records/ShippedStockModal';
import { useActions } from '@/Forms/records/useActions';
import { useVoid } from '@/Forms/records/useVoid';
import { voidingOfPicked } from '@/Forms/records/voidingOfPicked';
import { useSubmit } from '@/Forms/useSubmit';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { useNewest } from '@/Utilities/useNewest';
import { useRollMarks } from '../../BatchCloths/useRollMarks';
import { fetchProductVariantStock } from '../../Products/variantQueries';
import { deleteShipmentItem, updateShipmentItem, updateShipmentItemStatus } from '../changeQueries';
import { finishLineQuestion } from './lineWarnings';

/** A line; where several shipments are shown together, with the one that it belongs to. */
export type ShipmentLine = ShipmentItemFragment & { shipment: { number?: string } };

type Options = {
  routeKey: string;
  /** Asks the server for them anew. */
  linesNow: () => Promise<readonly ShipmentItemFragment[]>;
  shipmentId?: string;
  stockTitle?: string;
};

/**
 * One value holds both the kind and the line, so the alias and the stock dialog can't be open
 * together, and neither is open without a line.
 */
type Open = { kind: 'alias' | 'stock'; line: ShipmentLine };

/** What can be done with the lines of shipments, and the dialogs for it, which the screen draws once for all lines. */
export function useShipmentLines({ routeKey, linesNow, shipmentId, stockTitle }: Options) {
  const data = useData(
    [fetchProductVariantStock, updateShipmentItem, updateShipmentItemStatus, deleteShipmentItem],
    {},
  );
  const [open, setOpen] = useState<Open>();
  const close = () => setOpen(undefined);
  const { markRolls, colourMenu } = useRollMarks();
  const shown = useNewest(() => shipmentId);
  const { step } = useActions({ routeKey, shown });

  // A ref and not state: the press that sets it starts the voiding at once, without waiting for a
  // render.
  const voided = useRef<ShipmentLine>(undefined);
  const { voids } = useVoid({
    shown,
    question: voidingOfPicked(linesNow),
    by: data.deleteShipmentItem,
    success: '作废单项成功',
    blocked: {
      destroyingType: 'Shipment',
      lineOnly: true,
      // Its own blockers are listed with those of the whole shipment.
      get id() {
        // A getter, because this object is built during render, before a line is pressed. Read
        // later, it gives the shipment of the pressed line, and falls back to shipmentId if the
        // line carries none.
        return voided.current?.shipment?.id ?? shipmentId;
      },
    },
  });

  // The status of the line picks between doing and looking: while it is picking, rolls and stock
  // can be entered, and in any other status the same action opens what was recorded.
  const actions = {
    /** Picks rolls for a line, or shows those that were picked. */
    toBatchClothOut: (product: ShipmentLine) =>
      product.status === 'picking'
        ? opens('PickingStorage', { product })
        : opens('PickedBatchClothDetail', { product, multiMode: true, onSubmitMultiMode: markRolls }),
    pickUpDone: (line: ShipmentLine) =>
      step(data.updateShipmentItemStatus, {
        question: async () => {
          // The line on screen may be out of date, so the question is worded from the fresh one.
          // If the server no longer lists it, the line that was pressed is used.
          const now = (await linesNow()).find(({ id }) => id === line.id) ?? line;
          return { title: '确认操作', message: await finishLineQuestion(now, data.productVariant.ask) };
        },
        input: { id: line.id, action: 'allocate_finish' },
        success: '配货成功',
      }),
    DeleteShipmentItem: (line: ShipmentLine) =>
      sends('deleteShipmentItem', () => {
        // Has to come before voids runs, or the id of the blockers would be that of a line pressed
        // earlier.
        voided.current = line;
        return voids(line.id)();
      }),
    clickAliasName: (line: ShipmentLine) =>
      sends('updateShipmentItem', () => setOpen({ kind: 'alias', line })),
    /** Books goods that are kept without rolls, or shows what was booked. */
    onWarehouseQuantity: (line: ShipmentLine) =>
      line.status === 'picking'
        ? sends('updateShipmentItemStock', () => setOpen({ kind: 'stock', line }))
        : opens('WarehouseStockHistories', { data: line.warehouseStockHistories }),
  };

  // The text arrives trimmed, and an emptied field is sent as an empty alias. The dialog closes
  // through leave, not on the press itself.
  const { submit: saveAlias } = useSubmit({
    send: (input: { id: string; aliasName: string }) => data.updateShipmentItem({ variables: { input } }),
    success: '更新出仓单项款号成功',
    busy: '提交中...',
    doubt: false,
    leave: close,
  });

  const dialogs = (
    <>
      {open?.kind === 'alias' && (
        <TextDialog
          title="编辑款号"
          placeholder="请输入款号"
          keyboard="default"
          initialText={open.line.aliasName}
          onSave={(text) => saveAlias({ id: open.line.id, aliasName: text.trim() })}
          onClose={close}
        />
      )}
      {open?.kind === 'stock' && <ShippedStockModal title={stockTitle} line={open.line} onClose={close} />}
      {colourMenu}
    </>
  );
  return { actions, dialogs };
}

export type ShipmentLineActions = ReturnType<typeof useShipmentLines>['actions'];
