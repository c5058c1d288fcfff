/*
 * Creates sample requests and walks each one to the status it should have. Wishes come from two
 * sources, drawn customers and export orders in production, and are gathered in one list. A single
 * loop then creates the strike-off and runs the status actions in the order of `way`, acting as
 * the seller or the boss. Customers, variants, factories and orders must be there first.
 */
import type { StrikeOffStatus } from '../../App/Utilities/strikeOffSteps.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, boss, by, date, day, dice, offsetOf } from './dice.ts';
import { factoriesFor } from './factories.ts';
import { ordersInProduction } from './productions.ts';

/**
 * `offset` is the day of the request, 0 or earlier. `orderId` is set only when the sample belongs
 * to an order, and it also decides the note.
 */
type Wish = { customer: Row; variant: Row; status: StrikeOffStatus; offset: number; orderId?: string };

/**
 * The order counts: statuses are picked by index, and the last loop runs the steps from the second
 * entry up to the wanted one.
 */
const way: StrikeOffStatus[] = [
  'pending_approval',
  'pending_sampling',
  'sampling',
  'to_be_confirmed',
  'finished',
];

/** What customers want to see before they order, or before their goods are made. */
export function seedSamples(company: Company) {
  const chance = dice(113);
  const [dyed, printed] = ['色样', '花样'].map((name, index) =>
    add(company, 'StrikeOffType', { name, default: !index }),
  );
  const light = { name: 'light', label: '对色光源', type: 'input_field', hint: '例如 D65' };
  // Dyed samples gain a column for the light source. Its name, `light`, is the one used in
  // `optionalValues` below.
  company.records.put({ ...dyed!, optionalColumnIds: [add(company, 'OptionalColumn', light).id] });
  // Takes the first factory of each type, so there must be at least one for dyeing and one for
  // printing.
  const [dyer, printer] = ['dyeing', 'printing'].map((type) => factoriesFor(company, type)[0].id);
  const variants = company.all('ProductVariant').filter(({ productId }) => productId);
  // Four customers share each status: indexes 0 to 3 await approval, 4 to 7 await sampling, and
  // from 16 on all are finished. Requests lie two days apart.
  const wishes: Wish[] = chance.some(company.all('Customer'), 32).map((customer, index) => ({
    customer,
    variant: chance.one(variants),
    status: way[Math.min(4, index >> 2)]!,
    offset: -index * 2,
  }));
  // Goods for abroad are sampled once more before they are made.
  for (const { order, progress } of ordersInProduction(company)) {
    if (company.read(order, 'orderType.name') !== '外贸订单') continue;
    // Before half of the production is done, the sample is in one of the three middle statuses.
    // From 0.5 on it is finished.
    wishes.push({
      customer: company.need('Customer', order.customerId),
      variant: company.read(order, 'items.productVariant'),
      status: progress < 0.5 ? chance.one(way.slice(1, 4)) : 'finished',
      offset: Math.min(0, offsetOf(order.createdAt) + 2),
      orderId: order.id,
    });
  }
  for (const { customer, variant, status, offset, orderId } of wishes) {
    // A factory pattern marks the variant as printed. This one flag sets the type, factory, price,
    // unit and light source.
    const isPrinted = !!variant.factoryPatternId;
    const seller = company.need('Employee', customer.connectorIds[0]);
    const leader = boss(company);
    const { strikeOffs } = by(
      company,
      seller,
      day(offset, '11:20:00'),
    )('batchCreateStrikeOffs', {
      strikeOffTypeId: (isPrinted ? printed : dyed)!.id,
      customerId: customer.id,
      sellerIds: customer.connectorIds,
      producerIds: customer.connectorIds,
      dueAt: day(offset + 10),
      note: orderId ? '大货前确认' : '客户首次打样',
      items: [{ productVariantId: variant.id, quantity: 3, ...(isPrinted && { quantityUnit: 'meter' }) }],
      optionalValues: isPrinted ? [] : [{ name: 'light', value: 'D65' }],
    });
    const [{ id, number, creationAuditingId }] = strikeOffs;
    // The creating action is not given the order, so the link is written onto the stored row
    // afterwards.
    if (orderId) company.records.put({ ...company.need('StrikeOff', id), orderId });
    // Keyed by the status that each call leads to. They are functions, so nothing runs until the
    // loop below picks them.
    const steps = {
      pending_sampling: () =>
        creationAuditingId &&
        by(
          company,
          leader,
          day(offset, '15:00:00'),
        )('updateAuditingStatus2', {
          id: creationAuditingId,
          event: 'approve',
        }),
      sampling: () => {
        const sample = { factoryId: isPrinted ? printer : dyer, dueAt: day(offset + 8) };
        by(
          company,
          seller,
          day(offset, '16:00:00'),
        )('updateStrikeOffStatus', { id, action: 'sampling', sample });
      },
      to_be_confirmed: () => {
        // Sampling takes four days, but the sampling date is held at day 0 at the latest.
        const sampledAt = date(Math.min(0, offset + 4));
        const price = isPrinted ? 350 : 120;
        const made = { code: `${number}-A`, quantity: 3, price, producerIds: customer.connectorIds };
        const sample = { sampledAt, ...made };
        by(
          company,
          seller,
          day(offset + 4),
        )('updateStrikeOffStatus', { id, action: 'sampling_finish', sample });
      },
      finished: () => by(company, leader, day(offset + 5))('updateStrikeOffStatus', { id, action: 'finish' }),
    };
    // For `sampling`, at index 2, this runs `pending_sampling` and then `sampling`. For
    // `pending_approval` the slice is empty and the request stays as created.
    for (const step of way.slice(1, way.indexOf(status) + 1)) steps[step as keyof typeof steps]();
  }
}
