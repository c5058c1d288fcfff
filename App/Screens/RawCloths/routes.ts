import type { Choice } from '@/Forms/defineForm';
import type { ChosenVariant } from '@/Forms/productLine/ProductLine';
import { defineRoutes, page, record } from '@/Store/routes';
import type { Offer } from './Cloths/RawClothOfferForm';

/** A raw cloth, and the variant under which it is kept. */
type OpenedCloth = { data: { id: string; rawClothId?: string } };

export default defineRoutes({
  RawClothList: page<{ type?: string }>(() => require('./Cloths/RawClothList').RawClothList),
  RawClothDetail: record<OpenedCloth>(
    'updateRawCloth',
    () => require('./Cloths/RawClothDetail').RawClothDetail,
  ),
  AuditingRawClothDetail: record<OpenedCloth>(
    'updateRawCloth',
    () => require('./Cloths/RawClothDetail').AuditingRawClothDetail,
  ),
  CreateRawClothOffer: page<{ data: { rawClothId?: string; offerItem?: Offer; update?: boolean } }>(
    () => require('./Cloths/RawClothOfferForm').RawClothOfferForm,
  ),
  CreateRawClothProductVariant: page<{
    /** The one to edit. */
    rawCloth?: { id: string };
    /** Takes the new one over, with what it says of the goods that are made of it. */
    createCallBack?: (values: {
      raw_cloths: Choice;
      specification?: string;
      compsNote?: string;
      compositionsNote?: string;
    }) => void;
    createNewProduct?: (line: { productVariant: ChosenVariant }) => void;
  }>(() => require('./Cloths/RawClothForm').RawClothForm),
});
