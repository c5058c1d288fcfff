import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { pagedRows } from '@/Components/Lists/pagedRows';
import { withData } from '@/Data/withData';
import { fetchOffers } from '@/Screens/Offers/queries';
import { OfferCard } from './OfferCard';

export const CustomerOffers = withData([fetchOffers], function CustomerOffers({ offers }) {
  return (
    <PaginatedList
      {...pagedRows(offers, 'offers')}
      itemKey="id"
      renderItem={(offer) => <OfferCard data={offer} />}
    />
  );
});
