/*
 * Turns the arguments of a list field into tests on rows, sorts what is left and cuts it into
 * pages. For each argument a rule comes first, then a nested filter on related records, and
 * otherwise the argument's name is read as a place and a comparison. A place becomes a path that
 * yields a list of values, and a test judges that whole list, so one value is mostly enough to
 * pass. `check` builds the filters ahead of any request, so that a name without meaning is found
 * early; `select` uses the same ones for the rows.
 */
import {
  type GraphQLArgument,
  type GraphQLInputField,
  getNamedType,
  isAbstractType,
  isInputObjectType,
  isObjectType,
} from 'graphql';
import type { Company } from './company.ts';
import { pathOf } from './contract.ts';
import { initials, lowerFirst, singular, upperFirst } from './names.ts';
import type { Row } from './records.ts';
import type { Shape } from './shape.ts';

/**
 * An argument and a field of a filter input are handled alike, which lets `related` hand the
 * fields of an input to `selector` again.
 */
type Argument = GraphQLArgument | GraphQLInputField;
type Args = Record<string, any>;
/** Made ready for the value that was sent, then asked for each row. */
type Filter = (value: any, company: Company, args: Args) => (row: Row) => unknown;
/**
 * Gets all values found along a path, which may be none.
 */
type Test = (found: any[]) => boolean;

/** What says nothing of the records themselves. No list holds voided ones anyway. */
const aside = new Set(['page', 'perPage', 'orderBy', 'secondOrderBy', 'deleted']);

/** Narrows and sorts rows of a type as the arguments of a field ask. */
export function selector(shape: Shape, type: string, args: readonly Argument[]) {
  const filters = new Map<string, Filter>();
  // Builds a filter on first use and keeps it, so names are interpreted once and not for each
  // request.
  const filterOf = (argument: Argument) => {
    let filter = filters.get(argument.name);
    if (!filter) filters.set(argument.name, (filter = filterFor(shape, type, argument)));
    return filter;
  };
  const named = args.filter(({ name }) => !aside.has(name));
  return {
    /** Throws with the names of all filters that map to nothing. */
    check: () => {
      // An error's message is gathered instead of ending the loop, so one start tells of all the
      // names at once.
      const unanswered = named.flatMap((argument) => {
        try {
          filterOf(argument);
          return [];
        } catch (error) {
          return (error as Error).message;
        }
      });
      if (unanswered.length) throw new Error(unanswered.join('; '));
    },
    select: (rows: readonly Row[], given: Args, company: Company) => {
      let left = rows;
      for (const argument of named) {
        const value = given[argument.name];
        // A row has to pass every filter that is set. The outer call prepares the value once, and
        // the function it returns runs for each row.
        if (isSet(value)) left = left.filter(filterOf(argument)(value, company, given));
      }
      // Both may be one criterion or a list; `flat` puts them in a row with the main one first,
      // and missing ones are dropped.
      const order = [given.orderBy, given.secondOrderBy].flat().filter(Boolean);
      return order.length ? sorted(shape, type, left, order, company) : left;
    },
  };
}

/** Null, an empty text and an empty list filter nothing. */
export const isSet = (value: unknown) =>
  value !== undefined && value !== null && value !== '' && !(Array.isArray(value) && !value.length);

function filterFor(shape: Shape, type: string, argument: Argument): Filter {
  // A rule comes before anything read from the name, and is the only kind of filter that also sees
  // the other arguments.
  const rule = shape.rules[`${type}?${argument.name}`];
  if (rule) return (value, company, args) => (row) => rule(row, value, company, args);
  const parts = getNamedType(argument.type);
  if (isInputObjectType(parts)) return related(shape, type, argument, Object.values(parts.getFields()));
  const { places, test } = interpret(shape, type, argument);
  // Paths are looked up while the filter is built, so a wrong one fails in `check` and not in a
  // request.
  const paths = places.map((place) => shape.path(type, place));
  return (value, company) => {
    const passes = test(value);
    if (paths.length === 1) return (row) => passes(paths[0].values(row, company));
    return (row) => paths.some((path) => passes(path.values(row, company)));
  };
}

/** `customer: { nameCont }`: whether a related record passes, one of several kinds if need be. */
function related(shape: Shape, type: string, { name }: Argument, filters: readonly Argument[]): Filter {
  // The filter's name may be that of a relation or of a type: `customer` gives `Customer`, which
  // also finds a relation whose abstract target has that type among its kinds.
  const kind = shape.schema.getType(upperFirst(name));
  const [field, relation] =
    [...shape.relations(type)].find(
      ([each, { target }]) =>
        each === name ||
        (isAbstractType(target) && isObjectType(kind) && shape.schema.isSubType(target, kind)),
    ) ?? [];
  if (!field || !relation) throw new Error(`nothing in ${type} answers to the filter ${name}`);
  const target = field === name ? relation.target.name : kind!.name;
  const { values } = shape.path(type, field);
  const { check, select } = selector(shape, target, filters);
  // The outer `check` sees only this one argument, so the nested names are checked while it is
  // built.
  check();
  // One related record that passes all nested filters is enough. With an empty input nothing is
  // narrowed, but a row without any related record still fails.
  return (value, company) => (row) =>
    select(
      values(row, company).filter(({ __typename }) => __typename === target),
      value,
      company,
    ).length > 0;
}

/**
 * The first match counts, so `NotEq` has to stand before `Eq`, with which it also ends. The
 * matched ending is cut off later: `dueAtGteq` leaves `dueAt`, and `startDate` leaves nothing.
 */
const comparisons: [RegExp, (value: any) => Test][] = [
  [/Cont$/, contains],
  [/NotEq$/, (value) => (found) => !equals(value)(found)],
  [/(Eq|In)$/, equals],
  [/(Gteq|(^s|S)tart(Date|At|Time)?)$/, (value) => compare(value, (difference) => difference >= 0)],
  [/(Lteq|(^e|E)nd(Date|At|Time)?)$/, (value) => compare(value, (difference) => difference <= 0)],
  [/Gt$/, (value) => compare(value, (difference) => difference > 0)],
  [/Lt$/, (value) => compare(value, (difference) => difference < 0)],
];

/** Reads from an argument's name where to look and how to compare. */
function interpret(shape: Shape, type: string, argument: Argument) {
  const from = pathOf(argument);
  const [ending, comparison] = comparisons.find(([pattern]) => pattern.test(argument.name)) ?? [];
  const range = ending && /^(start|end)/.test(argument.name);
  // The whole name is tried first, so a field that happens to end like a comparison is still
  // compared for equality. Names such as `startDate` are left out of this, as they mean a range.
  const whole = from ?? (range ? undefined : place(shape, type, argument.name));
  if (whole && !(from && ending)) return { places: [whole], test: equals };
  if (ending && comparison) {
    if (from) return { places: [from], test: comparison };
    const name = argument.name.replace(ending, '');
    // A bare `startDate` or `endDate` names no field, and is taken for the day of creation.
    if (!name) return { places: ['createdAt'], test: comparison };
    // `orderNumberOrCustomerName` gives `orderNumber` and `CustomerName`; the capital after `Or`
    // is only looked at, so it stays. `py` is dropped only if the name with it leads nowhere.
    const places = name.split(/Or(?=[A-Z])/).map((part) => {
      const plain = lowerFirst(part);
      return place(shape, type, plain) ?? place(shape, type, lowerFirst(plain.replace(/^py/, '')));
    });
    // If one of the parts is unknown the whole filter is, rather than quietly searching fewer
    // places.
    if (places.every((found) => found !== undefined)) return { places, test: comparison };
  }
  if (/^has[A-Z]/.test(argument.name)) {
    const found = place(shape, type, lowerFirst(argument.name.slice(3)));
    if (found) return { places: [found], test: exists };
  }
  throw new Error(`nothing in ${type} answers to the filter ${argument.name}`);
}

/** Where a name such as `customerIds`, `stockStatuses` or `contactMobile` lies in a record. */
function place(shape: Shape, type: string, name: string): string | undefined {
  const fields = shape.fields(type);
  if (name === 'id' || name === 'ids') return 'id';
  for (const candidate of [name, singular(name)]) {
    // A relation is compared by the id of its record. The name as it stands goes before its
    // singular.
    if (shape.relation(type, candidate)) return `${candidate}.id`;
    // `keeps` covers values without a field of their own, such as `colorTag`, of which the
    // contract shows only the label.
    if (fields[candidate] || shape.keeps(type, candidate)) return candidate;
  }
  const named = /^(.+)Ids?$/.exec(name)?.[1];
  const relations = Object.keys(fields).filter((field) => shape.relation(type, field));
  // `sellerIds` leaves `seller`, which fits the relation `sellers` by its singular.
  const related = named && relations.find((field) => field === named || singular(field) === named);
  if (related) return `${related}.id`;
  for (const relation of relations) {
    const prefix = singular(relation);
    // `customerName` begins with `customer` and goes on with a capital, so `name` is looked for in
    // the customer. The name gets shorter with each step, which ends the recursion.
    if (!name.startsWith(prefix) || !/^[A-Z]/.test(name.slice(prefix.length))) continue;
    const target = shape.relation(type, relation)!.target.name;
    const further = place(shape, target, lowerFirst(name.slice(prefix.length)));
    if (further) return `${relation}.${further}`;
  }
  return undefined;
}

function exists(wanted: boolean): Test {
  return (found) => !!found.length === wanted;
}

function equals(value: any): Test {
  // A missing value counts as false, so `completed: false` also finds orders that never had it
  // set.
  if (value === false) return (found) => !found.some(Boolean);
  if (value === true) return (found) => found.some(Boolean);
  // Both sides are compared as texts, so a number and its digits are the same. Of several wanted
  // values one is enough.
  const wanted = new Set((Array.isArray(value) ? value : [value]).map(String));
  return (found) => found.some((each) => wanted.has(String(each)));
}

export function contains(value: any): Test {
  const wanted = String(value).trim().toLowerCase();
  // Only plain letters can be initials: `jx` becomes `JX`, while `t210` is looked for just as
  // text.
  const typed = /^[a-z]+$/.test(wanted) ? wanted.toUpperCase() : undefined;
  return (found) =>
    found.some((each) => {
      const text = String(each);
      return (
        text.toLowerCase().includes(wanted) ||
        (typed && /\p{Script=Han}/u.test(text) && initials(text).includes(typed))
      );
    });
}

/** Compares as many characters as were sent, so that an end date holds its whole day. */
function compare(value: any, passes: (difference: number) => boolean): Test {
  if (typeof value === 'number') return (found) => found.some((each) => passes(each - value));
  const wanted = String(value).replace(' ', 'T');
  // A moment is the same whatever clock tells it.
  if (/T.*(Z|[+-]\d\d:\d\d)$/.test(wanted)) {
    return (found) => found.some((each) => passes(Date.parse(each) - Date.parse(wanted)));
  }
  return (found) =>
    found.some((each) => {
      // With `2026-03-09` a stored 23:10 of that day is cut to the same ten characters and gives
      // 0, which passes both `Gteq` and `Lteq`. This needs texts that sort like their dates.
      const text = String(each).slice(0, wanted.length);
      return passes(text < wanted ? -1 : text > wanted ? 1 : 0);
    });
}

type OrderBy = { field: string; direction?: string };

function sorted(
  shape: Shape,
  type: string,
  rows: readonly Row[],
  order: readonly OrderBy[],
  company: Company,
) {
  // Goes from the last criterion to the first, so the main one has the final say.
  return order.reduceRight((sorting, { field, direction }) => {
    const key = sortKey(shape, type, field);
    const keyed = sorting.map((row) => ({ row, key: key(row, company) }));
    // What has no date stands last, whichever end is looked for.
    const told = keyed.filter(({ key }) => key !== undefined);
    const untold = keyed.filter(({ key }) => key === undefined);
    told.sort((a, b) => (a.key === b.key ? 0 : a.key < b.key ? -1 : 1));
    // Each part is turned by itself, so rows without a key stay at the end in this direction too.
    if (direction === 'DESC') for (const part of [told, untold]) part.reverse();
    return [...told, ...untold].map(({ row }) => row);
  }, rows);
}

function sortKey(shape: Shape, type: string, field: string): (row: Row, company: Company) => any {
  const rule = shape.rules[`${type}^${field}`];
  if (rule) return rule;
  const found = place(shape, type, lowerFirst(field));
  if (!found) throw new Error(`${type} can't be sorted by ${field}`);
  const { values } = shape.path(type, found);
  // Only the first value counts. Null becomes undefined, by which `sorted` knows a missing key; 0
  // and an empty text remain keys.
  return (row, company) => values(row, company)[0] ?? undefined;
}

/** What a page's fields are read from; rules for totals take all `rows`. */
export function page<T>(rows: readonly T[], args: Args) {
  // Without `perPage` all rows make one page. The 1 avoids dividing by zero for an empty list,
  // which then has 0 pages.
  const perPage = args.perPage ?? Math.max(rows.length, 1);
  const currentPage = Math.max(args.page ?? 1, 1);
  const pageInfo = { currentPage, totalPages: Math.ceil(rows.length / perPage), totalCount: rows.length };
  // Page 2 at two a page takes the rows from 2 up to 4; a page past the end is empty.
  return { rows, args, nodes: rows.slice((currentPage - 1) * perPage, currentPage * perPage), pageInfo };
}
