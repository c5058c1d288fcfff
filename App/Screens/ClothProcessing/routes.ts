import { defineRoutes, page, record, type Scope } from '@/Store/routes';
import type { RollToDivide } from './Dividing/DivideClothDivide';
import type { DividedRoll } from './RollSummary';

export default defineRoutes({
  MergeCloth: {
    steps: {
      index: page(() => require('./Merging/ScanMergedCloths').ScanMergedCloths),
      check: page(() => require('./Merging/KeptCloth').KeptCloth),
      result: page(() => require('./Merging/MergedCloth').MergedCloth),
    },
  },
  DivideClothSelect: page<{ sample?: boolean; sampleCode?: string }>(
    () => require('./Dividing/DivideClothSelect').DivideClothSelect,
  ),
  DivideClothDivide: page<{ data: RollToDivide; sample?: boolean; routeKey?: string }>(
    () => require('./Dividing/DivideClothDivide').DivideClothDivide,
  ),
  DivideClothResult: page<{ data: readonly DividedRoll[]; sample?: boolean; isFromSelection?: boolean }>(
    () => require('./Dividing/DivideClothResult').DivideClothResult,
  ),
  BatchClothDefects: record<{ id: string; flag?: boolean }>(
    'updateBatchCloth',
    () => require('./Defects/BatchClothDefects').BatchClothDefects,
  ),
  CreateBatchClothDefects: page<{ id: string; unit?: string; flag?: boolean }>(
    () => require('./Defects/CreateBatchClothDefects').CreateBatchClothDefects,
  ),
  BatchClothPackaging: page(() => require('./Packages/BatchClothPackaging').BatchClothPackaging),
  PackageDetail: record<{ id: string; canEdit?: boolean }>(
    'updateBatchCloth',
    () => require('./Packages/PackageDetail').PackageDetail,
  ),
  PackageHistory: page(() => require('./Packages/PackageHistory').PackageHistory),
  EditPackageNumber: page<{ id: string; packageNumber?: number | null }>(
    () => require('./Packages/EditPackageNumber').EditPackageNumber,
  ),
  Defectives: page(() => require('./Inspected/Defectives').Defectives),
  DefectiveBatchCloths: page<Scope & { dataRange?: object }>(
    () => require('./Inspected/DefectiveBatchCloths').DefectiveBatchCloths,
  ),
  DefaultBatchClothReport: page(
    () => require('./QualityReport/DefaultBatchClothReport').DefaultBatchClothReport,
  ),
});
