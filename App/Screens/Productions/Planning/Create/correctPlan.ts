import type { CreateProductionInput } from '@/Data/generated/graphql';
import type { Data } from '@/Data/withData';
import { changesIn } from '@/Forms/merging';
import type { updateProduction } from '../../queries';

/** What a plan can still take over from its form once it is made. */
const changeable: readonly string[] = [
  'sn',
  'quantity',
  'batchCount',
  'factoryId',
  'procedureTypeIds',
  'dueAt',
  'meterWeight',
  'colorTag',
  'factoryAttentions',
  'note',
] satisfies (keyof CreateProductionInput)[];

/** Corrects a plan that was made before something after it was refused: sent again, it would be there twice. */
export async function correctPlan(
  name: string,
  id: string,
  before: CreateProductionInput,
  now: CreateProductionInput,
  update: Data<[typeof updateProduction]>['updateProduction'],
) {
  const changes = changesIn(before, now);
  if (!Object.keys(changes).every((field) => changeable.includes(field)))
    throw new Error(`${name}已经创建，这些修改请到它的详情页提交`);
  await update({ variables: { input: { id, ...changes } } });
}
