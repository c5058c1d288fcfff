import type { FactoryStockFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import type { StockToMove } from '@/Forms/stockLine/stockTexts';
import { defineRoutes, form, type OneRecord, page, wizard } from '@/Store/routes';
import type { Amount } from '@/Utilities/amounts';
import type { Label } from '@/Utilities/labels';
import type { PlanLineToSend } from './planLine';
import type { PlansToSend } from './Transfers/CreateProductionRawClothsShipment';

export default defineRoutes({
  FactoryDetail: page<{ id: string }>(() => require('./Detail/FactoryDetail').FactoryDetail),
  AuditingFactoryDetail: page<{ id: string }>(
    () => require('./Detail/AuditingFactoryDetail').AuditingFactoryDetail,
  ),
  FactoryContacts: page<{ id: string }>(() => require('./Detail/FactoryContacts').FactoryContacts),
  CreateFactory: form<{ callback?: (factory: { id: string; name: string }) => unknown }>(
    'createFactory',
    () => require('./CreateFactory').CreateFactory,
  ),

  /** One stock with all that came and went. */
  RawClothInFactory: page<OneRecord>(() => require('./Stock/RawClothInFactory').RawClothInFactory),
  FinishedRawClothsStocks: page<{ id: string }>(
    () => require('./Stock/FinishedRawClothsStocks').FinishedRawClothsStocks,
  ),
  CreateRawClothsStock: form<{
    data: { id: string; name: string };
    variantCategory?: ProductVariantCategory;
  }>('createRawClothsStock', () => require('./Stock/CreateRawClothsStock').CreateRawClothsStock),
  /** Books what a plan uses: of the stock in `data`, or of those at its factory. */
  CreateRawCloth: form<{
    data?: StockToMove;
    /** With what it still needs, and what it needs in all. */
    production?: { id: string; sn: string; rawClothsUsageQuantity?: Amount; whole?: Amount };
    factory?: { id: string };
    variantCategory?: ProductVariantCategory;
    /** The goods that are offered first. All of their colours have that name. */
    orderByProductName?: string;
    /** The one of them that is proposed. */
    productVariantId?: string;
    stockMode?: 'warehouseStock';
    mode?: 'onlyRaw';
  }>('batchCreateRawClothsUsages', () => require('./Stock/CreateRawCloth').CreateRawCloth),
  ChangeRawCloth: form<{
    data: {
      id: string;
      quantity: number;
      productVariant: { id: string; name: string };
      quantityUnitLabel: Label | null;
      warehouse?: { name: string };
      rawNum?: string | null;
    };
    type?: 'warehouseStock';
  }>('createRawClothsChange', () => require('./Stock/ChangeRawCloth').ChangeRawCloth),
  TransferRawCloth: form<{ data: FactoryStockFragment }>(
    'createRawClothsTransfer',
    () => require('./Stock/TransferRawCloth').TransferRawCloth,
  ),

  /** All transfers between factories, or those of a plan. */
  RawClothsTransferList: page<{ data?: { id: string }; rawClothsTransfersDefaultFilterValue?: object }>(
    () => require('./Transfers/RawClothsTransferList').RawClothsTransferList,
  ),
  RawClothsTransferDetail: page<OneRecord>(
    () => require('./Transfers/RawClothsTransferDetail').RawClothsTransferDetail,
  ),
  CreateRawClothTransfer: form(
    'batchCreateRawClothsTransfers',
    wizard(() => require('./Transfers/Create/transferFlow')),
  ),
  /** Sends on what production plans have made. */
  CreateProductionRawClothsShipment: form<{ data: PlansToSend }>(
    'createRawClothsTransferFromProduction',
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
  ProductVariantInStockDetail: page<OneRecord>(
    () => require('./Variants/ProductVariantInStockDetail').ProductVariantInStockDetail,
  ),
  ProductVariantFactoryTotalStockDetail: page<{ data: { factoryId: string; productVariantId: string } }>(
    () => require('./Variants/ProductVariantFactoryTotalStockDetail').ProductVariantFactoryTotalStockDetail,
  ),
  ProductVariantFactoryStockDetail: page<OneRecord>(
    () => require('./Variants/ProductVariantFactoryStockDetail').ProductVariantFactoryStockDetail,
  ),
});
