import { documentPages } from '../../App/Utilities/documentPages.ts';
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

/** Whether the signed-in staff member has it. */
export const isGranted = (company: Company, resource: string, permit: string) =>
  grants(company, company.viewer && company.read(company.viewer, 'role'), resource, permit);

/** Whether the signed-in staff member leads the company. */
export const isRoot = (company: Company) =>
  !!company.viewer && company.read(company.viewer, 'role.name') === 'root';

/** Those who lead it. */
export const leaders = (company: Company): string[] =>
  company
    .all('Employee')
    .filter((employee) => !employee.leftAt && isRoot(company.as({ viewer: employee })))
    .map(({ id }) => id);

/** Those who have it, such as to decide on what others ask for. */
export const staffGranted = (company: Company, resource: string, permit: string) =>
  company
    .all('Employee')
    .filter((employee) => isGranted(company.as({ viewer: employee }), resource, permit))
    .map(({ id }): string => id);

/** For a change or a field that takes a permit: `'may passShipment': permitted('Shipment', 'pass_ship')`. */
export const permitted = (resource: string, permit: string) => (_: unknown, company: Company) =>
  isGranted(company, resource, permit);

/** For a change of documents that takes one of the pages from which they are opened. */
export const opens =
  (...routes: string[]) =>
  (_: unknown, company: Company): boolean => {
    const allowed: readonly string[] = company.read(company.viewer!, 'role')?.appMenuAllowed ?? [];
    return isRoot(company) || routes.some((route) => allowed.includes(route));
  };

const worksWith = (kind: keyof typeof documentPages) => opens(...documentPages[kind]);
const worksWithOrders = worksWith('Order');

/**
 * What the server refuses or leaves out without the permit, whatever an app shows. Only of what no form sends back: it
 * would be emptied by whoever may not see it.
 */
export const rights: Rules = {
  'may deleteOrder': worksWithOrders,
  'may createShipmentFromOrderAuto': worksWithOrders,
  // Whoever follows its production may hurry and complete it.
  'may updateOrder': (input, company) =>
    Object.keys(input).every((name) => ['id', 'urgent', 'completed'].includes(name)) ||
    worksWithOrders(input, company),
  'may updateOrderItem': worksWithOrders,
  'may updateOrderItemPriceAndQuantity': worksWithOrders,
  'may deleteOrderItem': worksWithOrders,
  'may deleteShipment': worksWith('Shipment'),
  'may deleteReception': worksWith('Reception'),
  'may deleteRefund': worksWith('Refund'),
  'may deletePreorder': worksWith('Preorder'),
  'may deletePreorderItem': worksWith('Preorder'),
  'may deleteProduction': worksWith('Production'),
  'may createRawCloth': permitted('RawCloth', 'create'),
  'may deleteRawClothsReception': permitted('RawClothsReception', 'destroy'),
  'may updateFactoryPattern': permitted('FactoryPattern', 'update'),
  'may updateCustomer': ({ id, billingInterval }, company) =>
    billingInterval === undefined ||
    billingInterval === company.find('Customer', id)?.billingInterval ||
    isGranted(company, 'Customer', 'update_billing_interval'),

  'shows OrderItem.cost': permitted('OrderItem', 'view_cost'),
  'shows ProductVariant.skuCost': (_, company) =>
    isGranted(company, 'ProductVariant', 'view_cost') || isGranted(company, 'Product', 'view_cost'),
  'shows ProductPrice.purchasePrice': permitted('ProductVariantProcedure', 'view_purchase_price'),
  'shows ProductVariantProcedure.cost': permitted('ProductVariantProcedure', 'view_procedure_cost'),
};
