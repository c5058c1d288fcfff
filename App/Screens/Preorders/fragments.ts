import { graphql } from '@/Data/graphql';

// How operations of all areas select preorders.

/** A card of a preorder with its lines. */
export const preorderCardFragment = graphql(`
  fragment preorderCard on Preorder {
    id number status createdAt totalQuantities
    statusLabel { ...label }
    variantCategoryLabel { ...label }
    customer { id name }
    creator { id name }
    items {
      id holdInterval remainderDays
      productVariant {
        ...baseProductVariant
        color { id code }
        factoryPattern { id variantCode color }
        rawCloth { id name }
      }
    }
  }
`);

/** A line of a preorder, with what it holds. */
export const preorderItemFragment = graphql(`
  fragment preorderItem on PreorderItem {
    id holdInterval remainderDays quantity batchCount pickedBatchCount @guess
    quantityUnitLabel { ...label }
    productVariant { ...baseProductVariant images { ...attachmentSimple } product { ...soldProduct } }
    orderItem { id quantityUnitLabel { ...label } batchCloths { id unifieldLabelUnitLabel { ...label } } }
    batchCloths { ...labelledBatchCloth }
  }
`);

/** A preorder on its own page. */
export const preorderFragment = graphql(`
  fragment preorder on Preorder {
    id number status note createdAt totalQuantities
    statusLabel { ...label }
    variantCategoryLabel { ...label }
    customer { id name }
    creator { id name }
    order {
      id orderNumber currencyUnit
      orderType { id productCategory }
      billingTypeLabel { ...label }
      sellers { id name }
      images { ...attachmentSimple }
    }
    warehouse { id name defaultPosition { id } firstPosition { id } }
    items { ...preorderItem }
    activities { ...activity }
  }
`);
