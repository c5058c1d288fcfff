/*
 * Adds the human side to orders that are not completed: answers to the optional columns of their
 * type, activity entries, a price and quantity change on the first line, and attention marks and
 * tags. The related rows are added first, and their ids are then written onto the order in a
 * closing put. Order types, tags, staff and orders are read from the company, so they have to
 * exist before this runs. The production seeding borrows raised to record quantity changes in the
 * same shape.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, dice } from './dice.ts';

/**
 * Keyed by column name. A column without a key here, such as ship_date, gets no answer, and the
 * boolean is kept as text like the others.
 */
const answers: Record<string, string[]> = {
  packing: ['卷装', '匹装', '折叠'],
  test_report: ['true', 'false'],
  port: ['Hamburg', 'Rotterdam', 'Los Angeles'],
};
const remarks = [
  '客户催货，请优先安排染色',
  '色样已确认，按 B 样生产',
  '克重偏轻，已通知工厂调整定型',
  '客户要求分两批发货',
];

/** More of it is wanted than at first. */
export const raised = ({ quantity, quantityUnit }: Row, { createdAt }: Row) => ({
  dataChangeAttributes: [
    {
      column: '下单数量',
      previousValue: String(Math.round(quantity * 0.8)),
      currentValue: String(quantity),
      createdAt,
    },
    { column: '数量单位', previousValue: quantityUnit, currentValue: quantityUnit, createdAt },
  ],
});

/** What people have filled in, said and renegotiated about the orders under way. */
export function seedOrderNotes(company: Company) {
  const chance = dice(61);
  const staff = company.all('Employee').filter(({ leftAt }) => !leftAt);
  const tagsOf = (type: string) =>
    company
      .all('Tag')
      .filter(({ tagType }) => tagType === type)
      .map(({ id }) => id);
  const [hints, cautions, marks] = ['factory_attention', 'warehouse_attention', 'order'].map(tagsOf);

  const note = (order: Row, key: string, text: string, ownerId: string, createdAt: string) =>
    add(company, 'Activity', {
      key,
      text,
      ownerId,
      trackableId: order.id,
      trackableType: 'Order',
      routableId: order.id,
      routableType: 'Order',
      createdAt,
    });

  for (const order of company.all('Order').filter(({ completedAt }) => !completedAt)) {
    const filled = company
      .list(order, 'orderType.optionalColumns')
      .filter(({ name }) => answers[name])
      .map(
        ({ id, name }) =>
          add(company, 'OptionalInput', { columnId: id, value: chance.one(answers[name]) }).id,
      );
    note(order, 'order.create', '创建了订单', order.creatorId, order.createdAt);
    if (chance.chance(0.4)) {
      note(order, 'order.comment', chance.one(remarks), chance.one(staff).id, order.createdAt);
    }

    const [line] = company.list(order, 'items');
    // About one order in five shows a price cut on its first line. The old price is worked out as
    // 5% above the present one, so 8 gives 84 / 10 = 8.4, and the line's own price stays as it is.
    const changes = chance.chance(0.2)
      ? [
          add(company, 'OrderItemPriceChange', {
            orderItemId: line.id,
            productVariantId: line.productVariantId,
            operatorId: order.creatorId,
            price: line.price,
            dataChangeAttributes: [
              {
                column: '单价',
                previousValue: String(Math.round(line.price * 10.5) / 10),
                currentValue: String(line.price),
                createdAt: order.createdAt,
              },
            ],
          }).id,
        ]
      : [];
    // A better price for more of it.
    if (changes.length) company.update('OrderItem', line.id, { quantityChanges: [raised(line, order)] });
    // Put last because it needs the ids collected above. A draw from [0, 0, 1] leaves about two
    // orders in three without warehouse cautions or tags.
    company.records.put({
      ...order,
      optionalInputIds: filled,
      factoryAttentionIds: chance.some(hints, chance.one([0, 1, 2])),
      warehouseAttentionIds: chance.some(cautions, chance.one([0, 0, 1])),
      tagIds: chance.some(marks, chance.one([0, 0, 1])),
      priceChangeIds: changes,
    });
  }
}
