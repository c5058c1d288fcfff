/*
 * Lists the offers made to one customer in pages; the cards leave his name out, since it would be
 * the same on each and already stands above.
 */
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { props, withData } from '@/Data/withData';
import { OfferCard } from '@/Screens/Offers/OfferCard';
import { fetchOffers } from '@/Screens/Offers/queries';

export const CustomerOffers = withData(
  [fetchOffers, props<{ customerId: string }>()],
  function CustomerOffers({ offers }) {
    return (
      <PaginatedList
        {...pagedRows(offers, 'offers')}
        renderItem={(offer) => <OfferCard hideCustomer data={offer} />}
      />
    );
  },
);
