/*
 * Defines the operations with which screens list, create, change, sort and delete contacts and
 * addresses. The two lists are read page by page and start on demand; the mutations select only
 * what is asked back from them, and some select nothing.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

// Contact persons and addresses, of customers and of factories and suppliers too.

export const fetchContacts = query({
  document: graphql(`
    query contacts($page: Int, $perPage: Int, $orderBy: ContactOrder, $contactableType: String, $pyNameCont: String) {
      contacts(
        page: $page, perPage: $perPage, orderBy: $orderBy, contactableType: $contactableType, pyNameCont: $pyNameCont
      ) {
        nodes { id name mobile customer { id name taxInclusive customerType addresses { ...address } } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // The starting variables: the first ten contacts of customers, oldest first. pyNameCont is left
  // out, so the list is unfiltered until a caller supplies it.
  variables: () => ({
    page: 1,
    perPage: 10,
    orderBy: { field: 'CreatedAt', direction: 'ASC' as const },
    contactableType: 'Customer',
  }),
  pages: 'contacts',
  start: 'onDemand',
});

export const companiesPositions = query({
  document: graphql(`
    query companiesPositions($page: Int, $perPage: Int) {
      companiesPositions(page: $page, perPage: $perPage) { nodes { id name } pageInfo { ...pageInfo } }
    }
  `),
  // With cache-and-network, positions already known appear at once while the server is asked
  // again.
  variables: () => ({ page: 1, perPage: 10 }),
  fetchPolicy: 'cache-and-network',
  pages: 'companiesPositions',
  start: 'onDemand',
});

/**
 * The selected fields are the ones that the callback of the CreateContact route is typed to
 * receive; dropping one here would leave that caller without it.
 */
export const createContact = mutation('createContact', 'contact { id name mobile }');

export const updateContact = mutation('updateContact', 'contact { id }');

export const deleteContact = mutation('deleteContact');

/**
 * Returns the whole address fragment, since the callback of the CreateAddress route takes one.
 */
export const createAddress = mutation('createAddress', 'address { ...address }');

export const updateAddress = mutation('updateAddress');

export const deleteAddress = mutation('deleteAddress');

/** All addresses of one owner in their new order; the first is the default one. */
export const batchSortAddresses = mutation('batchSortAddresses');
