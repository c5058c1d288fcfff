/*
 * Lays down how production is organised: a category and a type for each kind of work, its steps in
 * order, and who may pass them. Kinds of procedure are shared between types through a map. The
 * presets afterwards tie these types to a factory each, so they can be made only once the types
 * exist.
 */
import type { Company } from '../engine/company.ts';
import { add } from './dice.ts';
import { factoriesFor } from './factories.ts';

/**
 * The names are more than labels: 印花, 制版 and 检验 are compared below to add fields, a factory and
 * passers. Steps are stored in the order given here.
 */
const types: [name: string, batchCategory: string, steps: string[], more?: object][] = [
  ['染色', 'goods', ['配色', '染色', '定型', '检验']],
  ['印花', 'goods', ['制版', '印花', '蒸化水洗', '检验']],
  ['后整理', 'goods', ['磨毛', '定型', '检验']],
  ['毛绒', 'goods', ['和毛', '织造', '染色', '剪毛', '检验'], { plush: true, plushMode: 'complete' }],
  ['打样', 'samples', ['调色', '小缸']],
];

/** What the costing of a variant counts, too. */
const kinds = ['染色', '印花', '定型', '包装'];

/** Kinds of production with their steps, and who works each step. */
export function seedProductionPlanning(company: Company) {
  const known = new Map(kinds.map((name) => [name, add(company, 'ProcedureKind', { name }).id]));
  const kind = (name: string) => {
    // A kind is created on first use and remembered, so 定型 in dyeing and in finishing points to
    // the same row.
    const id = known.get(name) ?? add(company, 'ProcedureKind', { name }).id;
    known.set(name, id);
    return id;
  };
  const followers = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  const inspectors = company.all('Employee').filter(({ position }) => position === 'inspector');
  const field = (name: string, label: string, type: string, more: object = {}) =>
    add(company, 'OptionalColumn', { name, label, type, ...more }).id;
  for (const [name, batchCategory, steps, more] of types) {
    const category = add(company, 'ProductionCategory', { name, batchCategory, variantCategory: 'finished' });
    const type = add(company, 'ProductionType', {
      name: `${name}加工`,
      categoryId: category.id,
      producerIds: [followers[0].id],
      checkAllProcedureTypes: true,
      ...more,
      ...(name === '印花' && {
        optionalColumnIds: [
          field('printed_packing', '包装方式', 'radio_field', { collection: ['卷装', '匹装', '折叠'] }),
          field('print_base', '印花底浆', 'input_field', { hint: '例如 涂料' }),
        ],
      }),
    });
    for (const step of steps) {
      // An inspection can be passed by the listed followers and inspectors. The other steps are
      // open to all and so carry an empty list.
      const isChecked = step === '检验';
      add(company, 'ProcedureType', {
        productionTypeId: type.id,
        procedureKindId: kind(step),
        // Screens are engraved at the printer's.
        factoryId: step === '制版' ? factoriesFor(company, 'printing')[0].id : null,
        passMode: isChecked ? 'custom' : 'all',
        passerIds: isChecked ? [...followers, ...inspectors].map(({ id }) => id) : [],
      });
    }
  }
}

/**
 * Types are stored with 加工 after the name, so 染色 finds 染色加工. The start of a name has to stay
 * unique, as the first match wins.
 */
export const typeNamed = (company: Company, name: string) =>
  company.all('ProductionType').find((type) => type.name.startsWith(name))!;

/** How each cloth is usually made: dyed or printed, then finished. */
export function presetsFor(company: Company) {
  const preset = (name: string, factory: string) =>
    add(company, 'ProductionPreset', {
      productionTypeId: typeNamed(company, name).id,
      factoryId: factoriesFor(company, factory)[0].id,
    }).id;
  // The three presets are created once per call of presetsFor. The function returned just picks
  // from their ids, so it can serve many cloths without adding rows.
  const [dyed, printed, finished] = [
    preset('染色', 'dyeing'),
    preset('印花', 'printing'),
    preset('后整理', 'finishing'),
  ];
  return (isPrinted: boolean) => [isPrinted ? printed : dyed, finished];
}
