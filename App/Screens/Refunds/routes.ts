import { type Approved, defineRoutes, page, type Refetch, wizard } from '@/Store/routes';
import type { LineToRefund, ShipmentToRefund } from './Create/CreateRefundShipment';

export default defineRoutes({
  Refunds: page(() => require('./RefundList').RefundList),
  RefundDetail: page<Refetch & Approved & { id: string }>(
    () => require('./Detail/RefundDetail').RefundDetail,
  ),
  UpdateRefund: page<Refetch & { data: { id: string; returnedAt?: string | null } }>(
    () => require('./Detail/UpdateRefund').UpdateRefund,
  ),

  CreateRefund: page<Refetch>(() => require('./Create/CreateRefund').CreateRefund),
  CreateRefundWithoutShipment: wizard<Refetch & { from?: string; callback?: () => unknown }>(() =>
    require('./Create/directRefundFlow'),
  ),
  CreateRefundShipment: page<ShipmentToRefund>(
    () => require('./Create/CreateRefundShipment').CreateRefundShipment,
  ),
  CreateRefundShipmentProductEdit: page<LineToRefund>(
    () => require('./Create/CreateRefundShipment').RefundedLine,
  ),
});
