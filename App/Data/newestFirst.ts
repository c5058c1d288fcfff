/** The order in which most lists open. */
export const newestFirst = { field: 'CreatedAt', direction: 'DESC' } as const;
