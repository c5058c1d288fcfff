/*
 * Runs lists of actions through the app's reducers and compares the state that comes out with the
 * one at the start. The form drafts share one test, fed by a table of their names, since they are
 * all made by the same function. The other tests cover what differs: derived action types, edited
 * lines of existing records, carts and print settings.
 */
import printSetting, { INITIAL_STATE as printSettingStart } from '../printSetting';
import shoppingCart from '../shoppingCart';
import store, { type RootState, reducers } from '../store';
import { clearDrafts } from './clearDrafts';
import incoming from './incomingOrderDraft';
import outStorage from './outStorageOrderDraft';

const start = store.getState();

/**
 * Applies the actions in order, each to the result of the one before. Nothing is dispatched to the
 * store itself, so every call begins from the same `start`.
 */
const after = (...actions: { type: string }[]) => actions.reduce(reducers, start) as Record<string, any>;

const allClears: { type: string }[] = [];
clearDrafts()(((action: { type: string }) => allClears.push(action)) as never);

/**
 * The first column is both the key in the state and the name of the module. The value keys can't
 * be derived from it: several drafts use `orderValue`.
 */
const members: [keyof RootState, prefix: string, values: string, dynamicValues: string][] = [
  ['orderDraft', 'order', 'orderValue', 'dynamicOrderValue'],
  ['orderFormDraft', 'orderForm', 'orderValue', 'dynamicOrderValue'],
  ['shipmentFormDraft', 'shipmentForm', 'orderValue', 'dynamicOrderValue'],
  ['refundDirectlyFormDraft', 'refundDirectlyForm', 'orderValue', 'dynamicOrderValue'],
  ['preOrderFormDraft', 'preOrderForm', 'preOrderValue', 'dynamicPreOrderValue'],
  ['strikeOffFormDraft', 'strikeOffForm', 'strikeOffValue', 'dynamicStrikeOffValue'],
  ['customerFormDraft', 'customerForm', 'customerValue', 'dynamicCustomerValue'],
  ['factoryPatternFormDraft', 'factoryPatternForm', 'orderValue', 'dynamicOrderValue'],
  ['receptionFormDraft', 'receptionForm', 'receptionValue', 'dynamicReceptionValue'],
  ['refundFormDraft', 'refundForm', 'refundValue', 'dynamicRefundValue'],
  [
    'rawClothsReceptionFormDraft',
    'rawClothsReceptionForm',
    'rawClothsReceptionValue',
    'dynamicRawClothsReceptionValue',
  ],
  ['productionFormDraft', 'productionForm', 'productionFormValue', 'dynamicProductionFormValue'],
  ['purchaseRefundFormDraft', 'purchaseRefundForm', 'purchaseRefundValue', 'dynamicPurchaseRefundValue'],
];

it.each(members)('%s keeps the steps of its flow', (slice, prefix, values, dynamicValues) => {
  const creators = require(`./${slice}`).default;
  const send = (name: string, ...given: unknown[]) => creators[prefix + name](...given);
  // Here the prefix stands in the middle with a capital: `orderForm` gives
  // `dynamicOrderFormValuesDraft`.
  const sendDynamic = creators[`dynamic${prefix[0]?.toUpperCase()}${prefix.slice(1)}ValuesDraft`];

  const filled = [
    send('DraftSuccess', { customer: { value: 'c' } }),
    send('ValuesDraft', { customer: 'c' }),
    sendDynamic({ width: 150 }),
    send('DraftSourceSuccess', 'orderTypeId', 't1'),
    send('DraftSourceSuccess', 'optionalColumns', []),
    send('DraftSourceSuccess', 'orderTypeId', 't2'),
    send('SaveProducts', { b: { id: 'b', quantity: '1' }, a: { id: 'a' } }),
    send('SaveProduct', { id: 'b', price: '2' }),
    send('SaveProduct', { id: 'c' }),
    send('RemoveProductItem', 'a'),
    send('RemoveProductItem', 'unknown'),
    send('DynamicDraftSuccess', { color: { name: 'color', value: { value: 1, data: { old: true } } } }),
    send('DynamicDraftSuccess', { color: { value: { value: 2 } }, size: { value: 'L' } }),
  ];
  // A later source of the same name wins, so `t2` replaces `t1`. Line `b` is saved whole, which
  // drops its quantity of 1, and removing an unknown line changes nothing. The column `color`
  // keeps its `name` from the first success, but its `value` is replaced whole, so `data` is gone.
  expect(after(...filled)[slice]).toEqual({
    data: null,
    fetching: false,
    error: null,
    payload: { customer: { value: 'c' } },
    source: { orderTypeId: 't2', optionalColumns: [] },
    [values]: { customer: 'c' },
    [dynamicValues]: { width: 150 },
    products: { b: { id: 'b', price: '2' }, c: { id: 'c' } },
    dynamicPayload: { color: { name: 'color', value: { value: 2 } }, size: { value: 'L' } },
  });

  // These have no reducer in the table of actions: they only carry a message, and the state stays
  // as it was.
  const unanswered = ['DraftSourceRequest', 'DraftSourceFailure', 'DraftOrgRelatedRequest'];
  expect(after(...unanswered.map((name) => send(name)))).toEqual(start);

  // Clearing the dynamic part empties both the typed values and the column definitions, but leaves
  // the base values.
  const cleared = after(...filled, send('ClearDynamicDraft'))[slice];
  expect(cleared).toMatchObject({ [dynamicValues]: null, dynamicPayload: null, [values]: { customer: 'c' } });
  expect(after(...filled, send('ClearDraft'))).toEqual(start);
  // Only this slice is compared: the list also holds a success for the common draft, which sets
  // `fetching` to false rather than back to null.
  expect(after(...filled, ...allClears)[slice]).toEqual(start[slice]);
});

it('derives the action types that background tasks wait for', () => {
  const { orderDraftOrgRelatedRequest } = require('./orderDraft').default;
  const callback = () => {};
  expect(orderDraftOrgRelatedRequest({ value: 1 }, callback, 'optionalColumns', 'shipment')).toEqual({
    type: 'ORDER_DRAFT_ORG_RELATED_REQUEST',
    data: { value: 1 },
    callback,
    operateType: 'optionalColumns',
    resource: 'shipment',
  });
  // The prefix `preOrderForm` ends up inside this type, after `DYNAMIC`.
  expect(require('./preOrderFormDraft').preOrderDraftTypes).toHaveProperty(
    'DYNAMIC_PRE_ORDER_FORM_VALUES_DRAFT',
  );
});

it('keeps the edited lines of an existing record and clears both maps at once', () => {
  const edits = [
    outStorage.outStorageEditProduct({ id: '1', quantity: '5' }),
    outStorage.outStorageEditProduct({ id: '2' }),
    outStorage.outStorageEditProduct({ id: '1', quantity: '7' }),
    incoming.incomingEditProduct({ id: '3' }),
  ];
  expect(after(...edits).outStorageOrderDraft?.product).toEqual({
    1: { id: '1', quantity: '7' },
    2: { id: '2' },
  });
  // Either clear alone brings back the whole start, though both drafts had been edited.
  expect(after(...edits, outStorage.clearDraft())).toEqual(start);
  expect(after(...edits, incoming.clearDraft())).toEqual(start);
});

it('keeps a cart for each kind of record', () => {
  const { addItems, addOfferItems, removeSomeItems, removeAllOfferItems } = shoppingCart;
  const filled = [
    addItems({ x: { id: 'x', note: 'old' }, y: { id: 'y' } }),
    addItems({ x: { id: 'x', price: 3 } }),
    addOfferItems({ z: { id: 'z' } }),
  ];
  // Adding `x` again replaces it whole. The kind given to `removeSomeItems` picks the map, and an
  // unknown id does no harm.
  const cart = after(
    ...filled,
    removeSomeItems(['y', 'unknown'], 'order'),
    removeAllOfferItems(),
  ).shoppingCart;
  expect(cart).toMatchObject({ items: { x: { id: 'x', price: 3 } }, offerItems: {} });
  // `toMatchObject` lets further fields pass, so the lost `note` needs a check of its own.
  expect(cart?.items.x).not.toHaveProperty('note');
  expect(after(...filled, removeSomeItems(['z'], 'offer')).shoppingCart?.offerItems).toEqual({});
});

it('changes only the print settings it is given', () => {
  // Settings not named in the action keep the values they start with.
  const settings = after(printSetting.printSettingSuccess({ needCopy: false, orderItem_note: true }));
  expect(settings.printSetting?.payload).toEqual({
    ...printSettingStart.payload,
    needCopy: false,
    orderItem_note: true,
  });
});
