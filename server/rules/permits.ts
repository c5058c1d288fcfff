import {
  bearers,
  isFinal,
  isOpenToNamed,
  mayAsk as mayRoleAsk,
  owners,
  seesTurnover,
} from '../../App/Utilities/rights.ts';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';

/** Everything that a role can be permitted, by resource. */
export const permits: Record<string, Record<string, string>> = {
  AppDashboard: { view_price: '查看金额' },
  Customer: { update_billing_interval: '修改账期' },
  Factory: { view_amounts: '查看欠款' },
  Supplier: {
    view_amounts: '查看欠款',
    view_phone: '查看电话',
    view_email: '查看邮箱',
    view_addresses: '查看地址',
  },
  Product: { view_price: '查看价格', view_cost: '查看成本', update_price: '修改价格' },
  ProductVariant: {
    view_cost: '查看成本',
    view_product_variant_procedures: '查看核价工艺',
    view_product_variant_suppliers: '查看供应商',
  },
  ProductVariantProcedure: {
    view_purchase_price: '查看采购价',
    view_procedure_cost: '查看工艺成本',
    view_cost: '查看成本',
  },
  RawCloth: { create: '创建坯布' },
  RawClothsReception: { view_bill_document: '查看对账单', destroy: '作废' },
  RawClothsReceptionItem: { update: '修改', view_price: '查看价格' },
  Order: { view_receivable: '查看应收', view_price: '查看价格' },
  OrderItem: { view_price: '查看价格', view_cost: '查看成本', update_price: '修改单价' },
  Shipment: {
    view_bill_document: '查看对账单',
    approve: '审批',
    pass_ship: '确认发货',
    pass_receive: '确认收货',
  },
  ShipmentItem: {
    update_price: '修改单价',
    update_quantity_unit: '修改单位',
    skip_update_audit: '修改免审核',
  },
  SpotOrderShipment: {
    sales_functions: '销售功能',
    allocate_functions: '配货功能',
    pass_ship: '确认发货',
    view_bill_document: '查看对账单',
    view_price: '查看价格',
  },
  RawClothsShipment: { view_price: '查看价格' },
  PurchaseRefund: { view_bill_document: '查看对账单', approve: '审批' },
  Production: { update_raw_cloths_usage: '修改投坯数量', view_order_info: '查看订单信息' },
  StrikeOff: { update: '编辑', confirm: '确认样品', approve: '审批' },
  FactoryPattern: { view_price: '查看价格', update: '编辑花色' },
  Refund: { view_bill_document: '查看对账单', approve: '审批' },
  PayableItem: { create: '创建付款' },
  Receivable: { update_core: '修改交易日期' },
  ReceivableItem: { create: '创建回款' },
};

/** Whether a role has a permit. The root role has what nobody took from it. */
export function grants(company: Company, role: Row | undefined, resource: string, permit: string): boolean {
  const given = role && company.list(role, 'permissions').find((each) => each.resource === resource);
  const stored = given?.permits.find(({ name }: Row) => name === permit);
  return stored ? stored.value : role?.name === 'root';
}

/** Whether the signed-in staff member has a permit. */
export const isGranted = (company: Company, resource: string, permit: string) =>
  grants(company, company.viewer && company.read(company.viewer, 'role'), resource, permit);

/** Whether the signed-in staff member leads the company. */
export const isRoot = (company: Company) =>
  !!company.viewer && company.read(company.viewer, 'role.name') === 'root';

/** The staff who lead the company. */
export const leaders = (company: Company): string[] =>
  company
    .all('Employee')
    .filter((employee) => !employee.leftAt && isRoot(company.as({ viewer: employee })))
    .map(({ id }) => id);

/** The staff who have a permit, such as to decide on what others ask for. */
export const staffGranted = (company: Company, resource: string, permit: string) =>
  company
    .all('Employee')
    .filter((employee) => isGranted(company.as({ viewer: employee }), resource, permit))
    .map(({ id }): string => id);

/** For a change or a field that takes a permit: `'may passShipment': permitted('Shipment', 'pass_ship')`. */
export const permitted = (resource: string, permit: string) => (_: unknown, company: Company) =>
  isGranted(company, resource, permit);

/** The signed-in staff member's, as the app has it, too. */
function roleOf(company: Company): Parameters<typeof mayRoleAsk>[0] {
  const role: Row | undefined = company.viewer && company.read(company.viewer, 'role');
  const permissions = role ? (company.list(role, 'permissions') as any[]) : [];
  return { name: role?.name, pages: role?.appMenuAllowed ?? [], permissions };
}

/** Whether the signed-in staff member may know how much the company has sold for. */
export const knowsTurnover = (company: Company) => seesTurnover(roleOf(company));

/** Beside its owners, they lead a record on. */
const helpers = ['producers', 'trackers', 'procedures.assignees'];

/** What a line or a step is a part of: whose the whole is, his are the parts. */
const wholes: Record<string, string> = {
  Contact: 'customer',
  CurrencyAccount: 'customer',
  Defect: 'batchCloth',
  DyeVatProgress: 'procedure',
  FactoryPattern: 'pattern',
  OfferItem: 'offer',
  OrderItem: 'order',
  OrderStatusHistory: 'order',
  PreorderItem: 'preorder',
  Procedure: 'production',
  ProductVariant: 'product',
  PurchaseRefundItem: 'purchaseRefund',
  RawClothsReceptionItem: 'reception',
  RawClothsShipmentItem: 'shipment',
  ReceptionItem: 'reception',
  RefundItem: 'refund',
  ShipmentItem: 'shipment',
  SpotOrderShipmentItem: 'spotOrderShipment',
  SubStatusHistory: 'orderStatusHistory',
  TransferShipmentItem: 'shipment',
};

function isTheirs(company: Company, record: Row, roles: readonly string[]): boolean {
  const type = record.__typename;
  const people = roles
    // A bill that follows from a document was made by whoever moved the goods.
    .filter((role) => !(role === 'creator' && record.documentIds?.length))
    .filter((role) => company.shape.fields(type)[role.split('.')[0]!])
    .flatMap((role) => company.list(record, role));
  const whole = wholes[type] && company.read(record, wholes[type]);
  return (
    people.some((person) => person?.id === company.viewer?.id) || (!!whole && isTheirs(company, whole, roles))
  );
}

/** The ids in an input and the codes of rolls, however deep they lie: of what it changes, and of what it only names. */
const idsIn = (input: unknown, name = ''): { id: string; isChanged: boolean }[] =>
  typeof input === 'object' && input
    ? Object.entries(input).flatMap(([key, value]) => idsIn(value, Array.isArray(input) ? name : key))
    : typeof input === 'string' && /(^i|I)ds?$|ClothCodes?$/.test(name)
      ? [{ id: input, isChanged: /^ids?$/.test(name) }]
      : [];

/** Whoever is named on a record works with it, whatever his role opens. What can't be taken back takes all of them. */
function isNamed(company: Company, change: string, input: unknown) {
  const final = isFinal(change);
  const types = Object.keys(company.shape.schema.getTypeMap());
  const named = idsIn(input).flatMap(({ id, isChanged }) =>
    [
      ...types.flatMap((type) => company.find(type, id) ?? []),
      ...company.records.leadingTo('BatchCloth', 'code', id),
    ].map((record) => ({
      isChanged: isChanged || final,
      isTheirs: isTheirs(company, record, final ? owners : [...owners, ...helpers]),
    })),
  );
  const changed = named.filter(({ isChanged }) => isChanged);
  return changed.length ? changed.every((one) => one.isTheirs) : named.some((one) => one.isTheirs);
}

/** What a role has to open for a change: some records go with the one on which they hang. */
function neededFor(change: string, company: Company, { id }: { id: string }): string[] {
  if (change === 'deletePayable' && company.find('Payable', id)?.payeeType === 'RawClothsReception')
    return ['updateRawClothsReception'];
  if (change !== 'deleteContact' && change !== 'deleteAddress') return [change];
  const bearer: keyof typeof bearers | undefined =
    company.find('Contact', id)?.contactableType ?? company.find('Address', id)?.addressableType;
  return bearer ? [change, bearers[bearer]] : [change];
}

/** Whether the signed-in staff member may ask for a change at all. */
const mayAsk = (change: string, company: Company, input: any): boolean =>
  neededFor(change, company, input).every((needed) => mayRoleAsk(roleOf(company), needed)) ||
  (!!company.viewer && isOpenToNamed(change) && isNamed(company, change, input));

/** Whatever hangs on a record belongs to those who may change that one. */
const mayUpdate = (company: Company, type: string, id: string) =>
  mayAsk(type === 'SubStatusHistory' ? 'updateSubStatusHistories' : `update${type}`, company, { id });

/** The records on which a picture hangs. */
const bearersOf = (company: Company, id: string) =>
  Object.keys(company.shape.schema.getTypeMap()).flatMap((type) =>
    company.shape
      .keysNaming('Attachment', type)
      .flatMap(({ key }) => company.records.leadingTo(type, key, id)),
  );

const seesCosts = (_: unknown, company: Company) =>
  isGranted(company, 'ProductVariant', 'view_cost') || isGranted(company, 'Product', 'view_cost');

/**
 * What the server refuses or leaves out without the permit, whatever an app shows. Only of what no form sends back: it
 * would be emptied by whoever may not see it.
 */
export const rights: Rules = {
  'may *': ({ change, input }, company) => mayAsk(change, company, input),
  'may createAttachment': ({ attachableType, attachableId }, company) =>
    mayUpdate(company, attachableType, attachableId),
  'may deleteAttachment': ({ id }, company) =>
    bearersOf(company, id).every((record) => mayUpdate(company, record.__typename, record.id)),
  'may saveOptionalValues': ({ valueableType, valueableId }, company) =>
    mayUpdate(company, valueableType, valueableId),
  // Whoever follows its production may hurry and complete it.
  'may updateOrder': (input, company) =>
    Object.keys(input).every((name) => ['id', 'urgent', 'completed'].includes(name)) ||
    mayAsk('updateOrderItem', company, input),
  // The others claim back what they have laid out themselves.
  'may createPayable': ({ repay, receiverId }, company) =>
    (repay && receiverId === company.viewer?.id) || mayAsk('updatePayable', company, {}),
  'may deleteRawClothsReception': permitted('RawClothsReception', 'destroy'),
  'may updateCustomer': ({ id, billingInterval }, company) =>
    billingInterval === undefined ||
    billingInterval === company.find('Customer', id)?.billingInterval ||
    isGranted(company, 'Customer', 'update_billing_interval'),

  'shows OrderItem.cost': permitted('OrderItem', 'view_cost'),
  'shows ProductVariant.skuCost': seesCosts,
  'shows BatchClothsMeta.totalCosts': seesCosts,
  'shows ProductPrice.purchasePrice': permitted('ProductVariantProcedure', 'view_purchase_price'),
  'shows ProductVariantProcedure.cost': permitted('ProductVariantProcedure', 'view_procedure_cost'),
};
