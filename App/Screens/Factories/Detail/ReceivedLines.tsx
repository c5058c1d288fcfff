/*
 * Lists the lines of shipments to a factory as cards that set what was sent beside what was signed
 * for. The rows come from a query of this component, not from the factory that the caller hands
 * in. A press leads to the whole shipment that the line belongs to, except in an approval.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { allRows } from '@/Components/Lists/pagedRows';
import { props, withData } from '@/Data/withData';
import { rollsAndQuantity, unknown } from '@/Forms/stockLine/stockTexts';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import type { Factory } from '../factoryQueries';
import { fetchFactoryShipmentItems, type GoodsShown } from '../factoryQueries';

type Props = { factory: Factory; factoryId: string; goods: GoodsShown; isAuditing: boolean };

/** What was sent to the factory, and how much of it was signed for. */
export const ReceivedLines = withData(
  [fetchFactoryShipmentItems, props<Props>()],
  function ReceivedLines({ received, isAuditing }) {
    const rows = allRows(received, received.factory?.rawClothsShipmentItems);
    // An empty list gets no heading, and neither does one whose rows aren't there.
    const count = rows.data?.length;
    return (
      <PaginatedList
        {...rows}
        renderItem={(line) => {
          // May be missing. The two times then read `unknown`, the rows for warehouse and source
          // yield nothing, and the card gets no press, as there is no shipment to open.
          const { shipment } = line;
          // Set where the shipment is tied to a reception. The last row then names the shipper,
          // with the kind of shipper worked into its label; for other shipments that row is left
          // out.
          const bought = shipment?.rawClothsReception;
          return (
            <RecordCard
              record={line}
              title={line.productVariant?.name}
              badges={[[typeToLabel(shipment?.statusLabel), 'blue']]}
              rows={[
                ['坯号：', line.rawNum || unknown],
                ['发货时间：', formatDate(shipment?.createdAt) || unknown],
                ['收货时间：', formatDate(shipment?.deliveredAt) || unknown],
                shipment?.warehouse && ['发货仓库：', shipment.warehouse.name],
                line.factoryNumber && ['纺织厂编号：', line.factoryNumber],
                ['来厂详情：', rollsAndQuantity(line.batchCount, figure(line, 'batchQuantity'))],
                ['签收详情：', rollsAndQuantity(line.receivedBatchCount, figure(line, 'receivedQuantity'))],
                bought && [`来源${typeToLabel(bought.shipperTypeLabel)}：`, bought.shipperName],
              ]}
              onPress={
                shipment && !isAuditing
                  ? () => navigate('RawClothShipmentDetail', { data: { id: shipment.id } })
                  : undefined
              }
            />
          );
        }}
        ListHeaderComponent={count ? <ListHeading>{`入厂记录 ( ${count} )`}</ListHeading> : undefined}
      />
    );
  },
);
