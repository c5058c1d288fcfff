import { graphql } from '@/Data/graphql';

// How operations select stock checks.

export const stockCheckInListFragment = graphql(`
  fragment stockCheckInList on StockCheck {
    id number completedAt createdAt
    stockPosition { id name }
    checkers { id name }
    checkedCount inStoreCount overcheckedBatchClothsCount uncheckedBatchClothsCount
  }
`);

/** A roll in the lists of one stock check. */
export const stockCheckBatchClothFragment = graphql(`
  fragment stockCheckBatchCloth on BatchCloth {
    id code allocStatus unifieldLabelValue
    unifieldLabelUnitLabel { ...label }
    stockStatusLabel { ...label }
    qcStatusLabel { ...label }
  }
`);
