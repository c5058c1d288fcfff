import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

// What money is written in: exchange rates and invoice titles.

/** The latest rate from one currency to another; none when the company knows none. */
export const latestExchangeRate = query({
  property: 'latestExchangeRate',
  document: graphql(`
    query latestExchangeRate($currencyUnit: CurrencyUnit!, $toCurrencyUnit: CurrencyUnit!) {
      latestExchangeRate(currencyUnit: $currencyUnit, toCurrencyUnit: $toCurrencyUnit) { id exchangeRate }
    }
  `),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

/** Searched with the text that the form keeps in its `initialData`. */
export const fetchInvoiceTitles = query({
  property: 'invoiceTitles',
  document: graphql(`
    query invoiceTitles($titleCont: String) { invoiceTitles(titleCont: $titleCont) { id title } }
  `),
  variables: ({ props }) => ({ titleCont: props.initialData?.invoiceTitleCont as string | null | undefined }),
  fetchPolicy: 'network-only',
  start: 'onDemand',
});

export const createInvoiceTitle = mutation(
  graphql(`
    mutation createInvoiceTitle($input: CreateInvoiceTitleInput!) {
      createInvoiceTitle(input: $input) { invoiceTitle { id title } }
    }
  `),
);

/** For pickers of the account that money goes to or comes from. */
export const fetchAccounts = query({
  property: 'accounts',
  document: graphql(`
    query accounts($page: Int, $perPage: Int, $nameOrNumberCont: String) {
      accounts(page: $page, perPage: $perPage, nameOrNumberCont: $nameOrNumberCont) {
        nodes { id name accountName }
        pageInfo { ...pageInfo }
      }
    }
  `),
  variables: () => ({ page: 1, perPage: 20 }),
  fetchPolicy: 'network-only',
  pages: 'accounts',
  start: 'onDemand',
});

export const deleteReceivable = mutation(
  graphql(`mutation deleteReceivable($input: IdInput!) { deleteReceivable(input: $input) { success } }`),
);

export const deleteReceivableItem = mutation(
  graphql(
    `mutation deleteReceivableItem($input: IdInput!) { deleteReceivableItem(input: $input) { success } }`,
  ),
);

export const deleteDeposit = mutation(
  graphql(`mutation deleteDeposit($input: IdInput!) { deleteDeposit(input: $input) { success } }`),
);
