/*
 * Declares the refund screens for navigation, each behind a function that calls `require` when it
 * runs, so that declaring the routes doesn't load the screens' modules. The three ways of creating
 * a refund carry the same name, 'createRefund', but open a form, a wizard or a shipment's own
 * form. `LineToRefund` and `ShipmentToRefund` are type imports, which load nothing at run time.
 */
import type { RefundableType } from '@/Data/generated/graphql';
import { defineRoutes, form, page, wizard } from '@/Store/routes';
import type { LineToRefund, ShipmentToRefund } from './Create/CreateRefundShipment';

export default defineRoutes({
  /** All, or those of one shipment, order or customer. */
  Refunds: page<{ refundType?: RefundableType; refundTypeId?: string }>(
    () => require('./RefundList').RefundList,
  ),
  RefundDetail: page<{ id: string }>(() => require('./Detail/RefundDetail').RefundDetail),
  UpdateRefund: form<{ data: { id: string; returnedAt?: string | null } }>(
    'updateRefund',
    () => require('./Detail/UpdateRefund').UpdateRefund,
  ),

  CreateRefund: form('createRefund', () => require('./Create/CreateRefund').CreateRefund),
  CreateRefundWithoutShipment: form(
    'createRefund',
    wizard<{ from?: string; callback?: () => unknown }>(() => require('./Create/directRefundFlow')),
  ),
  CreateRefundShipment: form<ShipmentToRefund>(
    'createRefund',
    () => require('./Create/CreateRefundShipment').CreateRefundShipment,
  ),
  CreateRefundShipmentProductEdit: page<LineToRefund>(
    () => require('./Create/CreateRefundShipment').RefundedLine,
  ),
});
