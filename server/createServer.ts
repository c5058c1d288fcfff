import { type ExecutionResult, type GraphQLSchema, isObjectType } from 'graphql';
import { createYoga, type Plugin } from 'graphql-yoga';
import { rules as companyRules } from './areas.ts';
import { Company } from './engine/company.ts';
import { readContract } from './engine/contract.ts';
import { Refusal } from './engine/Refusal.ts';
import { mutationRoot, queryRoot } from './engine/roots.ts';
import { type Rules, strayRules } from './engine/rules.ts';
import { withFiles } from './engine/StoredFile.ts';
import { type Delivery, Hooks, NoConnection } from './Hooks.ts';
import { drawCloth } from './pictures.ts';
import { Sessions } from './Sessions.ts';
import { services } from './services.ts';

type Context = { company: Company; read: number };

/** Lists within lists grow beyond all bounds: no screen reads a tenth of this. */
const mostRead = 300_000;

type Answer = [body: ArrayBuffer, about: ResponseInit];

export type Options = {
  schema?: GraphQLSchema;
  /** Fills the company; `reset` brings back what it made. */
  seed?: (company: Company) => void;
  rules?: Rules;
  /** Signs the tokens; with the same key they outlive a restart. */
  key?: Uint8Array;
};

/** What people may ask before they have signed in. */
const open = new Set([
  'sendSmsCode',
  'signInUser',
  'refreshToken',
  'checkRefreshToken',
  'splashScreens',
  'viewer',
]);

/**
 * The company's GraphQL server. Tests use it in the same process, through `fetch` and a look into `company`;
 * listen.ts puts it behind a port.
 */
export function createServer(options: Options = {}) {
  const { schema = readContract(), seed, rules = companyRules, key } = options;
  const company = new Company(schema, rules, new Sessions(key));
  const hooks = new Hooks();
  const problems = strayRules(company.shape);

  function mapped<T>(place: string, map: () => T): T {
    try {
      return map();
    } catch (error) {
      problems.push(`${place}: ${(error as Error).message}`);
      return undefined as T;
    }
  }

  for (const type of Object.values(schema.getTypeMap())) {
    if (!isObjectType(type) || type.name.startsWith('__')) continue;
    for (const field of Object.values(type.getFields())) {
      const place = `${type.name}.${field.name}`;
      if (type.name === 'Query') {
        const answer = mapped(place, () => queryRoot(company.shape, field));
        field.resolve = (_, args, context: Context) => answer(args, admitted(field.name, context));
      } else if (type.name === 'Mutation') {
        const answer = mapped(place, () => mutationRoot(company.shape, field));
        field.resolve = async (_, args, context: Context) => {
          const inside = admitted(field.name, context);
          const sent = await withFiles(args);
          const may =
            rules['may *']?.({ change: field.name, input: sent.input }, inside) !== false &&
            rules[`may ${field.name}`]?.(sent.input, inside) !== false;
          if (!may) throw new Refusal('没有操作权限', 40002);
          return inside.change(sent, (forwarded) => answer(forwarded, inside));
        };
      } else {
        const read = mapped(place, () => company.shape.read(type.name, field.name));
        const shows = rules[`shows ${type.name}.${field.name}`];
        field.resolve = (source, args, context: Context) => {
          if (++context.read > mostRead) throw new Refusal('查询的数据太多');
          if (shows?.(source, context.company) === false) return null;
          return read(source, context.company, args);
        };
      }
    }
  }
  if (problems.length) {
    const advice = 'Name the place with @from, or write a rule in server/rules/.';
    throw new Error(`The contract names what nothing answers. ${advice}\n${problems.join('\n')}`);
  }

  /** The day that the records are of. */
  let day = '';
  function age() {
    if (day === company.today()) return;
    day = company.today();
    for (const name of Object.keys(rules)) {
      const [, type] = /^ages (.+)/.exec(name) ?? [];
      for (const row of type ? company.all(type) : []) rules[`ages ${type}`]!(row, company);
    }
  }

  seed?.(company);
  age();
  const restore = company.records.snapshot();

  /** What changes were answered, by the key that every sending of one change carries. */
  const answered = new Map<string, Promise<Answer>>();

  const yoga = createYoga<{ delivery: Delivery }, Context>({
    schema,
    logging: 'error',
    maskedErrors: false,
    plugins: [hooks.plugin, numericCodes],
    context: ({ request }) => {
      age();
      return { company: askedBy(company, request.url, request.headers), read: 0 };
    },
  });

  async function execute(url: string, init: RequestInit) {
    const delivery: Delivery = {};
    const work = async (): Promise<Answer> => {
      const answer = await yoga.fetch(url, init as object, { delivery });
      return [await answer.arrayBuffer(), { status: answer.status, headers: [...answer.headers] }];
    };
    const headers = new Headers(init.headers);
    const changeKey = !hooks.forgetful && headers.get('idempotency-key');
    const key = changeKey && `${changeKey} ${headers.get('authorization')}`;
    const answer = (key && answered.get(key)) || work();
    if (key) answered.set(key, answer);
    const [body, about] = await answer;
    if (delivery.lost) throw new NoConnection();
    return new Response(body, about);
  }

  /** Asks with a token such as `company.sessions.open(employeeId).jwtToken`; for tests of the company's rules. */
  async function ask(query: string, variables: object = {}, token = '') {
    const answer = await execute('http://localhost/graphql', {
      method: 'POST',
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${token}` },
      body: JSON.stringify({ query, variables }),
    });
    return answer.json();
  }

  return {
    company,
    hooks,
    ask,
    async fetch(url: string, init: RequestInit = {}): Promise<Response> {
      if (hooks.down) throw new NoConnection();
      const { pathname, search, searchParams: query } = new URL(url);
      if (pathname === '/graphql') return execute(url, init);
      for (const [method, path, answer] of services) {
        const [match, ...ids] = path.exec(pathname) ?? [];
        if (match === undefined || method !== (init.method ?? 'GET')) continue;
        const body = await new Response(init.body).text();
        const inside = askedBy(company, url, new Headers(init.headers));
        return answer(ids.map(decodeURIComponent), { company: inside, query, body });
      }
      return fileAt(company, pathname.replace('/files/', ''), search) ?? new Response(null, { status: 404 });
    },
    reset() {
      restore();
      hooks.reset();
      company.events.length = 0;
      answered.clear();
    },
  };
}

/** The company as seen by whoever the request's token stands for. */
function askedBy(company: Company, url: string, headers: { get(name: string): string | null }) {
  const token = headers.get('authorization')?.replace(/^Bearer /, '');
  const session = token ? company.sessions.read(token, 'access') : undefined;
  const viewer = company.find('Employee', session?.sub);
  return company.as({ session, viewer: viewer?.leftAt ? undefined : viewer, origin: new URL(url).origin });
}

function admitted(field: string, { company }: Context) {
  if (!company.viewer && !open.has(field)) throw new Refusal('登录已失效，请重新登录', 401);
  return company;
}

/** The app reads a numeric `code` beside an error's message, where yoga leaves only `extensions`. */
const numericCodes: Plugin = {
  onExecutionResult({ result }) {
    if (!result || Array.isArray(result) || !('errors' in result) || !result.errors) return;
    Object.assign(result, {
      stringify: ({ errors, ...rest }: ExecutionResult) =>
        JSON.stringify({
          ...rest,
          errors: errors?.map((error) => ({ ...error.toJSON(), code: error.extensions.code })),
        }),
    });
  },
};

/** Pictures and the like are shown where they are asked for; anything that could act as a page is saved instead. */
const kept = (type: string) => ({
  'X-Content-Type-Options': 'nosniff',
  ...(!/^(image\/(?!svg)|audio\/|video\/|application\/pdf$)/.test(type) && {
    'Content-Disposition': 'attachment',
  }),
});

/** An uploaded file, or a picture drawn from its name, small where `?imageView2/2/w/200` asks for that. */
function fileAt(company: Company, name: string, search: string) {
  const file = company.files.get(name);
  if (file) return new Response(file.bytes, { headers: { 'Content-Type': file.type, ...kept(file.type) } });
  const width = Number(/imageView2\/2\/w\/(\d+)/.exec(search)?.[1] ?? 480);
  const picture = drawCloth(name, Math.min(width, 480));
  return (
    picture &&
    new Response(picture, { headers: { 'Content-Type': 'image/png', 'Cache-Control': 'max-age=86400' } })
  );
}
