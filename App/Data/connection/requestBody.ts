import { Upload } from '../Upload';

/** Takes the files out of a value and notes where they lay, as the GraphQL multipart request wants it. */
function takeFiles(value: unknown, path: string, files: Map<Upload, string[]>): unknown {
  if (value instanceof Upload) {
    files.set(value, [...(files.get(value) ?? []), path]);
    return null;
  }
  if (Array.isArray(value)) return value.map((item, at) => takeFiles(item, `${path}.${at}`, files));
  if (typeof value !== 'object' || value === null || 'toJSON' in value) return value;
  return Object.fromEntries(
    Object.entries(value)
      // Records that came from the server carry their type's name; no input takes it back.
      .filter(([name]) => name !== '__typename')
      .map(([name, item]) => [name, takeFiles(item, `${path}.${name}`, files)]),
  );
}

/** JSON, or a form when the variables hold files. */
export async function requestBody(request: { query: string; operationName?: string; variables: object }) {
  const files = new Map<Upload, string[]>();
  const variables = takeFiles(request.variables, 'variables', files);
  const operations = JSON.stringify({ ...request, variables });
  if (!files.size) return operations;

  const form = new FormData();
  form.append('operations', operations);
  form.append('map', JSON.stringify(Object.fromEntries([...files.values()].map((paths, at) => [at, paths]))));
  for (const [at, file] of [...files.keys()].entries()) form.append(String(at), await file.read());
  return form;
}
