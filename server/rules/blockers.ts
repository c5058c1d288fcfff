import { getNamedType, isLeafType } from 'graphql';
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import type { Rules } from '../engine/rules.ts';
import { usedUnit } from './productionGoods.ts';
import { asText } from './quantities.ts';

/** What each kind of record is called where it keeps another from being voided. */
const names = {
  AccountTransfer: '转账记录',
  Address: '联系地址',
  BatchCloth: '布匹',
  Color: '色号',
  Contact: '联系人',
  Customer: '客户',
  Deposit: '定金',
  Document: '单据',
  DocumentItem: '单据项',
  Factory: '工厂',
  FactoryPattern: '花色',
  FactoryPatternColor: '工厂花色号',
  FactoryStockHistory: '工厂库存记录',
  Offer: '询样单',
  Order: '订单',
  OrderItem: '订单项',
  Package: '布匹包',
  Pattern: '花型',
  Payable: '应付款',
  PayableItem: '付款记录',
  Preorder: '预占单',
  PreorderItem: '预占单项',
  Product: '产品',
  ProductCategory: '产品分类',
  ProductVariant: '规格',
  Production: '生产计划',
  PurchaseRefund: '采购退货单',
  PurchaseRefundItem: '采购退货单项',
  RawCloth: '坯布',
  RawClothsReception: '采购单',
  RawClothsReceptionItem: '采购单项',
  RawClothsShipment: '发厂单',
  RawClothsShipmentItem: '发厂单项',
  RawClothsStock: '工厂库存',
  RawClothsTransfer: '转厂单',
  RawClothsUsage: '投坯记录',
  Receivable: '应收款',
  ReceivableItem: '回款',
  Reception: '入仓单',
  ReceptionItem: '入仓单项',
  Refund: '退货单',
  RefundItem: '退货单项',
  Shipment: '出仓单',
  ShipmentItem: '出仓单项',
  SpotOrderShipment: '现货出仓单',
  SpotOrderShipmentItem: '现货出仓单项',
  StockCheck: '盘点单',
  StrikeOff: '打样单',
  Supplier: '供应商',
  TransferShipment: '调仓单',
  TransferShipmentItem: '调仓单项',
  WarehouseStock: '粗码库存',
};

/** What was put into a plan has no number: it is known by the cloth, and how much of it. */
const usedGoods = (usage: Row, company: Company) =>
  `${company.read(usage, 'productVariant.name')} ${asText({ value: usage.quantity, unit: usedUnit(usage, company) })}`;

/** A record of any kind as the list of blockers shows it: with what it has under the names that the list knows. */
function shown(row: Row, company: Company) {
  const own = company.shape.fields(row.__typename);
  const wanted = Object.entries(company.shape.fields('DestroyDependencyRecord')).filter(
    ([name, { type }]) => {
      const [mine, theirs] = [own[name] && getNamedType(own[name].type), getNamedType(type)];
      // A figure can be told as a text, but a text is no figure.
      return mine && (mine === theirs || (isLeafType(mine) && /^(String|ID)$/.test(theirs.name)));
    },
  );
  const { name, number, createdAt, amount } = row;
  const blocker = {
    title: { name: row.__typename === 'RawClothsUsage' ? usedGoods(row, company) : (name ?? number) },
    time: createdAt,
    a: amount,
    addressCategory: row.category,
  };
  for (const [field] of wanted) {
    const get = () => company.shape.read(row.__typename, field)(row, company);
    Object.defineProperty(blocker, field, { get });
  }
  return blocker;
}

export const blockers: Rules = {
  ...Object.fromEntries(Object.entries(names).map(([type, name]) => [`called ${type}`, name])),

  /** Nothing keeps a record that is voided already. */
  'Query.destroyDependencies': ({ id, destroyingType }, company) => {
    const row = company.find(destroyingType, id);
    const kinds = Map.groupBy(row ? company.blockers(row) : [], ({ __typename }) => __typename);
    return [...kinds].map(([model, found]) => ({
      model,
      modelLabel: { name: model, zh_CN: company.shape.rules[`called ${model}`] },
      dependencies: found.map((blocker) => shown(blocker, company)),
    }));
  },
};
