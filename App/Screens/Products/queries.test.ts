/*
 * Checks the catalogue's queries without rendering a screen. The table calls the variables
 * function of a wrapper with made-up props and route parameters and compares what it would ask
 * for. The second test prints the documents in full and sends them to a server filled from the
 * seed, which catches fields, arguments or fragments that the schema doesn't know.
 */
import { print } from 'graphql';
import { documentOf } from '@/Data/graphql';
import type { QueryWrapper, Source } from '@/Data/query';
import { createServer } from '../../../server/createServer.ts';
import { seed } from '../../../server/seed/company.ts';
import { fetchRawClothProduct } from '../RawCloths/queries';
import * as colors from './colorQueries';
import * as products from './queries';
import * as stocks from './stockQueries';
import * as variants from './variantQueries';

type Given = { initialData?: object; route?: object; [property: string]: unknown };

/**
 * Takes route out of what is given and passes the rest on as props, so warehouseId beside route is
 * a prop and warehouseId within it a parameter. A wrapper without a variables function yields
 * undefined.
 */
const asked = ({ options }: QueryWrapper, { route = {}, ...props }: Given = {}) =>
  options.variables?.({ props, route: { key: 'r', name: 'R', params: route } } as unknown as Source);

const raw = { defaultFilterValue: { variantCategories: ['raw'] } };
/**
 * Carries the ids of both a factory and a supplier, so that only shipperType can decide which one
 * becomes shipperId.
 */
const shipper = {
  shipperType: { value: 'Factory' },
  factoryShipperId: { value: 'f' },
  supplierId: { value: 's' },
};
const samples = { initialData: { sample: 'samples', selectedProduct: 'p' } };

test.each<[string, QueryWrapper, Given, object]>([
  [
    'the kind of the list',
    products.fetchSimpleProductsPagination,
    { route: raw },
    { variantCategory: 'raw' },
  ],
  [
    'finished goods',
    products.fetchSimpleProductsPagination,
    {},
    { variantCategory: 'finished', perPage: 20 },
  ],
  [
    'the filter of the route, over that of the form',
    products.fetchAllProductsPaginationWithoutVariants,
    { route: raw, initialData: { defaultFilterValue: { variantCategories: ['material'], perPage: 5 } } },
    { variantCategories: ['raw'], perPage: 5 },
  ],
  ['as many as the screen shows', products.fetchAllProductsSimple, { productsPerPage: 7 }, { perPage: 7 }],
  [
    'samples',
    variants.fetchAllFinishedProductVariantForCreateOrder,
    samples,
    { sample: true, productId: 'p' },
  ],
  [
    'what the line is for as it comes',
    variants.fetchAllFinishedProductVariant,
    { initialData: { sample: false }, warehouseId: 'w', route: { warehouseId: 'x', productId: 'q' } },
    { sample: false, warehouseId: 'w', productId: 'q', variantCategories: ['finished', 'intermediary'] },
  ],
  ['the factory that sends', variants.fetchProductVariantsByIds, { route: shipper }, { shipperId: 'f' }],
  [
    'the supplier that sends',
    variants.fetchProductVariantsByIds,
    { route: { ...shipper, shipperType: { value: 'Supplier' } } },
    { shipperId: 's', perPage: 999 },
  ],
])('asks for %s', (_, wrapper, given, expected) => {
  // Ignores further variables, so a row names only those it is about.
  expect(asked(wrapper, given)).toMatchObject(expected);
});

test('the company’s server answers every query of the catalogue', async () => {
  const server = createServer({ seed });
  const { company } = server;
  const { jwtToken } = company.sessions.open(company.all('Employee')[0]!.id);
  const [stock] = company.all('RawClothsStock');
  // Turns a type into the name of a route parameter: ProductVariant becomes productVariantId,
  // holding the id of the first such record.
  const ids = Object.fromEntries(
    ['Product', 'ProductVariant', 'ProductCategory', 'Color', 'Pattern'].map((type) => [
      `${type[0]!.toLowerCase()}${type.slice(1)}Id`,
      company.all(type)[0]!.id,
    ]),
  );
  const { productVariantId, productCategoryId: categoryId } = ids;
  const data = { id: productVariantId, productVariantId, factoryId: stock!.factoryId };
  const route = { ...ids, categoryId, data };

  // Exports of the same name would overwrite one another here, and only the last would be tried,
  // so names have to differ across the four modules.
  const all = Object.values({ ...products, ...variants, ...colors, ...stocks }) as { kind?: string }[];
  const queries = all.filter(({ kind }) => kind === 'query') as QueryWrapper[];
  // Collects failures instead of stopping at the first, so one run names every refused query with
  // its message.
  const refused: unknown[] = [];
  for (const wrapper of queries) {
    const variables = asked(wrapper, { route });
    const { errors } = await server.ask(print(documentOf(wrapper.options.document)), variables, jwtToken);
    if (errors) refused.push([wrapper.property, errors[0].message]);
  }
  expect(refused).toEqual([]);
  // Without this the test would also pass if the filter by kind found nothing.
  expect(queries.length).toBeGreaterThan(50);

  const cloth = { name: '全棉斜纹坯布', variantCategory: 'raw', quantityUnit: 'meter' };
  const variant = company.create('ProductVariant', cloth);
  // Makes three stocks with one usage of 60 each. Asking for rawNum A leaves two usages, 60 + 60 =
  // 120, while allRawClothsStocks isn't narrowed and still has three.
  for (const rawNum of ['A', 'A', 'B']) {
    const held = { productVariantId: variant.id, factoryId: stock!.factoryId, rawNum };
    const { id } = company.create('RawClothsStock', held);
    company.create('RawClothsUsage', { productVariantId: variant.id, rawClothsStockId: id, quantity: 60 });
  }
  const { data: rawCloth } = await server.ask(
    print(documentOf(fetchRawClothProduct.options.document)),
    { id: variant.id, rawNum: 'A' },
    jwtToken,
  );
  expect(rawCloth.rawClothsUsagesMeta).toEqual({ totalCount: 2, totalQuantity: '120 米' });
  expect(rawCloth.productVariant.rawClothsUsages).toHaveLength(2);
  expect(rawCloth.productVariant.allRawClothsStocks).toHaveLength(3);
});
