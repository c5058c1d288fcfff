// The plain texts that a company keeps of its customers, products or cloths beside the app's own fields. A form holds
// each under the id of its property: `<Fields fields={properties.map(getSimpleInputFormField)} />`.

type Saved = { propertyId?: string | null; value?: string | null };

/** What a record holds, for the values of its edit form. */
export const propertyValues = (saved?: readonly Saved[] | null): Record<string, string | undefined> =>
  Object.fromEntries((saved ?? []).map(({ propertyId, value }) => [propertyId, value ?? undefined]));

/** What a change sends; an empty field empties what the record holds. Nothing where a company has no such fields. */
export const propertyInputs = (properties: readonly { id: string }[] | null | undefined, values: object) =>
  properties?.length
    ? properties.map(({ id }) => ({
        propertyId: id,
        value: (values as Record<string, string | undefined>)[id] ?? '',
      }))
    : undefined;
