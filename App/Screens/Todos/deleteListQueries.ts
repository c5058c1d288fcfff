/*
 * Asks which records keep one from being voided and derives from the answer the types that the
 * deletion code works with. The selection is a single flat set of fields for all kinds of records,
 * from which blockerKinds.ts picks per kind; a field removed here can therefore empty a row there.
 * The fields title, time, a and aUnit at its end feed the generic entry, which serves kinds the
 * table doesn't list.
 */
import type { DestroyDependenciesQuery } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';

/** The records that keep one from being voided, by kind. */
export const destroyDependencies = query({
  document: graphql(`
    query destroyDependencies($id: ID!, $destroyingType: String!) {
      destroyDependencies(id: $id, destroyingType: $destroyingType) {
        model
        modelLabel { ...label }
        dependencies {
          id
          name
          number
          code
          color
          fileName
          orderNumber
          customerName
          shipperName
          receiverName
          status
          mobile
          country
          province
          city
          area
          street
          addressCategory @guess
          createdAt
          createAt
          dueAt
          arrivedAt
          receivedAt
          quantity
          amount
          freight
          shippedQuantity
          receivedQuantity
          totalReceivedQuantity
          totalQuantities
          batchCount
          receivedBatchCount
          quantityUnitLabel { ...label }
          currencyUnitLabel { ...label }
          variantTypeLabel { ...label }
          creator { id name }
          account { id number }
          category { id name }
          companiesPosition { id name }
          customer { id name }
          document { id number createdAt header { name } order { id orderNumber } }
          header { name }
          factory { id name }
          factoryPattern { id color }
          order { id orderNumber }
          orderItem { id createdAt productVariant { id title } }
          preorder { id number }
          product { id name title createAt }
          productVariant { id name title }
          refund { id createdAt }
          shipment { id number creator { id name } }
          stock { id factory { id name } }
          fromStock { id factory { id name } }
          toStock { id factory { id name } }
          title
          time
          a
          aUnit { ...label }
        }
      }
    }
  `),
  // Both values are declared non-null in the query, so the screen has to be opened with an id and
  // a destroyingType.
  variables: ({ route }) => ({ id: route.params?.id, destroyingType: route.params?.destroyingType }),
});

/**
 * One kind with its label and its records. Derived from the generated query type, it follows the
 * selection above once the types are generated again.
 */
export type BlockerGroup = DestroyDependenciesQuery['destroyDependencies'][number];
/**
 * One type for all kinds, so the compiler can't tell which fields a given kind really fills.
 */
export type Blocker = BlockerGroup['dependencies'][number];
