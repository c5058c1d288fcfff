/*
 * Defines the GraphQL requests behind the document screens, pairing each selection of fields with
 * a function that derives the variables from the route's params. Where a layout can be configured,
 * the print settings kept in the store go into the variables as well, so the choice of order, and
 * in places of page size or columns, is made in the request and not after loading. The order and
 * shipment documents depend on one another: a fragment is declared in one of them and spread by
 * name in another, so renaming or removing it affects more than the query beside it.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { paramsOf } from '@/Store/navigation';
import { getColumns, getItemColumns } from '@/Utilities/optionConstants';

export const deleteDocument = mutation('deleteDocument');

export const fetchShipmentForNotice = query({
  document: graphql(`
    query shipmentForNotice($id: ID!) {
      shipment(id: $id) {
        id customerName receiverName receiverMobile addressText note shippedAt
        invoiceTitle { id title }
        order { id orderNumber invoiceTitle { id title } }
        sellers { id name }
        items {
          id quantity price
          quantityUnitLabel { ...label }
          priceUnitLabel { ...label }
          productVariant { id title name variantCode }
        }
      }
    }
  `),
  // A route opened without data gives an undefined id instead of throwing here. With
  // cache-and-network a cached copy can show at once while the server is still asked for the
  // current one.
  variables: ({ route }) => ({ id: route.params?.data?.id as string | undefined }),
  fetchPolicy: 'cache-and-network',
});

/** Columns that are shown unless the user hides them; the others only when the user wants them. */
const isShown = (dataIndex: string, setting: Record<string, unknown>) =>
  setting[`reception_item_${dataIndex}`] ?? !['vatNum', 'packageNumber'].includes(dataIndex);

/** The rolls of a line for its roll list: the fewer columns, the more fit on a page. */
export const fetchReceptionItemBatchCloths = query({
  document: graphql(`
    query receptionItemRolls($page: Int, $perPage: Int, $orderBy: BatchClothOrder, $receptionItemId: ID!) {
      batchCloths(page: $page, perPage: $perPage, orderBy: $orderBy, receptionItemId: $receptionItemId) {
        nodes {
          id packageNumber meterLength yardLength balanceWeightValue gramWeight
          dyeVat { id vatNum vatCount }
          gramWeightUnitLabel { ...label }
        }
        pageInfo { ...pageInfo }
        counts
        totalBalanceQuantitySummary { format }
      }
    }
  `),
  variables: ({ route, props, state }) => {
    const setting = state.printSetting.payload;
    // Without columns the list is empty, which counts as fewer than six and gives the larger page
    // below.
    const columns: { dataIndex: string }[] = props.columns ?? [];
    // An unset choice falls back to the default, while a stored false hides the column. With seven
    // columns, vatNum and packageNumber among them, and no choices stored, five remain and a page
    // takes 60 rolls; switching one of the two on makes six, and a page takes 40.
    const shown = columns.filter(({ dataIndex }) => isShown(dataIndex, setting));
    // Sorting by vat count is the default, so only a stored false selects Normal. The vatNum
    // choice then extends the name: unset choices give VatCount, vatNum switched on gives
    // VatCountAndVatNum, and with the sorting switched off as well it is NormalAndVatNum.
    const field = (setting.reception_item_orderByVatCount ?? true) ? 'VatCount' : 'Normal';
    return {
      receptionItemId: route.params?.item?.id as string | undefined,
      page: 1,
      perPage: shown.length < 6 ? 60 : 40,
      orderBy: {
        field: setting.reception_item_vatNum ? `${field}AndVatNum` : field,
        direction: 'ASC' as const,
      },
    };
  },
  fetchPolicy: 'cache-and-network',
  pages: 'batchCloths',
});

/**
 * Object.keys is typed as plain strings; the cast restores the table's own keys so that the
 * lookups below stay typed. It holds only while the table carries no keys beyond those in its
 * type.
 */
const keysOf = <K extends string>(table: Record<K, unknown>) => Object.keys(table) as K[];

/** The quality report of one line's rolls, a picture with the columns that the print settings show. */
export const fetchQcReport = query({
  document: graphql(`
    query qcReport {
      qcReport @narrowed
    }
  `),
  variables: ({ route, state }) => {
    // The two sets of columns have different defaults. A key of getColumns counts unless it is
    // stored as false, except orderItem_note, which like the keys of getItemColumns needs a stored
    // true. With nothing stored, the report therefore has all of getColumns but the note, and no
    // item columns. The keys choose, but the values of the tables are what is sent, in the order
    // of the tables.
    const shown = state.printSetting.payload;
    const { itemId, itemType } = (route.params ?? {}) as { itemId?: string; itemType?: string };
    // Counts only for an OrderItem; for the other item types orderBy is null whatever this setting
    // says. An unset choice sorts by vat count.
    const byVatCount = shown.orderItem_orderByVatCount ?? true;
    return {
      itemId,
      itemType,
      columns: keysOf(getColumns)
        .filter((key) => (key === 'orderItem_note' ? shown[key] === true : shown[key] !== false))
        .map((key) => getColumns[key]),
      itemColumns: keysOf(getItemColumns)
        .filter((key) => shown[key] === true)
        .map((key) => getItemColumns[key]),
      dimention: '1000x',
      mode: shown.needShowDyeVatMode ? ('grouped' as const) : ('simple' as const),
      orderBy:
        itemType === 'OrderItem'
          ? { field: byVatCount ? 'VatCount' : 'Normal', direction: 'ASC' as const }
          : null,
    };
  },
});

/** The order's yard list: by dye vat, and line by line by roll number. */
export const fetchOrderWithBatchCloths = query({
  document: graphql(`
    query orderWithBatchCloths($id: ID, $orderBy: BatchClothOrder) {
      order(id: $id) {
        ...order
        manualReceivables { id amount reason currencyUnitLabel { ...label } }
        paperAccount @guess { ...paperAccount }
        groupedBatchCloths {
          shipmentItem { id aliasName mergedOrders { id orderNumber } }
          orderItem { id aliasName taxInclusive taxRate }
          productVariant { ...baseProductVariant rawCloth { id name } }
          batchCount price shippedPrice
          currencyUnitLabel { ...label }
          quantityUnitLabel { ...label }
          items {
            vatNum batchCount labelQuantity deductQuantity balanceQuantity
            batchCloths { ...yardListRoll }
          }
        }
        items {
          mergedOrders { id orderNumber }
          shipmentItem { id aliasName price currencyUnitLabel { ...label } quantityUnitLabel { ...label } }
          possibleAmount
          possibleBatchCount possibleLabelQuantity possibleDeductQuantity possibleBalanceQuantity
          possibleBatchCloths(orderBy: $orderBy, perPage: 9999) { nodes { ...yardListRoll } }
        }
      }
    }

    fragment yardListRoll on BatchCloth {
      id code colorTag defectsCount
      unifieldLabelValue unifieldDeductValue unifieldLabelUnitLabel { ...label }
      dyeVat { id value vatNum vatCount }
    }
  `),
  // Takes only orderBy from printed, since this query declares no $sorted variable. The order
  // applies to possibleBatchCloths; the groups by vat take no argument here.
  variables: ({ route, state }) => ({
    id: route.params?.data?.id ?? '',
    orderBy: printed(state).orderBy,
  }),
  fetchPolicy: 'cache-and-network',
});

/** The order of the rolls, as it is set on this device. Within the groups of a vat, its number is beside them anyway. */
function printed({ printSetting }: Source['state']) {
  // All four are read as truthy or falsy, so an unset choice acts like one switched off.
  const { rawClothSort, numberSort, needShowDyeVat, needShowDyeVatMode } = printSetting.payload;
  // Sorting by number needs numberSort, and gives way when vats are displayed without being
  // grouped. With numberSort and needShowDyeVat on, orderBy is undefined; turning
  // needShowDyeVatMode on as well brings VatCount back.
  const byCount = numberSort && (needShowDyeVatMode || !needShowDyeVat);
  // The keys must match the variable names $sorted and $orderBy, because the shipment queries
  // spread this object into their variables. The sorted flag is the reverse of rawClothSort, hence
  // true while that is unset.
  return {
    sorted: !rawClothSort,
    orderBy: byCount ? ({ field: 'VatCount', direction: 'ASC' } as const) : undefined,
  };
}

/**
 * The shipmentDocument fragment uses $sorted and $orderBy itself, so each query that spreads it
 * has to declare both. The combined shipment does so too, and a field added to the fragment
 * reaches both documents.
 */
export const fetchDetailedShipment = query({
  document: graphql(`
    query detailedShipment($id: ID!, $sorted: Boolean, $orderBy: BatchClothOrder) {
      shipment(id: $id) { ...shipmentDocument }
    }
    fragment shipmentDocument on Shipment {
      ...shipment
      toCurrencyUnitLabel { ...label }
      totalShippedPriceWithManual
      invoiceTitle { id title }
      receivables { id amount reason currencyUnitLabel { ...label } fundType { id name } }
      items {
        ...shipmentItem labelQuantity deductQuantity balanceQuantityWithUnit taxRate
        mergedOrders { id orderNumber }
        batchCloths { ...yardListRoll }
      }
      paperAccount @guess { ...paperAccount }
      groupedBatchCloths(sorted: $sorted, orderBy: $orderBy) {
        batchCount price shippedPrice
        priceUnitLabel { ...label }
        currencyUnitLabel { ...label }
        quantityUnitLabel { ...label }
        images { ...attachmentSimple }
        shipmentItem {
          id aliasName taxInclusive taxRate
          mergedOrders { id orderNumber }
          customValues { value customAttr { id name } }
        }
        productVariant { ...productVariant }
        batchCloths { id unifieldLabelUnitLabel { ...label } }
        items { vatNum batchCount labelQuantity deductQuantity balanceQuantity batchCloths { ...yardListRoll } }
      }
    }

    fragment paperAccount on PaperAccount {
      lastestCreatedAt
      lastestAmounts { ...currency }
      latestRefundAmounts { ...currency }
      currentRemainderAmounts { ...currency }
      remaindAmounts { ...currency }
    }
  `),
  // Keeps the whole source because printed needs its state next to the route.
  variables: (source) => ({
    id: source.route.params?.data?.id as string | undefined,
    ...printed(source.state),
  }),
  fetchPolicy: 'cache-and-network',
});

/**
 * Returns the same shape as a single shipment, through the shared fragment, so both results can be
 * laid out alike.
 */
export const fetchCombinedShipment = query({
  document: graphql(`
    query combinedShipment(
      $ids: [ID!]!, $intern: Boolean, $includeAuditing: Boolean, $sorted: Boolean, $orderBy: BatchClothOrder
    ) {
      combinedShipment(ids: $ids, intern: $intern, includeAuditing: $includeAuditing) { ...shipmentDocument }
    }
  `),
  // $ids may not be null, so a route without ids sends an empty list. The other two flags are
  // fixed here and do not depend on settings.
  variables: (source) => ({
    ids: (source.route.params?.ids ?? []) as string[],
    intern: false,
    includeAuditing: false,
    ...printed(source.state),
  }),
  fetchPolicy: 'cache-and-network',
});

export const fetchMemoDetail = query({
  property: 'fetchShipmentsMemoDetail',
  document: graphql(`
    query shipmentsMemoDetail($id: ID!, $sourceId: ID!, $category: String!) {
      memo(id: $id, sourceId: $sourceId, category: $category) { id name fileLink }
    }
  `),
  variables: ({ route }) => {
    // The type argument is the route's key in the route table, which ties these names to the
    // params declared there. That type allows a null id, which is passed on as undefined.
    const { id, sourceId, category } = paramsOf<'MemoDetailDocument'>(route);
    return { id: id ?? undefined, sourceId, category };
  },
});
