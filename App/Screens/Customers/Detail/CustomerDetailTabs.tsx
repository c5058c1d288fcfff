/*
 * Shows one customer as a head with his name, sellers and badges above swipeable pages for people,
 * orders, shipments, refunds, offers and activities. The customer comes in ready read, while the
 * pages for orders, shipments, refunds and offers fetch their own lists. The route's `fromRoute`
 * decides the page to begin with, and a touch on the head opens the window with the remaining
 * data.
 */
import { useState } from 'react';
import { RecordHead } from '@/Components/Display/RecordHead';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { props, withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { typeToLabel } from '@/Utilities/labels';
import { customerLevel } from '@/Utilities/optionConstants';
import { namesOf } from '@/Utilities/texts';
import { CustomerInfoModal } from './CustomerInfoModal';
import { CustomerOffers } from './CustomerOffers';
import { CustomerOrderItems } from './CustomerOrderItems';
import { CustomerPeople } from './CustomerPeople';
import { CustomerRefunds } from './CustomerRefunds';
import { CustomerShipments } from './CustomerShipments';
import type { Props } from './customerTabs';

/** A dashboard opens the customer at the records that it counts. */
const firstPages: Record<string, 'orderItems' | 'shipments' | undefined> = {
  DashboardSale: 'orderItems',
  DashboardWarehouse: 'shipments',
};

/** The customer and the records that hang on it. */
export const CustomerDetailTabs = withData(
  [props<Props>()],
  function CustomerDetailTabs({ route, ...given }) {
    // Missing means not in an approval. The flag goes to the pages for people, orders and
    // activities, which offer something to change or open; the other three do not take it.
    const { customer, isAuditing = false } = given;
    const [showsAll, setShowsAll] = useState(false);
    // A customer without sellers gets `false` in place of the note. A `fromRoute` that is absent
    // or not in `firstPages` leaves `initialId` undefined, so no page is asked for.
    return (
      <>
        <RecordHead
          title={customer.name}
          notes={[customer.connectors.length > 0 && `对接人 ${namesOf(customer.connectors, '、')}`]}
          badges={[
            [customerLevel.find(({ value }) => value === customer.level)?.label, 'blue'],
            [typeToLabel(customer.customerTypeLabel), 'orange'],
            ...customer.tags.map(({ name }) => [name] as const),
          ]}
          onPress={() => setShowsAll(true)}
        />
        <SwipeTabs
          initialId={firstPages[route.params?.fromRoute ?? '']}
          pages={[
            {
              id: 'people',
              title: '联系方式',
              page: <CustomerPeople customer={customer} isAuditing={isAuditing} />,
            },
            {
              id: 'orderItems',
              title: '订单',
              page: <CustomerOrderItems isAuditing={isAuditing} />,
            },
            { id: 'shipments', title: '出仓单', page: <CustomerShipments customerId={customer.id} /> },
            { id: 'refunds', title: '退货', page: <CustomerRefunds customerId={customer.id} /> },
            { id: 'offers', title: '报价', page: <CustomerOffers customerId={customer.id} /> },
            activityTab(customer, 'Customer', { hideAddComment: isAuditing }),
          ]}
        />
        <CustomerInfoModal customer={customer} visible={showsAll} onClose={() => setShowsAll(false)} />
      </>
    );
  },
);
