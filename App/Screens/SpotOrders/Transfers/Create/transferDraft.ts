import type { CreateTransferShipmentInput } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import { type GoodsLine, goodsInput } from '@/Forms/goodsLine/goodsLines';
import { labelsIn, valuesIn } from '@/Forms/recordOptions';
import type { RootState } from '@/Store/store';
import { formatDate } from '@/Utilities/dates';

/** The base information of a transfer that is being made, as `orderValue` of `orderDraft` holds it. */
export type TransferValue = {
  fromWarehouseId?: Choice;
  toWarehouseId?: Choice;
  dueAt?: Date;
  noticeIds?: readonly Choice[];
  warehouseAttentions?: readonly Choice[];
  note?: string;
};

export const readTransfer = ({ orderDraft }: RootState) => (orderDraft.orderValue ?? {}) as TransferValue;
export const readLines = ({ orderDraft }: RootState) =>
  orderDraft.products as unknown as Readonly<Record<string, GoodsLine>>;

/** What is sent to make the transfer of a draft. */
export const transferInput = (
  transfer: TransferValue,
  lines: readonly GoodsLine[],
): CreateTransferShipmentInput => ({
  fromWarehouseId: transfer.fromWarehouseId!.value,
  toWarehouseId: transfer.toWarehouseId!.value,
  noticeIds: valuesIn(transfer.noticeIds),
  note: transfer.note,
  dueAt: formatDate(transfer.dueAt) || null,
  warehouseAttentions: labelsIn(transfer.warehouseAttentions),
  items: lines.map(goodsInput),
});
