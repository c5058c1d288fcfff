/*
 * Shows a shipment for approval, in a tab with its lines and a tab with its activity. The route
 * brings the price change, if there is one, and the fetched shipment brings the request to void
 * it; waitingFor makes of both what the surrounding ApprovalScreen is given.
 */
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { waitingFor } from '@/Forms/records/ApprovalBar';
import { ApprovalScreen } from '@/Forms/records/ApprovalScreen';
import { paramsOf } from '@/Store/navigation';
import { editedPrice } from '../editedPrice';
import { fetchShipment } from '../shipmentQueries';
import { ShipmentItemCard } from './ShipmentItemCard';
import { ShipmentProductItem } from './ShipmentProductItem';
import { shipmentSight, shipmentSightQueries } from './shipmentSight';

/** A shipment that somebody wants to void, or a price of which. */
export const AuditingShipmentDetail = withData(
  [fetchShipment, ...shipmentSightQueries],
  function AuditingShipmentDetail({ shipment: query, route, ...answers }) {
    const { shipment } = query;
    const sight = shipmentSight(answers, shipment);
    // The route may come without an approval, and then there are no changes to look through.
    const { editChanges = [], priceUnitLabel } = paramsOf<string>(route).approval ?? {};
    const price = editedPrice(editChanges, priceUnitLabel);
    // Stays falsy without a changed price; one from 10 to 12 reads 单价从 10 修改为 12.
    const newPrice = price && `单价从 ${price.before} 修改为 ${price.after}`;
    const waiting = waitingFor(route, { 申请作废出仓单: shipment?.delAuditing }, newPrice);
    // Stays empty until the shipment is there; the tabs below wait for the same condition, so the
    // page is not used before.
    const details = shipment && (
      <PaginatedList
        data={shipment.items}
        renderItem={(item) => <ShipmentProductItem item={item} sight={sight} isAuditing />}
        ListHeaderComponent={
          <ShipmentItemCard shipment={shipment} lines={shipment.items} sight={sight} isAuditing />
        }
        ListEmptyComponent={null}
        onFetch={() => query.refetch()}
      />
    );
    // The route stands after the spread and so holds whatever waiting contains.
    return (
      <ApprovalScreen title="出仓单详情" query={query} {...waiting} route={route}>
        {shipment && (
          <SwipeTabs
            pages={[
              { id: 'details', title: '基础信息', page: details },
              activityTab(shipment, 'Shipment', { textOnly: true }),
            ]}
          />
        )}
      </ApprovalScreen>
    );
  },
);
