/*
 * Configures the generator that turns the app's GraphQL operations into types under
 * App/Data/generated. Each document first passes through `writeOut` with a table of the query
 * fields' arguments, so the types are made from the written-out text. The table is read from the
 * known contract when this module loads, and the schema is printed from the definitions.
 */
import type { CodegenConfig } from '@graphql-codegen/cli';
import { parse, print, Source } from 'graphql';
import { writeOut } from './App/Data/narrowed.ts';
import { readDefinitions, readKnown } from './server/engine/contract.ts';

/** What `@narrowed` stands for, by the field that bears it: nothing that is only guessed. */
export const narrowings = Object.fromEntries(
  Object.values(readKnown().getQueryType()!.getFields()).map(({ name, args }) => [
    name,
    args.map((argument) => `${argument.name}: ${String(argument.type)}`).join(', '),
  ]),
);

/** Types of every operation that the app names, checked against the contract in schema/. */
const config: CodegenConfig = {
  schema: print(readDefinitions()),
  ignoreNoDocuments: true,
  documents: ['App/**/*.{ts,tsx}', '!App/**/*.test.{ts,tsx}', '!App/Data/generated/**'],
  generates: {
    'App/Data/generated/': {
      preset: 'client',
      documentTransforms: [
        {
          transform: ({ documents }) =>
            documents.map((file) => {
              // The table holds arguments as text by field name: a field that takes `id: ID!` and
              // `first: Int` has the entry `id: ID!, first: Int`.
              const text = writeOut(file.rawSDL!, narrowings);
              // An unchanged file keeps the document already parsed. A changed one is parsed anew
              // under its old location, so a syntax error still names the file it comes from.
              return text === file.rawSDL
                ? file
                : { ...file, document: parse(new Source(text, file.location)) };
            }),
        },
      ],
      presetConfig: { fragmentMasking: false },
      config: {
        useTypeImports: true,
        enumsAsTypes: true,
        skipTypename: true,
        scalars: {
          ID: 'string',
          Decimal: 'number | string',
          Upload: 'unknown',
          Json: 'unknown',
          Secret: { input: 'string', output: 'boolean' },
          Names: 'readonly string[] | string',
          TextOrChoice: 'string | { id: string; name: string }',
          TotalSetting: 'string | boolean',
          DateTime: 'string',
          Date: 'string',
        },
        strictScalars: true,
      },
    },
  },
};

export default config;
