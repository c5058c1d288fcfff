import { defineRoutes, page } from '@/Store/routes';

export default defineRoutes({
  DivideClothSelect: page(() => require('./Dividing/DivideClothSelect').DivideClothSelect),
  DivideClothDivide: page(() => require('./Dividing/DivideClothDivide').DivideClothDivide),
  DivideClothResult: page(() => require('./Dividing/DivideClothResult').DivideClothResult),
  BatchClothDefects: page(() => require('./Defects/BatchClothDefects').BatchClothDefects),
  CreateBatchClothDefects: page(() => require('./Defects/CreateBatchClothDefects').CreateBatchClothDefects),
  PackageDetail: page(() => require('./Packages/PackageDetail').PackageDetail),
  PackageHistory: page(() => require('./Packages/PackageHistory').PackageHistory),
  EditPackageNumber: page(() => require('./Packages/EditPackageNumber').EditPackageNumber),
  DefaultBatchClothReport: page(
    () => require('./QualityReport/DefaultBatchClothReport').DefaultBatchClothReport,
  ),
});
