/*
 * Creates thirty shipments sold straight from stock, one a day going back from day 0. Each gets an
 * activity, an approval if it waits for one, and lines whose rolls are then marked as held or
 * picked. The line has to be stored before its rolls change, since a held roll points back to the
 * line's id. Customers with contacts and addresses, variants and rolls must exist already.
 */
import type { Company } from '../engine/company.ts';
import { openApproval } from '../rules/approvals.ts';
import { staffGranted } from '../rules/permits.ts';
import { freeRolls } from './batchCloths.ts';
import { add, day, dice, numbers } from './dice.ts';
import { warehouseNamed } from './warehouse.ts';

/** Goods sold from the yard. */
export function seedSpotOrders(company: Company) {
  const chance = dice(109);
  const customers = company.all('Customer');
  const variants = company
    .all('ProductVariant')
    .filter(
      ({ productId, sample, variantCategory }) => productId && !sample && variantCategory === 'finished',
    );
  const spot = numbers('XH');
  const states = ['picking', 'confirming', 'audit_pending', 'ready_to_ship', 'shipped', 'discard'];
  // These are the people asked when a shipment waits for approval.
  const approvers = staffGranted(company, 'Shipment', 'approve');
  // Something must be left to pick.
  const lying = variants.filter(({ id }) => freeRolls(company, id).length > 3);

  for (let index = 0; index < 30; index++) {
    const customer = chance.one(customers);
    // Both the contact and the address are needed, since their ids are read below without a check.
    const [contact] = company.records.leadingTo('Contact', 'contactableId', customer.id);
    const [address] = company.records.leadingTo('Address', 'addressableId', customer.id);
    // Four shipments share each status, so index 0 to 3 is `picking` and 16 to 19 `shipped`. The
    // cap at 5 makes all from 20 on `discard`.
    const status = states[Math.min(5, index >> 2)];
    // Goods leave the day after the shipment is created: index 16 is created on day -16 and
    // shipped on day -15.
    const shippedAt = status === 'shipped' ? day(1 - index, '16:30:00') : null;
    const shipment = add(company, 'SpotOrderShipment', {
      number: spot(-index),
      status,
      discardByReject: status === 'discard' && index % 2 === 0,
      dueAt: day(3 - index),
      shippedAt,
      sellerIds: customer.connectorIds,
      customerId: customer.id,
      contactId: contact.id,
      addressId: address.id,
      warehouseId: warehouseNamed(company, '成品仓').id,
      note: index % 3 === 0 ? '客户自提，请提前备好' : null,
      createdAt: day(-index, '09:05:00'),
    });
    const about = { trackableId: shipment.id, trackableType: 'SpotOrderShipment' };
    add(company, 'Activity', {
      key: 'spotOrderShipment.create',
      text: '创建了出仓单',
      ownerId: customer.connectorIds[0],
      ...about,
      routableId: shipment.id,
      routableType: 'SpotOrderShipment',
      createdAt: shipment.createdAt,
    });
    // The approval is opened for the stored shipment, and its id is then written back to link the
    // two.
    if (status === 'audit_pending') {
      const { id: shipAuditingId } = openApproval(company, shipment, approvers, '实际配货与需求不一致');
      company.records.put({ ...shipment, shipAuditingId });
    }

    for (const [at, variant] of chance.some(lying, chance.between(1, 3)).entries()) {
      const count = chance.between(2, 5);
      // Asked anew for each line, because earlier passes have changed rolls. There may be fewer
      // than `count` left, and the slice then takes what there is. Discarded shipments take none.
      const rolls = status === 'discard' ? [] : freeRolls(company, variant.id).slice(0, count);
      // What is still being picked was partly held before, and partly lies there yet.
      const held = at === 0 ? rolls.slice(0, 2) : [];
      // While picking, only odd places are done. With four rolls on the first line, 0 and 1 are
      // held, 1 and 3 are picked, and 2 is untouched. Only roll 3 then counts as allocated without
      // demand.
      const isPicked = (place: number) => status !== 'picking' || place % 2 === 1;
      // A roll is reckoned as 22 kg or 64 of another unit, so three rolls make 66 or 192. The
      // price treats cost as 65% of it: a cost of 13 gives 20.
      const line = add(company, 'SpotOrderShipmentItem', {
        spotOrderShipmentId: shipment.id,
        productVariantId: variant.id,
        quantity: count * (variant.quantityUnit === 'kg' ? 22 : 64),
        quantityUnit: variant.quantityUnit,
        expectedBatchCount: count,
        moreOrLess: 5,
        moreOrLessMark: 'all',
        price: Math.round((variant.skuCost / 0.65) * 10) / 10,
        currencyUnit: 'rmb',
        holdBatchClothsFromDemandOrderIds: held.map(({ id }) => id),
        allocatedWithoutDemandIds: rolls
          .filter((roll, place) => !held.includes(roll) && isPicked(place))
          .map(({ id }) => id),
      });
      // A picked roll is updated whether held or not, an unpicked one only if held. The rest keep
      // their stored state.
      for (const [place, roll] of rolls.entries()) {
        const hold = held.includes(roll) ? { holdType: line.__typename, holdId: line.id } : null;
        if (isPicked(place)) {
          const stockStatus = shippedAt ? 'shipped' : 'allocate_finished';
          // Places run from 0 to 4, so the minutes go from 10 to 14 and keep two digits.
          const allocatedAt = day(-index, `10:${10 + place}:00`);
          company.records.put({ ...roll, hold, allocStatus: 'picked', stockStatus, allocatedAt, shippedAt });
        } else if (hold) company.records.put({ ...roll, hold, allocStatus: 'holding' });
      }
    }
  }
}
