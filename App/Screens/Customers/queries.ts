import { customProperties } from '@/Data/customProperties';
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';
import { permission } from '@/Data/settingQueries';
import { tagOptions } from '@/Data/tagOptions';

// Customers, and the people around them: their contact persons, and the staff that every picker offers.

/** One customer: of the route, of a property, or by name for those who ask whether there is one. */
export const fetchCustomerById = query({
  document: graphql(`
    query customer($id: ID, $name: String) {
      customer(id: $id, name: $name) { ...customer activities { ...activity } }
    }
  `),
  variables: ({ route, props }) => ({ id: route.params?.id ?? props.customerId }),
});

/** The customer that a form has just been given, or that has just got a contact or an address. */
export const fetchCustomerByIdForAdd = query({
  document: graphql(`query customerForAdd($id: ID) { customer(id: $id) { ...customerOption } }`),
  start: 'onDemand',
});

// Grouped lists: the JSON text of an object {initial: records}. `left: false` leaves out who no longer works here.

export const customersGrouped = query({
  document: graphql(`
    query customersGrouped {
      customersGrouped @narrowed
    }
  `),
  variables: () => ({ pyNameCont: '', hasRemainderAmount: false }),
  start: 'onDemand',
  changedBy: /customer|contact|address/i,
});

/** The customer list: the same text, and how many customers it holds. */
export const customersGroupedWithMeta = query({
  property: 'customersGrouped',
  document: graphql(`
    query customersGroupedWithMeta {
      customersGrouped @narrowed
      customers @narrowed { pageInfo { ...pageInfo } }
    }
  `),
  variables: () => ({ pyNameCont: '', hasRemainderAmount: false }),
  // It also tells what they owe, and when they last ordered and got something.
  changedBy: /customer|contact|address|order|ship|receivable|deposit|refund|auditing/i,
});

export const customerProperties = customProperties('customerProperties', 'Customer');
export const fetchCustomerTags = tagOptions('tags', 'customer');

/** Whether the signed-in staff member may say how many days a debt may last. */
export const billingIntervalPermission = permission('billingIntervalPermission', 'Customer');

/** 往来公司 */
export const fetchRelevance = query({
  document: graphql(`
    query relevances($page: Int, $perPage: Int, $pyNameCont: String) {
      relevances(page: $page, perPage: $perPage, pyNameCont: $pyNameCont) {
        nodes { id name }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 10 }),
  pages: 'relevances',
  start: 'onDemand',
});

export const createCustomer = mutation('createCustomer', 'customer { ...customer } error { ...error }');

export const updateCustomer = mutation('updateCustomer', 'customer { ...customer }');

export const deleteCustomer = mutation('deleteCustomer');

export const mergeCustomers = mutation('mergeCustomers');

/** Reads a business card. */
export const scanCustomer = mutation('scanCustomer', 'name phone address fax email');

export const createCurrencyAccount = mutation('createCurrencyAccount');
