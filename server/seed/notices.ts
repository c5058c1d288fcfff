/*
 * Sends news about existing records to three employees and then moves it back in time. What `say`
 * tells is dated now, and the second half of `seedNotices` recognises it by that, taking the
 * activities of the last ten minutes. Activities that other seeding has just left with the present
 * time are moved along with it, so the records and their activities must be there first.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { tell } from '../rules/approvals.ts';
import { dice } from './dice.ts';

/**
 * `fits` narrows down the records that the text is true of; without it any record of the type will
 * do.
 */
type News = [type: string, key: string, text: (row: Row) => string, fits?: (row: Row) => unknown];

/** Whatever somebody would want to know at once, from all over the company. */
const news: News[] = [
  ['RawClothsReception', 'purchase.create', ({ number }) => `采购单 ${number} 已下单`],
  ['RawClothsShipment', 'rawClothsShipment.create', ({ number }) => `发厂单 ${number} 等待配货`],
  ['RawClothsStock', 'rawClothsStock.short', () => '工厂的坯布库存低于 500 米，请尽快补货'],
  ['Factory', 'factory.update', ({ name }) => `${name} 更新了联系地址`],
  [
    'QualityControlTask',
    'qualityControlTask.create',
    () => '安排了验布任务',
    ({ receptionId }) => receptionId,
  ],
  ['Production', 'production.start', () => '开始染色，预计三天后出缸'],
  ['Production', 'production.late', () => '定型机检修，交期推迟一天'],
  ['Reception', 'reception.arrived', ({ number }) => `入仓单 ${number} 已到仓`, isNow('arrived')],
  ['Reception', 'reception.delivering', ({ number }) => `入仓单 ${number} 在路上了`, isNow('delivering')],
  ['TransferShipment', 'transferShipment.ship', ({ number }) => `调仓单 ${number} 已发出`],
  ['Refund', 'refund.create', ({ number }) => `退货单 ${number} 等待收货`],
  ['BatchCloth', 'batchCloth.qc', ({ code }) => `布匹 ${code} 有色差，请确认能否发货`],
  ['Shipment', 'shipment.shipped', ({ number }) => `出仓单 ${number} 已发货`, isNow('shipped')],
  ['Shipment', 'shipment.create', ({ number }) => `出仓单 ${number} 等待配货`, isNow('picking')],
  ['Order', 'order.create_audit', () => '提交了新订单，请审核', (order) => order.creationAuditingId],
  ['ReceivableItem', 'receivableItem.create', ({ amount }) => `登记了一笔回款：${amount} 元`],
];

/**
 * Makes a test for the table above, which can call it already because function declarations are
 * hoisted.
 */
function isNow(status: string) {
  return (row: Row) => row.status === status;
}

/**
 * Tells the owner, the manager and a seller what has been going on. Comes last, and spreads what happened here over the last
 * weeks.
 */
export function seedNotices(company: Company) {
  const chance = dice(67);
  const staff = company.all('Employee').filter(({ leftAt }) => !leftAt);
  // The roles come from the order of the staff: the first three who haven't left receive the news,
  // and the others are drawn as senders, so nobody is told their own news.
  const [boss, manager, seller, ...others] = staff.map(({ id }) => id);
  const say = (row: Row, key: string, text: string) => {
    const viewer = company.need('Employee', chance.one(others));
    return tell(company.as({ viewer }), [boss, manager, seller], row, key, text);
  };

  for (const [type, key, text, fits = () => true] of news) {
    // The last two records that fit, or fewer if there aren't as many.
    for (const row of company.all(type).filter(fits).slice(-2)) say(row, key, text(row));
  }
  const twin = company.create('Customer', { name: '云裳服饰（重复）' });
  // Told while the customer still stands; the record is voided right after.
  say(twin, 'customer.delete', '重复建档，已作废');
  company.void('Customer', twin.id);
  const [sample] = company.all('Attachment');
  const asked = say(company.all('Order').at(-3)!, 'order.comment', '客户寄来了确认样，请按图片上的颜色对色');
  // Has to come before `latest` is read, because the rows found there are written back whole and
  // would otherwise lack the image.
  company.update('Activity', asked.id, { recipientImages: [sample.id] });

  const today = company.timeOf(Date.now() - 10 * 60_000);
  const latest = company.all('Activity').filter(({ createdAt }) => createdAt > today);
  for (const [place, activity] of latest.toReversed().entries()) {
    // Newest first, with gaps that grow: place 0 is 4 minutes old, place 1 is 23, place 10 is 374,
    // a good six hours, and place 24 is 1564, about 26 hours.
    const createdAt = company.timeOf(Date.now() - (4 + 17 * place + 2 * place ** 2) * 60_000);
    company.records.put({ ...activity, createdAt });
    for (const notification of company.records.leadingTo('Notification', 'activityId', activity.id)) {
      // Notifications keep the same time as their activity. The 25 newest activities stay unread.
      company.records.put({ ...notification, createdAt, read: place > 24 });
    }
  }
}
