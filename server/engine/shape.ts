import {
  type GraphQLField,
  type GraphQLNamedType,
  type GraphQLObjectType,
  type GraphQLOutputType,
  type GraphQLSchema,
  getNamedType,
  getNullableType,
  isAbstractType,
  isEnumType,
  isInterfaceType,
  isNonNullType,
  isObjectType,
} from 'graphql';
import type { Company } from './company.ts';
import { isList, isRecord, nodesOf, pathOf } from './contract.ts';
import { page, selector } from './filters.ts';
import { lowerFirst, singular, upperFirst } from './names.ts';
import type { Row } from './records.ts';
import type { Rules } from './rules.ts';

export type Read = (source: any, company: Company, args?: Record<string, any>) => any;
/** Follows a path over lists and relations to everything that lies at its end. */
export type Path = { values: (source: any, company: Company) => any[]; type: GraphQLOutputType };
/** A relation that the record keeps itself, or one that leads back to it. */
type Relation = {
  target: GraphQLNamedType;
  many: boolean;
  key?: string;
  back?: [type: string, field: string];
};

/** How every field of the contract is read, worked out once from its type, its name and the rules. */
export class Shape {
  #reads = new Map<string, Read>();
  #paths = new Map<string, Path>();
  #relations = new Map<string, Map<string, Relation>>();
  #links = new Map<string, { key: string; many?: boolean; types: readonly string[] }[]>();
  readonly schema: GraphQLSchema;
  readonly rules: Rules;

  constructor(schema: GraphQLSchema, rules: Rules) {
    this.schema = schema;
    this.rules = rules;
  }

  fields(type: string): Record<string, GraphQLField<unknown, unknown>> {
    const found = this.schema.getType(type);
    return isObjectType(found) || isInterfaceType(found) ? found.getFields() : {};
  }

  enumValues(type: string) {
    const found = this.schema.getType(type);
    return isEnumType(found) ? found.getValues().map(({ name }) => name) : [];
  }

  /** The Chinese text of an enumeration's value. */
  textOf(type: string, value: string) {
    const found = this.schema.getType(type);
    return (isEnumType(found) && found.getValue(value)?.description) || value;
  }

  read(type: string, name: string): Read {
    const key = `${type}.${name}`;
    let read = this.#reads.get(key);
    if (!read) this.#reads.set(key, (read = this.#reader(type, name)));
    return read;
  }

  #reader(type: string, name: string): Read {
    const rule = this.rules[`${type}.${name}`];
    if (rule) return (source, company, args = {}) => rule(source, company, args);
    if (isAbstractType(this.schema.getType(type))) {
      return (source, company, args) => this.read(source.__typename, name)(source, company, args);
    }
    const field = this.fields(type)[name];
    if (!field) throw new Error(`${type} has no ${name}`);
    const target = getNamedType(field.type);
    if (target.name === 'Label') return this.#label(type, field);
    const nodes = nodesOf(target);
    if (isRecord(nodes ?? target)) {
      const related = this.#related(type, field);
      const { select } = selector(this, (nodes ?? target).name, field.args);
      return (source, company, args = {}) => {
        if (source[name] !== undefined) return source[name];
        const rows = select(related(source, company), args, company);
        if (nodes) return page(rows, args);
        return isList(field.type) ? rows : (rows[0] ?? null);
      };
    }
    const path = pathOf(field);
    if (path) {
      const { values } = this.path(type, path);
      return isList(field.type)
        ? values
        : (source, company) => values(source, company)[0] ?? blank(field.type);
    }
    if (name === 'deleted') return (source) => source.deleted ?? !!source.deletedAt;
    // Columns of a record may be empty. What a report or a page tells has to be reckoned: a forgotten figure isn't 0.
    const isReckoned =
      isNonNullType(field.type) && !isList(field.type) && !isRecord(this.schema.getType(type)!);
    return (source, company) => {
      if (isReckoned && source[name] === undefined) throw new Error(`No rule tells ${type}.${name}`);
      const value = source[name] ?? blank(field.type);
      const address = (each: unknown) =>
        typeof each === 'string' && each.startsWith('/files/') ? company.origin + each : each;
      return Array.isArray(value) ? value.map(address) : address(value);
    };
  }

  /** The text of the enumeration value that lies beside the label, under its name without "Label". */
  #label(type: string, field: GraphQLField<unknown, unknown>): Read {
    const name = field.name.replace(/Labels?$/, isList(field.type) ? 's' : '');
    if (name === field.name && !pathOf(field)) throw new Error('a label needs the value that it shows');
    const path = this.path(type, pathOf(field) ?? name);
    const named = getNamedType(path.type);
    const texts = isEnumType(named) ? named.name : upperFirst(singular(name));
    const label = (value: string) => ({ name: value, zh_CN: this.textOf(texts, value) });
    return (source, company) => {
      if (source[field.name] !== undefined) return source[field.name];
      const values = path.values(source, company);
      if (isList(field.type)) return values.map(label);
      return values.length ? label(values[0]) : null;
    };
  }

  relation(type: string, name: string) {
    return this.relations(type).get(name);
  }

  relations(type: string) {
    let relations = this.#relations.get(type);
    if (!relations) {
      this.#relations.set(type, (relations = new Map()));
      for (const field of Object.values(this.fields(type))) {
        const relation = this.#relationOf(type, field);
        if (relation) relations.set(field.name, relation);
      }
    }
    return relations;
  }

  /** The types of records that a name such as `BatchCloth` may stand for; none, where it names no record. */
  typesIn(name: unknown): string[] {
    const named = typeof name === 'string' ? this.schema.getType(name) : undefined;
    if (!named || !isRecord(named)) return [];
    return isAbstractType(named)
      ? this.schema.getPossibleTypes(named).map((each) => each.name)
      : [named.name];
  }

  /** Of which types a record may name one under a key: the type that stands beside the id says it more closely. */
  typesNamed(row: Row, key: string, types: readonly string[]) {
    const told = row[key.replace(/Id$/, 'Type')];
    if (!told) return types;
    // A sample is paid for under the line of its task.
    return told === 'Sample' ? ['StrikeOffItem', 'Sample'] : this.typesIn(told);
  }

  /** Under which keys a record names others, and of which types those may be. */
  links(type: string) {
    let links = this.#links.get(type);
    if (!links) {
      const own = [...this.relations(type).values()].flatMap(({ key, many, target }) =>
        key ? [{ key, many, types: this.typesIn(target.name) }] : [],
      );
      const pairs = this.#pairs(type).map(({ key }) => ({ key, types: [] }));
      this.#links.set(type, (links = [...own, ...pairs]));
    }
    return links;
  }

  /** Some name whom they are about by an id and a type beside it, such as `receiverId` and `receiverType`. */
  #pairs(type: string) {
    const fields = this.fields(type);
    return Object.keys(fields).flatMap((key) => {
      const typeKey = key.replace(/Id$/, 'Type');
      return typeKey !== key && fields[typeKey] ? [{ key, typeKey }] : [];
    });
  }

  /**
   * Under which keys records of the type `from` may name one of `type`.
   */
  keysNaming(type: string, from: string): { key: string; many?: boolean; typeKey?: string }[] {
    const named = this.schema.getType(type) as GraphQLObjectType;
    const isMeant = (target: GraphQLNamedType) =>
      target === named || (isAbstractType(target) && this.schema.isSubType(target, named));
    const relations = [...this.relations(from).values()].flatMap(({ key, many, target }) =>
      key && isMeant(target) ? [{ key, many }] : [],
    );
    return [...relations, ...this.#pairs(from)];
  }

  #relationOf(type: string, field: GraphQLField<unknown, unknown>): Relation | undefined {
    const { name } = field;
    const target = nodesOf(getNamedType(field.type)) ?? getNamedType(field.type);
    if (!isRecord(target)) return undefined;
    const many = isList(field.type) || target !== getNamedType(field.type);
    const path = pathOf(field);
    const [owner, through, ...further] = path?.split('.') ?? [];
    if (path)
      return { target, many, back: /^[A-Z]/.test(owner) && !further.length ? [owner, through] : undefined };
    const leadsBack = this.fields(target.name)[lowerFirst(type)];
    const back = leadsBack && this.#kind(getNamedType(leadsBack.type).name);
    if (many && back === type && !isList(leadsBack.type)) {
      return { target, many, back: [target.name, leadsBack.name] };
    }
    return { target, many, key: many ? `${singular(name)}Ids` : `${name}Id` };
  }

  #related(type: string, field: GraphQLField<unknown, unknown>): (source: any, company: Company) => Row[] {
    const { target, many, key, back } = this.relation(type, field.name) ?? {};
    if (back) return this.#leading(...back);
    if (!target || !key) {
      const { values } = this.path(type, pathOf(field)!);
      return (source, company) => [...new Set(values(source, company))];
    }
    const types = isAbstractType(target)
      ? this.schema.getPossibleTypes(target).map(({ name }) => name)
      : [target.name];
    const find = (company: Company, id: string) => {
      for (const name of types) {
        const row = company.records.get(name, id);
        if (row) return row;
      }
      return undefined;
    };
    return (source, company) => {
      const rows: Row[] = [];
      for (const id of many ? (source[key] ?? []) : source[key] ? [source[key]] : []) {
        const row = find(company, id);
        if (row && !(many && row.deletedAt)) rows.push(row);
      }
      return rows;
    };
  }

  /** The records of a type whose relation leads to this one. */
  #leading(type: string, through: string): (source: any, company: Company) => Row[] {
    const { key } = this.relation(type, through) ?? {};
    if (!key) throw new Error(`${type} keeps no ${through}`);
    return ({ id }, company) => company.records.leadingTo(type, key, id);
  }

  /** The one type of records that an interface stands for, such as the orders of `OrderSummary`. */
  #kind(type: string) {
    const types = this.typesIn(type);
    return types.length === 1 ? types[0]! : type;
  }

  path(type: string, path: string): Path {
    const key = `${type} ${path}`;
    let found = this.#paths.get(key);
    if (!found) this.#paths.set(key, (found = this.#follow(type, path)));
    return found;
  }

  #follow(type: string, path: string): Path {
    const [first, ...rest] = path.split('.');
    if (/^[A-Z]/.test(first)) {
      const leading = this.#leading(first, rest[0]);
      if (rest.length === 1)
        return { values: leading, type: this.schema.getType(first) as GraphQLOutputType };
      const { values, type: last } = this.path(first, rest.slice(1).join('.'));
      return {
        type: last,
        values: (source, company) => leading(source, company).flatMap((row) => values(row, company)),
      };
    }
    const field = this.fields(type)[first] as GraphQLField<unknown, unknown> | undefined;
    const kept = this.relation(type, first)?.key;
    if (kept && rest.length === 1 && rest[0] === 'id') {
      return { values: (source) => many(source[kept]), type: this.fields(type)[first].type };
    }
    // A value may be kept that only its label or its relation shows: `widthUnit`, `customerId`.
    const read =
      field || this.rules[`${type}.${first}`] ? this.read(type, first) : (source: any) => source[first];
    if (!field && !this.keeps(type, first)) throw new Error(`${type} has no ${first}`);
    const own: Path['values'] = (source, company) => {
      const value = read(source, company);
      return many(value?.rows ?? value);
    };
    if (!rest.length)
      return { values: own, type: field?.type ?? (this.schema.getType('String')! as GraphQLOutputType) };
    const target = nodesOf(getNamedType(field!.type)) ?? getNamedType(field!.type);
    const further = this.path(this.#kind(target.name), rest.join('.'));
    return {
      type: further.type,
      values: (source, company) => {
        const near = own(source, company);
        return near.length === 1
          ? further.values(near[0], company)
          : near.flatMap((value) => further.values(value, company));
      },
    };
  }

  /** Whether records of this type hold something under a name that is no field of its own. */
  keeps(type: string, name: string) {
    const fields = this.fields(type);
    if (fields[`${name}Label`] || fields[`${singular(name)}Labels`]) return true;
    for (const { key, many } of this.relations(type).values()) {
      if (key && (key === name || (!many && key.replace(/Id$/, 'Type') === name))) return true;
    }
    return false;
  }
}

const many = (value: any): any[] =>
  Array.isArray(value) ? value : value === undefined || value === null ? [] : [value];

/** What a database column holds before anything was written to it. */
function blank(type: GraphQLOutputType) {
  if (!isNonNullType(type)) return null;
  if (isList(type)) return [];
  const named = getNullableType(type);
  if (isEnumType(named)) return named.getValues()[0].name;
  return { Boolean: false, Int: 0, Float: 0, String: '' }[String(named)] ?? null;
}
