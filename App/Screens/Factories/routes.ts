import type { FactoryStockFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import type { StockToMove } from '@/Forms/stockLine/stockTexts';
import { defineRoutes, type OneRecord, page, record, wizard } from '@/Store/routes';
import type { Label } from '@/Utilities/labels';
import type { PlanLineToSend } from './planLine';
import type { PlansToSend } from './Transfers/CreateProductionRawClothsShipment';

export default defineRoutes({
  FactoryDetail: record<{ id: string }>(
    'updateFactory',
    () => require('./Detail/FactoryDetail').FactoryDetail,
  ),
  AuditingFactoryDetail: record<{ id: string }>(
    'updateFactory',
    () => require('./Detail/AuditingFactoryDetail').AuditingFactoryDetail,
  ),
  FactoryContacts: record<{ id: string }>(
    'updateFactory',
    () => require('./Detail/FactoryContacts').FactoryContacts,
  ),
  CreateFactory: page<{ callback?: (factory: { id: string; name: string }) => unknown }>(
    () => require('./CreateFactory').CreateFactory,
  ),

  /** One stock with all that came and went. */
  RawClothInFactory: record<OneRecord>(
    'updateFactory',
    () => require('./Stock/RawClothInFactory').RawClothInFactory,
  ),
  FinishedRawClothsStocks: record<{ id: string }>(
    'updateFactory',
    () => require('./Stock/FinishedRawClothsStocks').FinishedRawClothsStocks,
  ),
  CreateRawClothsStock: page<{
    data: { id: string; name: string };
    variantCategory?: ProductVariantCategory;
  }>(() => require('./Stock/CreateRawClothsStock').CreateRawClothsStock),
  /** Books what a plan uses: of the stock in `data`, or of those at its factory. */
  CreateRawCloth: page<{
    data?: StockToMove;
    production?: { id: string; sn: string; rawClothsUsageQuantity?: number | null };
    factory?: { id: string };
    variantCategory?: ProductVariantCategory;
    /** The goods that are offered first. All of their colours have that name. */
    orderByProductName?: string;
    /** The one of them that is proposed. */
    productVariantId?: string;
    stockMode?: 'warehouseStock';
    mode?: 'onlyRaw';
  }>(() => require('./Stock/CreateRawCloth').CreateRawCloth),
  ChangeRawCloth: page<{
    data: { id: string; productVariant: { name: string }; quantityUnitLabel: Label | null };
    type?: 'warehouseStock';
  }>(() => require('./Stock/ChangeRawCloth').ChangeRawCloth),
  TransferRawCloth: page<{ data: FactoryStockFragment }>(
    () => require('./Stock/TransferRawCloth').TransferRawCloth,
  ),

  /** All transfers between factories, or those of a plan. */
  RawClothsTransferList: page<{ data?: { id: string }; rawClothsTransfersDefaultFilterValue?: object }>(
    () => require('./Transfers/RawClothsTransferList').RawClothsTransferList,
  ),
  RawClothsTransferDetail: record<OneRecord>(
    'updateFactory',
    () => require('./Transfers/RawClothsTransferDetail').RawClothsTransferDetail,
  ),
  CreateRawClothTransfer: wizard(() => require('./Transfers/Create/transferFlow')),
  /** Sends on what production plans have made. */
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
  /** Finished goods over all factories; at one of them; and there in one vat. */
  ProductVariantInStockDetail: record<OneRecord>(
    'updateFactory',
    () => require('./Variants/ProductVariantInStockDetail').ProductVariantInStockDetail,
  ),
  ProductVariantFactoryTotalStockDetail: record<{ data: { factoryId: string; productVariantId: string } }>(
    'updateFactory',
    () => require('./Variants/ProductVariantFactoryTotalStockDetail').ProductVariantFactoryTotalStockDetail,
  ),
  ProductVariantFactoryStockDetail: record<OneRecord>(
    'updateFactory',
    () => require('./Variants/ProductVariantFactoryStockDetail').ProductVariantFactoryStockDetail,
  ),
});
