import type { PurchaseRefundFragment } from '@/Data/generated/graphql';
import type { Change } from '@/Data/mutation';
import { useData } from '@/Data/withData';
import { endsSending } from '@/Utilities/purchaseSteps';
import {
  fetchPurchaseRefundExchangeStatus,
  fetchPurchaseRefundFinancialStatus,
  fetchPurchaseRefundReturnStatus,
  purchaseRefundExchangeAction,
  purchaseRefundFinancialAction,
  purchaseRefundReturnAction,
  updatePurchaseExchangeStatus,
  updatePurchaseFinancialStatus,
  updatePurchaseRefundReturnStatus,
} from './refundQueries';

/** For each type of refund what it passes through, what can be done with it, and what does it. */
const types = {
  return: {
    statuses: fetchPurchaseRefundReturnStatus,
    actions: purchaseRefundReturnAction,
    update: updatePurchaseRefundReturnStatus,
  },
  financial: {
    statuses: fetchPurchaseRefundFinancialStatus,
    actions: purchaseRefundFinancialAction,
    update: updatePurchaseFinancialStatus,
  },
  exchange: {
    statuses: fetchPurchaseRefundExchangeStatus,
    actions: purchaseRefundExchangeAction,
    update: updatePurchaseExchangeStatus,
  },
};

/** How far a refund is, and what can be done with it now. A refund keeps its type. */
export function useRefundSteps({ id, refundType, status, permittedActions }: PurchaseRefundFragment) {
  // A type that is younger than the app goes the way of an exchange.
  const { statuses, actions, update } = types[refundType] ?? types.exchange;
  const data = useData([statuses, actions, update], {});
  const known = data[statuses.property].orphanEnumItems;
  const named = data[actions.property].__type?.enumValues;
  return {
    statusText: known?.find(({ name }) => name === status)?.description,
    steps: permittedActions.map((action) => ({
      label: named?.find(({ name }) => name === action)?.description ?? '',
      endsSending: endsSending(refundType, status, action),
      by: data[update.property] as Change<any, any>,
      // The server names only those of this type.
      take: () => data[update.property]({ variables: { input: { id, action: action as never } } }),
    })),
  };
}
