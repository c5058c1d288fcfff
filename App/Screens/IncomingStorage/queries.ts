import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

export const deleteReception = mutation({
  property: 'deleteReception',
  document: graphql(
    `mutation deleteReception($input: IdInput!) { deleteReception(input: $input) { success } }`,
  ),
});

export const deleteReceptionItem = mutation({
  property: 'deleteReceptionItem',
  document: graphql(
    `mutation deleteReceptionItem($input: IdInput!) { deleteReceptionItem(input: $input) { success } }`,
  ),
});

/** Rolls that are typed in on the spot; their labels are printed next. */
export const allocBatchClothToReception = mutation({
  property: 'allocBatchClothToReception',
  document: graphql(`
    mutation allocBatchClothToReception($input: AllocBatchClothToReceptionInput!) {
      allocBatchClothToReception(input: $input) { batchCloths { id code unifieldLabelValue possiableLabelStyles { id } } }
    }
  `),
});

/** Columns that are shown unless the user hides them; the others only when the user wants them. */
const isShown = (dataIndex: string, setting: Record<string, any>) =>
  setting[`reception_item_${dataIndex}`] ?? !['vatNum', 'packageNumber'].includes(dataIndex);

/** The rolls of a line for its roll list: the fewer columns, the more fit on a page. */
export const fetchReceptionItemBatchCloths = query({
  property: 'batchCloths',
  document: graphql(`
    query receptionItemRolls($page: Int, $perPage: Int, $orderBy: OrderBy, $receptionItemId: ID!) {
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
    const columns: { dataIndex: string }[] = props.columns ?? [];
    const shown = columns.filter(({ dataIndex }) => isShown(dataIndex, setting));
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
