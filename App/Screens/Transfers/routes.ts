/*
 * Declares the screens of the transfers; each module is required inside a function, so defining
 * the routes does not load the screens, and a screen's code is read when its function is called.
 */
import { defineRoutes, form, type OneRecord, page, type Scope, wizard } from '@/Store/routes';

export default defineRoutes({
  TransferShipments: page<Scope>(() => require('./TransferShipmentList').TransferShipmentList),
  TransferShipmentDetail: page<OneRecord>(() => require('./TransferShipmentDetail').TransferShipmentDetail),
  CreateTransferShipment: form(
    'createTransferShipment',
    wizard(() => require('./Create/transferFlow')),
  ),
  CreateTransferShipmentProduct: page<{
    warehouseId?: string;
    samples?: string;
    onSubmit: (values: any, form: any) => unknown;
  }>(() => require('@/Forms/goodsLine/AddProductLineScreen').AddProductLineScreen),
});
