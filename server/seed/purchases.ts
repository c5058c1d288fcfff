import type { Company } from '../engine/company.ts';
import { openApproval } from '../rules/approvals.ts';
import { add, date, day, dice, numbers } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Raw cloth, dyestuffs and finished cloth that the company buys. */
export function seedPurchases(company: Company) {
  const chance = dice(89);
  const types = ['坯布采购', '成品采购', '辅料采购'].map((name) => add(company, 'PurchaseType', { name }).id);
  const [buyer, manager] = [
    company.all('Employee').find(({ position }) => position === 'merchandiser')!,
    company.all('Employee')[1],
  ];
  const suppliers = company.all('Supplier');
  const variants = company.all('ProductVariant');
  const kinds = ['raw', 'raw', 'raw', 'finished', 'material'].map((category) =>
    variants.filter(({ variantCategory }) => variantCategory === category),
  );
  const number = numbers('CG');

  for (let index = 0; index < 60; index++) {
    const kind = chance.one(kinds);
    const { variantCategory } = kind[0];
    const offset = -index * 2;
    const status = index < 4 ? 'auditing' : index < 16 ? 'purchased' : index === 20 ? 'rejected' : 'arrived';
    const arrived = status === 'arrived';
    const material = variantCategory === 'material';
    const warehouseId = warehouseNamed(company, variantCategory === 'finished' ? '成品仓' : '坯布仓').id;
    const purchase = add(company, 'RawClothsReception', {
      number: number(offset),
      status,
      variantCategory,
      operatorId: buyer.id,
      shipperType: 'Supplier',
      shipperId: (material ? suppliers.slice(4) : suppliers)[index % (material ? 2 : 4)].id,
      purchaseTypeId: types[variantCategory === 'raw' ? 0 : material ? 2 : 1],
      purchasedAt: date(offset),
      expectedArrivedAt: day(offset + 10),
      handledAt: arrived ? day(Math.min(0, offset + 9)) : null,
      buyerIds: [buyer.id],
      trackerIds: [buyer.id],
      taxRate: 13,
      currencyUnit: 'rmb',
      billingType: chance.chance(0.3) ? 'cash' : 'arrears',
      exchangeRate: 1,
      receptionType: 'to_warehouse',
      warehouseId,
      creatorId: buyer.id,
      createdAt: day(offset, '10:05:00'),
    });
    for (const variant of chance.some(kind, chance.between(1, 3))) {
      const purchasedBatchCount = chance.between(10, 60);
      const purchasedQuantity = purchasedBatchCount * (variant.quantityUnit === 'meter' ? 100 : 25);
      const price =
        company.find('RawCloth', variant.rawClothId)?.price.value ??
        company.find('Material', variant.materialId)?.price;
      add(company, 'RawClothsReceptionItem', {
        receptionId: purchase.id,
        productVariantId: variant.id,
        price: variantCategory === 'finished' ? variant.skuCost : price,
        rawNum: `P${date(offset).replaceAll('-', '').slice(2)}`,
        factoryNumber: `YS${chance.between(100, 999)}`,
        purchasedQuantity,
        purchasedBatchCount,
        quantityUnit: variant.quantityUnit,
        currencyUnit: 'rmb',
        ...(arrived && {
          receivedQuantity: purchasedQuantity,
          stockQuantity: purchasedQuantity,
          receivedAt: purchase.handledAt,
        }),
        createdAt: purchase.createdAt,
      });
    }
    if (status === 'auditing') {
      const approval = openApproval(company.as({ viewer: buyer }), purchase, [manager.id], '库存低于警戒线');
      company.records.put({ ...purchase, creationAuditingId: approval.id });
    }
  }
}

/** What goes back to a supplier because it wasn't as ordered. */
export function seedPurchaseRefunds(company: Company) {
  const chance = dice(97);
  const number = numbers('CT');
  const arrived = company.all('RawClothsReception').filter(({ status }) => status === 'arrived');
  for (const [index, purchase] of chance.some(arrived, 22).entries()) {
    const offset = -index * 4;
    const refund = add(company, 'PurchaseRefund', {
      number: number(offset),
      status: ['pending', 'picking', 'shipped'][Math.min(2, index >> 2)],
      refundType: chance.one(['return', 'return', 'exchange']),
      warehouseId: purchase.warehouseId,
      shipperType: purchase.shipperType,
      shipperId: purchase.shipperId,
      currencyUnit: 'rmb',
      creatorId: purchase.creatorId,
      createdAt: day(offset, '14:10:00'),
    });
    const [line] = company.list(purchase, 'items');
    const { productVariantId, quantityUnit, price, rawNum } = line;
    const quantity = quantityUnit === 'meter' ? 200 : 50;
    add(company, 'PurchaseRefundItem', {
      purchaseRefundId: refund.id,
      productVariantId,
      quantity,
      quantityUnit,
      price,
      rawNum,
    });
  }
}
