import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  MergeCloth: {
    steps: {
      index: page(() => require('./Merging/ScanMergedCloths').ScanMergedCloths),
      check: page(() => require('./Merging/KeptCloth').KeptCloth),
      result: page(() => require('./Merging/MergedCloth').MergedCloth),
    },
  },
  DivideClothSelect: page(() => require('./Dividing/DivideClothSelect').DivideClothSelect),
  DivideClothDivide: page(() => require('./Dividing/DivideClothDivide').DivideClothDivide),
  DivideClothResult: page(() => require('./Dividing/DivideClothResult').DivideClothResult),
  BatchClothDefects: page(() => require('./Defects/BatchClothDefects').BatchClothDefects),
  CreateBatchClothDefects: page(() => require('./Defects/CreateBatchClothDefects').CreateBatchClothDefects),
  BatchClothPackaging: page(() => require('./Packages/BatchClothPackaging').BatchClothPackaging),
  PackageDetail: page(() => require('./Packages/PackageDetail').PackageDetail),
  PackageHistory: page(() => require('./Packages/PackageHistory').PackageHistory),
  EditPackageNumber: page(() => require('./Packages/EditPackageNumber').EditPackageNumber),
  Defectives: page(() => require('./Inspected/Defectives').Defectives),
  DefectiveBatchCloths: page(() => require('./Inspected/DefectiveBatchCloths').DefectiveBatchCloths),
  DefaultBatchClothReport: page(
    () => require('./QualityReport/DefaultBatchClothReport').DefaultBatchClothReport,
  ),
});
