import orderDraft from '@/Store/Drafts/orderDraft';
import store from '@/Store/store';
import { startTasks } from './tasks';

const option = (data: object) => ({ value: 'v', label: '选项', data });
const source = (slice: string) => (store.getState() as Record<string, any>)[slice].source;

beforeAll(startTasks);

it.each([
  ['others', 'orderDraft'],
  ['rawClothsReception', 'rawClothsReceptionFormDraft'],
  ['shipment', 'shipmentFormDraft'],
  ['production', 'productionFormDraft'],
  ['strikeOff', 'strikeOffFormDraft'],
  [undefined, 'orderFormDraft'],
])('hands the columns of a record type to the flow of %s', (resource, slice) => {
  const { orderDraftOrgRelatedRequest } = orderDraft;
  store.dispatch(orderDraftOrgRelatedRequest(option({ id: 't' }), null, 'optionalColumns', resource));
  expect(source(slice)).toEqual({ orderTypeId: 't', optionalColumns: [] });
});

it('hands over the addresses and contacts of a chosen customer', () => {
  const callback = jest.fn();
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option({ addresses: ['a'] }), callback));
  expect(callback).toHaveBeenCalledWith({ address: ['a'], contacts: [] });
  expect(source('orderDraft')).toMatchObject({ address: ['a'], contacts: [] });

  const contact = option({ customer: { addresses: ['b'] } });
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(contact, null, 'organization_connector'));
  expect(source('orderDraft')).toMatchObject({ address: ['b'], contacts: [] });
});

it('reports a task that failed and goes on', () => {
  const report = jest.spyOn(console, 'error').mockImplementation();
  const fail = () => {
    throw new Error('callback');
  };
  const callback = jest.fn();
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option({}), fail));
  store.dispatch(orderDraft.orderDraftOrgRelatedRequest(option({}), callback));
  expect(report).toHaveBeenCalled();
  expect(callback).toHaveBeenCalled();
});
