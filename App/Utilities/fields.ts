type Named = { name: string };
type Tagged = { tag?: string; level?: number };

/** Selections of a form's fields: first what to select, then the fields, which keep their order. */
export const selectFiledsByName =
  (names: readonly string[]) =>
  <Field extends Named>(fields: readonly Field[]) =>
    fields.filter(({ name }) => names.includes(name));

export const filterFiledsByName =
  (names: readonly string[]) =>
  <Field extends Named>(fields: readonly Field[]) =>
    fields.filter(({ name }) => !names.includes(name));

export const selectFiledsByTag =
  (tag: string) =>
  <Field extends Tagged>(fields: readonly Field[]) =>
    fields.filter((field) => field.tag === tag);

/** A field without a level belongs to the first. */
export const selectFiledsByTagAndLevel =
  (tag: string, level = 1) =>
  <Field extends Tagged>(fields: readonly Field[]) =>
    fields.filter((field) => field.tag === tag && (field.level ?? 1) === level);

/** The names of the first list that are in use, in the first list's order. */
export const findInArray = (ordered: readonly string[]) => (inUse: readonly string[]) =>
  ordered.filter((name) => inUse.includes(name));

export const filterItemInArray = (hidden: readonly string[]) => (names: readonly string[]) =>
  names.filter((name) => !hidden.includes(name));

/** The fields that a company hides: its visibility settings, looked up in `orderVisibility` or `productVisibility`. */
export const getHiddenFields = (
  settings: readonly { name: string; value?: string | null }[],
  fieldsByName: Record<string, string | string[] | undefined>,
) => settings.flatMap(({ name, value }) => (value === 'hidden' && fieldsByName[name]) || []);
