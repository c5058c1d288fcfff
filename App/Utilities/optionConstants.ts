/** The fixed choices of forms, filters and settings, in the order in which they are shown. */
const options = <const Entries extends [label: string, value: string | number | boolean | null][]>(
  ...entries: Entries
) =>
  entries.map(([label, value]) => ({ label, value })) as {
    /**
     * Keeps the tuple's length, while each value has the union of all values in the call: for
     * billingTypes, 'cash' | 'arrears' at either index. Labels widen to string.
     */
    [At in keyof Entries]: { label: string; value: Entries[number][1] };
  };

/** The JPEG quality of photographed reports, between 0 and 1. */
export const viewShortQuantity = 0.8;

export const billingTypes = options(['现金订单', 'cash'], ['欠款订单', 'arrears']);
/**
 * Three states: null stands for 全部 and is falsy like false, so compare with === to tell them
 * apart.
 */
export const patternFilters = options(['全部', null], ['已上传', true], ['未上传', false]);
export const moreOrLessMark = options(['±', 'all'], ['+', 'non_negative'], ['-', 'non_positive']);
export const yesOrNo = options(['是', true], ['否', false]);
/**
 * The spaces after 分匹 belong to the label, so look a choice up by its value and not by its text.
 */
export const divideOperate = options(['分匹  ', 'dividing'], ['剪样', 'cutting']);
export const pickingOperate = options(['分匹  ', 'dividing'], ['剪样', 'cutting'], ['调整', 'updating']);
/**
 * Has the same values as pickingOperate; only the label of 'updating' differs.
 */
export const pickingOperateForBatchPicking = options(
  ['分匹  ', 'dividing'],
  ['剪样', 'cutting'],
  ['编辑', 'updating'],
);
export const stockStatus = options(['已入仓', 'in_stock'], ['待入仓', 'pending']);
/**
 * The values are booleans, unlike the string codes of stockStatus above.
 */
export const shipmentStatus = options(['需要配货 ( 待配货 )', false], ['自动发货 ( 已出仓 )', true]);
export const productionStatus = options(['直接入厂', 'pending'], ['继续配货', 'picking']);
export const productionType = options(['成品', 'finished'], ['半成品', 'intermediary']);
export const productVariantType = options(['印花', 'pattern'], ['纯色 ', 'color']);
export const factoryTypeOptions = options(['外部工厂', 'outerFactory'], ['内部工厂', 'selfFactory']);
export const shipperType = options(['供应商', 'Supplier'], ['工厂', 'Factory']);
export const productionOperate = options(
  ['发往仓库', 'createReception'],
  ['入厂库存', 'createFactoryStock'],
  ['发往工厂', 'transferToFactory'],
);
export const addressType = options(['境内', 'inBorder'], ['境外', 'outBorder']);
/**
 * The levels count from 1, so no level is falsy, unlike the choices below that start at 0.
 */
export const customerLevel = options(
  ['一级客户', 1],
  ['二级客户', 2],
  ['三级客户', 3],
  ['四级客户', 4],
  ['五级客户', 5],
  ['六级客户', 6],
);
/**
 * Reads as yes or no, but both values are non-empty strings and thus truthy: compare with 'all' or
 * 'default'.
 */
export const customerVisibility = options(['是', 'all'], ['否', 'default']);
/**
 * 0 is a real choice here, as in defectType, deductPoints and orderNumberType. Test for null or
 * undefined to find an unanswered field, since a truthiness test would take 男 for no answer.
 */
export const gender = options(['男', 0], ['女', 1]);
export const defectType = options(['单点瑕疵', 0], ['连续瑕疵', 1]);
/**
 * The labels are texts and the values numbers, so a value read from a text field needs converting
 * before it matches.
 */
export const deductPoints = options(['无', 0], ['1', 1], ['2', 2], ['3', 3], ['4', 4]);
export const shipmentType = options(['发往客户', 'to_customer'], ['发往工厂', 'to_factory']);
/**
 * Shares 'to_factory' with shipmentType, so that value alone doesn't tell which of the two lists
 * it came from.
 */
export const receptionType = options(['仓库入仓', 'to_warehouse'], ['发往工厂', 'to_factory']);
export const process = options(['等待中', 'pending'], ['工作中', 'working'], ['已完成', 'completed']);
/**
 * These values are also keys of lengthUnitSwitch and priceUnit below; a new unit needs an entry in
 * those as well, or its lookup gives undefined.
 */
export const lengthUnit = options(['米', 'meter'], ['码', 'yard']);
/**
 * The figures in a value are a tenth of the millimetres in its label: 80 x 50 goes with '8x5r'.
 */
export const printSize = options(
  ['预设 - 100mm x 100mm', '10x10r'],
  ['预设 - 80mm x 50mm', '8x5r'],
  ['预设 - 60mm x 50mm', '6x5r'],
);
/**
 * The setting can also hold 'newPda', which is kept apart in soundSettingNewPda. Searching this
 * list for the current value then finds nothing.
 */
export const soundSetting = options(['不播报', 'no'], ['播报数量', 'quantity'], ['播报序号', 'index']);
export const orderNumberType = options(['自动生成', 0], ['手动输入', 1]);
export const deduction = options(['付款', false], ['抵扣', true]);
/**
 * Same values as deduction; the two lists differ in what false is called, 回款 here and 付款 there.
 */
export const receivableItemDeduction = options(['回款', false], ['抵扣', true]);
export const colorTag = options(['红色', 'red'], ['黄色', 'yellow'], ['绿色', 'green'], ['蓝色', 'blue']);
/**
 * Neither this filter nor the two after it has an entry for all, as patternFilters does, so no
 * filtering has to be expressed by having no choice.
 */
export const taxFilter = options(['含税', true], ['不含税', false]);
export const refundFilter = options(['仅退货', true], ['无退货', false]);
export const billingFilter = options(['已对账', true], ['未对账', false]);

/** The setting holds it while the terminal's own tones are on. */
export const soundSettingNewPda = { label: '新版PDA', value: 'newPda' };
/**
 * Works in both directions: 'meter' gives 米 and 米 gives 'meter', so applying it twice returns the
 * start. Other keys give undefined.
 */
export const lengthUnitSwitch: Record<string, string> = {
  meter: '米',
  yard: '码',
  米: 'meter',
  码: 'yard',
};
/**
 * Keyed by the codes only; a unit held as 米 must go through lengthUnitSwitch first.
 */
export const priceUnit: Record<string, string> = { meter: '元/米', yard: '元/码' };

/** Which fields of a form a company's visibility setting hides, by the setting's name. */
export const orderVisibility: Record<string, string> = {
  receiver: 'organization_connector',
  address: 'receiver_address',
  tags: 'orderTags',
  customNoticers: 'noticer_ids',
  strikeOff: 'strikeOff',
  invoiceTitle: 'invoiceTitleId',
  taxInclusive: 'taxInclusive',
  colorTag: 'colorTag',
  factoryAttentions: 'factory_attention',
  warehouseAttentions: 'warehouse_attention',
};
/**
 * A measure and its unit are two fields of the form and are hidden together, hence the arrays.
 * Readers must handle both shapes, as a lone string iterated like a list would fall apart into
 * letters.
 */
export const productVisibility: Record<string, string | string[]> = {
  title: 'title',
  tags: 'tags',
  width: ['width', 'widthUnit'],
  gramWeight: ['gramWeight', 'gramWeightUnit'],
  enName: 'enName',
  compositions: 'compositionsNote',
  comps: 'compsNote',
  orderNumberPrefix: 'orderNumberPrefix',
  aliasName: 'aliasName',
  note: 'note',
  stockAlertThreshold: ['stockAlertThreshold', 'stockAlertThresholdUnit'],
  price: 'price',
  lowestPrice: 'lowestPrice',
  cost: 'cost',
  specification: 'specification',
};

/** Columns of the quality report by the print setting that shows them. */
export const getColumns = {
  orderItem_vatNum: 'vat_num',
  orderItem_code: 'number',
  orderItem_vatCount: 'vat_count',
  orderItem_qcLevel: 'level',
  orderItem_fpsPoints: 'score',
  orderItem_unifieldLabelValue: 'label_value',
  orderItem_unifieldActualValue: 'actual_value',
  orderItem_unifieldDeductValue: 'deduct_value',
  orderItem_secondaryLabelValue: 'secondary_label_value',
  orderItem_width: 'width',
  orderItem_gramWeight: 'weight',
  orderItem_defectsCount: 'defects_count',
  orderItem_defects: 'defects',
  orderItem_defectsTotal: 'defects_total',
  orderItem_creator: 'inspector',
  orderItem_completer: 'employees',
  orderItem_createdAt: 'inspected_at',
  orderItem_note: 'note',
};
/**
 * Runs in the same direction as getColumns, from setting to column, but its keys lack the
 * `orderItem_` prefix.
 */
export const getItemColumns = {
  needWarehouseAttentions: 'warehouse_notes',
  needAvgFpsPoints: 'avg_score',
  needPicture: 'image',
  needCustomValues: 'properties',
};
