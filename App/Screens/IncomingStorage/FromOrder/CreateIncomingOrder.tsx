/*
 * Turns the goods of an order, or those of finished plans, into receptions. The data of the route
 * fills both the form and the list of lines, and a line joins `chosen` once it is completed on a
 * screen of its own and selected. The check, the comparison with what was taken before and the
 * sending all work on `chosen`. Sending keeps a fixed order: codes first, then one mutation for
 * all receptions, and pictures last, because they need the id of a reception.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Fact } from '@/Components/Display/Facts';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { createAttachment } from '@/Data/recordQueries';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { pictureUploads } from '@/Forms/fields/pictures';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { usePlansNow } from '@/Screens/Productions/usePlansNow';
import { leave, paramsOf, replace } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText } from '@/Utilities/numbers';
import { receptionRoute } from '@/Utilities/routes';
import { Toast } from '@/Utilities/Toast';
import { batchCreateReceptions2 } from '../changeQueries';
import { weightFacts } from '../lineFields';
import { fetchOrderArrivals } from '../queries';
import { arrivedOfOrder } from './arrivedOfOrder';
import {
  factoriesOf,
  factoryOf,
  type Goods,
  goodsIn,
  type Incoming,
  isFromPlans,
  isOwn,
  type Proposed,
  stillToCome,
  titleOf,
} from './incomingGoods';
import { incomingInputs, takenOfPlan } from './incomingInput';
import type { IncomingLine } from './incomingLineFields';
import { type IncomingValues, incomingOrderFormDefinition } from './incomingOrderForm';
import { openIncomingLine } from './openIncomingLine';
import { useProductCodes } from './useProductCodes';

/** The factory from which all goods come, where it is one. */
function factoryIn(data: Incoming) {
  // Goods of two or more factories give no start value, and neither does data for which `isOwn`
  // holds, even if `data.factory` is set. Otherwise `data.factory` goes before the one that the
  // goods name.
  const [factory, other] = factoriesOf(data);
  const known = other || isOwn(data) ? undefined : (data.factory ?? factory);
  return known && { value: known.id, label: known.name ?? '' };
}

/**
 * A colour tag or currency without a value counts as none, and the arrival time is filled in only
 * where the goods have arrived already.
 */
const startOf = (data: Incoming, note?: string) => ({
  factoryId: factoryIn(data),
  colorTag: data.colorTag?.value ? data.colorTag : undefined,
  notes: note,
  currencyUnit: data.orderCurrency?.value ? data.orderCurrency : undefined,
  exchangeRate: numberText(data.orderexchangeRate),
  arrivedAt: data.status === 'arrived' ? new Date() : undefined,
});

const amounts = ['qty', 'batchCount', 'expectedDefectiveQuantity', 'expectedDefectiveBatchCount'] as const;
/**
 * A missing amount becomes NaN, which isn't above 0, so it counts as empty just like '0'. One
 * positive amount is enough: a batch count of 2 passes without a quantity.
 */
const isEmpty = (line: IncomingLine) => !amounts.some((name) => Number(line[name]) > 0);

/** What the card of a line tells. */
function factsOf(goods: Goods, line: IncomingLine | undefined, proposed: Proposed): Fact[] {
  const { productVariant: variant, quantityUnitLabel, orderItem } = goods;
  // A completed line replaces the proposal as a whole: with 100 proposed, but 79 good and 1 flawed
  // typed in, the card shows 80.
  const good = floatNumberToFixed(line ? line.qty : proposed.quantity);
  const quantity = floatNumberToFixed(good + floatNumberToFixed(line?.expectedDefectiveQuantity));
  const unit = line?.unit?.label ?? typeToLabel(quantityUnitLabel);
  return [
    ['颜色：', line?.code || variant.variantCode || notFilledIn],
    ['数量：', quantity ? `${quantity} ${unit}` : notFilledIn],
    ['匹数：', (line ?? proposed).batchCount || notFilledIn],
    ['分缸数：', (line ?? goods).dyeVatCount || notFilledIn],
    ['款号：', (line ?? goods).aliasName || orderItem?.aliasName || notFilledIn],
    ...weightFacts(line),
  ];
}

/** Takes the goods of an order, or those of finished plans, into a warehouse. */
export const CreateIncomingOrder = withData(
  [fetchCurrencySetting, fetchOrderArrivals, batchCreateReceptions2, createAttachment],
  function CreateIncomingOrder({
    currencySetting,
    orderArrivals,
    batchCreateReceptions2,
    createAttachment,
    route,
  }) {
    const { note, ...opened } = paramsOf<'CreateIncomingOrder'>(route);
    const data = opened.data as Incoming;
    // The switch is shown for plans only, so for an order this stays false and `data.callback`
    // isn't run.
    const [isFinished, setFinished] = useState(false);
    const form = useForm<IncomingValues>(startOf(data, note));
    const keepCodes = useProductCodes();
    const { leaving } = usePlansNow();

    const { chosen, cards } = useLinesToComplete<Goods, IncomingLine>({
      draft: 'incomingOrderDraft',
      all: goodsIn(data),
      facts: (goods, line) => factsOf(goods, line, stillToCome(goods, data)),
      // The factory is read when a line is opened, so a line opened again after a change of
      // factory gets the new one.
      open: (opening) => openIncomingLine(opening, data, form.getFieldValue('factoryId')),
    });

    /** Whether they have all arrived. The reception is made by then, so that nothing may stop here. */
    const addPhotos = async (attachableId: string, images: IncomingValues['images']) => {
      const files = pictureUploads(images);
      if (!files.length) return true;
      const input = { files, attachableType: 'Reception', attachableId, attribute: 'attachments' };
      const sent = createAttachment({ variables: { input } });
      return sent.then(
        () => true,
        () => false,
      );
    };

    const sending = useSubmit({
      form,
      check: () => {
        if (!chosen.length) return '请先完善并选择要入仓的产品';
        const empty = chosen.find(({ line }) => isEmpty(line));
        if (empty) return `请填写 ${empty.goods.productVariant.name} 的数量或匹数`;
        // `incomingInputs` is given the currency setting, so sending has to wait until
        // `multiCurrency` is there.
        const waits = stillLoading(!currencySetting.multiCurrency && currencySetting);
        return waits;
      },
      takes: async () => {
        if (isFromPlans(data)) return leaving(chosen.map(takenOfPlan));
        // An order is compared with its arrivals as asked for on submitting; goods with neither
        // plans nor an order id have nothing to be compared with.
        return data.id ? arrivedOfOrder(chosen, await orderArrivals.ask({ id: data.id })) : [];
      },
      send: async (values, step) => {
        // One at a time, and before the receptions: if keeping a code throws, the sending ends
        // here and no reception is made.
        for (const each of chosen)
          await keepCodes(each, factoryOf(each.goods, data, values.factoryId?.value), step);
        const receptions = incomingInputs(values, chosen, data, currencySetting);
        const answer = await batchCreateReceptions2({ variables: { input: { receptions } } });
        const { receptions: made } = answer.batchCreateReceptions2;
        // An empty list means that nothing was made and counts as a failure. A missing list
        // doesn't: the sending goes on, but no picture can be attached, so `hasPhotos` is true
        // only where none were chosen.
        if (made?.length === 0) throw nothingReturned('入仓单');
        const taken = chosen.map(({ goods }) => goods.id);
        // Only the first reception gets the pictures, even where several are made.
        const hasPhotos = made ? await addPhotos(made[0]!.id, values.images) : !values.images?.length;
        return { ...answer, taken, hasPhotos };
      },
      busy: '提交中...',
      // `booked` runs whether or not the plans are finished, but `callback` gets the ids of the
      // goods only if the user has switched on that all have left.
      callback: ({ taken }) => {
        data.booked?.();
        return isFinished && data.callback?.(taken);
      },
      leave: ({ batchCreateReceptions2: made, hasPhotos }) => {
        if (hasPhotos) Toast.success('创建入仓单成功');
        else Toast.warn('入仓单已创建，但底单可能没有传上，请在入仓单中核对');
        // Only a single reception that isn't on its way opens in place of this screen. Plans of
        // two orders make two receptions, so the screen just closes.
        const [first, ...others] = made.receptions ?? [];
        // The rolls of what is there are entered next.
        if (!first || first.status === 'delivering' || others.length) leave(route.key);
        else replace(route.key, receptionRoute(first.status), { data: first });
      },
    });

    const Fields = createFormElement(form, incomingOrderFormDefinition);
    return (
      <FormScreen title={titleOf(data)} action="确认提交" isNext={chosen.length > 0} {...sending}>
        {isFromPlans(data) && (
          <View style={styles.finished}>
            <ToggleField label="全部出厂完毕" checked={isFinished} onChange={setFinished} />
          </View>
        )}
        <Fields
          data={data}
          multiCurrency={!!currencySetting.multiCurrency?.flag}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
        >
          {cards}
        </Fields>
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({ finished: { marginBottom: 10, backgroundColor: Colors.snow } });
