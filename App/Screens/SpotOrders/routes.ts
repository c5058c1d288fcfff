import { scannerOptions } from '@/Scanning/Opening/QrCodeScanStyles';
import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  TransferShipments: page(() => require('./Transfers/TransferShipmentList').TransferShipmentList),
  TransferShipmentDetail: page(() => require('./Transfers/TransferShipmentDetail').TransferShipmentDetail),
  CreateTransferShipment: {
    steps: {
      index: page(() => require('./Transfers/Create/TransferShipmentBaseForm').TransferShipmentBaseForm),
      product: page(() => require('@/Forms/goodsLine/GoodsLineStep').GoodsLineStep),
      result: page(() => require('./Transfers/Create/TransferShipmentPreview').TransferShipmentPreview),
    },
  },
  CreateTransferShipmentProduct: page(
    () => require('@/Forms/goodsLine/AddProductLineScreen').AddProductLineScreen,
  ),

  SpotOrderShipments: page(() => require('./Spot/SpotOrderShipmentList').SpotOrderShipmentList),
  SpotOrderShipmentDetail: page(() => require('./Spot/SpotOrderShipmentDetail').SpotOrderShipmentDetail),
  SpotOrderShipmentPickDetailYard: page(
    () => require('./Spot/SpotOrderShipmentPickDetailYard').SpotOrderShipmentPickDetailYard,
  ),
  SpotOrderShipmentScanner: {
    getComponent: () => require('./Spot/SpotOrderShipmentScanner').SpotOrderShipmentScanner,
    options: scannerOptions,
  },
});
