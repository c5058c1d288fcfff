import type { Params } from '@/Store/navigation';
import type { ShipmentStatus } from '@/Utilities/shipmentSteps';

/** In the order in which a shipment goes through them. Companies that approve nothing have no use for the first. */
export const shipmentTabs: readonly { id: ShipmentStatus; title: string; ifAny?: boolean }[] = [
  { id: 'pending', title: '待审核', ifAny: true },
  { id: 'picking', title: '待配货' },
  { id: 'allocate_finished', title: '已配货完成' },
  { id: 'ready_to_ship', title: '待发货' },
  { id: 'shipped', title: '已出仓' },
  { id: 'delivered', title: '确认收货' },
  { id: 'rejected', title: '已拒绝' },
];

/** The status on which the view by customer opens; null shows all, with no tab selected. */
export function openingTab({ defaultActiveIndex, defaultTabActiveIndex }: Params = {}) {
  if (defaultTabActiveIndex) return shipmentTabs[defaultTabActiveIndex]?.id ?? null;
  return defaultActiveIndex ? null : 'pending';
}
