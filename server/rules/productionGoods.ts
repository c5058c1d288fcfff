/*
 * Makes receptions and shipments of what production plans have left to bring, and books the cloth
 * that goes into them. Both kinds of document start from `open`, which turns plans and their cards
 * into lines. Cloth put in is a `RawClothsUsage`, made up of rolls or of a plain quantity.
 * Changing or deleting one first gives back what it had booked, so the order of the calls matters.
 */
import { isOwnMake } from '../../App/Utilities/productionSteps.ts';
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { bookUsage, takeBackUsage } from './factoryStockChanges.ts';
import { newShipments } from './newShipments.ts';
import { balance, rounded, totalIn } from './quantities.ts';
import { createReception } from './receptionChanges.ts';
import { callOff, sendAway } from './rollMoves.ts';

// What goes into production plans, and what they bring.

/** What plans and their cards may still bring, as lines of a document; never the same goods twice. */
function open(company: Company, ids: readonly string[], way: string) {
  return ids.flatMap((id) => {
    const whole = company.need('Production', id);
    // A plan and its cards are asked one by one for what remains: a plan with 100 left and cards
    // with 0 and 30 gives two lines, of 100 and 30.
    const lines = [whole, ...company.list(whole, 'subordinates')].flatMap((plan) => {
      const [quantity, batchCount] = ['remainQuantity', 'remainBatchCount'].map((name) =>
        company.read(plan, name),
      );
      return quantity > 0 ? { plan, item: { productionId: plan.id, quantity, batchCount } } : [];
    });
    // Checked for each plan, so one with nothing left stops the whole request even if the others
    // have goods.
    if (!lines.length) throw new Refusal(`生产计划 ${whole.sn} 没有可${way}的数量`);
    return lines;
  });
}

/** The unit of what was put in: that of its stock. */
export const usedUnit = (usage: Row, company: Company) =>
  company.read(usage, 'rawClothsStock.quantityUnit') ??
  company.read(usage, 'warehouseStock.quantityUnit') ??
  company.read(usage, 'productVariant.quantityUnit');

export const productionGoods: Rules = {
  /** A delivery for each order and factory: what the company made itself is there at once. */
  'Mutation.batchCreateReceptions': ({ productionIds }, company) => {
    const warehouses = company.all('Warehouse');
    // The default warehouse, or else the first. With no warehouse at all, the receptions get none.
    const warehouse = warehouses.find((each) => each.default) ?? warehouses[0];
    // The key holds all that a delivery takes from its first line, so that line can speak for the
    // group. Plans without an order have an empty first part and share a delivery for each
    // factory.
    const deliveries = Map.groupBy(open(company, productionIds, '入仓'), ({ plan }) =>
      [company.read(plan, 'order')?.id, plan.factoryId, isOwnMake(plan)].join(),
    );
    return {
      receptions: [...deliveries.values()].map((own) =>
        createReception(
          {
            warehouseId: warehouse?.id,
            factoryId: own[0]!.plan.factoryId,
            orderId: company.read(own[0]!.plan, 'order')?.id,
            arrivedAt: isOwnMake(own[0]!.plan) ? company.now() : undefined,
            items: own.map(({ item }) => item),
          },
          company,
        ),
      ),
    };
  },
  'Mutation.batchCreateShipments': ({ productionIds }, company) => {
    const lines = open(company, productionIds, '出仓');
    // Looked for before anything is built: a single plan without an order keeps the whole lot from
    // being shipped.
    const orphan = lines.find(({ plan }) => !company.read(plan, 'order'));
    if (orphan) throw new Refusal(`生产计划 ${orphan.plan.sn} 没有订单，不能出仓`);
    const items = lines.map(({ plan, item: { quantity, batchCount, productionId } }) => ({
      productionId,
      productVariantId: plan.productVariantId,
      quantity,
      expectedBatchCount: batchCount,
    }));
    return newShipments['Mutation.batchCreateShipments2']!({ items }, company, {});
  },

  'Production.batchCloths': (plan, company) =>
    [plan, ...company.records.leadingTo('RawClothsUsage', 'productionId', plan.id)]
      .flatMap(({ batchClothIds = [] }): string[] => batchClothIds)
      .flatMap((id) => company.find('BatchCloth', id) ?? []),
  /** The rolls leave the warehouse for good, each once. */
  'Mutation.createRawClothsUsage': ({ productionId, batchClothIds }, company) => {
    const plan = company.need('Production', productionId);
    if (!batchClothIds.length) throw new Refusal('尚未录入布匹');
    // All rolls are looked up before the first usage is created.
    const rolls: Row[] = batchClothIds.map((id: string) => company.need('BatchCloth', id));
    // Quantities are counted in the unit of the variant, so each variant gets a usage of its own:
    // two rolls of one and one of another make two usages, with batch counts 2 and 1.
    for (const [productVariantId, own] of Map.groupBy(rolls, (roll) => roll.productVariantId as string)) {
      const unit = company.need('ProductVariant', productVariantId).quantityUnit;
      const usage = company.create('RawClothsUsage', {
        productionId: plan.id,
        productVariantId,
        quantity: totalIn(unit, own.map(balance)),
        batchCount: own.length,
      });
      for (const roll of own) sendAway(company, usage, roll, plan);
    }
  },
  'Mutation.deleteRawClothsUsage': ({ id }, company) => {
    const usage = company.need('RawClothsUsage', id);
    // The codes are read while the usage still lists its rolls. The usage itself is voided last,
    // as both calls in between work from it.
    const codes = company.list(usage, 'batchCloths').map(({ code }) => code);
    callOff(company, usage, codes, company.need('Production', usage.productionId));
    takeBackUsage(company, usage);
    company.void('RawClothsUsage', id);
  },
  'Mutation.updateRawClothsUsage': ({ id, quantity }, company) => {
    const usage = company.need('RawClothsUsage', id);
    // Written as a negation so that a missing quantity or NaN is refused along with 0 and negative
    // ones.
    if (!(quantity > 0)) throw new Refusal('请填写投坯数量');
    // Here the quantity is the sum of the rolls' balances, and a typed one would no longer agree
    // with them.
    if (usage.batchClothIds?.length) throw new Refusal('该投坯记录由布匹组成，不能修改数量');
    // Must come before the update, while the row still has the old quantity. Going from 100 to 80
    // takes back the usage of 100, then books one of 80.
    takeBackUsage(company, usage);
    bookUsage(company, company.update('RawClothsUsage', id, { quantity: rounded(quantity) }));
  },
};
