/*
 * Finds the screen that belongs to a scanned text. `placeOf` has the text split into kind and id,
 * picks a function by the kind or, without one, by the chosen tab, and that function asks the
 * server whether the record exists. The result is a route with its params, or something empty if
 * there is no such record. The functions get their queries from the caller, which loads them by
 * way of `lookUps`.
 */
import { fetchCurrentStaffWithMenu } from '@/Data/currentStaffQueries';
import { mayOpen } from '@/Data/permits';
import type { Data } from '@/Data/withData';
import { fetchOrderItemById, fetchOrderJustId } from '@/Screens/Orders/orderLookupQueries';
import type { Params } from '@/Store/navigation';
import { receptionRoute } from '@/Utilities/routes';
import { readCode } from '../Codes/parseCode';
import {
  fetchClothJustId,
  fetchPackageJustId,
  fetchPreorderJustId,
  fetchProductionJustId,
  fetchProductJustId,
  fetchProductVariantJustId,
  fetchPurchaseRefundJustId,
  fetchReceptionJustId,
  fetchRefundJustId,
  fetchShipmentJustId,
  fetchSpotOrderShipmentJustId,
  fetchStockPositionJustId,
} from './lookUpQueries';

/**
 * A target can use only what is listed here, so a new one needs its query added. `as const` keeps
 * the list a tuple, from which `LookUps` derives its type.
 */
export const lookUps = [
  fetchCurrentStaffWithMenu,
  fetchClothJustId,
  fetchPackageJustId,
  fetchStockPositionJustId,
  fetchOrderJustId,
  fetchOrderItemById,
  fetchShipmentJustId,
  fetchSpotOrderShipmentJustId,
  fetchPreorderJustId,
  fetchReceptionJustId,
  fetchRefundJustId,
  fetchPurchaseRefundJustId,
  fetchProductJustId,
  fetchProductVariantJustId,
  fetchProductionJustId,
] as const;

type LookUps = Data<typeof lookUps>;
type Place = [route: string, params: Params];

/** Gives the screen of the record, if there is such a record. */
type Target = (id: string, lookUps: LookUps) => Promise<Place | null | undefined>;

/** Where a code leads, by the kind of record that stands before its "$". */
const targets = new Map(
  Object.entries<Target>({
    // As in most targets, `&&` hands on the empty answer when there is no record, and the place
    // otherwise.
    P: async (id, { packageJustId }) =>
      (await packageJustId.ask({ id })).packageDetail && ['PackageDetail', { id }],

    Order: async (id, { orderJustId }) =>
      (await orderJustId.ask({ id })).order && ['OrderDetail', { data: { id } }],

    // An item has no screen of its own here. Its order is opened, with the id taken from the
    // answer instead of the code.
    OrderItem: async (id, { orderItemById }) => {
      const order = (await orderItemById.ask({ id })).orderItem?.order;
      return order && ['OrderDetail', { data: { id: order.id } }];
    },

    Shipment: async (id, { shipmentJustId }) =>
      (await shipmentJustId.ask({ id, deleted: false })).shipment && ['OutStorageDetail', { data: { id } }],

    SpotOrderShipmentDetail: async (id, { spotOrderShipmentJustId }) =>
      (await spotOrderShipmentJustId.ask({ id })).spotOrderShipment && [
        'SpotOrderShipmentDetail',
        { shipmentId: id },
      ],

    Preorder: async (id, { preorderJustId }) =>
      (await preorderJustId.ask({ id })).preorder && ['PreorderDetail', { id }],

    Reception: async (id, { receptionJustId }) => {
      const { reception } = await receptionJustId.ask({ id, deleted: false });
      return reception && [receptionRoute(reception.status), { data: { id } }];
    },

    Refund: async (id, { refundJustId }) =>
      (await refundJustId.ask({ id })).refund && ['RefundDetail', { id }],

    PurchaseRefund: async (id, { purchaseRefundJustId }) =>
      (await purchaseRefundJustId.ask({ id })).purchaseRefund && ['PurchaseRefundDetail', { id }],

    /** Labels of variants name the variant. */
    async Product(id, { productVariantJustId, productJustId }) {
      // Both variants and products are printed as `Product$…`, so the id alone has to tell them
      // apart. The variant is tried first; a product therefore takes two requests.
      const { productVariant } = await productVariantJustId.ask({ id });
      if (productVariant) return ['ProductVariantDetail', { data: { productVariantId: id } }];
      return (await productJustId.ask({ id })).product && ['ProductDetail', { productId: id }];
    },

    async Production(id, { productionJustId, currentStaffWithMenu }) {
      const { production } = await productionJustId.ask({ id, deleted: false });
      // Throwing replaces the general message for unknown codes with one about production plans;
      // an empty result would bring up the general one.
      if (!production) throw new Error('抱歉，没有找到相关生产计划！');
      // The same plan has two pages, and the menu of the signed-in employee decides between them.
      const newer = mayOpen(currentStaffWithMenu.viewer, 'NewProductions');
      return [newer ? 'NewProductionDetail' : 'ProductionDetail', { data: { id } }];
    },
  }),
);

/** A code without a kind is a roll's, or a position's where the user has said so. */
export const plainTargets = {
  normal: async (code, { clothJustId }) =>
    (await clothJustId.ask({ code, deleted: false })).batchCloth && ['BatchClothDetail', { code }],

  async stockPosition(id, { stockPositionJustId }) {
    const { stockPosition: found } = await stockPositionJustId.ask({ id });
    return found && ['BatchCloths', { data: { stockPositionId: id, stockPositionName: found.name } }];
  },
} satisfies Record<string, Target>;

/**
 * `P$9f86…` has the kind `P` and goes to that target whatever the mode; `2603090001` has none and
 * goes to `plainTargets.normal` or `plainTargets.stockPosition`.
 */
export async function placeOf(text: string, mode: keyof typeof plainTargets, lookUps: LookUps) {
  const { kind, id = '' } = (await readCode(text)) ?? {};
  // An unknown kind gives no target and doesn't fall back to the plain ones. Since `targets` is a
  // Map, a kind such as `constructor` finds nothing inherited.
  const target = kind ? targets.get(kind) : plainTargets[mode];
  // Without an id nothing is asked, so a text that can't be read costs no request.
  return id ? target?.(id, lookUps) : undefined;
}
