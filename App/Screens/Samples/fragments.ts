import { graphql } from '@/Data/graphql';

// How operations of all areas select samples.

/** A card of a sampling task. */
export const strikeOffCardFragment = graphql(`
  fragment strikeOffCard on StrikeOff {
    id number status dueAt createdAt
    statusLabel { ...label }
    customer { id name }
    creator { id name }
    strikeOffType { id name default }
    producers { id name }
    noticers { id name }
    images { ...attachmentSimple }
    item {
      id quantity factoryPatternCode
      quantityUnitLabel { ...label }
      factory { id name }
      productVariant {
        ...productVariant
        color { id code }
        factoryPattern { id variantCode pattern { id name } }
      }
    }
  }
`);

/** What was or will be sampled, as the page of its task shows it. */
export const strikeOffItemFragment = graphql(`
  fragment strikeOffItem on StrikeOffItem {
    id quantity aliasName factoryPatternCode dueAt code price note
    quantityUnitLabel { ...label }
    strikeOffType { id default }
    availableImages { ...attachmentSimple }
    factory { id name }
    colorTagLabel { ...label }
    producers { id name }
    productVariant {
      ...productVariant
      draft
      defaultPrice { price currencyUnit priceUnitLabel { ...label } }
      factoryPatternColors { id code factory { id } }
    }
  }
`);
