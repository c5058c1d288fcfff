/*
 * Checks which variables the list queries ask with for a given route and props, by calling their
 * `variables` function directly, without any server. Paging and order are the same in every row
 * and are compared apart, so the table holds only what narrows a query.
 */
import type { QueryWrapper, Source } from '@/Data/query';
import { fetchProductionSn as plans } from '../Productions/queries';
import {
  fetchRawClothsReceptionAuditings as auditings,
  fetchRawClothsReceptionIndex as index,
  fetchRawClothsReceptionsPurchase as purchases,
} from './queries';

const order = { name: 'OrderDetail', params: { data: { id: 'o' } } };
/**
 * Null has to arrive as null, as it stands for all kinds; only a missing category falls back to
 * raw cloth.
 */
const ofAllKinds = { params: { defaultFilterValue: { variantCategory: null } } };
const payee = { formParams: { receiverId: 'f', receiverType: 'Factory' } };

test.each<[string, QueryWrapper, route: object, props: object, expected: object]>([
  [
    'an order’s raw cloth, whatever its status',
    purchases,
    order,
    {},
    { orderId: 'o', variantCategory: 'raw' },
  ],
  ['finished goods to approve', purchases, {}, {}, { status: 'auditing', variantCategory: 'finished' }],
  ['those of the payee', index, {}, payee, { shipperId: 'f', shipperType: 'Factory' }],
  ['plans that the payee makes', plans, {}, payee, { factoryId: 'f' }],
  ['those of anybody', index, {}, {}, {}],
  ['approvals of raw cloth', auditings, {}, {}, { rawClothsReception: { variantCategory: 'raw' } }],
  ['approvals of all kinds', auditings, ofAllKinds, {}, { rawClothsReception: { variantCategory: null } }],
])('asks for %s', (_, { options }, route, props, expected) => {
  const asked = options.variables?.({ route: { key: 'r', name: 'R', ...route }, props } as unknown as Source);
  const { page, perPage, orderBy, auditableType, ...narrowed } = asked;
  expect({ page, perPage, orderBy }).toEqual({
    page: 1,
    perPage: 10,
    orderBy: { field: 'CreatedAt', direction: 'DESC' },
  });
  // Of the queries in the table the approvals send an `auditableType`, and these have to ask for
  // pending ones as well.
  expect(narrowed).toEqual(auditableType ? { status: 'pending', ...expected } : expected);
});
