/*
 * Lays out the warehouses down to single positions, then seeds stock figures and stock checks on
 * top of them. The two lookups in between find a warehouse by name and its position ids, and the
 * transfer seed uses them too. Positions must exist before stock is seeded, and employees before
 * either; the checks also need rolls already lying in place.
 */
import type { Company } from '../engine/company.ts';
import { isStored } from '../rules/batchCloths.ts';
import { lyingIn } from '../rules/warehouse.ts';
import { add, date, day, dice } from './dice.ts';

const warehouses: [name: string, zones: string[]][] = [
  ['成品仓', ['A', 'B']],
  ['样品仓', ['S']],
  ['坯布仓', ['P']],
];

/** Where goods lie: six shelves a zone, eight places a shelf. */
export function seedWarehouse(company: Company) {
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  // Runs on through all warehouses, so position ids never repeat: 成品仓 takes 96 of them, 8000000001
  // to 8000000096, and 样品仓 begins at 8000000097.
  let code = 8_000_000_000;
  for (const [name, zones] of warehouses) {
    // Foretells the id of the first position, which is added only further down. It must be read
    // before the loops raise the counter.
    const first = String(code + 1);
    const warehouse = add(company, 'Warehouse', {
      name,
      default: name === '成品仓',
      managerIds: [keepers[0].id],
      defaultPositionId: first,
    });
    for (const letter of zones) {
      const zone = add(company, 'StockZone', { name: `${letter} 区`, warehouseId: warehouse.id });
      for (let row = 1; row <= 6; row++) {
        const shelf = add(company, 'Shelf', { name: `${letter}-0${row}`, zoneId: zone.id });
        for (let place = 1; place <= 8; place++) {
          const position = `${shelf.name}-0${place}`;
          add(company, 'StockPosition', {
            id: String(++code),
            name: position,
            warehouseId: warehouse.id,
            shelfId: shelf.id,
            stockFullName: `${name} ${position}`,
          });
        }
      }
    }
  }
}

/**
 * The name has to exist: the assertion hides an undefined from the compiler, and callers read the
 * id straight away.
 */
export const warehouseNamed = (company: Company, name: string) =>
  company.all('Warehouse').find((warehouse) => warehouse.name === name)!;

export function positionsIn(company: Company, name: string) {
  const { id } = warehouseNamed(company, name);
  return company.records.leadingTo('StockPosition', 'warehouseId', id).map((position) => position.id);
}

/** Stock that is kept without rolls, and what was counted of the rest. */
export function seedStock(company: Company) {
  const chance = dice(83);
  const variants = company.all('ProductVariant');
  // Raw cloth and materials are mostly kept by the bale and the drum.
  const kept = variants.filter(
    ({ variantCategory }) => variantCategory === 'raw' || variantCategory === 'material',
  );
  const keepers = company.all('Employee').filter(({ position }) => position === 'warehouse_keeper');
  // The 40 are drawn from all variants, so one that is already kept can get a second row. Each row
  // is dated a day before the previous one.
  for (const [index, variant] of [...kept, ...chance.some(variants, 40)].entries()) {
    const raw = !variant.productId;
    const batchCount = chance.between(3, 40);
    add(company, 'WarehouseStock', {
      productVariantId: variant.id,
      warehouseId: warehouseNamed(company, raw ? '坯布仓' : '成品仓').id,
      vatNum: String(chance.between(1, 60)),
      batchCount,
      quantity: batchCount * (variant.quantityUnit === 'kg' ? 25 : 100),
      quantityUnit: variant.quantityUnit,
      factoryNumbers: raw ? [`ZC${chance.between(100, 999)}`] : [],
      createdAt: day(-index),
    });
  }

  const stored = company.all('BatchCloth').filter(isStored);
  for (const [index, stockPositionId] of positionsIn(company, '成品仓').slice(0, 26).entries()) {
    const lying = lyingIn(company, stockPositionId).map(({ id }) => id);
    // The first four are still being counted, the others lie back from the oldest on.
    const isOpen = index < 4;
    // Open checks fall on days 0 to -3. Closed ones run from -69 at index 4 to -6 at index 25,
    // three days apart, so no two checks share a day.
    const offset = isOpen ? -index : (index - 27) * 3;
    const strange = index % 3 < 2 ? 1 : 0;
    // A closed check misses as many rolls as it finds strange ones. With five rolls lying, index 4
    // misses one and finds one, so five are counted; open index 0 misses three and finds one, so
    // three are counted.
    const missing = isOpen ? Math.ceil(lying.length / 2) : strange;
    // Starts nine rolls further on for each check, up to 225 at the last. It is looked up even
    // when no strange roll is used, so a stored roll in another position must exist beyond that
    // point.
    const elsewhere = stored.slice(index * 9).find((roll) => roll.stockPositionId !== stockPositionId)!.id;
    add(company, 'StockCheck', {
      number: `PD${date(offset).replaceAll('-', '').slice(2)}01`,
      stockPositionId,
      checkerIds: chance.some(keepers, 2).map(({ id }) => id),
      completedAt: isOpen ? null : day(offset, '18:00:00'),
      inStoreCount: lying.length,
      checkedCount: Math.max(0, lying.length - missing + strange),
      checkedBatchClothIds: [...lying.slice(missing), ...(strange ? [elsewhere] : [])],
      uncheckedBatchClothIds: lying.slice(0, missing),
      overcheckedBatchClothIds: strange ? [elsewhere] : [],
      createdAt: day(offset, '15:00:00'),
    });
  }
}
