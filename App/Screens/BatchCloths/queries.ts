import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query, type Source } from '@/Data/query';
import { setting } from '@/Data/settingQueries';

// Rolls and packages: look-ups by code, the grades of rolls, and print commands for their labels.

// One roll. A code that fits nothing gives no `batchCloth`.

const findClothDocument = graphql(`
  query findCloth($id: ID, $code: ID, $deleted: Boolean, $pack: Boolean) {
    batchCloth(id: $id, code: $code, deleted: $deleted, pack: $pack) { ...fullBatchCloth }
  }
`);

/** The roll of the route: by its code, else by its id. */
const clothOfRoute = ({ route: { params = {} } }: Source) => {
  const {
    code,
    id,
    deleted = null,
    pack = null,
  } = params as {
    code?: string;
    id?: string;
    deleted?: boolean | null;
    pack?: boolean | null;
  };
  if (!code && !id) return undefined;
  return { ...(code ? { code } : { id }), deleted, pack };
};

export const findCloth = query({
  property: 'findCloth',
  document: findClothDocument,
  variables: clothOfRoute,
});

/** The roll of the route with what its quality report tells. */
export const findClothForReports = query({
  property: 'findCloth',
  document: graphql(`
    query clothForReport($id: ID, $code: ID, $deleted: Boolean) {
      batchCloth(id: $id, code: $code, deleted: $deleted) {
        id code number
        customer { id name }
        order { id orderNumber invoiceTitle { id title } }
        productVariant { id name variantCode }
        dyeVat { id vatNum vatCount }
        unifieldLabelValue unifieldLabelUnitLabel { ...label }
        width widthUnitLabel { ...label }
        gramWeight gramWeightUnitLabel { ...label }
        defectsMeta { qcLevel }
        defects { id name position deductPoints }
      }
    }
  `),
  variables: (source) => {
    const { pack: _, ...cloth } = clothOfRoute(source) ?? {};
    return cloth;
  },
});

/** What a scanned code needs to be picked, packed, returned or voided. */
const scannedCloth = graphql(`
  query scannedCloth($id: ID, $code: ID) {
    batchCloth(id: $id, code: $code) {
      ...baseBatchCloth
      status stockStatus packageNumber unifieldDeductValue
      secondaryLabelValue secondaryLabelUnitLabel { ...label }
      productVariant { ...productVariant }
      possiableLabelStyles { id }
    }
  }
`);

export const findPickingCloth = query({
  property: 'findCloth',
  document: scannedCloth,
  start: 'onDemand',
});

export const findClothForPackage = query({
  property: 'findCloth',
  document: scannedCloth,
  variables: ({ route }) => ({ code: route.params?.code as string | undefined }),
  start: 'onDemand',
});

export const fetchSimpleBatchCloth = query({
  document: graphql(
    `query simpleBatchCloth($code: ID) { batchCloth(code: $code) { id code unifieldLabelValue } }`,
  ),
  start: 'onDemand',
});

/** The number of the next roll in the vat that `valuePrefix` names. */
export const nextVatCount = query({
  document: graphql(`
    query nextVatCount($productVariantId: ID, $valuePrefix: String) {
      nextVatCount(productVariantId: $productVariantId, valuePrefix: $valuePrefix) { nextVatCount }
    }
  `),
  start: 'onDemand',
});

/** Refused where another roll of the variant has the number already. */
export const batchClothDyeVatCheck = query({
  document: graphql(`
    query batchClothDyeVatCheck($productVariantId: ID!, $dyeVat: DyeVatInput!) {
      batchClothDyeVatCheck(productVariantId: $productVariantId, dyeVat: $dyeVat) @guess
    }
  `),
  start: 'onDemand',
});

/** The day with which the vats of an inspection begin. */
export const vatDate = query({
  document: graphql(`
    query vatDate($qualityControlTaskId: ID) { vatDate(qualityControlTaskId: $qualityControlTaskId) { vatDate } }
  `),
  start: 'onDemand',
});

/** On: the weight per metre of arriving raw cloth is worked out from its length and weight. */
export const autoBatchClothMeterWeight = setting(
  'autoBatchClothMeterWeight',
  'auto_batch_cloth_meter_weight',
);

/** Refused where the quantity of a new roll is probably mistyped. */
export const batchClothQuantityCheck = query({
  document: graphql(`
    query batchClothQuantityCheck($productVariantId: ID!, $quantity: Decimal!) {
      batchClothQuantityCheck(productVariantId: $productVariantId, quantity: $quantity) @guess
    }
  `),
  start: 'onDemand',
});

/** The newest rolls of a variant that were typed in: one may be there though its making had no answer. */
export const fetchHandmadeRolls = query({
  property: 'handmadeRolls',
  document: graphql(`
    query handmadeRolls($productVariantId: ID!, $orderBy: BatchClothOrder, $manual: Boolean, $receptionItemId: ID) {
      viewer { id }
      batchCloths(
        page: 1, perPage: 50, orderBy: $orderBy, productVariantId: $productVariantId, manual: $manual,
        receptionItemId: $receptionItemId
      ) {
        nodes {
          id code unifieldLabelValue unifieldActualValue
          unifieldLabelUnitLabel { ...label }
          dyeVat { id value }
          creator { id }
          possiableLabelStyles { id }
        }
      }
    }
  `),
  start: 'onDemand',
});

/** Which of these rolls are still there, are picked, have a status, or lie in a position. */
export const fetchRollsLeft = query({
  property: 'rollsLeft',
  document: graphql(
    `query rollsLeft(
      $ids: [ID!]!, $allocating: Boolean, $stockStatuses: [BatchClothStockStatus!], $stockPositionId: ID
    ) {
      batchClothsMeta(
        ids: $ids, allocating: $allocating, stockStatuses: $stockStatuses, stockPositionId: $stockPositionId
      ) { ids }
    }`,
  ),
  start: 'onDemand',
});

export const fetchBatchClothLevel = query({
  document: graphql(`query qcLevels { qcLevels { id name } }`),
  fetchPolicy: 'cache-first',
});

// Packages

export const packageDetail = query({
  document: graphql(`
    query packageDetail($id: ID!) {
      packageDetail(id: $id) {
        id number status packedAt batchCount batchClothsAllInStore
        quantities { format }
        labelStyles { id }
        batchClothsGroupedBySku {
          productVariant { ...baseProductVariant }
          batchCloths { ...baseBatchCloth packageNumber }
        }
      }
    }
  `),
  variables: ({ route }) => ({ id: route.params?.id }),
});

export const fetchPackageHistory = query({
  document: graphql(`
    query packageHistory($page: Int, $perPage: Int, $orderBy: PackageOrder) {
      packages(page: $page, perPage: $perPage, orderBy: $orderBy) {
        nodes { id number status packedAt batchClothsAllInStore }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20, orderBy: { direction: 'DESC' as const, field: 'PackedAt' } }),
  pages: 'packages',
});

// Print commands. Their answer names the commands, whose state is asked with `fetchCommand`.

export const printBatchCloth = mutation('printBatchCloth', 'command { id }');

export const batchPrintBatchCloth = mutation('batchPrintBatchCloth', 'command @guess { id }');

export const batchSendPrintCommands = mutation('batchSendPrintCommands', 'commands { id }');

export const fetchCommand = query({
  document: graphql(`query commandStatus($id: ID!) { command(id: $id) { id responseStatus } }`),
  start: 'onDemand',
});

/** The address of a production plan's label, drawn as a picture. */
export const productionLabelImageLink = query({
  document: graphql(`
    query productionLabelImageLink($labelStyleId: ID!, $productionId: ID!) {
      productionLabelImageLink(labelStyleId: $labelStyleId, productionId: $productionId)
    }
  `),
  start: 'onDemand',
});
