// What the variables of many queries have in common.

/** The order in which most lists open. */
export const newestFirst = { field: 'CreatedAt', direction: 'DESC' } as const;
