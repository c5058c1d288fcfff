// What the variables of many queries have in common.

/** The order in which most lists open. */
export const newestFirst = { field: 'CreatedAt', direction: 'DESC' } as const;

/** For a query of one record: it waits until there is an id. */
export const withId = (id: string | null | undefined) => (id ? { id } : undefined);
