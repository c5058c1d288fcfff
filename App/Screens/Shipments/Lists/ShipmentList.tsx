/*
 * Shows shipments under tabs for their status, with filters, a scanner and a bar for acting on
 * several at once. The status and the filters in force live in `list`, and the tabs, the header
 * and a scan all change them there. The header keeps displayed values of its own, so a scan has to
 * write to both. `useBatch` holds the selection, which ends whenever a tab is touched or a scan
 * succeeds, before the list changes.
 */
import { useCallback, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { FilterHeader } from '@/Components/Filters/FilterHeader';
import { useShrinkingHeader } from '@/Components/Filters/useShrinkingHeader';
import { HeaderSide } from '@/Components/HeaderSide';
import { IconButton } from '@/Components/IconButton';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useBatch } from '@/Components/Lists/useBatch';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import type { ShipmentCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { useFilters } from '@/Forms/listFilters';
import { useDocumentList } from '@/Forms/records/useDocumentList';
import { useSubmit } from '@/Forms/useSubmit';
import { codeKinds } from '@/Scanning/Codes/codeKinds';
import { navigate } from '@/Store/navigation';
import orderListStyles from '@/Theme/orderListStyles';
import { ColorSet, Fonts } from '@/Theme/Themes';
import { getTextWithPrefix } from '@/Utilities/texts';
import { findCloth } from '../../BatchCloths/queries';
import { fetchWarehouses } from '../../Warehouse/queries';
import { fetchShipments } from '../queries';
import { ShipmentRecordCard } from '../ShipmentRecordCard';
import { shipmentTabs } from '../shipmentTabs';
import { ShipmentBar } from './ShipmentBar';
import { openingFilters, shipmentFilterMenu, shipmentFilters } from './shipmentFilters';

const sorts = [
  { key: 'CreatedAt', title: '创建时间' },
  { key: 'ShippedAt', title: '发货日期' },
];

/** Shipments by where they stand. */
export const ShipmentList = withData(
  [fetchShipments, fetchWarehouses, findCloth],
  function ShipmentList({ shipments, warehouses, findCloth, route, navigation }) {
    const { variables, scope } = shipments;
    const { batchCategory } = scope;
    const list = useDocumentList(shipments, 'shipments', { status: shipmentTabs });
    const filters = useFilters(shipmentFilters);
    const { header: shrinking, onScroll } = useShrinkingHeader();
    const { startBatch, endBatch, ...batch } = useBatch(list.rows.data, true, list.gone);

    // `shown` is put into the header, while `lifted` is merged into each later set of filters.
    // `narrow` and `clear` are given a whole `filters` object, so leaving `lifted` out there would
    // drop it.
    const { shown, lifted } = openingFilters(route.params);
    // Runs once, after the first render, when the header's ref can be filled. Run again later, it
    // would overwrite what the user has chosen since.
    useEffect(() => list.header.ref.current?.setFilterValues(shown), []);

    // Takes a scanned text to the cloth's variant, then narrows the list to shipments in 'picking'
    // that have this variant. Failing to find a cloth throws, so `callback` isn't reached and the
    // list stays as it was.
    const { submit: findForCloth } = useSubmit({
      send: async (text: string) => {
        const code = codeKinds.cloth.idIn(text);
        // A text that holds no cloth code isn't sent to the server. It ends in the same message as
        // a code that no cloth has.
        const { batchCloth = null } = code ? await findCloth.ask({ code }) : {};
        if (!batchCloth) throw new Error(codeKinds.cloth.missing);
        return batchCloth.productVariant;
      },
      doubt: false,
      busy: '查询中...',
      callback({ id, name, variantCode }) {
        // The warehouse and the sort order outlive the scan. The scope's warehouse steps in only
        // where the filters name none.
        const { warehouseId = scope.warehouseId, orderBy } = list.state.filters ?? {};
        // The header needs a label to show, whereas the list below takes the bare id.
        const productVariantId = {
          filterValue: 'productVariantId',
          value: id,
          label: name + getTextWithPrefix(variantCode),
        };
        // Comes first because the list is about to change: shipments chosen before may not be in
        // it, and would stay selected out of sight.
        endBatch();
        // With warehouse w1 and a customer chosen, scanning a cloth of variant v7 leaves w1 and
        // v7. The customer is dropped, unless it is among `lifted`.
        list.clear({
          status: 'picking',
          filters: { ...lifted, warehouseId, orderBy, productVariantId: id },
        });
        // Brings the header in line with the filters just set, so that it shows what the list is
        // narrowed by.
        list.header.ref.current?.setFilterValues({
          firstFilter: productVariantId,
          filterMenuValue: { warehouseId },
          sort: orderBy,
        });
      },
    });

    // The dependencies are what a card shows of the selection, and the variables it hands on.
    // `batch` is a new object on each render and would make this function new each time.
    const drawShipment = useCallback(
      (shipment: ShipmentCardFragment) => (
        <ShipmentRecordCard data={shipment} shipmentVariable={variables} {...batch} />
      ),
      [variables, batch.batchOperate, batch.checkedValues],
    );
    const title = batchCategory === 'samples' ? '样品出仓单' : '出仓单';
    return (
      <View style={orderListStyles.container}>
        <View style={orderListStyles.header}>
          <HeaderSide left element="back" onPress={navigation.goBack} />
          <Text accessibilityRole="header" numberOfLines={1} style={styles.title}>
            {batch.batchOperate ? `已选 ${batch.checkedValues.length} 个` : title}
          </Text>
          <IconButton
            name="scan"
            label="扫码查找待配货出仓单"
            onPress={() => navigate('QrCodeScanWithCallback', { callback: findForCloth })}
            style={styles.action}
          />
          <IconButton
            name="plus"
            label="创建出仓单"
            onPress={() => navigate('ShipmentTypeChooser', { ...(batchCategory && { batchCategory }) })}
            style={styles.action}
          />
        </View>
        <FilterHeader
          {...list.header}
          {...shrinking}
          filterHeaderConfig={filters}
          filterMenuItems={shipmentFilterMenu(warehouses.warehouses)}
          sortFilters={sorts}
          fetchFilterStorage={(chosen) => list.narrow({ filters: { ...lifted, ...chosen } })}
        />
        <TabButtons
          buttons={list.tabs[0]!.map((tab) => ({
            ...tab,
            // The selection ends before the tab changes, so that no action can reach shipments of
            // the tab that was left.
            onClick: () => {
              endBatch();
              tab.onClick();
            },
          }))}
        />
        <PaginatedList {...list.rows} renderItem={drawShipment} onScroll={onScroll} />
        <ShipmentBar merges batch={{ ...batch, startBatch, endBatch }} />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  title: { flex: 1, fontSize: Fonts.size.h6, fontWeight: 'bold', color: ColorSet.title },
  action: { width: 44, height: 44 },
});
