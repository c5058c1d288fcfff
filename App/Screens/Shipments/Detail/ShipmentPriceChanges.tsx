import { PriceChangeCard } from '@/Components/Display/PriceChangeCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { props, withData } from '@/Data/withData';
import { fetchShipmentPriceChanges } from '../shipmentQueries';

/** How the prices of a shipment's lines have changed. `of`: the shipment as it was last loaded. */
export const ShipmentPriceChanges = withData(
  [fetchShipmentPriceChanges, props<{ id: string }>()],
  function ShipmentPriceChanges({ shipmentPriceChanges }) {
    const { shipment } = shipmentPriceChanges;
    return (
      <PaginatedList
        {...allRows(shipmentPriceChanges, shipment?.priceChanges)}
        renderItem={(change) => (
          <PriceChangeCard change={{ ...change, currencyUnit: shipment?.currencyUnitLabel ?? null }} />
        )}
      />
    );
  },
);
