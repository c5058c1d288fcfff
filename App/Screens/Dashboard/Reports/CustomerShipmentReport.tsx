/*
 * Lists customers with what was shipped to them, under a tab for each warehouse and a summary of
 * the totals. The route's defaults decide on the filters and whether money may be shown. As long
 * as neither a warehouse nor a filter is set, an effect looks for the first warehouse with
 * shipments and narrows the list to it, and the list shows as loading meanwhile. The report's
 * variables are handed on to a customer's unfolded products and to the shipments screen, which
 * keeps them to the same dates.
 */
import { useCallback, useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LabelledRow, RecordCard } from '@/Components/Display/RecordCard';
import { SummaryBar } from '@/Components/Display/SummaryBar';
import { BackFilterHeader } from '@/Components/Filters/BackFilterHeader';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { useNarrowedList } from '@/Components/Lists/useNarrowedList';
import { LoadingPicture } from '@/Components/LoadingPicture';
import { TabButtons } from '@/Components/Tabs/TabButtons';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type {
  CustomerShipmentReportItemsQueryVariables,
  CustomerShipmentReportsQuery,
  CustomerShipmentReportsQueryVariables,
} from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { customerFilter, type ListFilters, useFilters } from '@/Forms/listFilters';
import { fetchWarehouses } from '@/Screens/Warehouse/queries';
import { goBack, navigate, paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors } from '@/Theme/Themes';
import { seesTurnover } from '@/Utilities/rights';
import { useNewest } from '@/Utilities/useNewest';
import { fetchCustomerShipmentReportItems, fetchCustomerShipmentReports } from '../queries';

type Filters = ListFilters<CustomerShipmentReportsQueryVariables>;
/** A row is keyed by its customer. */
type Customer = CustomerShipmentReportsQuery['customerShipmentReports']['nodes'][number] & { id: string };

const shipped: Filters = [
  {
    dropDownTitle: '发货时间',
    inputType: 'dateRange',
    filterValue: ['shippedStartDate', 'shippedEndDate'],
  },
];

/**
 * Takes the place of `shipped` when the route opens the report for the batch category 'samples'.
 */
const ofSamples: Filters = [
  ...shipped,
  customerFilter('customerId'),
  {
    dropDownTitle: '是否免费',
    inputType: 'searchView',
    filterValue: 'free',
    optionsData: [
      { label: '全部', value: null },
      { label: '免费', value: true },
      { label: '不免费', value: false },
    ],
  },
];

/** To whom goods have left a warehouse in a period, and what. */
export const CustomerShipmentReport = withData(
  [fetchCustomerShipmentReports, fetchWarehouses, fetchCurrentStaffWithRole],
  function CustomerShipmentReport({
    customerShipmentReports: report,
    warehouses,
    currentStaffWithRole,
    route,
  }) {
    // The default filters are split off, since the remaining params are spread onto the header as
    // props.
    const { defaultFilterValue: opened = {}, ...bar } = paramsOf<'CustomerShipmentReport'>(route);
    const { role } = currentStaffWithRole.viewer ?? {};
    // Money needs both the route's request and a role that may see turnover. While the staff
    // member's role is not known, it stays hidden.
    const showsMoney = opened.showShippedPrice === true && !!role && seesTurnover(role);
    const filters = useFilters(opened.batchCategory === 'samples' ? ofSamples : shipped);
    const start: { warehouseId?: string; isChosen?: boolean } = {};
    // Only the warehouse becomes a query variable; `isChosen` stays in the list's state, where it
    // marks a tab that somebody pressed.
    const list = useNarrowedList(report, 'customerShipmentReports', start, ({ warehouseId }) => ({
      warehouseId,
    }));
    const places = warehouses.warehouses;
    const { warehouseId, isChosen, filters: chosen } = list.state;
    const total = report.customerShipmentReports;
    // Opens at the first warehouse that such goods have left.
    const isSettled = !!warehouseId || isChosen || !!chosen;
    // What left all of them would stand there for a moment, and go under the finger.
    const isSought = !isSettled && (places ? places.length > 0 : warehouses.loading);
    // Narrowing sets `warehouseId`, which makes `isSettled` true, so the search does not start
    // again after its own result.
    useEffect(() => {
      if (!places?.length || isSettled) return undefined;
      // Guards against late answers: the cleanup clears it on unmount, and also when a tab or
      // filter settles the matter first, so the search cannot override that choice.
      let isWanted = true;
      const counts = places.map(async ({ id }) => {
        // One row per page will do, as only the count is read.
        const { customerShipmentReports } = await report.ask({ warehouseId: id, perPage: 1 });
        return customerShipmentReports.shipmentCount;
      });
      // Promise.all keeps the order of the tabs, so counts of 0, 0 and 7 give index 2. If no
      // warehouse has shipments, findIndex gives -1 and Math.max turns it into 0; a failed request
      // leads to 0 too. Either way the first warehouse opens and the search ends.
      void Promise.all(counts)
        .then((all) => all.findIndex((count) => count > 0))
        .catch(() => 0)
        .then((at) => isWanted && list.narrow({ warehouseId: places[Math.max(0, at)]!.id }));
      return () => {
        isWanted = false;
      };
    }, [places, isSettled]);

    const { variables } = report;
    // Read from the variables of the report rather than the route, so that filters changed on this
    // screen carry over.
    const { shippedStartDate, shippedEndDate, free } = variables;
    // `draw` does not list this among its dependencies and relies on useNewest for the current
    // warehouse and dates.
    const openShipments = useNewest(({ customer }: Customer) =>
      navigate('OutStorages', {
        variantCategories: ['finished', 'intermediary', 'raw'],
        defaultFilterText: customer?.name,
        defaultActiveIndex: 0,
        defaultFilterValue: {
          ...(opened.batchCategory && { batchCategory: opened.batchCategory }),
          status: null,
          shippedStartDate,
          shippedEndDate,
          free,
          customerId: customer?.id,
          warehouseId,
        },
      }),
    );
    // The products of an open customer are those of the same period.
    const draw = useCallback(
      (row: Customer) => (
        <RecordCard
          record={row}
          title={row.customer?.name}
          rows={[
            ['匹数', `${row.shipmentBatchCount}`],
            ['数量', row.shipmentQuantitiesWithUnit],
          ]}
          unfolds={{
            count: row.itemsCount,
            products: true,
            // The row's own customer comes after the spread and so replaces a `customerId` from
            // the filters. `showShippedPrice` is replaced as well, by the value that has passed
            // the role check.
            draw: () => (
              <ShippedProducts
                of={{ ...variables, customerId: row.customer?.id, showShippedPrice: showsMoney }}
              />
            ),
          }}
          onPress={() => openShipments(row)}
        />
      ),
      [variables, showsMoney],
    );

    return (
      <View style={FormScreenStyles.container}>
        <BackFilterHeader {...list.bar} {...bar} filterHeaderConfig={filters} onLeftIconClick={goBack} />
        {!!places?.length && (
          <TabButtons
            buttons={places.map(({ id, name }) => ({
              id,
              title: name,
              isSelected: id === warehouseId,
              onClick: () => list.narrow({ warehouseId: id, isChosen: true }),
            }))}
          />
        )}
        {!report.loading && !isSought && !!total?.shipmentCount && (
          <SummaryBar
            long
            content={[
              `共计 ${total.shipmentCount} 个出仓单`,
              `合 ${total.shipmentBatchCount} 匹`,
              total.shipmentQuantitiesWithUnit,
              showsMoney && total.shipmentReceivablesAmount,
              showsMoney && `已回款金额 ${total.shipmentReceivableItemsAmount ?? 0}`,
            ]
              .filter(Boolean)
              .join('，')}
          />
        )}
        <PaginatedList
          {...list.rows}
          data={isSought ? undefined : (list.rows.data as readonly Customer[] | undefined)}
          isFetching={isSought || list.rows.isFetching}
          renderItem={draw}
        />
      </View>
    );
  },
);

/**
 * These variables also steer the drawing: `showShippedPrice` decides whether a line has its
 * amount.
 */
type Asked = { of: CustomerShipmentReportItemsQueryVariables };

/** What left for one customer, loaded when somebody asks for it. */
const ShippedProducts = withData(
  [fetchCustomerShipmentReportItems, props<Asked>()],
  function ShippedProducts({ customerShipmentReportItems: query, of }) {
    // Lines at hand are drawn even while the query loads again; the picture and the failure with
    // its retry appear only when there are none. An empty list draws nothing.
    const lines = query.customerShipmentReportItems?.nodes;
    if (!lines) {
      return query.loading ? (
        <LoadingPicture />
      ) : (
        <ListFailedView error={query.error} onRetry={() => query.refetch()} />
      );
    }
    return lines.map((line, at) => {
      const { name, title, variantCode, variantCategory } = line.productVariant ?? {};
      // These two categories are named by name, title and variant code, others by name alone.
      // Missing parts leave no stray dash: name A without a title and with code 3 reads "A - 3".
      const isSold = variantCategory === 'finished' || variantCategory === 'intermediary';
      return (
        <View key={at} style={[styles.line, at > 0 && styles.next]}>
          <Text style={styles.product}>
            {(isSold ? [name, title, variantCode] : [name]).filter(Boolean).join(' - ')}
          </Text>
          <LabelledRow label="匹数">{`${line.shipmentBatchCount ?? 0} 匹`}</LabelledRow>
          <LabelledRow label="数量">{line.shipmentQuantitiesWithUnit}</LabelledRow>
          {!!of.showShippedPrice && <LabelledRow label="发货金额">{line.shipmentAmount}</LabelledRow>}
        </View>
      );
    });
  },
);

/**
 * The hairline belongs to `next`, which the first line does not get, so it only separates lines.
 */
const styles = StyleSheet.create({
  line: { paddingVertical: 10 },
  next: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: Colors.border },
  product: { fontSize: 14, fontWeight: 'bold', color: Colors.content },
});
