import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

// The figures of the tab 大盘. Orders, deliveries and receptions answer under one name, so that one panel shows them all.

export const dashboardFiguresFragment = graphql(`
  fragment dashboardQuantities on DashboardQuantities {
    totalLength totalWeight totalPiece
    timeNodesLength { time value }
    timeNodesWeight { time value }
    timeNodesPiece { time value }
  }
`);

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

export const dashboardSaleFragment = query({
  property: 'dashboardSaleFragment',
  document: graphql(`
    query dashboardSale(
      $page: Int, $perPage: Int, $dateInterval: DashboardInterval!, $startDate: Date, $endDate: Date,
      $productCategory: ShipmentBatchCategory, $subject: DashboardDimension!, $orderBy: OrderBy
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
  variables: () => ({
    ...yesterday,
    productCategory: 'goods' as const,
    subject: 'customer' as const,
    orderBy: { field: 'Amount', direction: 'DESC' as const },
  }),
  fetchPolicy: 'network-only',
  pages: 'figures.toplist',
});

export const dashboardWarehouseShipment = query({
  property: 'dashboardWarehouseShipment',
  document: graphql(`
    query dashboardWarehouseShipment(
      $page: Int, $perPage: Int, $dateInterval: DashboardInterval!, $startDate: Date, $endDate: Date,
      $batchCategory: ShipmentBatchCategory, $subject: DashboardDimension!, $orderBy: OrderBy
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
  variables: () => ({
    ...yesterday,
    batchCategory: 'goods' as const,
    subject: 'customer' as const,
    orderBy: { field: 'Amount', direction: 'DESC' as const },
  }),
  fetchPolicy: 'network-only',
  pages: 'figures.toplist',
});

export const dashboardWarehouseReception = query({
  property: 'dashboardWarehouseReception',
  document: graphql(`
    query dashboardWarehouseReception(
      $page: Int, $perPage: Int, $dateInterval: DashboardInterval!, $startDate: Date, $endDate: Date,
      $category: ShipmentBatchCategory, $subject: DashboardDimension!, $orderBy: OrderBy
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
  variables: () => ({
    ...yesterday,
    category: 'goods' as const,
    subject: 'supplier_or_factory' as const,
    orderBy: { field: 'Length', direction: 'DESC' as const },
  }),
  fetchPolicy: 'network-only',
  pages: 'figures.toplist',
});

export const dashboardQc = query({
  property: 'dashboardQc',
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
  variables: () => ({ date: 'yesterday' as const }),
  fetchPolicy: 'network-only',
});

export const dashboardFinance = query({
  property: 'dashboardFinance',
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
  fetchPolicy: 'network-only',
});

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
  variables: () => ({ date: 'yesterday' as const, resource: 'BatchCloth' as const }),
  fetchPolicy: 'network-only',
});

export const trendChartFinance = query({
  property: 'trendChartFinance',
  document: trend,
  variables: () => ({ date: 'yesterday' as const, resource: 'ReceivableItem' as const }),
  fetchPolicy: 'network-only',
});
