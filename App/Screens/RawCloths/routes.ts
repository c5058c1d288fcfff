import type { Choice } from '@/Forms/defineForm';
import type { ChosenVariant } from '@/Forms/productLine/ProductLine';
import { defineRoutes, form, page } from '@/Store/routes';
import type { Offer } from './Cloths/RawClothOfferForm';

/** A raw cloth, and the variant under which it is kept. */
type OpenedCloth = { data: { id: string; rawClothId?: string } };

export default defineRoutes({
  RawClothList: page<{ type?: string }>(() => require('./Cloths/RawClothList').RawClothList),
  RawClothDetail: page<OpenedCloth>(() => require('./Cloths/RawClothDetail').RawClothDetail),
  AuditingRawClothDetail: page<OpenedCloth>(() => require('./Cloths/RawClothDetail').AuditingRawClothDetail),
  CreateRawClothOffer: form<{ data: { rawClothId?: string; offerItem?: Offer; update?: boolean } }>(
    'createRawClothOffer',
    () => require('./Cloths/RawClothOfferForm').RawClothOfferForm,
  ),
  CreateRawClothProductVariant: form<{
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
  }>('createRawCloth', () => require('./Cloths/RawClothForm').RawClothForm),
});
