type Named = { name: string };
type Tagged = { tag?: string; level?: number };

/** Selections of a form's fields: first what to select, then the fields, which keep their order. */
export const selectFiledsByName =
  (names: readonly string[]) =>
  <Field extends Named>(fields: readonly Field[]) =>
    fields.filter(({ name }) => names.includes(name));

export const selectFiledsByTag =
  (tag: string) =>
  <Field extends Tagged>(fields: readonly Field[]) =>
    fields.filter((field) => field.tag === tag);

/** The fields that a company hides: its visibility settings, looked up in `orderVisibility` or `productVisibility`. */
export const getHiddenFields = (
  settings: readonly { name: string; value?: string | null }[],
  fieldsByName: Record<string, string | string[] | undefined>,
) => settings.flatMap(({ name, value }) => (value === 'hidden' && fieldsByName[name]) || []);
