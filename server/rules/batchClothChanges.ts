import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { dyeVat, isShipped, isStored, rollOf } from './batchCloths.ts';
import { type Amount, rounded, sum, totalIn } from './quantities.ts';

/** Writes into the life of a roll; `about` is the record that the entry leads to. */
const note = (company: Company, roll: Row, text: string, about = roll) =>
  company.create('Activity', {
    key: 'batch_cloth.change',
    text,
    ownerId: company.viewer?.id,
    trackableId: roll.id,
    trackableType: 'BatchCloth',
    routableId: about.id,
    routableType: about.__typename,
  });

export const change = (company: Company, roll: Row, values: object, text: string, about?: Row) => {
  note(company, roll, text, about);
  return company.records.put({ ...company.need('BatchCloth', roll.id), ...values, updatedAt: company.now() });
};

export function withCode(company: Company, code: string) {
  const roll = rollOf(company, code);
  if (!roll) throw new Refusal(`找不到布匹 ${code}`);
  return roll;
}

export function position(company: Company, code: string) {
  const found = company.find('StockPosition', code);
  if (!found) throw new Refusal('找不到该仓位');
  return found;
}

export const free = (roll: Row) => {
  if (roll.allocStatus === 'picked') throw new Refusal(`布匹 ${roll.code} 已配货`);
  if (roll.allocStatus === 'holding') throw new Refusal(`布匹 ${roll.code} 已预占`);
  return roll;
};

const picks: Record<string, string> = {
  ShipmentItem: 'shipmentItemId',
  TransferShipmentItem: 'transferShipmentItemId',
  RawClothsShipmentItem: 'rawClothsShipmentItemId',
};

/** Nobody could take a roll any more that is held for something voided. */
const release = (document: Row, company: Company) => {
  for (const roll of company.all('BatchCloth')) {
    if (roll.hold?.holdId !== document.id) continue;
    change(company, roll, { hold: null, allocStatus: 'pickable' }, '取消预占', document);
  }
};

/** What a part of a roll takes along of its figures. */
const share = (roll: Row, value: number) => {
  const part = (figure?: number | null) =>
    figure ? rounded((figure * value) / roll.unifieldLabelValue) : (figure ?? null);
  return {
    unifieldLabelValue: rounded(value),
    unifieldActualValue: part(roll.unifieldActualValue),
    secondaryLabelValue: part(roll.secondaryLabelValue),
  };
};

/** A parent roll is a package of its own, which bears the number. */
function numbered(company: Company, { packageId }: Row, number: number | null | undefined) {
  if (number === undefined) return {};
  if (number === null) return { packageId: null };
  const pack = company.find('Package', packageId)
    ? company.update('Package', packageId, { number })
    : company.create('Package', { number, status: 'packed', packedAt: company.now() });
  return { packageId: pack.id };
}

/** A new roll like another one: the same cloth in the same place, but free, with a code and a life of its own. */
function another(company: Company, like: Row, values: object) {
  const own = company.create('BatchCloth', { productVariantId: like.productVariantId });
  const { id, code, createdAt, creatorId } = own;
  const free = {
    hold: null,
    packageId: null,
    beforeReturn: null,
    allocStatus: 'pickable',
    allocatedAt: null,
  };
  const lines = Object.fromEntries(Object.values(picks).map((key) => [key, null]));
  return company.records.put({
    ...like,
    ...free,
    ...lines,
    ...values,
    id,
    code,
    createdAt,
    creatorId,
  });
}

type NewRoll = Record<string, unknown> & {
  productVariantId: string;
  value: unknown;
  unit?: string;
  secondaryValue?: unknown;
  secondaryUnit?: string;
  dyeVat?: Record<string, unknown>;
  stockPositionId?: string | null;
};

/** A roll that is typed in instead of measured. With a place it lies in stock. */
export function addRoll(company: Company, { dyeVat: vat, ...input }: NewRoll) {
  const { productVariantId, value, unit, secondaryValue, secondaryUnit, stockPositionId, ...more } = input;
  const variant = company.need('ProductVariant', productVariantId);
  const place = stockPositionId && position(company, stockPositionId);
  if (!(Number(value) > 0)) throw new Refusal('布匹数量必须大于 0');
  const roll = company.create('BatchCloth', {
    sample: false,
    ...more,
    productVariantId,
    unifieldLabelValue: Number(value),
    unifieldActualValue: Number(value),
    unifieldLabelUnit: unit ?? variant.quantityUnit,
    ...(secondaryValue
      ? { secondaryLabelValue: Number(secondaryValue), secondaryLabelUnit: secondaryUnit }
      : {}),
    ...(place && { stockPositionId: place.id, stockStatus: 'in_stock' }),
  });
  note(company, roll, '创建了布匹');
  return vat ? company.records.put({ ...roll, dyeVat: dyeVat(company, roll, vat) }) : roll;
}

/** Gives what is left of the roll, then the new one. */
export function divide(
  company: Company,
  roll: Row,
  value: number,
  { sample, stockPositionId }: { sample?: boolean; stockPositionId?: string } = {},
): [Row, Row] {
  if (!(value > 0 && value < roll.unifieldLabelValue)) throw new Refusal('数量必须大于 0 且小于布匹数量');
  const cut = another(company, roll, {
    ...share(roll, value),
    unifieldDeductValue: 0,
    sample: sample ?? roll.sample,
    dividedFromId: roll.id,
    dividerId: company.viewer?.id,
    stockPositionId: stockPositionId ? position(company, stockPositionId).id : roll.stockPositionId,
  });
  const left = share(roll, roll.unifieldLabelValue - value);
  return [change(company, roll, left, sample ? '剪样' : '分匹', cut), cut];
}

/** As much of a roll as is wanted, in whatever unit: a part of it, or all. */
export function partOf(company: Company, roll: Row, wanted: Amount, sample?: boolean) {
  if (!isStored(free(roll))) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  const value = totalIn(roll.unifieldLabelUnit, [wanted]);
  return value === roll.unifieldLabelValue ? roll : divide(company, roll, value, { sample })[1];
}

/** Whether a roll is held for this line, or for the shipment or the order that the line belongs to. */
function isHeldFor({ hold: held }: Row, line: Row, company: Company) {
  if (!held) return false;
  const orderId =
    company.read(line, 'shipment')?.orderId ?? company.find('OrderItem', line.orderItemId)?.orderId;
  const isOfOrder = !!orderId && company.find('OrderItem', held.holdId)?.orderId === orderId;
  return isOfOrder || [line.id, line.shipmentId, orderId].includes(held.holdId);
}

/** A gun picks several a second. Each leaves an entry, so the next number is always a higher one. */
const nextTurn = (company: Company) => company.records.count('Activity');

/** By its own name, since "not found" beside the code of a roll would tell of the roll. */
function lineOf(company: Company, { shipmentItemType, shipmentItemId }: Row) {
  const line = company.find(shipmentItemType, shipmentItemId);
  if (!line) throw new Refusal('该单据已作废，不能配货');
  return line;
}

/** What the office has sent on, nobody in the warehouse changes any more. */
function documentOf(line: Row, company: Company): Row | undefined {
  const shipment = company.read(line, 'shipment');
  if (shipment && isShipped({ ...shipment, stockStatus: shipment.status })) {
    throw new Refusal('该单据已出仓，不能再配货');
  }
  if (shipment?.status === 'allocate_finished' || shipment?.status === 'ready_to_ship') {
    throw new Refusal('该单据已完成配货，请先退回');
  }
  return shipment;
}

/** For a line of a shipment, of a transfer or of a raw-cloth shipment. */
export function pick(company: Company, roll: Row, line: Row) {
  const shipment = documentOf(line, company);
  if (!isHeldFor(roll, line, company)) free(roll);
  if (!isStored(roll)) throw new Refusal(`布匹 ${roll.code} 不在仓库`);
  if (line.productVariantId !== roll.productVariantId) throw new Refusal(`布匹 ${roll.code} 的规格不符`);
  const values = {
    [picks[line.__typename]!]: line.id,
    allocStatus: 'picked',
    allocatedAt: company.now(),
    allocatedNumber: nextTurn(company),
    hold: null,
    beforeReturn: null,
  };
  return change(company, roll, values, '配货', shipment);
}

export function unpick(company: Company, roll: Row, line: Row) {
  const key = picks[line.__typename]!;
  if (roll[key] !== line.id) throw new Refusal('该布匹不在此出仓单');
  const shipment = documentOf(line, company);
  const values = { [key]: null, allocStatus: 'pickable', allocatedAt: null };
  return change(company, roll, values, '取消配货', shipment);
}

/** Rolls go where their document goes: they leave and arrive with it, and lie in stock again when it is taken back. */
export function follow(company: Company, rolls: readonly Row[], status: string, document: Row) {
  const stockStatus = status === 'shipped' || status === 'delivered' ? status : 'in_stock';
  for (const roll of rolls) {
    if (roll.stockStatus === stockStatus) continue;
    const text = company.shape.textOf('BatchClothStockStatus', stockStatus);
    const shippedAt = stockStatus === 'in_stock' ? null : (roll.shippedAt ?? company.now());
    change(company, roll, { stockStatus, shippedAt }, text, document);
  }
}

/** `about` is where the entry in the roll's life leads. */
export function hold(company: Company, roll: Row, { __typename: holdType, id: holdId }: Row, about: Row) {
  const held = { hold: { holdType, holdId }, allocStatus: 'holding', allocatedNumber: nextTurn(company) };
  return change(company, free(roll), held, '预占', about);
}

/** Voids a document whose rolls stay in stock, unless they are to go with it. */
export function voidWithRolls(
  company: Company,
  document: Row,
  rolls: readonly Row[],
  withBatchCloths = false,
) {
  company.void(document.__typename, document.id);
  // A parent roll takes its children along.
  for (const { id } of withBatchCloths ? rolls : []) {
    if (company.find('BatchCloth', id)) company.void('BatchCloth', id);
  }
}

export const batchClothChanges: Rules = {
  'BatchCloth^AllocedAt': ({ allocatedAt, allocatedNumber = 0 }) =>
    `${allocatedAt ?? ''} ${String(allocatedNumber).padStart(9, '0')}`,
  'keeps BatchCloth': ['shipmentItem', 'transferShipmentItem', 'rawClothsShipmentItem'],
  'parts BatchCloth': ['children'],
  'voided Order': release,
  'voided OrderItem': release,
  'voided Shipment': release,

  'Mutation.createBatchCloth': (input, company) => {
    const { actualValue, actualUnit, actualSecondaryValue, actualSecondaryUnit, ...more } = input;
    const batchCloth = addRoll(company, {
      ...more,
      // Tells only how the roll came to be made.
      shortcut: undefined,
      value: actualValue,
      unit: actualUnit,
      secondaryValue: actualSecondaryValue,
      secondaryUnit: actualSecondaryUnit,
    });
    return { batchCloth };
  },
  'Mutation.updateBatchCloth': ({ id, dyeVat: vat, packageNumber, ...input }, company) => {
    const roll = company.need('BatchCloth', id);
    const gone = input.stockStatus === 'shipped' && { stockPositionId: null };
    const next = company.update('BatchCloth', id, {
      ...input,
      ...gone,
      ...numbered(company, roll, packageNumber),
    });
    note(company, roll, '修改了布匹');
    return {
      batchCloth: vat ? company.records.put({ ...next, dyeVat: dyeVat(company, roll, vat) }) : next,
    };
  },
  'Mutation.deleteBatchCloth': ({ id }, company) => {
    const { delAuditingId } = company.need('BatchCloth', id);
    if (company.find('Auditing', delAuditingId)?.status === 'pending') {
      return { success: false, error: { code: 20800, message: '布匹作废正在等待审核' } };
    }
    company.void('BatchCloth', id);
  },
  'Mutation.batchDeleteBatchCloth2': ({ batchCloths }, company) => {
    for (const { batchClothCodes } of batchCloths) {
      for (const code of batchClothCodes) {
        const roll = withCode(company, code);
        // Among hundreds one has to be told which it is.
        if (company.blockers(roll).length > 0) throw new Refusal(`布匹 ${code} 已配货，不能作废`, 40003);
        company.void('BatchCloth', roll.id);
      }
    }
  },

  'Mutation.divideBatchCloth': ({ id, divide: value, ...how }, company) => ({
    batchCloths: divide(company, company.need('BatchCloth', id), Number(value), how),
  }),
  'Mutation.mergeBatchCloth': ({ id, ids }, company) => {
    const rolls: Row[] = ids.map((each: string) => free(company.need('BatchCloth', each)));
    for (const { parentId, code } of rolls) if (parentId) throw new Refusal(`布匹 ${code} 已合匹`);
    const parent = another(company, company.need('BatchCloth', id), {
      unifieldLabelValue: sum(rolls.map(({ unifieldLabelValue }) => unifieldLabelValue)),
      unifieldActualValue: sum(rolls.map((roll) => roll.unifieldActualValue ?? roll.unifieldLabelValue)),
      secondaryLabelValue: sum(rolls.map(({ secondaryLabelValue }) => secondaryLabelValue)) || null,
    });
    for (const roll of rolls) change(company, roll, { parentId: parent.id }, '合匹', parent);
    return { batchCloth: parent };
  },
  'Mutation.unpackBatchCloth': ({ id }, company) => {
    const parent = free(company.need('BatchCloth', id));
    const { stockPositionId, stockStatus } = parent;
    for (const roll of company.list(parent, 'children')) {
      change(company, roll, { parentId: null, stockPositionId, stockStatus }, '拆包');
    }
    company.void('BatchCloth', id);
  },

  'Mutation.holdBatchClothStock': ({ holdType, holdId, batchClothIds }, company) => {
    const document = company.need(holdType, holdId);
    for (const id of batchClothIds) {
      hold(company, company.need('BatchCloth', id), document, document);
    }
  },
  'Mutation.releaseBatchClothStock': ({ holdId, batchClothIds }, company) => {
    for (const id of batchClothIds) {
      const roll = company.need('BatchCloth', id);
      if (roll.hold?.holdId !== holdId) throw new Refusal(`布匹 ${roll.code} 没有被此单据预占`);
      change(company, roll, { hold: null, allocStatus: 'pickable' }, '取消预占');
    }
  },

  'Mutation.putBatchClothIntoStock': ({ stocks, setInStock }, company) => ({
    batchCloths: stocks.map(({ batchClothId, batchClothCode, stockPositionCode }: Row) => {
      const roll = batchClothCode
        ? withCode(company, batchClothCode)
        : company.need('BatchCloth', batchClothId);
      const { id: stockPositionId, stockFullName } = position(company, stockPositionCode);
      const arrives = setInStock || roll.stockStatus === 'pending';
      const values = { stockPositionId, ...(arrives && { stockStatus: 'in_stock' }) };
      return change(company, roll, values, `放入 ${stockFullName}`);
    }),
  }),
  'Mutation.putOrderBatchClothsIntoStock': ({ stockPositionCode, orderId, orderItemIds }, company) => {
    const { id: stockPositionId, stockFullName } = position(company, stockPositionCode);
    const lines: string[] | undefined = orderItemIds?.length ? orderItemIds : undefined;
    for (const roll of company.list(company.need('Order', orderId), 'batchCloths')) {
      if (isShipped(roll) || (lines && !lines.includes(roll.possibleOrderItemId))) continue;
      change(company, roll, { stockPositionId, stockStatus: 'in_stock' }, `放入 ${stockFullName}`);
    }
  },
  'Mutation.getBatchClothOutOfStock': ({ shipmentItems }, company) => ({
    batchCloths: shipmentItems.map((item: Row) =>
      pick(company, withCode(company, item.batchClothCode), lineOf(company, item)),
    ),
  }),
  'Mutation.putBatchClothBackToStock': ({ shipmentItems }, company) => {
    for (const item of shipmentItems) {
      unpick(company, withCode(company, item.batchClothCode), lineOf(company, item));
    }
  },

  'Mutation.packBatchCloths': ({ number, labelStyleIds, batchClothIds }, company) => {
    const last = Math.max(0, ...company.all('Package').map((pack) => pack.number ?? 0));
    const pack = company.create('Package', {
      number: number ?? last + 1,
      labelStyleIds: labelStyleIds ?? [],
      status: 'packed',
      packedAt: company.now(),
    });
    for (const id of batchClothIds) {
      const roll = free(company.need('BatchCloth', id));
      if (roll.packageId) throw new Refusal(`布匹 ${roll.code} 已打包`);
      change(company, roll, { packageId: pack.id }, '打包');
    }
    return { package: pack };
  },
  'Mutation.unpackBatchCloths': ({ id }, company) => {
    const pack = company.need('Package', id);
    for (const roll of company.list(pack, 'batchCloths')) change(company, roll, { packageId: null }, '拆包');
    company.update('Package', id, { status: 'unpacked' });
  },
  'Mutation.updatePackageNumber': ({ id, number }, company) => {
    company.update('Package', id, { number });
  },

  'Mutation.createDefect': ({ id, defect: { unitPoints, deductPoints, ...defect } }, company) => {
    const length = Math.max(1, Math.ceil((defect.finish ?? 0) - (defect.start ?? 0)));
    company.create('Defect', {
      ...defect,
      batchClothId: company.need('BatchCloth', id).id,
      deductPoints: deductPoints ?? (unitPoints ?? 0) * length,
    });
  },
};
