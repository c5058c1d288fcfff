import { type TransferStep, transferSteps } from '../../App/Utilities/shipmentFlow.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { tell } from './approvals.ts';
import { change, follow } from './batchClothChanges.ts';
import { isGranted } from './permits.ts';

const rollsOn = ({ id }: Row, company: Company) =>
  company.records.leadingTo('BatchCloth', 'transferShipmentItemId', id);

const mayDo = (step: TransferStep, company: Company) =>
  isGranted(company, 'Shipment', transferSteps[step].permit!);

const texts: Record<TransferStep, string> = {
  approve: '通过审核',
  refuse: '拒绝审核',
  ship: '确认发货',
  receive: '确认收货',
};

/** Goods that arrived can be picked there. */
function settle(company: Company, rolls: readonly Row[], transfer: Row) {
  const warehouse = company.read(transfer, 'toWarehouse');
  const place =
    warehouse && (company.read(warehouse, 'defaultPosition') ?? company.read(warehouse, 'firstPosition'));
  for (const roll of rolls) {
    const there = { stockStatus: 'in_stock', shippedAt: null, stockPositionId: place?.id ?? null };
    const free = { allocStatus: 'pickable', allocatedAt: null };
    change(company, roll, { ...there, ...free }, `调入 ${warehouse?.name ?? '仓库'}`, transfer);
  }
}

function move(company: Company, id: string, step: TransferStep) {
  const transfer = company.need('TransferShipment', id);
  const { from, to } = transferSteps[step];
  if (!from.includes(transfer.status)) {
    const status = company.shape.textOf('ShipmentStatus', transfer.status);
    throw new Refusal(`调仓单 ${transfer.number} 目前为“${status}”，不能进行此操作，请刷新后重试`);
  }
  const rolls = company.list(transfer, 'items').flatMap((line) => rollsOn(line, company));
  if (step === 'receive') settle(company, rolls, transfer);
  else follow(company, rolls, to, transfer);
  company.update('TransferShipment', id, { status: to });
  tell(company, transfer.noticerIds ?? [], transfer, `transferShipment.${step}`, texts[step]);
  return { success: true };
}

export const transfers: Rules = {
  'may updateTransferShipmentStatus': ({ action }, company) => mayDo(action as TransferStep, company),
  'may shipTransferShipment': (_, company) => mayDo('ship', company),
  'Mutation.updateTransferShipmentStatus': ({ id, action }, company) => move(company, id, action),
  'Mutation.shipTransferShipment': ({ id }, company) => move(company, id, 'ship'),

  'Mutation.batchCreateTransferShipmentItem': ({ id, items }, company) => {
    const { status } = company.need('TransferShipment', id);
    if (status !== 'pending' && status !== 'picking') throw new Refusal('该调仓单已发货，不能添加产品');
    for (const item of items) {
      const { quantityUnit } = company.need('ProductVariant', item.productVariantId);
      company.create('TransferShipmentItem', {
        quantityUnit,
        ...item,
        quantity: item.quantity ?? 0,
        shipmentId: id,
      });
    }
    return { success: true };
  },
  /** What was picked for a voided line lies free again. */
  'voided TransferShipmentItem': (line, company) => {
    const free = { transferShipmentItemId: null, allocStatus: 'pickable', allocatedAt: null };
    const transfer = company.read(line, 'shipment');
    for (const roll of rollsOn(line, company)) change(company, roll, free, '取消配货', transfer);
  },
};
