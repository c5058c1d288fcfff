import type { OrderTypesQuery } from '@/Data/generated/graphql';
import type { Choice } from '@/Forms/defineForm';
import { type Customer, type CustomerValues, reachOf } from '@/Forms/fields/customerFields';
import { namedOption } from '@/Forms/recordOptions';
import { floatNumberToFixed, floatToPercent, type Numeric } from '@/Utilities/numbers';
import { billingTypes } from '@/Utilities/optionConstants';

export type OrderType = OrderTypesQuery['orderTypes'][number];

/**
 * The base information of an order that is being taken, as `orderValue` of its draft holds it. Who opens the wizard
 * for a customer or with a copied order writes it there first.
 */
export type OrderValue = CustomerValues & {
  variantCategory?: Choice | null;
  order_type?: Choice<Partial<OrderType>> | null;
  custom_init_status?: Choice | null;

  /** Makes several orders of it. */
  split?: boolean | null;
  /** Whether the server gives the number. */
  orderNumberType?: boolean | null;
  orderNumber?: string | null;

  billingType?: Choice | null;
  taxInclusive?: boolean | null;
  currencyUnitAndExchangeRate?: { picker?: Choice | null; text?: Numeric } | null;
  order_date?: Date | null;
  delivery_date?: Date | null;
  createQCTask?: boolean | null;
  urgent?: boolean | null;

  depositSwitch?: boolean | null;
  invoiceTitleId?: Choice | null;
  seller?: readonly Choice[] | null;
  /** Who is in charge of it in its first status. */
  approver_ids?: readonly Choice[] | null;
  noticer_ids?: readonly Choice[] | null;
  strikeOff?: Choice | null;
  factory_attention?: readonly Choice[] | null;
  warehouse_attention?: readonly Choice[] | null;
  orderTags?: readonly Choice[] | null;
  colorTag?: { value: string | null; label: string } | null;
} & { [share in DepositShare]?: Numeric };

/** Shares of the order's sum and how far they may differ, in per cent. */
export const depositShares = [
  'depositPercentage',
  'depositPercentageRange',
  'purchasePercentage',
  'purchasePercentageRange',
  'balancePercentage',
] as const;
type DepositShare = (typeof depositShares)[number];

/** Whether the customer would be asked for more than the order comes to. */
export const asksTooMuch = (order: OrderValue) =>
  !!order.depositSwitch &&
  floatNumberToFixed(
    Number(order.depositPercentage ?? 0) +
      Number(order.purchasePercentage ?? 0) +
      Number(order.balancePercentage ?? 0),
  ) > 100;

const [cash, arrears] = billingTypes;

/**
 * What in an order hangs on its customer. Whoever sets another customer replaces all of it, or the goods would go to
 * the former one's address.
 */
export function valuesOfCustomer(
  customer: Customer | null | undefined,
  contact = customer?.contacts?.[0],
): Pick<
  OrderValue,
  'organization_connector' | 'connector_phone' | 'receiver_address' | 'billingType' | 'taxInclusive'
> {
  return {
    ...reachOf(customer, contact),
    billingType: customer && (['debit', 'month'].includes(customer.customerType!) ? cash : arrears),
    ...(customer && { taxInclusive: !!customer.taxInclusive }),
  };
}

const shares = (type: OrderType | undefined) =>
  depositShares.map((share) => [share, floatToPercent(type?.depositRecipe?.[share])] as const);

/** What an order takes over from its type: where it starts, who has to do with it there, and the deposit terms. */
export function valuesOfType(
  type: OrderType | undefined,
  { depositSwitch }: OrderValue,
  viewer?: Parameters<typeof namedOption>[0] | null,
): OrderValue {
  const status = type?.orderStatuses.find(({ isInit }) => isInit);
  const hasDeposit = depositSwitch && type?.depositRecipe?.enabled;
  return {
    order_type: type && { ...namedOption(type), data: type },
    custom_init_status: status && namedOption(status),
    // Where the type names nobody, whoever takes the order is in charge of it.
    approver_ids: status?.approvers.length
      ? status.approvers.map(namedOption)
      : viewer && [namedOption(viewer)],
    noticer_ids: status?.noticers.map(namedOption) ?? [],
    ...Object.fromEntries(shares(hasDeposit ? type : undefined)),
  };
}

/** The deposit terms of the type where none were typed yet. */
export const missingShares = (type: OrderType | undefined, held: OrderValue): OrderValue =>
  Object.fromEntries(shares(type).filter(([share]) => held[share] == null || held[share] === ''));
