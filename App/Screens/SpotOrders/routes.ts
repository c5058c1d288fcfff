import { scannerOptions } from '@/Scanning/Opening/QrCodeScanStyles';
import { defineRoutes, form, type OneRecord, page, type Scope, wizard } from '@/Store/routes';

export default defineRoutes({
  TransferShipments: page<Scope>(() => require('./Transfers/TransferShipmentList').TransferShipmentList),
  TransferShipmentDetail: page<OneRecord>(
    () => require('./Transfers/TransferShipmentDetail').TransferShipmentDetail,
  ),
  CreateTransferShipment: form(
    'createTransferShipment',
    wizard(() => require('./Transfers/Create/transferFlow')),
  ),
  CreateTransferShipmentProduct: page<{
    warehouseId?: string;
    samples?: string;
    onSubmit: (values: any, form: any) => unknown;
  }>(() => require('@/Forms/goodsLine/AddProductLineScreen').AddProductLineScreen),

  SpotOrderShipments: page<Scope>(() => require('./Spot/SpotOrderShipmentList').SpotOrderShipmentList),
  SpotOrderShipmentDetail: page<{ shipmentId: string }>(
    () => require('./Spot/SpotOrderShipmentDetail').SpotOrderShipmentDetail,
  ),
  SpotOrderShipmentPickDetailYard: page<{ shipmentId: string; index?: number }>(
    () => require('./Spot/SpotOrderShipmentPickDetailYard').SpotOrderShipmentPickDetailYard,
  ),
  SpotOrderShipmentScanner: {
    getComponent: () => require('./Spot/SpotOrderShipmentScanner').SpotOrderShipmentScanner,
    options: scannerOptions,
  },
});
