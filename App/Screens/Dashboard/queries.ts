import {
  type CustomerShipmentReportItemsQueryVariables,
  type CustomerShipmentReportsQueryVariables,
} from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';
import { formatDate } from '@/Utilities/dates';

// The figures of the tab 大盘. Orders, deliveries and receptions answer under one name, so that one panel shows them all.

export const dashboardFiguresFragment = graphql(`
  fragment dashboardQuantities on DashboardQuantities {
    totalLength totalWeight totalPiece
    timeNodesLength { time value }
    timeNodesWeight { time value }
    timeNodesPiece { time value }
  }
`);

/**
 * Shared by the three panel queries. The subject is whatever the chosen dimension ranks by, so it
 * asks for the fields of customers, products and employees alike, and a reader must expect some of
 * them to be empty.
 */
export const dashboardRankingFragment = graphql(`
  fragment dashboardRanking on DashboardTopItemPage {
    nodes {
      id totalLength totalWeight totalPiece totalAmount
      subject { id name title variantTypeLabel { ...label } variantCode department { id name } }
    }
    pageInfo { ...pageInfo }
  }
`);

/** What a panel shows at first. */
const yesterday = { page: 1, perPage: 20, dateInterval: 'yesterday' } as const;

/**
 * The property is the name under which a component finds the result, while the operation is called
 * dashboardSale; requests are logged and answered in the tests under the latter. The alias figures
 * is part of the path in pages, so renaming it means changing both.
 */
export const dashboardSaleFragment = query({
  property: 'dashboardSaleFragment',
  document: graphql(`
    query dashboardSale(
      $page: Int, $perPage: Int, $dateInterval: DashboardInterval!, $startDate: Date, $endDate: Date,
      $productCategory: ShipmentBatchCategory, $subject: DashboardDimension!, $orderBy: DashboardOrder2Order
    ) {
      figures: dashboardOrder2(
        page: $page, perPage: $perPage, dateInterval: $dateInterval, startDate: $startDate, endDate: $endDate,
        productCategory: $productCategory, subject: $subject, orderBy: $orderBy
      ) {
        ordersMeta { totalCount totalPending totalOverdue totalCompleted }
        lengthUnitLabel { ...label }
        weightUnitLabel { ...label }
        pieceUnitLabel { ...label }
        currencyUnitLabel { ...label }
        quantities { ...dashboardQuantities }
        amounts { totalAmount timeNodes { time value } }
        toplist { ...dashboardRanking }
      }
    }
  `),
  // Goods ranked by customer, the largest amount first. These are starting values only: a test
  // lifts the category by sending null for productCategory.
  variables: () => ({
    ...yesterday,
    productCategory: 'goods' as const,
    subject: 'customer' as const,
    orderBy: { field: 'Amount', direction: 'DESC' as const },
  }),
  pages: 'figures.toplist',
});

/**
 * Close to the sales, but the category is called batchCategory here and the total amount stands
 * beside the count instead of in a group of its own. Whoever sets the category must use the name
 * that belongs to the panel.
 */
export const dashboardWarehouseShipment = query({
  property: 'dashboardWarehouseShipment',
  document: graphql(`
    query dashboardWarehouseShipment(
      $page: Int, $perPage: Int, $dateInterval: DashboardInterval!, $startDate: Date, $endDate: Date,
      $batchCategory: ShipmentBatchCategory, $subject: DashboardDimension!, $orderBy: DashboardWarehouse2ShipmentsOrder
    ) {
      figures: dashboardWarehouse2Shipments(
        page: $page, perPage: $perPage, dateInterval: $dateInterval, startDate: $startDate, endDate: $endDate,
        batchCategory: $batchCategory, subject: $subject, orderBy: $orderBy
      ) {
        totalCount totalAmount
        lengthUnitLabel { ...label }
        weightUnitLabel { ...label }
        pieceUnitLabel { ...label }
        currencyUnitLabel { ...label }
        quantities { ...dashboardQuantities }
        toplist { ...dashboardRanking }
      }
    }
  `),
  // Starts like the sales, with goods by customer and the largest amount first, so that both
  // panels can be compared at a glance.
  variables: () => ({
    ...yesterday,
    batchCategory: 'goods' as const,
    subject: 'customer' as const,
    orderBy: { field: 'Amount', direction: 'DESC' as const },
  }),
  pages: 'figures.toplist',
});

/**
 * Asks for neither a total amount nor a currency, unlike the two queries above; a panel that shows
 * all three has to cope with their absence.
 */
export const dashboardWarehouseReception = query({
  property: 'dashboardWarehouseReception',
  document: graphql(`
    query dashboardWarehouseReception(
      $page: Int, $perPage: Int, $dateInterval: DashboardInterval!, $startDate: Date, $endDate: Date,
      $category: ShipmentBatchCategory, $subject: DashboardDimension!, $orderBy: DashboardWarehouse2ReceptionsOrder
    ) {
      figures: dashboardWarehouse2Receptions(
        page: $page, perPage: $perPage, dateInterval: $dateInterval, startDate: $startDate, endDate: $endDate,
        category: $category, subject: $subject, orderBy: $orderBy
      ) {
        totalCount
        lengthUnitLabel { ...label }
        weightUnitLabel { ...label }
        pieceUnitLabel { ...label }
        quantities { ...dashboardQuantities }
        toplist { ...dashboardRanking }
      }
    }
  `),
  // Goods come in from suppliers and factories, so these are ranked instead of customers, and by
  // length, as the figures hold no total amount. The category goes by its third name, category.
  variables: () => ({
    ...yesterday,
    category: 'goods' as const,
    subject: 'supplier_or_factory' as const,
    orderBy: { field: 'Length', direction: 'DESC' as const },
  }),
  pages: 'figures.toplist',
});

export const dashboardQc = query({
  document: graphql(`
    query dashboardQc($date: DashboardInterval!) {
      dashboardQc(date: $date) {
        defectiveCount defectiveRate totalDefectsCount enoughRate totalCount
        totalLength totalWeight totalLengthGrowth totalWeightGrowth
        lengthUnitLabel { ...label }
        weightUnitLabel { ...label }
      }
    }
  `),
  // Despite its name, date takes an interval such as yesterday and not a calendar day.
  variables: () => ({ date: 'yesterday' as const }),
});

/**
 * Receivable and payable have the same two fields, so one way of drawing serves both sides. Who
 * may not see the page must not cause this request at all; a test counts it.
 */
export const dashboardFinance = query({
  document: graphql(`
    query dashboardFinance($date: DashboardInterval!) {
      dashboardFinance(date: $date) {
        receivable { remainderCount remainderAmount }
        payable { remainderCount remainderAmount }
        currencyUnitLabel { ...label }
      }
    }
  `),
  variables: () => ({ date: 'yesterday' as const }),
});

/**
 * One document for two charts, which differ only in the resource they ask for. Each wrapper below
 * therefore needs a property of its own, or the two results would go by the same name.
 */
const trend = graphql(`
  query trendChart($date: DashboardInterval!, $resource: TrendResource!) {
    trendChart(date: $date, resource: $resource) {
      data
      quantityUnitLabel { ...label }
      currencyUnitLabel { ...label }
    }
  }
`);

export const trendChartQC = query({
  property: 'trendChartQC',
  document: trend,
  // The pieces of cloth are what the trend of the inspection counts.
  variables: () => ({ date: 'yesterday' as const, resource: 'BatchCloth' as const }),
});

export const trendChartFinance = query({
  property: 'trendChartFinance',
  document: trend,
  // Same document and same first interval as the inspection trend, with receivable items as the
  // resource.
  variables: () => ({ date: 'yesterday' as const, resource: 'ReceivableItem' as const }),
});

/** What was inspected in a period, line by line; at first today. */
export const fetchProductionReports = query({
  property: 'orderItems',
  document: graphql(`
    query productionReports {
      orderItems @narrowed {
        nodes {
          id quantity quantityUnitLabel { ...label }
          price priceUnitLabel { ...label }
          currencyUnitLabel { ...label }
          inspectionBatchCount inspectionLength inspectionWeight inspectionAvgGramWeight possibleAmount
          order { id orderNumber }
          productVariant { ...baseProductVariant product { id gramWeight gramWeightUnitLabel { ...label } } }
          productions2 { nodes { id meterWeight meterWeightUnitLabel { ...label } } }
        }
        pageInfo { ...pageInfo }
      }
      orderItemsMeta @narrowed {
        inspectionBatchCount inspectionLength inspectionWeight totalInspectionPiece
      }
    }
  `),
  variables: () => {
    // Start and end share one value, so the range is exactly one day and cannot straddle midnight.
    const today = formatDate(new Date());
    return { page: 1, perPage: 10, orderBy: newestFirst, qcStartDate: today, qcEndDate: today };
  },
  pages: 'orderItems',
});

export const fetchCustomerShipmentReports = query({
  document: graphql(`
    query customerShipmentReports {
      customerShipmentReports @narrowed {
        nodes { id customer { id name } itemsCount shipmentBatchCount shipmentQuantitiesWithUnit }
        pageInfo { ...pageInfo }
        shipmentCount shipmentBatchCount shipmentQuantitiesWithUnit
        shipmentReceivablesAmount shipmentReceivableItemsAmount
      }
    }
  `),
  variables: ({ route }) => {
    // Opened without params there is nothing to take over, and the four filters below stay
    // undefined.
    const opened: CustomerShipmentReportsQueryVariables = route.params?.defaultFilterValue ?? {};
    const { batchCategory, showShippedPrice, shippedStartDate, shippedEndDate } = opened;
    // Only these four filters are taken over; others in the route are dropped at this point.
    // Opened with { showShippedPrice: true }, the report asks for page 1 of 20 with that flag and
    // no period.
    return { page: 1, perPage: 20, batchCategory, showShippedPrice, shippedStartDate, shippedEndDate };
  },
  pages: 'customerShipmentReports',
});

/** What one row of the report consists of, for the customer and the filters that it is given as `of`. */
export const fetchCustomerShipmentReportItems = query({
  document: graphql(`
    query customerShipmentReportItems {
      customerShipmentReportItems @narrowed {
        nodes {
          productVariant { id name title variantCode variantCategory }
          shipmentBatchCount shipmentQuantitiesWithUnit shipmentAmount
        }
      }
    }
  `),
  // The variables are handed over whole, without defaults, so the row that unfolds must put the
  // customer and the report's current filters into of. There is no paging: the nodes that come
  // back are all that is shown.
  variables: ({ props }) => props.of as CustomerShipmentReportItemsQueryVariables,
  fetchPolicy: 'cache-and-network',
});
