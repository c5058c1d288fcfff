/*
 * Turns each field of the contract's query and mutation types into a function that answers it. A
 * rule of the field's own name comes first; without one, the answer is worked out from the field's
 * return type or, for a mutation, from the verb and noun in its name. Names and inputs are checked
 * while the function is made, so a gap in the contract shows before any request. A mutation then
 * renames its input, changes the records through the company and shapes the changed rows into the
 * payload.
 */
import {
  type GraphQLField,
  type GraphQLInputType,
  getNamedType,
  isInputObjectType,
  isObjectType,
} from 'graphql';
import { slotFor } from './changes.ts';
import type { Company } from './company.ts';
import { isList, isRecord, nodesOf, pathOf } from './contract.ts';
import { isSet, page, selector } from './filters.ts';
import { singular } from './names.ts';
import { Refusal } from './Refusal.ts';
import type { Row } from './records.ts';
import type { Shape } from './shape.ts';

type Args = Record<string, any>;
/** Answers a query or a mutation. Making one throws when something in it maps to nothing. */
type Root = (args: Args, company: Company) => unknown;
type RootField = GraphQLField<unknown, unknown>;

/** Who asks for a page without its size gets a large one, not everything. */
export function queryRoot(shape: Shape, field: RootField): Root {
  const answer = query(shape, field);
  if (!field.args.some(({ name }) => name === 'perPage')) return answer;
  // The default comes after the spread, so a `perPage` sent as null also becomes 100, while 0
  // stays 0.
  return (args, company) => answer({ ...args, perPage: args.perPage ?? 100 }, company);
}

function query(shape: Shape, field: RootField): Root {
  const rule = shape.rules[`Query.${field.name}`];
  if (rule) return (args, company) => rule(args, company, args);
  const named = getNamedType(field.type);
  const nodes = nodesOf(named);
  const target = nodes ?? named;
  if (!isRecord(target)) throw new Error(`no rule answers the query ${field.name}`);
  const isLookUp = !nodes && !isList(field.type);
  const { select, check } = selector(shape, target.name, field.args);
  check();
  if (isLookUp) return lookUp;
  const totals = nodes
    ? Object.keys(shape.fields(named.name)).filter((name) => !/^(nodes|pageInfo)$/.test(name))
    : [];
  // A page's own totals can't be derived from its rows here, so each needs a rule such as
  // `OrderPage.totalAmount`.
  const open = totals.filter((name) => !shape.rules[`${named.name}.${name}`]);
  if (open.length) throw new Error(`no rule answers ${open.join(', ')} of ${named.name}`);
  return (args, company) => {
    const rows = company.search(target.name, field.name, args);
    return nodes ? page(rows, args) : rows;
  };

  /** Without arguments of its own it gives the company's only record; when none is sent, nothing. */
  function lookUp({ deleted, ...args }: Args, company: Company) {
    // `deleted` has been taken off before this, so sending it alone still counts as sending
    // nothing.
    if (field.args.length && !Object.values(args).some(isSet)) return null;
    const known = args.id && company.records.get(target.name, args.id);
    // An id finds a voided record only with `deleted` true, and a live one only without it; a
    // missing or null `deleted` counts as false.
    const fits = known && !!known.deletedAt === !!deleted;
    // A name or a number finds nothing of what its asker may not see.
    const rows = args.id
      ? fits
        ? [known]
        : []
      : company.all(target.name).filter((row) => company.sees(row));
    const found = select(rows, args, company)[0];
    // Only a look-up by id can still meet a hidden row here, as the other way has filtered them
    // out. It is refused openly instead of looking absent.
    if (found && !company.sees(found)) throw new Refusal('没有查看权限', 40001);
    return found ?? null;
  }
}

const verbs = /^(batchCreate|batchUpdate|batchDelete|create|update|delete|merge)(\w+)$/;

export function mutationRoot(shape: Shape, field: RootField): Root {
  const rule = shape.rules[`Mutation.${field.name}`];
  const input = field.args.find(({ name }) => name === 'input')?.type;
  if (rule) {
    // The rule gets the renamed input first and the untouched arguments last. When it gives null
    // or undefined, the answer is the id that was sent.
    return (args, company) =>
      rule(args.input && input ? renamed(args.input, input) : args, company, args) ?? { id: args.input?.id };
  }
  const [, verb, noun] = verbs.exec(field.name) ?? [];
  // The noun is tried as it stands, then in the singular: `batchDeleteOrders` tries `Orders`, then
  // `Order`.
  const type = [noun, noun && singular(noun)].find((name) => name && isRecord(shape.schema.getType(name)!));
  if (!type || !input) throw new Error(`no rule answers the mutation ${field.name}`);
  const inputs = getNamedType(input);
  const places = isInputObjectType(inputs) ? Object.keys(inputs.getFields()) : [];
  // The list of new records is taken to be the first field of the input, so the order of fields in
  // the contract matters.
  const items = verb === 'batchCreate' ? places[0] : undefined;

  const change = (sent: Args, company: Company): Row[] => {
    // The ids are split off so that they steer the change and are not written as values.
    const { id, ids, otherIds, ...values } = sent;
    if (verb === 'create') return [company.create(type, values)];
    if (verb === 'update') return [company.update(type, id, values)];
    if (verb === 'delete') return [company.void(type, id)];
    if (verb === 'merge') return [company.merge(type, id, otherIds)];
    if (verb === 'batchCreate') return sent[items!].map((each: Args) => company.create(type, each));
    if (verb === 'batchUpdate') return ids.map((each: string) => company.update(type, each, values));
    // Only `batchDelete` is left by now; a new verb in the pattern needs its own branch above.
    return ids.map((each: string) => company.void(type, each));
  };
  checkInput(shape, type, input, items);
  return ({ input: sent }, company) => payload(field, type, change(renamed(sent, input), company));
}

/** Whether every input, also of nested records, has a place in the records. */
function checkInput(shape: Shape, type: string, input: GraphQLInputType, items?: string) {
  const named = getNamedType(input);
  if (!isInputObjectType(named)) return;
  for (const field of Object.values(named.getFields())) {
    if (field.name === items) {
      // The list's items are checked against the same type, without `items`, since the list itself
      // is no column of the record.
      checkInput(shape, type, field.type);
      continue;
    }
    const name = pathOf(field) ?? field.name;
    if (/^(id|ids|otherIds)$/.test(name)) continue;
    if (!slotFor(shape, type, name))
      throw new Error(`${type} has no place for ${field.name} of ${named.name}`);
    const target = shape.relation(type, name)?.target;
    if (target) checkInput(shape, target.name, field.type);
  }
}

/** The input with its values under the names that `@from` gives. */
function renamed(value: any, type: GraphQLInputType): any {
  const named = getNamedType(type);
  if (!isInputObjectType(named) || !value) return value;
  // The list is unwrapped with the named type, so each item is renamed as a single object.
  if (Array.isArray(value)) return value.map((each) => renamed(each, named));
  const fields = named.getFields();
  return Object.fromEntries(
    Object.entries(value).map(([name, each]) => [
      pathOf(fields[name]) ?? name,
      renamed(each, fields[name].type),
    ]),
  );
}

function payload({ type }: RootField, changed: string, rows: Row[]) {
  const named = getNamedType(type);
  // A mutation may return the changed type itself; otherwise the rows go into every payload field
  // of that type, whole for a list and the first one for a single field.
  if (named.name === changed) return isList(type) ? rows : rows[0];
  const answer: Args = { id: rows[0]?.id };
  for (const field of isObjectType(named) ? Object.values(named.getFields()) : []) {
    if (getNamedType(field.type).name === changed) answer[field.name] = isList(field.type) ? rows : rows[0];
  }
  return answer;
}
