/*
 * Registers the cloth processing screens by route name, along with the params that each of them
 * takes. Screens are given as functions that call `require`, so a module is loaded when its screen
 * is first asked for; the imports from the screens above bring in types only. Routes made with
 * `form` also name the operation that they send, those made with `page` do not.
 */
import { defineRoutes, form, page, type Scope } from '@/Store/routes';
import type { MeasuredRoll } from './Defects/CreateBatchClothDefects';
import type { RollToDivide } from './Dividing/DivideClothDivide';
import type { DividedRoll } from './RollSummary';

/** A roll with those that were cut from it. */
type Parent = { children?: readonly { id: string; code: string }[] };

/**
 * The keys are the names by which screens are opened and by which `paramsOf` finds their params,
 * so a rename has to reach those places too. Merging is one route with three steps, while a
 * division is spread over separate routes: two forms that share `divideBatchCloth`, then a plain
 * page that receives the resulting rolls as `data`.
 */
export default defineRoutes({
  MergeCloth: form('mergeBatchCloth', {
    steps: {
      index: page(() => require('./Merging/ScanMergedCloths').ScanMergedCloths),
      check: page(() => require('./Merging/KeptCloth').KeptCloth),
      result: page(() => require('./Merging/MergedCloth').MergedCloth),
    },
  }),
  DivideClothSelect: form<{ sample?: boolean; sampleCode?: string }>(
    'divideBatchCloth',
    () => require('./Dividing/DivideClothSelect').DivideClothSelect,
  ),
  DivideClothDivide: form<{ data: RollToDivide; sample?: boolean; routeKey?: string }>(
    'divideBatchCloth',
    () => require('./Dividing/DivideClothDivide').DivideClothDivide,
  ),
  DivideClothResult: page<{ data: readonly DividedRoll[]; sample?: boolean; isFromSelection?: boolean }>(
    () => require('./Dividing/DivideClothResult').DivideClothResult,
  ),
  BatchClothDefects: page<{ id: string; flag?: boolean }>(
    () => require('./Defects/BatchClothDefects').BatchClothDefects,
  ),
  CreateBatchClothDefects: form<{ id: string; roll: MeasuredRoll; flag?: boolean }>(
    'createDefect',
    () => require('./Defects/CreateBatchClothDefects').CreateBatchClothDefects,
  ),
  BatchClothPackaging: form(
    'packBatchCloths',
    () => require('./Packages/BatchClothPackaging').BatchClothPackaging,
  ),
  PackageDetail: page<{ id: string; canEdit?: boolean }>(
    () => require('./Packages/PackageDetail').PackageDetail,
  ),
  PackageHistory: page(() => require('./Packages/PackageHistory').PackageHistory),
  EditPackageNumber: form<{ id: string; packageNumber?: number | null }>(
    'updatePackageNumber',
    () => require('./Packages/EditPackageNumber').EditPackageNumber,
  ),
  Defectives: page(() => require('./Inspected/Defectives').Defectives),
  DefectiveBatchCloths: page<Scope & { dataRange?: { date: string } }>(
    () => require('./Inspected/DefectiveBatchCloths').DefectiveBatchCloths,
  ),
  DefaultBatchClothReport: page<{ id?: string; type?: boolean; batchCloth?: Parent }>(
    () => require('./QualityReport/DefaultBatchClothReport').DefaultBatchClothReport,
  ),
});
