/*
 * Brings a plan that exists already in line with the form, by handing the inputs before and now to
 * `correctMade` with an update for this id.
 */
import type { CreateProductionInput } from '@/Data/generated/graphql';
import type { Data } from '@/Data/withData';
import { correctMade } from '@/Forms/correctMade';
import type { updateProduction } from '../../queries';

/**
 * `satisfies` keeps these names tied to the input type, so a misspelt field fails to compile.
 */
const changeable = [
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

/** Corrects a plan that is made already, though something after it was refused. */
export const correctPlan = (
  name: string,
  id: string,
  before: CreateProductionInput,
  now: CreateProductionInput,
  update: Data<[typeof updateProduction]>['updateProduction'],
) =>
  correctMade(name, before, now, changeable, (changes) =>
    update({ variables: { input: { id, ...changes } } }),
  );
