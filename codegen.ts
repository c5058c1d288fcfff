import type { CodegenConfig } from '@graphql-codegen/cli';
import { print } from 'graphql';
import { readDefinitions } from './server/engine/contract.ts';

/** Types of every operation that the app names, checked against the contract in schema/. */
const config: CodegenConfig = {
  schema: print(readDefinitions()),
  ignoreNoDocuments: true,
  documents: ['App/**/*.{ts,tsx}', '!App/**/*.test.{ts,tsx}', '!App/Data/generated/**'],
  generates: {
    'App/Data/generated/': {
      preset: 'client',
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
