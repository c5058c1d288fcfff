import * as options from '@/Utilities/optionConstants';
import { failure, mergeSuccess, noRequest, type Request, request } from './Drafts/draftRules';
import { defineSlice } from './slice';

type Choice<Value = string> = { label: string; value: Value; data?: any };

/** What documents show, and with an underscore what one report shows: its name, then the column's. */
export type Shown = keyof typeof documentDetails | `${string}_${string}`;

/** What this phone's user has chosen for labels, sounds, documents and forms. */
export type PrintSetting = { [shown in Shown]?: boolean } & {
  /** "mqtt": through a print command of the server; "local": straight to the printer in the LAN. */
  printMethod: 'mqtt' | 'local';
  /** Two copies of each label. */
  needCopy: boolean;
  printSizes: Choice[];
  printSize: Choice;
  productPrintSize: Choice;
  skuPrintSize: Choice;
  printProductionSize: Choice | null;
  labelStyleId: string | null;
  labelStyleIds: Choice[] | null;
  /** What a successful scan announces: "no", "quantity" or "index". */
  soundSetting: Choice;
  /** Set while the newer scanner terminal's sounds are on. */
  soundSettingNewPda?: Choice | null;
  selectedUnit: Choice | null;
  receptionShipperType: Choice | null;
  offerInvoiceTitle: any;
  divideOperate: Choice;
  pickingOperate: Choice;
  orderSplit: boolean;
  orderNumberType: boolean;
  autoShip: Choice<boolean>;
  shipmentWarehouse: Choice | null;
  shipmentVariantCategory: Choice | null;
  needWarehouses: any;
  /** Custom attribute id → whether documents show it. */
  customAttrs: Record<string, boolean>;
};

const [tenByTen] = options.printSize;

const documentDetails = {
  needShowDyeVatMode: false,
  needShowDyeVat: false,
  numberSort: false,
  needNumber: false,
  needRawCloth: false,
  needProductName: false,
  needShowDefects: false,
  needWarehouseAttentions: false,
  needPicture: false,
  hidePicture: false,
  hideOrderNumber: false,
  hideFpsPoints: false,
  showNote: false,
  needRawClothName: false,
  needImage: false,
  needSellers: false,
  needNote: false,
  needReason: true,
  needPrint: true,
  needShowIndex: false,
  needShowRollNum: false,
  needShowMerge: false,
  needEnglish: false,
  needSpecification: false,
  needYarn: false,
  needDensity: false,
  needGramWeight: false,
  needWidth: false,
  needMinimumQuantity: false,
  needComps: false,
  needQuantity: false,
  needBulkPrice: false,
  rawClothSort: false,
  hideAliasName: false,
  hiddenTaxInclusive: false,
  showReason: false,
  needAvgFpsPoints: false,
  needCustomValues: false,
  modeType: false,
};

export const INITIAL_STATE: Request<PrintSetting> & { payload: PrintSetting } = Object.freeze({
  ...noRequest,
  payload: {
    printMethod: 'mqtt',
    needCopy: true,
    printSizes: [tenByTen],
    printSize: tenByTen,
    productPrintSize: tenByTen,
    skuPrintSize: tenByTen,
    printProductionSize: null,
    labelStyleId: null,
    labelStyleIds: null,
    soundSetting: options.soundSetting[1],
    selectedUnit: null,
    receptionShipperType: null,
    offerInvoiceTitle: null,
    divideOperate: options.divideOperate[0],
    pickingOperate: options.pickingOperate[0],
    orderSplit: false,
    orderNumberType: true,
    autoShip: options.shipmentStatus[0],
    shipmentWarehouse: null,
    shipmentVariantCategory: null,
    needWarehouses: null,
    customAttrs: {},
    ...documentDetails,
  },
});

const slice = defineSlice(INITIAL_STATE, {
  printSettingRequest: [(data?: unknown) => ({ data }), request],
  printSettingSuccess: [(payload: Partial<PrintSetting>) => ({ payload }), mergeSuccess],
  soundSettingNewPda: [(payload: Pick<PrintSetting, 'soundSettingNewPda'>) => ({ payload }), mergeSuccess],
  printSettingFailure: [() => ({}), failure],
});

/** One choice under a name that a variable holds: written as a computed key, any value would pass. */
export function choiceOf<K extends keyof PrintSetting>(name: K, value: PrintSetting[K]) {
  const changes: Partial<PrintSetting> = {};
  changes[name] = value;
  return changes;
}

export default slice.creators;
export const { reducer, types: PrintSettingTypes } = slice;
export { failure, mergeSuccess as success, request };
