import type { FactoryStockFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import type { StockToMove } from '@/Forms/stockLine/stockTexts';
import { type Approved, defineRoutes, type OneRecord, page, type Refetch, wizard } from '@/Store/routes';
import type { Label } from '@/Utilities/labels';
import type { PlanLineToSend } from './planLine';
import type { PlansToSend } from './Transfers/CreateProductionRawClothsShipment';

/** Loads anew what the factory's page shows. */
type FactoryRefetch = { factoryRefetch?: () => unknown };

export default defineRoutes({
  FactoryDetail: page<Refetch & { id: string }>(() => require('./Detail/FactoryDetail').FactoryDetail),
  AuditingFactoryDetail: page<Approved & { id: string }>(
    () => require('./Detail/AuditingFactoryDetail').AuditingFactoryDetail,
  ),
  FactoryContacts: page<{ id: string }>(() => require('./Detail/FactoryContacts').FactoryContacts),
  CreateFactory: page<Refetch & { callback?: (factory: { id: string; name: string }) => unknown }>(
    () => require('./CreateFactory').CreateFactory,
  ),

  /** Of one stock, all that came and went. */
  RawClothInFactory: page<OneRecord>(() => require('./Stock/RawClothInFactory').RawClothInFactory),
  FinishedRawClothsStocks: page<Refetch & { id: string }>(
    () => require('./Stock/FinishedRawClothsStocks').FinishedRawClothsStocks,
  ),
  CreateRawClothsStock: page<
    Refetch & { data: { id: string; name: string }; variantCategory?: ProductVariantCategory }
  >(() => require('./Stock/CreateRawClothsStock').CreateRawClothsStock),
  /** Books what a plan uses: of the stock in `data`, or of those at its factory. */
  CreateRawCloth: page<
    Refetch &
      FactoryRefetch & {
        data?: StockToMove;
        production?: { id: string; sn: string; rawClothsUsageQuantity?: number | null };
        factory?: { id: string };
        variantCategory?: ProductVariantCategory;
        /** The goods that are offered first. */
        orderByProductName?: string;
        stockMode?: 'warehouseStock';
        mode?: 'onlyRaw';
      }
  >(() => require('./Stock/CreateRawCloth').CreateRawCloth),
  ChangeRawCloth: page<
    FactoryRefetch & {
      data: { id: string; productVariant?: { name: string }; quantityUnitLabel?: Label | null };
      type?: 'warehouseStock';
    }
  >(() => require('./Stock/ChangeRawCloth').ChangeRawCloth),
  TransferRawCloth: page<FactoryRefetch & { data: FactoryStockFragment }>(
    () => require('./Stock/TransferRawCloth').TransferRawCloth,
  ),

  /** All, or those of a plan. */
  RawClothsTransferList: page<{ data?: { id: string }; rawClothsTransfersDefaultFilterValue?: object }>(
    () => require('./Transfers/RawClothsTransferList').RawClothsTransferList,
  ),
  RawClothsTransferDetail: page<OneRecord>(
    () => require('./Transfers/RawClothsTransferDetail').RawClothsTransferDetail,
  ),
  CreateRawClothTransfer: wizard<Refetch>(() => require('./Transfers/Create/transferFlow')),
  /** From production plans. */
  CreateProductionRawClothsShipment: page<{ data: PlansToSend }>(
    () => require('./Transfers/CreateProductionRawClothsShipment').CreateProductionRawClothsShipment,
  ),
  CreateProductionRawClothsShipmentProductEdit: page<PlanLineToSend>(
    () => require('./planLine').SentPlanLineScreen,
  ),
  /** The same for plans whose output is booked. */
  CreateReceptionOrFactoryProductEdit: page<PlanLineToSend>(() => require('./planLine').SentPlanLineScreen),

  ProductVariantsWithStock: page(
    () => require('./Variants/ProductVariantsWithStock').ProductVariantsWithStock,
  ),
  /** Over all factories; at one of them; and there in one vat. */
  ProductVariantInStockDetail: page<OneRecord & Refetch>(
    () => require('./Variants/ProductVariantInStockDetail').ProductVariantInStockDetail,
  ),
  ProductVariantFactoryTotalStockDetail: page<
    Refetch & { data: { factoryId: string; productVariantId: string } }
  >(() => require('./Variants/ProductVariantFactoryTotalStockDetail').ProductVariantFactoryTotalStockDetail),
  ProductVariantFactoryStockDetail: page<OneRecord & Refetch>(
    () => require('./Variants/ProductVariantFactoryStockDetail').ProductVariantFactoryStockDetail,
  ),
});
