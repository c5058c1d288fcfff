import { graphql } from '@/Data/graphql';

// How operations of all areas select production plans.

/** A card of a production plan. */
export const productionCardFragment = graphql(`
  fragment productionCard on Production {
    id sn status urgent overdue colorTag dueAt note batchCount quantity factoryName customerName
    statusLabel { ...label }
    quantityUnitLabel { ...label }
    creator { id name }
    producers { id name }
    productionType { id name }
    currentProcedure {
      id
      assignees { id name }
      procedureType { id name }
      factory { id name }
    }
    productVariant { ...productVariant }
    factoryPatternColor { id code }
    order { id orderNumber }
    outputOrderItem { id productVariant { id productionPresets { id } } }
    currentProductionPreset { id }
  }
`);
