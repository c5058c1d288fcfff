/*
 * Shows the lines of a group of shipments as one list and moves the whole group from status to
 * status. The first shipment speaks for the group: its status decides which step buttons and
 * documents are offered, and its customer goes into the mutation. After a step the query is asked
 * for the status that the step leads to, since the group no longer stands in the old one. A ref
 * keeps that status, so that an effect can follow the group when its list comes back empty.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { FieldItem } from '@/Components/Display/FieldItem';
import { Icon } from '@/Components/Icon';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { MissingRecord } from '@/Components/MissingRecord';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import type { ShipmentAction, ShipmentFragment, ShipmentStatus } from '@/Data/generated/graphql';
import { isOn } from '@/Data/permits';
import { batchClothWarehouseStockMode } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { useLookup } from '@/Forms/records/useLookup';
import { navigate } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';
import { Colors, Texts } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { shipmentSteps } from '@/Utilities/shipmentSteps';
import { fetchRecommandedShipmentItemBatchCloths } from '../../BatchCloths/pickingQueries';
import { CustomerLink } from '../../Customers/CustomerLink';
import { batchUpdateShipmentsStatus } from '../changeQueries';
import { fetchShipmentsWithDetailedInfo } from '../queries';
import { YardDocuments } from '../YardDocuments';
import { ShipmentProductItem } from './ShipmentProductItem';
import { shipmentSight, shipmentSightQueries } from './shipmentSight';
import { freeRolls } from './usePickingEntry';
import { type ShipmentLine, useShipmentLines } from './useShipmentLines';
import { useStepButtons } from './useStepButtons';

/**
 * The steps offered in each status, in the order of their buttons. The Record type makes the
 * compiler ask for an entry when a status is added; an empty list means that the group goes no
 * further from here.
 */
const stepsFrom: Record<ShipmentStatus, readonly ShipmentAction[]> = {
  pending: ['refuse', 'approve'],
  picking: ['allocate_finish'],
  allocate_finished: ['approve_ship'],
  ready_to_ship: ['ship'],
  shipped: ['receive'],
  delivered: [],
  rejected: [],
};
/**
 * The statuses in which the documents can be opened.
 */
const printed: readonly ShipmentStatus[] = ['allocate_finished', 'ready_to_ship', 'shipped', 'delivered'];

/** All shipments of a customer that stand in one status, which go on together. */
export const CustomerShipmentDetail = withData(
  [
    fetchShipmentsWithDetailedInfo,
    fetchRecommandedShipmentItemBatchCloths,
    batchUpdateShipmentsStatus,
    batchClothWarehouseStockMode,
    ...shipmentSightQueries,
  ],
  function CustomerShipmentDetail({ shipments, route, ...data }) {
    const lookUp = useLookup();
    const group = shipments.shipments?.nodes ?? [];
    // Undefined while loading and when the group is empty, so whatever runs before the check
    // further down reads it with a question mark.
    const lead = group[0];
    const lines = group.flatMap(({ items }) => items);
    const [printing, setPrinting] = useState(false);

    // The status in which the group is expected next. As a ref it outlasts renders and causes none
    // when it changes.
    const next = useRef<ShipmentStatus>(undefined);
    useEffect(() => {
      // Picking can move the group on without a step button, so the next status is noted as soon
      // as the group is seen in picking. If the list then comes back empty, the effect asks for
      // allocate_finished.
      if (lead?.status === 'picking') next.current = 'allocate_finished';
      const status = next.current;
      // Nothing to follow while shipments are shown, while there is no answer yet, or when no next
      // status was noted.
      if (lead || !shipments.shipments || !status) return;
      // The last line of the group was picked, or the answer to a step was lost: it is one step on.
      next.current = undefined;
      // The noted status is cleared before this request: if its answer is empty too, the effect
      // stops here and doesn't ask again and again.
      void shipments.refetch({ status });
    }, [shipments.edition]);
    // Takes the lines from the fresh answer, because those of the last render may be out of date.
    // A failed request rejects to whoever awaits it.
    const linesNow = async () => (await shipments.refetch()).shipments.nodes.flatMap(({ items }) => items);
    // Gives a function that makes the button for an action; the footer calls it for the steps of
    // the current status.
    const button = useStepButtons({
      lines,
      routeKey: route.key,
      linesNow,
      sight: shipmentSight(data, lead),
      by: data.batchUpdateShipmentsStatus,
      async send(action) {
        // Names the group by its customer and present status, not by the ids of its shipments.
        const input = { customerId: lead?.customer?.id, status: lead?.status, action };
        const { to } = shipmentSteps[action];
        // Noted before the mutation: if that throws, the refetch below is skipped, but the effect
        // still knows where to look once the list turns out empty.
        next.current = to;
        await data.batchUpdateShipmentsStatus({ variables: { input } });
        // Not awaited, so the step counts as done with the mutation and not with the new list.
        void shipments.refetch({ status: to });
      },
    });
    const { actions, dialogs } = useShipmentLines({
      routeKey: route.key,
      linesNow,
      stockTitle: '手动粗码入仓',
    });

    // Looks for free rolls first and opens the picking screen only if there are some. The inner
    // function returns the navigation instead of doing it, which leaves the moment to lookUp.
    const chooseRolls = (line: ShipmentLine) =>
      lookUp(async () => {
        const free = freeRolls(line, lead?.batchCategory === 'samples');
        const { batchCloths } = await data.recommandedBatchCloths.ask(free);
        if (!batchCloths.nodes.length) return;
        // The null stands after the spread and so replaces any shipmentItemId in the filter; the
        // line that is picked for goes along separately.
        return () =>
          navigate('PickedBatchClothDetail', {
            defaultFilterValue: { ...free, shipmentItemId: null },
            mode: 'outOfStock',
            parentType: 'ProductItem',
            shipmentItemId: line.id,
          });
      });

    const bar = <NavBar title="出仓单详情" />;
    // Covers loading, failure and an empty group alike. The hooks all stand above this return, so
    // their order is the same in every render.
    if (!lead) {
      return (
        <View style={TabbedDetailStyles.container}>
          {bar}
          <MissingRecord query={shipments} />
        </View>
      );
    }
    const hasDocuments = printed.includes(lead.status);
    // A delivered group has no steps but still has documents, so its footer shows; a rejected one
    // has neither and gets no footer.
    const buttons = stepsFrom[lead.status].map(button);
    return (
      <View style={TabbedDetailStyles.container}>
        {bar}
        <PaginatedList
          noRefresh
          data={lines}
          renderItem={(line) => {
            // The lines of several shipments are mixed here, so sight and receivable are taken
            // from the shipment that the line belongs to, not from the first one.
            const shipment = group.find(({ id }) => id === line.shipment.id);
            return (
              <ShipmentProductItem
                item={line}
                status={lead.status}
                sight={shipmentSight(data, shipment)}
                actions={actions}
                onChoose={chooseRolls}
                batchClothWarehouseStockMode={isOn(data.batchClothWarehouseStockMode)}
                receivable={shipment?.receivable}
              />
            );
          }}
          ListHeaderComponent={<Receiver shipment={lead} lineCount={lines.length} />}
          ListEmptyComponent={null}
        />
        {(hasDocuments || buttons.length > 0) && (
          <ScreenFooter>
            {hasDocuments && <Button title="单据" look="ghost" onPress={() => setPrinting(true)} />}
            {buttons}
          </ScreenFooter>
        )}
        {hasDocuments && (
          <YardDocuments
            shipments={group}
            seesBill={shipmentSight(data, lead).seesBill}
            visible={printing}
            onClose={() => setPrinting(false)}
          />
        )}
        {dialogs}
      </View>
    );
  },
);

/** To whom the group goes, as its first shipment says. */
function Receiver({ shipment, lineCount }: { shipment: ShipmentFragment; lineCount: number }) {
  const { customer, customerName } = shipment;
  // The keys are both the labels on the screen and the React keys, and their order is the order of
  // the rows.
  const values = {
    状态: typeToLabel(shipment.statusLabel),
    收货人: shipment.receiverName,
    收货电话: shipment.receiverMobile,
    收货地址: shipment.addressText,
    发货仓库: shipment.warehouse?.name,
    物流公司: shipment.logisticsCompany?.name,
    物流单号: shipment.logisticsNumber,
  };
  // Filtered before drawing, so that isLast falls on the last row that is shown: with just a
  // status and a receiver, that is index 1.
  const filled = Object.entries(values).filter(([, value]) => value);
  return (
    <>
      <Card style={styles.card}>
        <CustomerLink id={customer?.id} name={customerName} connectors={customer?.connectors}>
          {(leads) => (
            <View style={styles.customer}>
              <Icon name="user" size={22} color={Colors.primary} />
              <Text style={styles.name}>客户 {customerName}</Text>
              {leads && <Icon name="ios-arrow-forward" size={18} color={Colors.label} />}
            </View>
          )}
        </CustomerLink>
        {filled.map(([name, value], index) => (
          <FieldItem key={name} extra={value} isLast={index === filled.length - 1}>
            {name}
          </FieldItem>
        ))}
      </Card>
      <Text accessibilityRole="header" style={styles.heading}>{`产品信息 ( ${lineCount} )`}</Text>
    </>
  );
}

/**
 * The card has no padding on top, because the customer row brings a height of 55 and centres its
 * content in it.
 */
const styles = StyleSheet.create({
  card: { margin: 10, paddingTop: 0, paddingBottom: 12, paddingHorizontal: 15 },
  customer: { height: 55, flexDirection: 'row', alignItems: 'center', gap: 10 },
  name: { ...Texts.name, flex: 1 },
  heading: { ...Texts.title, marginHorizontal: 15, marginTop: 5, marginBottom: 10 },
});
