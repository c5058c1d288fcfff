import { graphql } from '@/Data/graphql';

// How operations of all areas select what customers owe.

/** What is owed, and how much of it came in. */
export const receivableCardFragment = graphql(`
  fragment receivableCard on Receivable {
    id receiveableNumber amount receivedAmount createdAt dueAt note reason
    statusLabel { ...label }
    currencyUnitLabel { ...label }
    fundType { id name }
    creator { id name }
  }
`);
