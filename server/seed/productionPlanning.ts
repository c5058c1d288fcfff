import type { Company } from '../engine/company.ts';
import { add } from './dice.ts';
import { factoriesFor } from './factories.ts';

const categories: [name: string, batchCategory: string, steps: string[]][] = [
  ['染色', 'goods', ['配色', '染色', '定型', '检验']],
  ['印花', 'goods', ['制版', '印花', '蒸化水洗', '检验']],
  ['后整理', 'goods', ['磨毛', '定型', '检验']],
  ['打样', 'samples', ['调色', '小缸']],
];

/** Kinds of production with their steps, and who works each step. */
export function seedProductionPlanning(company: Company) {
  const known = new Map<string, string>();
  const step = (name: string) => {
    const id = known.get(name) ?? add(company, 'ProcedureType', { name }).id;
    known.set(name, id);
    return id;
  };
  const followers = company.all('Employee').filter(({ position }) => position === 'merchandiser');
  for (const [name, batchCategory, steps] of categories) {
    const category = add(company, 'ProductionCategory', { name, batchCategory, variantCategory: 'finished' });
    add(company, 'ProductionType', {
      name: `${name}加工`,
      categoryId: category.id,
      procedureTypeIds: steps.map(step),
      producerIds: [followers[0].id],
      checkAllProcedureTypes: true,
    });
  }
  for (const name of ['染色费', '印花费', '定型费', '包装费']) add(company, 'ProcedureKind', { name });
}

export const typeNamed = (company: Company, name: string) =>
  company.all('ProductionType').find((type) => type.name.startsWith(name))!;

/** How each cloth is usually made: dyed or printed, then finished. */
export function presetsFor(company: Company) {
  const preset = (name: string, factory: string) =>
    add(company, 'ProductionPreset', {
      productionTypeId: typeNamed(company, name).id,
      factoryId: factoriesFor(company, factory)[0].id,
    }).id;
  const [dyed, printed, finished] = [
    preset('染色', 'dyeing'),
    preset('印花', 'printing'),
    preset('后整理', 'finishing'),
  ];
  return (isPrinted: boolean) => [isPrinted ? printed : dyed, finished];
}
