/*
 * Defines a custom property for each of four models and gives about 60 percent of that model's
 * existing records one of its values.
 */
import type { Company } from '../engine/company.ts';
import { add, dice } from './dice.ts';

const properties: [model: string, name: string, values: string[]][] = [
  ['Customer', '主营品类', ['女装', '男装', '童装', '家纺', '运动服']],
  ['Product', '手感', ['柔软', '挺括', '滑爽', '蓬松']],
  ['ProductVariant', '后整理', ['磨毛', '丝光', '防水']],
  ['RawCloth', '纱支产地', ['山东', '新疆']],
];

/** What the company notes about its records beside their fields. */
export function seedProperties(company: Company) {
  const chance = dice(137);
  for (const [model, name, values] of properties) {
    const { id: propertyId } = add(company, 'Property', { name, attachedModel: model });
    for (const row of company.all(model)) {
      if (chance.chance(0.6)) {
        // Replaces the whole list, which loses nothing while a model has one entry above; a second
        // would overwrite the first.
        company.records.put({ ...row, properties: [{ propertyId, name, value: chance.one(values) }] });
      }
    }
  }
}
