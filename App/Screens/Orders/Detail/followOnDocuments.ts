/*
 * Works out which further documents can be started from an order and which parameters their flows
 * open with. followOnsOf first derives the raw cloth lines, then pairs each label with an opener
 * or false, and returns only the pairs that can be opened. purchaseDirectly is a separate way into
 * the purchase flow that also names the currency. Both ways put finished lines through the same
 * helper, but only the direct one hands on the sale prices.
 */
import type { OrderFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import { namedOption, unitOption } from '@/Forms/recordOptions';
import { opens } from '@/Store/navigation';
import { asKept } from '@/Utilities/rollQuantities';
import { isOfSamples } from '../orderLookupQueries';

/** Other documents that an order leads to, and what their flows start with. */

type FollowOn = { label: string; open: () => void };

/**
 * All fields of the line are kept, the price among them, so a caller that must not pass on the
 * sale price has to blank it afterwards.
 */
const toBuy = <Item extends OrderFragment['items'][number]>(item: Item) => ({
  ...item,
  unit: unitOption(item.quantityUnitLabel),
});

/** The purchase of what was ordered, at the prices of the order. */
export const purchaseDirectly = ({ id, items, currencyUnitLabel }: OrderFragment) =>
  opens('CreateRawClothReceptionPurchase', () => ({
    orderId: id,
    variantCategory: 'finished',
    items: items.map(toBuy),
    pricedIn: currencyUnitLabel.name,
  }));

/** Documents whose screens are there and for which the order has something. */
export function followOnsOf(order: OrderFragment): FollowOn[] {
  const { id, items, optionalInputs, factoryAttentions, currencyUnitLabel, colorTagLabel } = order;
  // These lines feed both the raw cloth purchase and the shipment of raw cloth to a factory. When
  // there are none, both entries disappear from the result.
  const rawLines = order.rawClothsItems.flatMap(({ rawCloth, quantity, quantityUnitLabel: ordered }) => {
    const { rawProductVariant: productVariant } = rawCloth;
    // An empty array makes flatMap drop the item: without a raw variant there is no product to put
    // on the line.
    if (!productVariant) return [];
    const needed = asKept(quantity, ordered, productVariant.quantityUnitLabel);
    // The unit has to come from the same conversion as the quantity, or the number would be read
    // in the wrong unit. The ordered unit stands in when the conversion names none.
    const unit = needed.unit ?? ordered;
    return {
      id: productVariant.id,
      quantity: needed.quantity,
      quantityUnitLabel: unit,
      unit: unitOption(unit),
      productVariant,
    };
  });

  // The flow asks before the lines of a purchase that was left unfinished are replaced.
  const purchase = (variantCategory: ProductVariantCategory, more?: object) =>
    opens('CreateRawClothReceptionPurchase', {
      orderId: id,
      variantCategory,
      autoFillOptionalInputs: true,
      optionalInputs,
      ...more,
    });

  // The order here is the order in which the entries are returned. An entry is left out by giving
  // false in place of its opener.
  const followOns: [label: string, open: (() => void) | false][] = [
    [
      '生产计划',
      opens('BatchCreateProductionFromOrder', () => ({
        type: 'order',
        isSample: isOfSamples(order),
        items,
        data: {
          id,
          factory_attention: factoryAttentions.length ? factoryAttentions.map(namedOption) : undefined,
        },
        autoFillOptionalInputs: true,
        optionalInputs,
      })),
    ],
    [
      '成品采购',
      purchase('finished', {
        receptionFromOrder: true,
        // The price of the sale is none for the purchase.
        items: items.map((item) => ({ ...toBuy(item), price: undefined })),
      }),
    ],
    ['坯布采购', rawLines.length > 0 && purchase('raw', { receptionFromOrder: true, items: rawLines })],
    ['半成品采购', purchase('intermediary')],
    ['物料采购', purchase('material')],
    [
      '坯布发厂',
      rawLines.length > 0 &&
        opens('CreateRawClothShipment', {
          orderIndex: { value: id, label: order.orderNumber },
          variantCategory: 'raw',
          items: rawLines,
        }),
    ],
    [
      '产品入仓',
      opens('CreateIncomingOrder', () => ({
        data: {
          id,
          flowType: order.productions[0]?.flowType,
          items,
          status: 'arrived',
          multiUnit: true,
          orderCurrency: unitOption(currencyUnitLabel),
          orderexchangeRate: order.exchangeRate,
          colorTag: colorTagLabel && unitOption(colorTagLabel),
        },
        note: order.warehouseAttentions.map(({ name }) => name).join('；'),
      })),
    ],
    ['产品预占', opens('CreatePreorder', { orderID: id })],
    ['产品出仓', opens('CreateOutStorageOrder', { data: { id, fromOrder: true } })],
  ];
  // Entries with false vanish here, so callers get an open function with each label and need no
  // check of their own.
  return followOns.flatMap(([label, open]) => (open ? [{ label, open }] : []));
}
