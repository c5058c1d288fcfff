/*
 * Holds the GraphQL operations on suppliers that the screens share. Queries with a route in their
 * variables serve the detail page and take the supplier's id from it; those marked onDemand leave
 * the start to whoever uses them. The named fragments are spread into the documents, so a field
 * added to a fragment reaches the queries that spread it.
 */
import { customProperties } from '@/Data/customProperties';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { newestFirst } from '@/Data/variables';

export const supplierFragment = graphql(`
  fragment supplier on Supplier {
    id name number createdAt aliasName phone email note depositAmount billingInterval
    connectors { id name }
    properties { propertyId name value }
    organizationAccounts { id number name createdAt creator { id name } }
    contacts { ...contact }
    addresses { ...address }
  }
`);

export const fetchSupplierById = query({
  document: graphql(`query supplier($id: ID!) { supplier(id: $id) { ...supplier } }`),
  // The id is undefined when the route has no params, although the document demands one.
  variables: ({ route }) => ({ id: route.params?.supplierId as string | undefined }),
});

export const createSupplier = mutation('createSupplier', 'supplier { id name } error { ...error }');

export const supplierProperties = customProperties('supplierProperties', 'Supplier');

/** What was bought from the supplier, of every kind and however far it has come. */
export const fetchPurchasesOfSupplier = query({
  document: graphql(`
    query purchasesOfSupplier($page: Int, $perPage: Int, $orderBy: RawClothsReceptionOrder, $shipperId: ID!) {
      rawClothsReceptions(
        page: $page, perPage: $perPage, orderBy: $orderBy, shipperType: Supplier, shipperId: $shipperId
      ) {
        nodes { ...purchaseCard }
        pageInfo { ...pageInfo }
        totalPurchasedLength totalPurchasedWeight totalPurchasedAmount
      }
    }
  `),
  // Starts at the first ten, newest first. The shipper type is fixed to Supplier in the document,
  // so the id alone picks the shipper here.
  variables: ({ route }) => ({
    page: 1,
    perPage: 10,
    orderBy: newestFirst,
    shipperId: route.params?.supplierId as string | undefined,
  }),
  fetchPolicy: 'cache-and-network',
  pages: 'rawClothsReceptions',
});

/**
 * The field has no selection of subfields, so the grouping comes back as one value. Its variables
 * are left to the caller: the directory's filters and its debts switch use these names.
 */
export const suppliersGrouped = query({
  document: graphql(`
    query suppliersGrouped($pyNameCont: String, $numberCont: String, $withRemainderAmount: Boolean) {
      suppliersGrouped(pyNameCont: $pyNameCont, numberCont: $numberCont, withRemainderAmount: $withRemainderAmount)
    }
  `),
  start: 'onDemand',
});

export const fetchAllSupplier = query({
  document: graphql(`
    query suppliers($page: Int, $perPage: Int, $nameCont: String) {
      suppliers(page: $page, perPage: $perPage, nameCont: $nameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // Sets no nameCont, so the first page of twenty is unfiltered until a caller adds a name.
  variables: () => ({ page: 1, perPage: 20 }),
  pages: 'suppliers',
  start: 'onDemand',
});

export const mergeSuppliers = mutation('mergeSuppliers');
