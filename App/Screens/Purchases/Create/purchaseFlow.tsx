/*
 * Runs the writing of a purchase from opening to sending, as a wizard over one stored draft,
 * purchaseDraft. start fills, keeps or clears the draft according to what the screen was opened
 * with, mayGoOn settles lines and prices through linesToBuy, the product step adds and changes
 * lines, and check, send and callback finish it. The draft's source carries two notes between
 * these steps: category, what the lines were taken down for, and terms, from whom and in which
 * money they were priced. Index sends an existing purchase to a page of its own.
 */
import { StyleSheet, Text } from 'react-native';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { addressOf } from '@/Components/Pictures/usePictures';
import { currencyUnits } from '@/Data/enumQueries';
import { isOn } from '@/Data/permits';
import {
  fetchCurrencySetting,
  fetchRawClothsReceptionTypes,
  purchaseCreateZeroQuantity,
} from '@/Data/settingQueries';
import type { Data } from '@/Data/withData';
import { chosenIn, isUntouched } from '@/Forms/goodsLine/goodsLines';
import { labelsIn } from '@/Forms/recordOptions';
import { stillLoading } from '@/Forms/stillLoading';
import { defineFlow } from '@/Forms/wizard/defineFlow';
import { lineStep } from '@/Forms/wizard/lineStep';
import { mayReplaceDraft } from '@/Forms/wizard/mayReplaceDraft';
import { storage } from '@/Platform/storage';
import { takenOfNeeds } from '@/Screens/Orders/takenOfNeeds';
import { fetchProductVariantsByIds } from '@/Screens/Products/variantQueries';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { getCurrencyUnit } from '@/Utilities/labels';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed, OutOfCount } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { getTextWithMark } from '@/Utilities/texts';
import { fromPurchaseList, nameOfGoods, numberLabel } from '../boughtGoods';
import { createRawClothsReceptionPurchase } from '../changeQueries';
import { fetchBoughtForOrder } from '../queries';
import { boughtIn, counted, leftToBuy } from './boughtBefore';
import { linesToBuy, termsOf } from './linesToBuy';
import { purchaseBaseForm } from './purchaseBaseForm';
import { purchaseInput } from './purchaseInput';
import { purchaseLineForm } from './purchaseLineForm';
import { isUnpriced, linesForOrder, linesOfGoods, linesOfPurchase } from './purchaseLines';
import { valuesOfRefused } from './purchaseOfRecord';
import {
  type Brought,
  categoryOf,
  type PurchaseLine,
  type PurchaseLineValues,
  type PurchaseValue,
  purchaseDraft,
} from './purchaseValue';
import { UpdatePurchase } from './UpdatePurchase';

/** Whether the goods of the last purchase were to be passed on by themselves: the next one begins alike. */
const receivesLikeLast = 'PreAutoReceiving';

const unitText = ({ unit }: PurchaseLine) => unit?.label ?? '';

/** One line for each variant that is chosen. */
const linesOf = (values: PurchaseLineValues): PurchaseLine[] =>
  chosenIn(values).map(({ value, data, images }) => {
    const { value: productId, label } = values.productVariant?.upData ?? {};
    const { id, name = '', variantCode = null, availableImages, quantityUnitLabel, rawCloth } = data;
    return {
      ...values,
      id: value,
      productVariant: {
        value,
        label: nameOfGoods({ name, variantCode, material: null }),
        images,
        data: { id, name, variantCode, availableImages, quantityUnitLabel, rawCloth },
        ...(productId && label && { upData: { value: productId, label } }),
      },
    };
  });

const product = lineStep<PurchaseLineValues, PurchaseLine, object>({
  draft: purchaseDraft,
  fields: purchaseLineForm,
  linesOf,
  // The way back from linesOf: upData leaves the line's variant and stands beside its data, where
  // linesOf looks for it when the line is saved again.
  valuesOf: ({ productVariant: { upData, ...data }, ...values }) => ({
    ...values,
    productVariant: { value: data.value, data, upData },
  }),
  textOf: (line) => `${line.productVariant.label}，${quantityText(line.purchasedQuantity, line.unit)}`,
  isUntouched: ({ productVariant, price }) => isUntouched({ productVariant }) && !price,
  // Tested at the last step alone. A price or quantity not given makes the product NaN or 0,
  // neither of which exceeds the limit, so an unfinished line is not refused here; check catches
  // it later.
  refusalOf: ({ price, purchasedQuantity }, isLast) =>
    isLast && Number(price) * Number(purchasedQuantity) > OutOfCount ? '金额不能超过1亿元！' : undefined,
});

const data = [
  createRawClothsReceptionPurchase,
  fetchBoughtForOrder,
  fetchCurrencySetting,
  currencyUnits,
  fetchRawClothsReceptionTypes,
  fetchProductVariantsByIds,
  purchaseCreateZeroQuantity,
] as const;

/** What the money of the purchase is called. */
const currencyOf = ({ currencyUnit }: PurchaseValue, { currencySetting, currencyUnits }: Data<typeof data>) =>
  currencyUnit?.label ??
  getCurrencyUnit(currencySetting.mainCurrencyUnit?.val, currencyUnits.__type?.enumValues);

const pictures = ({ images }: PurchaseValue) => (images ?? []).flatMap((picture) => addressOf(picture) ?? []);

type Begun = { opened: Brought; form: { getFieldValue: any; setFieldsValue: any } };

const ownerOf = (values: PurchaseValue) => (values.factoryShipperId ?? values.supplierId)?.label;

/** What lines are taken down for. */
const purposeOf = ({ receptionType, data, orderId, variantCategory }: Brought) =>
  [receptionType === 'reaudit' && data?.id, orderId, variantCategory].filter(Boolean).join(' ');

/**
 * Brings the draft in line with how the screen was opened: with a refused purchase, with goods or
 * an order, or with neither. False means that the user kept the old draft, and nothing has been
 * written by then.
 */
async function begin({ opened, form }: Begun) {
  const { data: refused, items = [], orderId, pricedIn } = opened;
  if (opened.receptionType === 'reaudit' && refused) {
    if (!(await mayReplaceDraft(purchaseDraft.name, '产品采购单', [], ownerOf))) return false;
    // Clearing comes after the consent and before the new lines are saved, or it would wipe them
    // as well.
    purchaseDraft.clear();
    purchaseDraft.saveLines(linesOfPurchase(refused.items));
    form.setFieldsValue(valuesOfRefused(refused));
    // Recording the terms of the refused purchase keeps linesToBuy from taking its supplier and
    // currency as changed when they are not.
    purchaseDraft.saveSource('terms', termsOf(valuesOfRefused(refused)));
    return true;
  }
  if (items.length || orderId) {
    const lines = linesOfGoods(items);
    const mayReplace =
      !purchaseDraft.now().lines.length ||
      (await mayReplaceDraft(purchaseDraft.name, '产品采购单', Object.keys(lines), ownerOf));
    if (!mayReplace) return false;
    purchaseDraft.saveLines(lines);
    // Prices that came in USD are recorded as such, so going on in CNY makes linesToBuy offer new
    // ones. Without pricedIn, the main currency is assumed there.
    purchaseDraft.saveSource('terms', pricedIn && { currency: pricedIn });
    // With this flag, inherits takes the own fields from opened, so those of the earlier draft go.
    if (opened.autoFillOptionalInputs) purchaseDraft.clearOwnFields();
  } else {
    // Nothing was brought along, so the draft is carried on unless it was taken down for something
    // else. Lines for order 12 carry '12', while a plain purchase gives '', so the user is asked.
    // Where no category was recorded, the lines stay without a question.
    const { lines, source } = purchaseDraft.now();
    // Goods of another kind, or those of an order, would silently become part of this purchase.
    if (lines.length && source?.category !== undefined && source.category !== purposeOf(opened)) {
      if (!(await mayReplaceDraft(purchaseDraft.name, '产品采购单', [], ownerOf))) return false;
      purchaseDraft.saveLines({});
      purchaseDraft.clearOwnFields();
    }
  }
  // A failed read leaves the switch alone. The stored text 'false' is truthy, so it is applied
  // just as 'true' is, but a value the form already holds wins.
  const last = await storage.get(receivesLikeLast).catch(noop);
  if (last && form.getFieldValue('autoReceiving') == null)
    form.setFieldsValue({ autoReceiving: last === 'true' });
  return true;
}

async function start(begun: Begun, { boughtForOrder }: Data<typeof data>) {
  if (!(await begin(begun))) return false;
  const { opened } = begun;
  // Saved after begin, which has to compare the old category with the new one.
  purchaseDraft.saveSource('category', purposeOf(opened));
  const { items = [], orderId, receptionType } = opened;
  if (!orderId || !items.length || receptionType === 'reaudit') return undefined;
  // begin saved the goods in full. This works out what is left after earlier purchases for the
  // order, and hands the flow a function that overwrites the lines with it.
  const left = await leftToBuy(linesOfGoods(items), orderId, boughtForOrder.ask);
  return () => purchaseDraft.saveLines(left);
}

const flow = defineFlow<Brought>()({
  draft: purchaseDraft,
  data,
  record: '产品采购单',
  title: '产品采购',
  ownFieldsTitle: '创建采购单',
  list: '产品采购列表',
  harm: '重复采购',
  owner: (purchase) => termsOf(purchase).shipperId,

  start,
  // Keeps the order and the category for the next purchase but drops the goods, so they are not
  // filled in a second time. For a refused purchase this is false.
  again: (opened) => opened.receptionType !== 'reaudit' && { ...opened, data: undefined, items: undefined },
  fields: purchaseBaseForm,
  host: ({ receptionType, orderId }, { currencySetting }) => ({
    mode: receptionType ?? 'new',
    isForOrder: !!orderId,
    multiCurrency: !!currencySetting.multiCurrency?.flag,
    mainCurrency: currencySetting.mainCurrencyUnit?.val,
  }),
  type: ({ purchaseTypeId }, { rawClothsReceptionTypes }) =>
    rawClothsReceptionTypes.rawClothsReceptionTypes?.find(({ id }) => id === purchaseTypeId?.value),
  // Own fields come from the refused purchase itself, or from the opener if autoFillOptionalInputs
  // is set, and otherwise from nowhere.
  inherits: (opened) =>
    opened.receptionType === 'reaudit'
      ? opened.data?.optionalInputs
      : opened.autoFillOptionalInputs
        ? opened.optionalInputs
        : undefined,
  replaces: (opened) => opened.receptionType === 'reaudit',
  mayGoOn: (next, { rawClothsReceptionTypes: types, currencySetting, productVariants, boughtForOrder }) => {
    // Without them, the company's own fields and the currency would be passed over.
    const missing = stillLoading(
      !types.rawClothsReceptionTypes && types,
      !currencySetting.multiCurrency && currencySetting,
    );
    if (missing) return missing;
    const settle = async () => {
      const lines = await linesToBuy(next, {
        mainCurrency: currencySetting.mainCurrencyUnit?.val,
        askCosts: productVariants.ask,
        askBought: boughtForOrder.ask,
      });
      // linesToBuy returns now.products itself when there was nothing to change, so comparing
      // references is enough to spare a write.
      if (lines !== next.now.products) purchaseDraft.saveLines(lines);
      // Comes after linesToBuy has read the old terms. If one of its requests fails, the old terms
      // stay and the next attempt compares with them again.
      purchaseDraft.saveSource('terms', termsOf(next.values));
    };
    return settle();
  },

  line: product,
  forLines: (now, line) => ({
    variantCategory: categoryOf(now),
    currency: now.values.currencyUnit,
    isFixed: !!line && !!now.opened.receptionFromOrder,
  }),
  showsProgress: true,

  head: ({ values }) => ({
    title: (values.factoryShipperId ?? values.supplierId)?.label,
    rows: [
      ['采购员', labelsIn(values.buyerIds).join(', ')],
      values.orderId && ['关联订单', values.orderId.label],
      ['预计交期', formatDate(values.expectedArrivedAt)],
      ['规格备注', values.spec],
      ['备注', values.note],
    ],
    more: pictures(values).length > 0 && (
      <>
        <Text role="heading" style={styles.title}>
          底单图片
        </Text>
        <ImageGallery images={pictures(values)} photoHeight={150} border />
      </>
    ),
  }),
  card: (line, now, around) => ({
    details: [
      [`${numberLabel(categoryOf(now))}：`, line.rawNum],
      ['纺织厂编号：', line.factoryNumber],
    ],
    figures: [
      `总数量：${quantityText(line.purchasedQuantity, line.unit)}`,
      ...(line.batchCount ? [`匹数：${line.batchCount}`] : []),
      `溢短装：${getTextWithMark(
        floatNumberToFixed(line.moreOrLessWithMark?.value),
        line.moreOrLessWithMark?.mark?.value,
        '%',
      )}`,
    ],
    price: isUnpriced(line)
      ? undefined
      : [floatNumberToFixed(line.price, 5), `${currencyOf(now.values, around)} / ${unitText(line)}`],
  }),
  // A line is open without a price, or with a quantity of 0 unless the setting allows that; one
  // open line holds back the whole purchase.
  check: ({ lines }, { currencySetting, purchaseCreateZeroQuantity }) => {
    const isOpen = (line: PurchaseLine) =>
      !line.price || (!Number(line.purchasedQuantity) && !isOn(purchaseCreateZeroQuantity));
    if (lines.some(isOpen)) return '请完善产品信息';
    return stillLoading(!currencySetting.multiCurrency && currencySetting);
  },
  // Sets the lines against what the order needs and what was bought for it. If the screen was
  // opened for an order, the needs are the goods brought along; if the order was chosen in the
  // form, they are worked out from its data. Without an order the list is empty and no request is
  // made.
  takes: async (now, { boughtForOrder }) => {
    const { opened, values, lines } = now;
    const orderId = values.orderId?.value ?? opened.orderId;
    if (!orderId) return [];
    const order = values.orderId?.data;
    const needs = opened.orderId
      ? linesOfGoods(opened.items ?? [])
      : order && linesForOrder(order, categoryOf(now));
    return takenOfNeeds(
      '待采购数量',
      lines.map(counted),
      Object.values(needs ?? {}).map(counted),
      boughtIn(await boughtForOrder.ask({ orderId })),
    );
  },
  send: (now, { createRawClothsReceptionPurchase, currencySetting }) =>
    createRawClothsReceptionPurchase({ variables: { input: purchaseInput(now, currencySetting) } }),
  made: ({ createRawClothsReceptionPurchase }) => createRawClothsReceptionPurchase.reception,
  opens: (made) => [
    'RawClothReceptionPurchaseDetail',
    {
      data: { ...made, route: fromPurchaseList },
    },
  ],
  closes: ({ fromRouteKey }) => fromRouteKey,
  callback: ({ opened, values }) => {
    // Not waited for, so a slow or failing write can't hold up the callback. A switch that was not
    // touched is stored as 'false', and begin reads it for the next purchase.
    void storage.set(receivesLikeLast, String(!!values.autoReceiving)).catch(noop);
    return opened.callback?.();
  },
});

export const { Dynamic, Product, Result } = flow;

/** A purchase that is there already is changed on one page, and leaves the one that is being written alone. */
export const Index = (screen: Screen) =>
  paramsOf<'CreateRawClothReceptionPurchase'>(screen.route).receptionType === 'edit' ? (
    <UpdatePurchase {...screen} />
  ) : (
    <flow.Index {...screen} />
  );

const styles = StyleSheet.create({ title: { ...Texts.title, marginVertical: 10 } });
