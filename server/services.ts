/*
 * Answers the plain HTTP requests as a table of method, path pattern and handler. A handler gets
 * the pattern's captured groups as ids, together with the company, the query and the raw body, and
 * returns a Response. Handlers look records up in the company and reply through the small helpers
 * for JSON, pictures and the 404, while the drawing is left to the label and document modules.
 * Only the events entry changes the company.
 */
import { drawMemo, drawQcReport, inspectedLine } from './documents.ts';
import type { Company } from './engine/company.ts';
import { snakeCase } from './engine/names.ts';
import type { Row } from './engine/records.ts';
import { drawLabel, labelled, site } from './labels.ts';

export type Call = { company: Company; query: URLSearchParams; body: string };
/**
 * The ids follow the order of the groups in the path, so changing a group means changing the
 * handler's destructuring too.
 */
type Service = [method: string, path: RegExp, answer: (ids: string[], call: Call) => Response];

const json = (body: object, status = 200) => Response.json(body, { status });
const found = (data: unknown) => json({ status: 200, data });
const picture = (file: Buffer<ArrayBuffer>) =>
  new Response(file, { headers: { 'Content-Type': 'image/png' } });
/**
 * A function rather than a constant, since the body of a Response can be read only once.
 */
const missing = () => json({ status: 404, message: '找不到该数据' }, 404);

/** The REST interface names its fields as the database does. */
const snake = (row: Row, ...fields: string[]) =>
  Object.fromEntries(fields.map((field) => [snakeCase(field), row[field] ?? null]));

/** What short links lead to, by the name that codes have for it. */
const linked = {
  Product: 'Product',
  ProductVariant: 'Product',
  Shipment: 'Shipment',
  Preorder: 'Preorder',
  SpotOrderShipment: 'SpotOrderShipmentDetail',
};

/** A short link ends with `kvr` and the first eight characters of the id of what it stands for. */
function restored(company: Company, link: string) {
  const start = /kvr([\da-f]{8})/.exec(link)?.[1];
  // Without a match there is nothing to loop over and the result is undefined. Otherwise types are
  // tried in the order of the table, and the first id with that beginning wins.
  for (const [type, code] of start ? Object.entries(linked) : []) {
    const row = company.all(type).find(({ id }) => id.startsWith(start!));
    // The code can differ from the type: a ProductVariant gives a link with Product before the
    // dollar sign, followed by the variant's own id.
    if (row) return `${site}${code}$${row.id}`;
  }
  return undefined;
}

/** What the company runs beside its GraphQL server. */
export const services: Service[] = [
  [
    'GET',
    /^\/api\/v1\/customers\/([^/]+)\/(addresses|contacts)\.json$/,
    ([id, list], { company }) => {
      if (!company.viewer) return json({ status: 401, message: '登录已失效，请重新登录' }, 401);
      const customer = company.find('Customer', id);
      const fields = {
        addresses: ['category', 'country', 'province', 'city', 'area', 'street'],
        contacts: ['name', 'mobile'],
      };
      // Has to come before the permission check, which needs a customer to look at.
      if (!customer) return missing();
      if (!company.sees(customer)) return json({ status: 403, message: '没有查看权限' }, 403);
      // The pattern lets through only addresses or contacts, so list is a key of fields at run
      // time; the cast merely satisfies the compiler.
      return found(
        company.list(customer, list).map((row) => snake(row, 'id', ...fields[list as 'contacts'])),
      );
    },
  ],
  [
    'GET',
    /^\/api\/v1\/label_styles\/([^/]+)$/,
    ([id], { company }) => {
      const size = company.find('LabelStyle', id)?.labelSize;
      if (!size) return missing();
      /** A length in tenths of millimetres. */
      const length = (dots: number) => Math.round((dots / size.dpi) * 25.4) * 10;
      // Rounded to whole millimetres before scaling: 400 dots at 203 dpi are 50.05 mm, which
      // becomes 50 and then 500.
      const [width, height] = [length(size.width), length(size.height)];
      return found({ width, height, rotation: 0, offset_x: 0, offset_y: 0 });
    },
  ],
  [
    'GET',
    /^\/api\/v1\/(\w+)\/([^/]+)\/label_image$/,
    ([kind, id], { company, query }) => {
      const row = company.find(labelled[kind] ?? '', id);
      const size = company.find('LabelStyle', query.get('label_style_id') ?? '')?.labelSize;
      if (!row || !size) return missing();
      // A size that is absent, zero or not a number falls back to the label's own. Both are capped
      // at 2000, so 5000 gives 2000.
      const asked = (name: string, usual: number) =>
        Math.min(2000, Math.round(Number(query.get(name))) || usual);
      const [width, height] = [asked('resize_width', size.width), asked('resize_height', size.height)];
      return new Response(drawLabel(company, row, width, height), {
        headers: { 'Content-Type': 'image/png' },
      });
    },
  ],
  [
    'GET',
    /^\/documents\/([^/]+)\/qc_report\.png$/,
    ([id], { company, query }) => {
      const line = inspectedLine(company, id!);
      return line ? picture(drawQcReport(company, line, query)) : missing();
    },
  ],
  [
    'GET',
    /^\/documents\/([^/]+)\/memo\.png$/,
    ([id], { company }) => {
      // The path doesn't tell the type, so the id is tried against all three, and the first hit in
      // this order is drawn.
      const record = ['Shipment', 'SpotOrderShipment', 'Offer']
        .map((type) => company.find(type, id))
        .find(Boolean);
      return record ? picture(drawMemo(company, record)) : missing();
    },
  ],
  [
    'GET',
    /^\/s_restore$/,
    (_, { company, query }) => json({ longUrl: restored(company, query.get('url') ?? '') }),
  ],
  [
    'GET',
    /^\/app\.json$/,
    () => {
      const newest = { version: '1.0', url: 'https://suolan.example/download' };
      return json({ android: newest, ios: newest });
    },
  ],
  [
    'POST',
    /^\/api\/events$/,
    (_, { company, body }) => {
      // Parsing comes first, so a body that isn't valid JSON throws and leaves the events as they
      // were.
      company.events.push(JSON.parse(body));
      return json({ success: true });
    },
  ],
];
