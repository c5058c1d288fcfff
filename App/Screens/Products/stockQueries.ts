import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

// Variants and products as they are made, lie in the warehouses and lie at factories.

export const byProductName = [{ field: 'ProductName', direction: 'ASC' }] as const;

/** The kind of goods comes with the route; samples are finished goods that were cut as such. */
export const fetchWarehouseProductVariants = query({
  document: graphql(`
    query warehouseProductVariants2 {
      warehouseProductVariants2 @narrowed {
        nodes {
          productVariant {
            ...baseProductVariant
            rawCloth { id name }
            defaultPrice { cost currencyUnitLabel { ...label } }
          }
          lastInStockAt lastOutStockAt
          inStockNormalQuantities inStockNormalBatchCount inStockDefectiveQuantities inStockDefectiveBatchCount
        }
        pageInfo { ...pageInfo }
        meta {
          totalCount totalBatchCount totalQuantities incompletedUsagesBatchCount incompletedUsagesQuantities
        }
      }
    }
  `),
  variables: ({ route: { params = {} } }) => {
    const filter = (params.defaultFilterValue ?? {}) as { variantCategory?: string };
    const kind: string = filter.variantCategory ?? params.variantCategory ?? 'finished';
    return {
      page: 1,
      perPage: 10,
      orderBy: [...byProductName],
      variantCategory: kind === 'raw' ? ('raw' as const) : ('finished' as const),
      sample: kind === 'raw' ? undefined : kind === 'sample',
    };
  },
  pages: 'warehouseProductVariants2',
});

// At factories

/** What one factory holds of one variant: of the route, or of the form that asks. */
export const fetchFactoryTotalStock = query({
  document: graphql(`
    query factoryTotalStock($productVariantId: ID!, $factoryId: ID!) {
      factoryTotalStock(productVariantId: $productVariantId, factoryId: $factoryId) {
        id quantity quantityWithUnit batchCount defectiveQuantity defectiveBatchCount
        factory { id name }
        productVariant { ...baseProductVariant rawCloth { id name } quantityUnitLabel { ...label } }
        availableImages { ...attachmentSimple }
        stocks { nodes { id rawNum quantity quantityUnitLabel { ...label } } }
        inHistories { nodes { ...factoryStockHistory } }
        outHistories { nodes { ...factoryStockHistory } }
      }
    }
  `),
  variables: ({ route }) => {
    const { productVariantId, factoryId } = route.params?.data ?? {};
    return { productVariantId, factoryId };
  },
});
