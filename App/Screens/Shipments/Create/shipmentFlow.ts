/*
 * Ties the steps of creating a shipment together: what the wizard starts with, when it may go on,
 * what it asks before sending, and what happens after. The steps share shipmentDraft, which holds
 * the lines, the offer they belong to and the terms they were last priced under. start fills it
 * from whatever opened the wizard, and mayGoOn compares its terms with the form's and rewrites the
 * lines if needed. check, takes and send then work on the result.
 */
import { fetchCurrencySetting, fetchShipmentTypes, orderCustomAttrs } from '@/Data/settingQueries';
import { offer } from '@/Forms/fields/customerFields';
import { problemOfLogistics } from '@/Forms/fields/newChoices';
import { lineText, quantityRefusal } from '@/Forms/productLine/lines';
import { linesToKeep, type Terms } from '@/Forms/productLine/linesToKeep';
import { variantOf } from '@/Forms/productLine/lineTotals';
import { heldFor, noteOffer, offerOf } from '@/Forms/productLine/offerOfDraft';
import { ProductItemFormScreen } from '@/Forms/productLine/ProductItemFormScreen';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { hidesShipmentPrices, shipmentPricePermits } from '@/Forms/productLine/shipmentPrices';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { fetchVariantPrices } from '@/Screens/Products/variantQueries';
import store from '@/Store/store';
import { createShipment } from '../newShipmentQueries';
import { lineAttributes } from '../useLineAttributes';
import { ShipmentPreview } from './ShipmentPreview';
import { fetchSentForOffer, sentAgain } from './sentForOffer';
import { shipmentBaseFormDefinition } from './shipmentBaseForm';
import { shipmentInput } from './shipmentInput';
import { type ShipmentValue, shipmentDraft } from './shipmentValue';
import { type Brought, linesBrought, valuesBrought } from './startShipment';
import { tellShortage } from './tellShortage';

/**
 * Customer and currency are what the prices of the lines depend on here. Either is undefined until
 * it is chosen.
 */
const termsOf = ({ organization_id, currencyUnit }: ShipmentValue): Terms => ({
  customerId: organization_id?.value,
  currency: currencyUnit?.value,
});

/** A cart or an offer may bring goods along and not say how much of them: who picks them has to guess. */
function leftOpen(lines: readonly ProductLine[]) {
  // A text from quantityRefusal means that the line's quantity wouldn't pass, so a line without
  // one is left out.
  const open = lines.filter((line) => quantityRefusal(line, 'Shipment'));
  // Two open lines give three texts, their names and then the question. None gives an empty list,
  // which adds nothing to the message in check.
  return open.length ? [...open.map(lineText), '仓库不知道该配多少，确认仍要创建吗？'] : [];
}

/** A new shipment to a customer. */
export const { Index, Dynamic, Product, Result } = defineFlow<Brought>()({
  draft: shipmentDraft,
  data: [
    createShipment,
    fetchCurrencySetting,
    fetchShipmentTypes,
    fetchVariantPrices,
    orderCustomAttrs,
    fetchSentForOffer,
    ...shipmentPricePermits,
  ],
  record: '出仓单',
  harm: '重复发货',
  owner: ({ organization_id }) => organization_id?.value,

  // The order matters. What the draft holds for this offer is read before the draft is written to,
  // and the form gets its values before termsOf reads them, so that the saved terms name the
  // customer just brought along.
  start: ({ opened, form }) => {
    const lines = linesBrought(opened);
    const held = heldFor(shipmentDraft, opened.offerId);
    if (lines) shipmentDraft.saveLines(lines);
    if (lines || opened.offerId) noteOffer(shipmentDraft, opened);
    if (opened.offerId) store.dispatch(offer(opened.customer));
    form.setFieldsValue(valuesBrought(opened, held));
    // The draft may still say another currency; the prices don't follow it by themselves.
    const currency = opened.mainCurrencyUnit?.value;
    // Saved as the terms the brought lines were priced under. mayGoOn passes them on as the
    // earlier ones, so a draft in another currency than the main one shows up as a change.
    if (lines) shipmentDraft.saveSource('terms', { ...termsOf(form.getFieldsValue()), currency });
  },
  // The lines that were brought along have been cleared, too.
  again: (opened) => ({ ...opened, data: undefined, skipAddProduct: undefined, isSample: undefined }),
  fields: shipmentBaseFormDefinition,
  // Supplies the props that the base form declares for its host. The flags become plain booleans,
  // so a missing setting counts as false.
  host: ({ isSample, batchCategory }, { currencySetting }) => ({
    isSample: !!isSample,
    isCategoryFixed: !!batchCategory,
    multiCurrency: !!currencySetting.multiCurrency?.flag,
    mainCurrency: currencySetting.mainCurrencyUnit?.val,
  }),
  // Of samples nobody is asked whether they are goods.
  keeps: ['batch_category'],
  type: (_, { shipmentTypes }) => shipmentTypes.shipmentTypes?.[0],
  // Gives either a problem at once or the promise of keep, which may ask for prices. A query goes
  // to stillLoading only while its value is missing, and the logistics are looked at only when
  // nothing is loading.
  mayGoOn: ({ values, now }, data) => {
    const { currencySetting, shipmentTypes, variantPrices } = data;
    const problem =
      // Without them, the company's own fields and the currency would be passed over.
      stillLoading(
        !shipmentTypes.shipmentTypes && shipmentTypes,
        !currencySetting.multiCurrency && currencySetting,
      ) ?? problemOfLogistics(values);
    if (problem) return problem;
    const keep = async () => {
      const lines = await linesToKeep(now.products, {
        formType: 'Shipment',
        category: values.variantCategory,
        terms: termsOf(values),
        before: now.source?.terms,
        mainCurrency: currencySetting.mainCurrencyUnit?.val,
        hidesPrices: hidesShipmentPrices(data),
        askPrices: variantPrices.ask,
      });
      // Stopping here leaves the draft's lines and terms as they were, so the next try compares
      // with the same earlier terms.
      if (!lines) return false;
      // The same array back means that no line changed, and the draft needn't be written.
      if (lines !== now.products) shipmentDraft.saveLines(lines);
      // Saved even when the lines stayed the same, since the next pass through this step measures
      // against these terms.
      shipmentDraft.saveSource('terms', termsOf(values));
      return true;
    };
    return keep();
  },

  line: ProductItemFormScreen,
  forLines: ({ values, source }) => ({
    formType: 'Shipment',
    shipmentType: source?.orderTypeId,
    warehouseId: values.warehouse_id?.value,
    customerId: values.organization_id?.value,
    batchCategory: values.batch_category?.value,
    variantCategory: values.variantCategory?.value,
  }),

  Body: ShipmentPreview,
  // Goes from what blocks to what is merely asked. An incomplete product, missing settings or bad
  // logistics end it with a problem; after that only a question to confirm is left, or true when
  // there is nothing to ask.
  check: ({ values, lines }, { currencySetting }) => {
    if (!lines.every(variantOf)) return '请填写完全产品的信息';
    const problem =
      stillLoading(!currencySetting.multiCurrency && currencySetting) ?? problemOfLogistics(values);
    if (problem) return problem;
    // The shipment leaves at once but autoAlloc is off, so stock isn't deducted.
    const isFree = !!values.autoShip?.value && !values.autoAlloc;
    // One line without a usable quantity on such a shipment gives three rows in one dialog: the
    // line, the question about the amount, and the question about the stock.
    const told = [...leftOpen(lines), ...(isFree ? ['该出仓单不扣减库存，您确认要创建吗？'] : [])];
    return !told.length || { title: '请确认', message: told.join('\n') };
  },
  // The query starts only on demand, so it is asked here, and only for a draft that belongs to an
  // offer. Otherwise there is nothing to compare with.
  takes: async (now, { sentForOffer }) => {
    const id = offerOf(now);
    return id ? sentAgain(now.lines, await sentForOffer.ask({ id })) : [];
  },
  // The attributes of the lines depend on the order type in the draft and must have arrived before
  // the input is built. The offer's id goes along with it.
  send: async (now, { createShipment, currencySetting, customAttrs }) => {
    const input = shipmentInput(now, {
      currencies: currencySetting,
      customAttrs: await lineAttributes(customAttrs, now.source?.orderTypeId),
      offerId: offerOf(now),
    });
    return createShipment({ variables: { input } });
  },
  made: ({ createShipment }) => createShipment?.shipment,
  opens: ({ id }) => ['OutStorageDetail', { data: { id } }],
  success: '创建成功',
  refused: tellShortage,
  // Whoever opened the wizard may have left no callback.
  callback: ({ opened }) => opened.callback?.(),
});
