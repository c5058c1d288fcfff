/*
 * Holds the rules for colours, patterns and colourways, and works out their next codes. Colours
 * and patterns share one way of numbering, which goes by the highest number in use, while a
 * colourway's code is built from its pattern's name and a count. A colour has to pass the check
 * for a free code before it is created or updated. The codes that factories use go through one
 * function, which updates a known pair or creates a new one.
 */
import type { Company } from '../engine/company.ts';
import { Refusal } from '../engine/Refusal.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { byPhoto } from '../likeness.ts';

/** The number after the highest one with that prefix. */
export const numbered = (prefix: string, taken: readonly string[]) => {
  // Text with another prefix, or with something other than a number after it, counts as 0. The
  // leading 0 gives an empty list a highest number of 0, so the first code ends in 0001.
  const highest = Math.max(
    0,
    ...taken.map((text) => Number(text.startsWith(prefix) && text.slice(prefix.length)) || 0),
  );
  // C0012 as the highest gives C0013. Padding only fills up to four digits, so 9999 is followed by
  // 10000.
  return prefix + String(highest + 1).padStart(4, '0');
};

const nextColorCode = (company: Company) =>
  numbered(
    'C',
    company.all('Color').map(({ code }) => code),
  );

/** Of two colours with the same code nobody could tell which one a product has. */
function withFreeCode(color: Row, company: Company) {
  // The id is compared as well, so that a colour can be updated while keeping its own code.
  const isTaken = company.all('Color').some(({ id, code }) => code === color.code && id !== color.id);
  if (isTaken) throw new Refusal(`色号 ${color.code} 已存在`);
  return color;
}

/** A factory has one code for each colour or colourway. */
function createOrUpdate(company: Company, type: string, key: string, input: Record<string, string>) {
  // The key field and the factory together identify the entry; the same colour at another factory
  // is a separate one.
  const known = company.all(type).find((row) => row[key] === input[key] && row.factoryId === input.factoryId);
  // Only the code changes, as the other two fields have just been matched.
  if (known) company.update(type, known.id, { code: input.code });
  else company.create(type, input);
}

/** Colours, patterns with their colourways, and the codes under which factories know them. */
export const colors: Rules = {
  'Query.nextColorCode': (_, company) => nextColorCode(company),
  'Mutation.createColor': (input, company) => ({
    color: company.create('Color', withFreeCode(input, company)),
  }),
  'Mutation.updateColor': (input, company) => ({
    color: company.update('Color', input.id, withFreeCode(input, company)),
  }),
  'keeps Color': ['ProductVariant.color'],
  'keeps Pattern': ['factoryPatterns.ProductVariant.factoryPattern'],
  'parts Pattern': ['factoryPatterns'],
  'keeps FactoryPattern': ['ProductVariant.factoryPattern'],
  'Pattern?image': byPhoto('images', 'factoryPatterns.images'),
  'Pattern?filterFactoryPatternsByImage': () => true,
  /** A pattern without a picture of its own shows its first colourway. */
  'Pattern.images': ({ id, imageIds }, company) =>
    [imageIds, ...company.records.leadingTo('FactoryPattern', 'patternId', id).map((way) => way.imageIds)]
      .map((ids: string[] = []) => ids.flatMap((each) => company.find('Attachment', each) ?? []))
      .find((images) => images.length) ?? [],
  'PatternPage.count': ({ rows }) => rows.length,
  'PatternPage.patternColorsCount': ({ rows }, company) =>
    rows.reduce((count: number, row: Row) => count + company.list(row, 'factoryPatterns').length, 0),
  'new Pattern': (_, company) => {
    // Numbers are read from the names, so a pattern named freely, without HX and a number, does
    // not move the series on.
    const name = numbered(
      'HX',
      company.all('Pattern').map((pattern) => pattern.name),
    );
    // Name and number start out the same.
    return { name, number: name };
  },
  'new FactoryPattern': ({ patternId }, company) => {
    const pattern = company.find('Pattern', patternId);
    const count = company.records.leadingTo('FactoryPattern', 'patternId', patternId).length;
    // For a pattern named HX0007 with two colourways this gives HX0007-3. HX stands in when no
    // pattern is found or it has no name.
    return { variantCode: `${pattern?.name ?? 'HX'}-${count + 1}` };
  },
  'Mutation.createFactoryPattern': (input, company) => ({
    factoryPattern: company.create('FactoryPattern', { ...input, syncAi: undefined }),
  }),
  'Mutation.batchCreateFactoryPatterns': ({ patternId, items }, company) => ({
    factoryPatterns: (items ?? []).map((item: object) =>
      company.create('FactoryPattern', { ...item, patternId }),
    ),
  }),
  'Mutation.updateFactoryPattern': (input, company) => {
    // As on creation, syncAi from the input is overridden with undefined before the record is
    // written.
    company.update('FactoryPattern', input.id, { ...input, syncAi: undefined });
  },
  'Mutation.createOrUpdateFactoryPatternColor': (input, company) =>
    createOrUpdate(company, 'FactoryPatternColor', 'factoryPatternId', input),
  'Mutation.createOrUpdateFactoryColor': (input, company) =>
    createOrUpdate(company, 'FactoryColor', 'colorId', input),
};
