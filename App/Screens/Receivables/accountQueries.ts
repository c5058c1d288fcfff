/*
 * Reads the accounts, as pages of a list or one by one with changes and transfers, and names the
 * mutations that write them. The list takes its page size from the props of whoever shows it,
 * while the single account takes its id from the route. Both rely on fragments that are spread by
 * name, such as `transferAccount` for the two sides of a transfer.
 */
import { graphql } from '@/Data/graphql';
import { mutation } from '@/Data/mutation';
import { query } from '@/Data/query';

// The accounts in which the company keeps its money.

/** All accounts, also for the picker of the one that money goes to or comes from. */
export const fetchAccounts = query({
  document: graphql(`
    query accounts($page: Int, $perPage: Int, $nameOrNumberCont: String) {
      accounts(page: $page, perPage: $perPage, nameOrNumberCont: $nameOrNumberCont) {
        nodes { id name accountName number amount currencyUnit currencyUnitLabel { ...label } }
        pageInfo { ...pageInfo }
      }
    }
  `),
  // No search text is sent at first, though the document accepts one.
  variables: ({ props }) => ({ page: 1, perPage: (props.accountsPerPage as number | undefined) ?? 20 }),
  pages: 'accounts',
});

/**
 * The dates, `total` and `amount` are optional in the document and not set by the variables below.
 */
export const fetchAccountById = query({
  document: graphql(`
    query account($id: ID!, $startDate: Date, $endDate: Date, $total: Boolean, $amount: Float) {
      account(id: $id, startDate: $startDate, endDate: $endDate, total: $total, amount: $amount) {
        id name accountName bankName number amount currencyUnit
        currencyUnitLabel { ...label }
        accountChanges { id amount note createdAt creator { id name } }
        accountTransfers {
          id transferedAt amount exchangeAmount exchangeRate @guess reason transferIn
          fromAccount { ...transferAccount }
          toAccount { ...transferAccount }
          images { ...attachmentSimple }
        }
      }
    }
  `),
  // The document demands an id, so a route without an account yields a string here and not
  // undefined.
  variables: ({ route }) => ({ id: (route.params?.account?.id ?? '') as string }),
});

export const createAccount = mutation('createAccount');

export const updateAccount = mutation('updateAccount');

export const createAccountChange = mutation('createAccountChange');

export const createAccountTransfer = mutation('createAccountTransfer');

/** An account of somebody else, to whom the company pays. */
export const deleteOrganizationAccount = mutation('deleteOrganizationAccount');
