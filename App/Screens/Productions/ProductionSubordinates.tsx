/*
 * Draws parts of production plans as cards and lets several of them be ticked and sent off in one
 * go. The query result goes through `useDocumentList`; its rows and `gone` feed `useBatch`, and
 * the batch state goes on into each card and into the bar. Outside a batch the button on the right
 * starts one; within a batch it ticks all, and submitting the bar opens the form with the ticked
 * parts.
 */
import { useCallback } from 'react';
import { Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import { BatchBar } from '@/Components/Lists/BatchBar';
import { useBatch } from '@/Components/Lists/useBatch';
import { TextButton } from '@/Components/TextButton';
import type { ProductionSubordinatesQuery } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { type ListFilters, orderFilter } from '@/Forms/listFilters';
import { DocumentList } from '@/Forms/records/DocumentList';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { opens } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure, unitFor } from '@/Utilities/figure';
import { partStatus } from './planLists';
import { quantityChange } from './quantityChange';
import { fetchProductionSubordinates } from './queries';

type Part = ProductionSubordinatesQuery['productionSubordinates']['nodes'][number];

const filters: ListFilters<{ orderId?: string | null }> = [orderFilter('orderId')];

/** A part of a plan on a card of its own, under the number of its plan. */
function PartCard({ part, ...selection }: Selection<Part> & { part: Part }) {
  // The plan's number becomes the title and the part's own `sn` only a row. Reads of `parent` are
  // optional, so a part without one still draws, with neither title nor order number.
  const { parent, productVariant: variant } = part;
  const change = quantityChange(part.orderItem?.quantityChanges);
  return (
    <RecordCard
      {...selection}
      record={part}
      title={parent?.sn}
      badges={[
        (part.order?.urgent || part.urgent) && ['紧急', 'red'],
        [partStatus(part), part.status === 'working' ? 'blue' : 'green'],
      ]}
      labelWidth={70}
      rows={[
        ['卡号', part.sn || '暂无'],
        parent?.order && ['订单号', parent.order.orderNumber],
        ['货号', variant?.name],
        ['颜色', variant?.variantCode],
        ['坯布', variant?.rawCloth?.name],
        ['工厂', part.factoryName || '暂无'],
        [
          '生产数量',
          <View key="quantity" style={{ flexDirection: 'row', alignItems: 'center', gap: 8 }}>
            <Text style={Texts.body}>{figure(part, 'quantity')}</Text>
            {change && <Badges badges={[[`${change} ${unitFor(part, 'quantity')}`]]} />}
          </View>,
        ],
      ]}
      images={variant?.availableImages}
      foot={[parent?.creator?.name, formatTime(parent?.createdAt)].filter(Boolean).join('  |  ')}
    />
  );
}

/** Parts of plans that are under way or wait to be fetched: several of them leave their factories together. */
export const ProductionSubordinates = withData(
  [fetchProductionSubordinates],
  function ProductionSubordinates({ productionSubordinates }) {
    const list = useDocumentList(productionSubordinates, 'productionSubordinates', {});
    // The three functions are taken out because the screen uses them itself; what remains in
    // `batch` is spread into each card as its selection props.
    const { startBatch, endBatch, checkAll, ...batch } = useBatch(list.rows.data, true, list.gone);
    const { checkedValues: parts } = batch;

    // The form gets the ticked parts twice: ticking those with ids '3' and '7' gives
    // `checkedValues` ['3', '7'] and both full records in `product`. The batch isn't ended here;
    // that is handed over as `booked`.
    const finish = opens('CreateReceptionOrFactoryStockFromProduction', () => ({
      data: {
        id: null,
        status: 'working',
        checkedValues: parts.map(({ id }) => id),
        product: parts,
        // Who comes back without that finds the parts as they were ticked.
        booked: endBatch,
      },
    }));
    // `batch` is a new object on each render, so its two changing values are watched instead. A
    // card needing another value from it that changes must have that value listed here too, or it
    // draws with an old one.
    const draw = useCallback(
      (part: Part) => <PartCard part={part} {...batch} />,
      [batch.batchOperate, batch.checkedValues],
    );
    return (
      <DocumentList
        list={list}
        filters={filters}
        right={
          batch.batchOperate ? (
            <TextButton title="全选" onPress={checkAll} />
          ) : (
            <TextButton title="批量出厂" onPress={startBatch('createReception')} />
          )
        }
        draw={draw}
      >
        {batch.batchOperate && (
          <BatchBar title="批量出厂" count={parts.length} busy={false} onSubmit={finish} onClose={endBatch} />
        )}
      </DocumentList>
    );
  },
);
