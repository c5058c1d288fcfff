/*
 * Shows one shipment with its lines, activity and, where permitted, its price changes, and can
 * step to the next shipment in place. Header and lines are two queries, so the screen keeps the
 * last pair whose ids agree and draws from that, not from the raw answers. Stepping on refetches
 * both queries with the new id, and the old pair stays visible but takes no touches meanwhile. The
 * menu and the step buttons share one bundle of the shipment, its lines and the ways to fetch them
 * anew.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { MissingPage } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { TextButton } from '@/Components/TextButton';
import { useNamed } from '@/Components/useOffers';
import { isOn } from '@/Data/permits';
import { batchClothWarehouseStockMode, fetchShipmentTypes } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { activityTab } from '@/Forms/records/ActivityTimelineWithComment';
import { useSubmit } from '@/Forms/useSubmit';
import { sendsHere } from '@/Store/press';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { fetchNextShipment, fetchShipmentBase, fetchShipmentProducts } from '../shipmentQueries';
import { ShipmentItemCard } from './ShipmentItemCard';
import { ShipmentMenu } from './ShipmentMenu';
import { ShipmentPriceChanges } from './ShipmentPriceChanges';
import { ShipmentProductItem } from './ShipmentProductItem';
import { ShipmentSteps } from './ShipmentSteps';
import { shipmentSight, shipmentSightQueries } from './shipmentSight';
import type { OpenShipment } from './shownShipment';
import { usePickingEntry } from './usePickingEntry';
import { useShipmentLines } from './useShipmentLines';

/** One shipment: to whom it goes, what is on it, and what leads it on. One may step from it to the next. */
export const OutStorageDetail = withData(
  [
    fetchShipmentBase,
    fetchShipmentProducts,
    fetchNextShipment,
    fetchShipmentTypes,
    batchClothWarehouseStockMode,
    ...shipmentSightQueries,
  ],
  function OutStorageDetail({ shipment: base, shipmentProducts, nextShipment, route, ...answers }) {
    // Header and lines come one after the other: what is shown always belongs to one shipment.
    const { shipment: head } = base;
    useNamed(head);
    const lines = shipmentProducts.shipment;
    // The last header and lines that belonged together.
    const [shown, setShown] = useState<{ head: typeof head; lines: typeof lines }>();
    // In a step from 7 to 8 the header may already be 8 while the lines are still those of 7; the
    // pair is then not whole and 7 stays on the screen.
    const isWhole = !!head && head.id === lines?.id;
    // Setting state during render makes React render again at once. The comparison ends that after
    // one more round, as the stored pair is then the same; without it the render would loop.
    if (isWhole && (head !== shown?.head || lines !== shown?.lines)) setShown({ head, lines });
    // Null is an answer that there is no such shipment and clears the screen, while undefined
    // means no answer yet and leaves the last pair standing.
    const shipment = head === null ? null : shown?.head;
    const items = shown?.lines?.items ?? [];

    const reload = () => Promise.all([base.refetch(), shipmentProducts.refetch()]);
    // Both queries must get the same id, or the pair would not become whole again.
    const turnTo = (id: string) => Promise.all([base.refetch({ id }), shipmentProducts.refetch({ id })]);
    const { submit: stepOn, submitting: isTurning } = useSubmit({
      send: async (id: string) => {
        const { nextShipment: next } = await nextShipment.ask({ id });
        // At the last shipment a toast says so and both queries stay as they are.
        if (!next) return Toast.fail('当前已是最后一个出仓单');
        try {
          await turnTo(next.id);
        } catch (error) {
          // One of the two queries may have moved on before the other failed, so both are sent
          // back to the old id. A failure of this way back is swallowed, and the error thrown on
          // is the one that stopped the step.
          void turnTo(id).catch(() => undefined);
          throw error;
        }
      },
      doubt: false,
      busy: '加载中...',
    });

    const shipmentType = answers.shipmentTypes.shipmentTypes?.[0]?.id;
    const shownNow = useNewest(() => shipment?.id);
    const choose = usePickingEntry(shipment, shownNow);
    // Asks for the lines alone, not for the header, and gives an empty list if the shipment is
    // gone.
    const linesNow = async () => (await shipmentProducts.refetch()).shipment?.items ?? [];
    const { actions, dialogs } = useShipmentLines({
      routeKey: route.key,
      linesNow,
      shipmentId: shipment?.id,
    });

    // With a header but no pair yet it is the lines that are awaited, so their query is the one to
    // report on; otherwise it is the header's.
    if (!shipment) return <MissingPage title="出仓单详情" query={head ? shipmentProducts : base} />;
    const { id, status, receivable } = shipment;
    const sight = shipmentSight(answers, shipment);
    // Spread into both the menu and the steps, so the two work on the same shipment and lines.
    const open: OpenShipment = {
      shipment,
      shownNow,
      items,
      linesNow,
      sight,
      // Fetches the header query again, where linesNow fetches the lines.
      rollsNow: () => base.refetch(),
      shipmentType,
      routeKey: route.key,
    };

    // Pulling to refresh runs both queries, which keeps header and lines in step.
    const details = (
      <PaginatedList
        data={items}
        renderItem={(item) => (
          <ShipmentProductItem
            item={item}
            status={status}
            sight={sight}
            actions={actions}
            onChoose={choose}
            batchClothWarehouseStockMode={isOn(answers.batchClothWarehouseStockMode)}
            receivable={receivable}
            shipmentType={shipmentType}
          />
        )}
        ListHeaderComponent={<ShipmentItemCard shipment={shipment} lines={items} sight={sight} />}
        ListEmptyComponent={null}
        onFetch={reload}
      />
    );
    // The id as key makes the menu and the tabs start afresh for the next shipment, so nothing
    // they hold from the former one is carried over. The price tab is added only with
    // pricePermission.
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar
          title="出仓单详情"
          rightElement={
            <View style={styles.corner}>
              <TextButton title="下一单" onPress={sendsHere(() => stepOn(id))} fontSize={14} />
              <View style={isTurning && styles.resting}>
                <ShipmentMenu key={id} {...open} />
              </View>
            </View>
          }
        />
        {/* A question about this shipment would still be open when the next one shows behind it. */}
        <View style={[styles.page, isTurning && styles.resting]}>
          {shipment.delAuditing?.status === 'pending' && (
            <NoticeBar content="该出仓单的作废正在等待审核" fontSize={13} />
          )}
          <SwipeTabs
            key={id}
            pages={[
              { id: 'details', title: '基础信息', page: details },
              activityTab(shipment, 'Shipment'),
              ...(sight.pricePermission
                ? [
                    {
                      id: 'prices',
                      title: '价格修改记录',
                      page: <ShipmentPriceChanges id={id} />,
                    },
                  ]
                : []),
            ]}
          />
          <ShipmentSteps {...open} />
        </View>
        {dialogs}
      </View>
    );
  },
);

/**
 * A resting view is drawn as before but lets no touch through to its content.
 */
const styles = StyleSheet.create({
  corner: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  page: { flex: 1 },
  resting: { pointerEvents: 'none' },
});
