// Checks every operation in App/ against schema/, and schema/ against the company's server; writes the operations' types.
import { existsSync, globSync, readFileSync, writeFileSync } from 'node:fs';
import { relative } from 'node:path';
import { generate } from '@graphql-codegen/cli';
import {
  type GraphQLEnumType,
  getNamedType,
  isAbstractType,
  isInterfaceType,
  isListType,
  isNonNullType,
  isObjectType,
  parse,
  print,
} from 'graphql';
import { writeOut } from '../App/Data/narrowed.ts';
import config, { narrowings } from '../codegen.ts';
import { createServer } from '../server/createServer.ts';
import { readContract, readKnown } from '../server/engine/contract.ts';
import { giveUp } from './giveUp.ts';
import { offeredIn, refusalsOf, requestsIn, tellRefusals } from './refusals.ts';

const generated = 'App/Data/generated';
const sources = globSync('App/**/*.{ts,tsx}', { exclude: ['**/*.test.*', `${generated}/**`] })
  .sort()
  .map((file) => ({ file, text: readFileSync(file, 'utf8') }));

// A change is declared by its name, and by what is wanted of its answer: `mutation('createOffer', 'offer { id }')`.
const contract = readContract();
const known = contract.getMutationType()!.getFields();
const changes = new Map(
  sources.flatMap(({ text }) =>
    [...text.matchAll(/\bmutation\(\s*'(\w+)'(?:,\s*'([^']+)')?/g)].map(
      ([, name = '', wanted = '__typename']) => {
        const type = String(known[name]?.args[0]?.type);
        return [
          name,
          print(parse(`mutation ${name}($input: ${type}) { ${name}(input: $input) { ${wanted} } }`)),
        ];
      },
    ),
  ),
);

try {
  await generate(
    { ...config, documents: [config.documents!, ...changes.values()].flat(), silent: true, errorsOnly: true },
    true,
  );
} catch (error) {
  giveUp(error);
}

const texts = [...changes].map(([name, text]) => `  ${name}: graphql(${JSON.stringify(text)}),\n`);
write('changes', `import { graphql } from '../graphql';\n\nexport const changes = {\n${texts.join('')}};\n`);

// An operation may name a fragment whose module no screen has loaded yet: this tells where to find it.
const loaders = sources.flatMap(({ file, text }) =>
  [...text.matchAll(/\bfragment (\w+) on \w+\s*\{/g)].map(
    ([, name]) =>
      `  ${name}: () => require('${relative(generated, file)
        .replace(/\.tsx?$/, '')
        .replaceAll('\\', '/')}'),\n`,
  ),
);
write('fragments', `export const loadFragment: Record<string, () => unknown> = {\n${loaders.join('')}};\n`);

// Only those that some query names, as the app reads them at each start.
const narrowed = new Set(
  sources.flatMap(({ text }) => [...text.matchAll(/(\w+) @narrowed/g)].map(([, field = '']) => field)),
);
const used = Object.entries(narrowings).filter(([field]) => narrowed.has(field));
write(
  'narrowings',
  `export const narrowings: Record<string, string> = ${JSON.stringify(Object.fromEntries(used), null, 2)};\n`,
);

// What counts for a value that the company's server leaves out, though the contract calls it never null.
const standIns: Record<string, string> = {
  Int: '0',
  Float: '0',
  Decimal: '0',
  String: "''",
  DateTime: "''",
  Date: "''",
  Boolean: 'false',
};
const gaps = Object.values(contract.getTypeMap()).flatMap((type) => {
  if (!isObjectType(type) || type.name.startsWith('__')) return [];
  const fields = Object.values(type.getFields()).flatMap(({ name, type: given }) => {
    if (!isNonNullType(given)) return [];
    const isPart = isObjectType(given.ofType) && !/^(Query|Mutation)$|Payload$/.test(type.name);
    const record = isPart ? `{ __typename: '${String(given.ofType)}' }` : undefined;
    const standIn = isListType(given.ofType) ? '[]' : (standIns[String(given.ofType)] ?? record);
    return standIn ? `${name}: ${standIn}` : [];
  });
  return fields.length ? `  ${type.name}: { ${fields.join(', ')} },\n` : [];
});
write('gaps', `export const gaps: Record<string, Record<string, unknown>> = {\n${gaps.join('')}};\n`);

// The choices of forms, for a server that calls their types otherwise.
const offered = new Set(sources.flatMap(({ text }) => offeredIn(text)));
const choices = [...offered].map((name) => {
  const values = (contract.getType(name) as GraphQLEnumType).getValues();
  const labels = values.map((value) => [value.name, value.description ?? value.name]);
  return `  ${name}: () => (${JSON.stringify(Object.fromEntries(labels))}),\n`;
});
write(
  'choices',
  `export const choices: Record<string, () => Record<string, string>> = {\n${choices.join('')}};\n`,
);

// What several kinds of records may answer.
const mixed = Object.values(contract.getTypeMap()).flatMap((type) =>
  isObjectType(type) || isInterfaceType(type)
    ? Object.values(type.getFields()).flatMap((field) =>
        isAbstractType(getNamedType(field.type)) ? field.name : [],
      )
    : [],
);
write('mixed', `export const mixed = ${JSON.stringify([...new Set(mixed)])};\n`);

/** An untouched file spares the next start a build. */
function write(name: string, text: string) {
  const file = `${generated}/${name}.ts`;
  if (!existsSync(file) || readFileSync(file, 'utf8') !== text) writeFileSync(file, text);
}

try {
  createServer();
} catch (error) {
  giveUp(error);
}

const requests = requestsIn(
  [
    ...sources.flatMap(({ file, text }) =>
      [...text.matchAll(/\bgraphql\(\s*`([^`]+)`/g)].map(([, declared = '']) => ({
        file,
        text: writeOut(declared, narrowings),
      })),
    ),
    ...[...changes].map(([name, text]) => ({
      file: sources.find((source) => RegExp(`\\bmutation\\(\\s*'${name}'`).test(source.text))!.file,
      text,
    })),
  ],
  mixed,
);
const certain = readKnown();
const unmarked = new Set(
  requests.flatMap(({ document }) =>
    refusalsOf(document, certain).refusals.map(({ text, file }) => `${text}\n  ${file}`),
  ),
);
if (unmarked.size)
  giveUp(
    new Error(
      `What is only guessed of the company's server needs the mark @guess:\n${[...unmarked].join('\n')}`,
    ),
  );

const [, , place] = process.argv;
if (place) await tellRefusals(place, requests, sources, contract).catch(giveUp);
