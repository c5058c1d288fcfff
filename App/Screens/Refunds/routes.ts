import { defineRoutes, page, record, wizard } from '@/Store/routes';
import type { LineToRefund, ShipmentToRefund } from './Create/CreateRefundShipment';

export default defineRoutes({
  Refunds: page(() => require('./RefundList').RefundList),
  RefundDetail: record<{ id: string }>('updateRefund', () => require('./Detail/RefundDetail').RefundDetail),
  UpdateRefund: page<{ data: { id: string; returnedAt?: string | null } }>(
    () => require('./Detail/UpdateRefund').UpdateRefund,
  ),

  CreateRefund: page(() => require('./Create/CreateRefund').CreateRefund),
  CreateRefundWithoutShipment: wizard<{ from?: string; callback?: () => unknown }>(() =>
    require('./Create/directRefundFlow'),
  ),
  CreateRefundShipment: page<ShipmentToRefund>(
    () => require('./Create/CreateRefundShipment').CreateRefundShipment,
  ),
  CreateRefundShipmentProductEdit: page<LineToRefund>(
    () => require('./Create/CreateRefundShipment').RefundedLine,
  ),
});
