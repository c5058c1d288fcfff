// Checks every operation in App/ against schema/ and writes its types.
import { generate } from '@graphql-codegen/cli';
import config from '../codegen.ts';

try {
  await generate({ ...config, silent: true, errorsOnly: true }, true);
} catch (error) {
  console.error((error as Error).message);
  process.exit(1);
}
