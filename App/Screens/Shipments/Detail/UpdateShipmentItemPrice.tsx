/*
 * Edits one line of a shipment or a purchase; the route's params decide which fields show and
 * which mutation is sent. The form starts from the line it was handed, then refetches it, so that
 * changes are measured against a fresh copy. On submit, a line with a bill is checked first: if
 * the bill's figures have moved, the user is asked again. A purchase line then sends its price
 * alone, while a shipment line sends price and unit first and its alias and own fields after that.
 */
import { StyleSheet, Text } from 'react-native';
import { NoticeBar } from '@/Components/Display/NoticeBar';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { QuantityUnit } from '@/Data/generated/graphql';
import { orderCustomAttrs } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { enumOptions, unitOption } from '@/Forms/recordOptions';
import { type Known, useEditForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { Fonts, Shades } from '@/Theme/Themes';
import { amountIn, type Cloth } from '@/Utilities/amounts';
import { figure, type Told } from '@/Utilities/figure';
import { type Label, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, floatNumberToFixedInSubmit, numberText } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { fetchPurchasedLines } from '../../Purchases/queries';
import {
  batchUpdateShipmentItemPrices,
  updateRawClothsReceptionItemPrice,
  updateShipmentItem,
} from '../changeQueries';
import { fetchBillOfLine, fetchShipmentItem } from '../shipmentQueries';

type Line = {
  id: string;
  price: number | null;
  quantity?: number;
  productVariant?: { product?: Cloth | null };
  aliasName?: string | null;
  quantityUnitLabel: Label & { name: string };
  currencyUnitLabel?: Label | null;
  customValues?: readonly { customAttr: { id: string }; value: string | null }[];
};

type Bill = Told<'amount' | 'receivedAmount' | 'deductionAmount' | 'remainderAmount'>;

export type PriceToChange = {
  data: Line;
  /** "rawClothsReception": the line of a purchase, of which only the price is changed. */
  type?: string;
  /**
   * Needed for a purchase line: its refetch asks for the whole purchase by this id and picks the
   * line out of it.
   */
  purchaseId?: string;
  isUpdatePrice?: boolean;
  isUpdateUnit?: boolean;
  isShowReason?: boolean;
  /**
   * Without it the custom fields are neither shown nor sent, so their stored values aren't touched
   * from here.
   */
  editCustom?: boolean;
  /** Whose own fields the line has. */
  formType?: string;
  shipmentType?: string;
  /**
   * Its presence turns on the warning bar and the check before sending; the figures themselves
   * give way to those of `billOfLine` once these are there.
   */
  receivable?: Bill | null;
  notice?: string;
};

type Values = { aliasName?: string; price?: string; reason?: string; unit?: Choice };

/** How much a line will hold in another unit; what is agreed for it then goes by that. */
function quantityIn(unit: Choice | undefined, line: Line) {
  const { quantity, quantityUnitLabel: own } = line;
  // Nothing is told while the line's own unit is chosen, or when the quantity is missing or 0.
  if (!unit || unit.value === own.name || !quantity) return undefined;
  const now = amountIn(unit, { value: quantity, unit: own, cloth: line.productVariant?.product });
  const before = figure({ quantity, quantityUnitLabel: own }, 'quantity');
  // 100 metres with yards chosen reads 数量由 100 米 变为 109.36 码. Where `amountIn` finds no amount,
  // the text says that it isn't known instead of showing a number.
  return now ? `数量由 ${before} 变为 ${quantityText(now, unit)}` : `不知道 ${before}是多少${unit.label}`;
}

const ofPurchase = ({ type }: PriceToChange) => type === 'rawClothsReception';

const shipmentItemPriceFields = defineForm<Values>()({
  composeGpl: [fetchQuantityUnitTypes, props<{ opened: PriceToChange }>()],
  layout: [['aliasName', 'price', 'reason', 'unit']],
  fields: [
    { name: 'aliasName', label: '款号', showIf: ({ getProps }) => !ofPurchase(getProps('opened')) },
    {
      name: 'price',
      label: '单价',
      type: 'number',
      required: true,
      rules: [notNegative('单价')],
      // The suffix follows the unit button, so the same 10 reads as 元 / 米 or 元 / 码; until the form
      // holds a unit, the line's own is used.
      unit: ({ form, getProps }) => {
        const { currencyUnitLabel, quantityUnitLabel } = getProps('opened').data;
        const unit = form.getFieldValue('unit')?.label ?? typeToLabel(quantityUnitLabel);
        return `${typeToLabel(currencyUnitLabel)} / ${unit}`;
      },
      goesWith: ['unit'],
      showIf: ({ getProps }) => getProps('opened').isUpdatePrice,
    },
    { name: 'reason', label: '事由', showIf: ({ getProps }) => getProps('opened').isShowReason },
    {
      name: 'unit',
      label: '单位',
      required: '请选择单位',
      showIf: ({ getProps }) => getProps('opened').isUpdateUnit,
      render: ({ input, getProps }) => {
        // Until the unit types have come, the present unit is the single button, so the field
        // isn't blank.
        const units = enumOptions(getProps('quantityUnitTypes')) ?? (input.value && [input.value]);
        const quantity = quantityIn(input.value, getProps('opened').data);
        return (
          <>
            <OptionButtonsField
              {...input}
              data={units}
              value={units?.find(({ value }) => value === input.value?.value)}
            />
            {!!quantity && <Text style={styles.quantity}>{quantity}</Text>}
          </>
        );
      },
    },
  ],
});

/**
 * Custom values lie beside the fixed fields under their attribute's id; `send` reads them back by
 * that same id.
 */
const valuesOf = (line: Line): Known<Values> => ({
  aliasName: line.aliasName,
  price: numberText(line.price),
  unit: unitOption(line.quantityUnitLabel),
  ...Object.fromEntries((line.customValues ?? []).map((own) => [own.customAttr.id, own.value])),
});

/**
 * Gives `form.changes` the price and unit in the shape in which they are sent, so that both are
 * compared after rounding.
 */
const pricedOf = ({ price, unit }: Partial<Values>) => ({
  // Finer than what is shown elsewhere: 0.0004 of a yuan on ten thousand metres is money.
  price: floatNumberToFixedInSubmit(price),
  quantityUnit: unit?.value as QuantityUnit | undefined,
});

/**
 * An empty price stays undefined, but the text "0" is truthy and so counts as a price.
 */
const purchasePriceOf = ({ price }: Values) => ({ price: price ? floatNumberToFixed(price, 5) : undefined });

/** Whoever corrects a price has to know what has been paid on it. */
function warningOf(bill: Bill) {
  // `unlessPaid` compares bills by this text, so a figure dropped from it could change without
  // anybody being asked.
  return [
    `请注意，当前出仓单已生成应收 ${figure(bill, 'amount')}`,
    ` 当前实时已回款 ${figure(bill, 'receivedAmount')}`,
    ` 抵扣 ${figure(bill, 'deductionAmount')}`,
    `剩余应收 ${figure(bill, 'remainderAmount')}`,
    ' 您此次对结算单价的修改会同步更新财务的应收款项，请确认操作合规并数据无误。',
  ].join('，');
}

/** Corrects what a line costs, also after the bill was written. */
export const UpdateShipmentItemPrice = withData(
  [
    batchUpdateShipmentItemPrices,
    updateShipmentItem,
    updateRawClothsReceptionItemPrice,
    orderCustomAttrs,
    fetchShipmentItem,
    fetchBillOfLine,
    fetchPurchasedLines,
  ],
  function UpdateShipmentItemPrice({
    customAttrs,
    shipmentItem,
    purchasedLines,
    billOfLine,
    route,
    ...change
  }) {
    const opened = paramsOf<'UpdateShipmentItemPrice'>(route) as PriceToChange;
    const { data, editCustom } = opened;
    // A line opened without a bill stays without one here, even if the query finds one; otherwise
    // the fetched bill wins over the one that was handed in.
    const receivable =
      opened.receivable && (billOfLine.shipmentItem?.shipment.receivable ?? opened.receivable);
    const form = useEditForm<Values, { line: Line | null }>(
      {
        line: data,
        refetch: async () => {
          // A null answer means that the line is gone, and `valuesOf` isn't called for it.
          if (!ofPurchase(opened)) return { line: (await shipmentItem.ask({ id: data.id })).shipmentItem };
          const { rawClothsReception } = await purchasedLines.ask({ id: opened.purchaseId });
          const line = rawClothsReception?.items.find(({ id }) => id === data.id);
          // Whoever doesn't see the price isn't shown it now, either.
          return { line: line ? { ...line, price: data.price === null ? null : line.price } : null };
        },
      },
      ({ line }) => line && valuesOf(line),
    );
    const attributes = editCustom ? customAttrs.customAttrs?.nodes : undefined;

    const savePrice = (values: Values) => {
      // A reason alone isn't a change: with price and unit as they were, nothing is sent, and the
      // undefined result lets `send` fall back on its second answer.
      const changes = form.changes(values, pricedOf);
      if (!Object.keys(changes).length) return undefined;
      const item = { id: data.id, ...changes, ...(values.reason && { reason: values.reason }) };
      return change.batchUpdateShipmentItemPrices({ variables: { input: { items: [item] } } });
    };

    /** A bill that is paid meanwhile would be overpaid by a lower price. */
    const unlessPaid = async (seen: Bill) => {
      // Asked of the server again, since the bill on the screen may be as old as the form.
      const now = (await billOfLine.refetch()).shipmentItem?.shipment.receivable;
      // If 300 was booked on a bill of 500 meanwhile, the two texts differ and the new one becomes
      // the question. No bill, or equal figures, lets the submit go on.
      if (!now || warningOf(now) === warningOf(seen)) return undefined;
      return { title: '应收已变化', message: warningOf(now), confirm: '仍要提交', isNews: true };
    };

    const sending = useSubmit<Values, unknown>({
      form,
      check: () => (receivable ? unlessPaid(receivable) : undefined),
      send: async (values) => {
        const { id } = data;
        if (ofPurchase(opened)) {
          // Looks for the key and not its value, so that a change to 0 isn't taken for no change.
          if (!('price' in form.changes(values, purchasePriceOf))) return undefined;
          const input = { id, price: floatNumberToFixed(values.price, 5) };
          return change.updateRawClothsReceptionItemPrice({ variables: { input } });
        }
        // Awaited before the other mutation: if it rejects, the alias and the custom values aren't
        // sent either.
        const answer = await savePrice(values);
        const typed = values as Record<string, string | undefined>;
        // An attribute without a value goes out as an empty string, so a field that was cleared is
        // sent as well.
        const customValues = attributes?.map((attribute) => ({
          customAttrId: attribute.id,
          value: typed[attribute.id] ?? '',
        }));
        // `customValues` is left out altogether when the custom fields weren't opened, which
        // differs from sending an empty list.
        const input = { id, aliasName: values.aliasName ?? '', ...(customValues && { customValues }) };
        const saved = await change.updateShipmentItem({ variables: { input } });
        // The answer may say that the new price waits for an approval.
        return answer ?? saved;
      },
      success: '更新成功',
    });

    return (
      <FormScreen
        title="更新产品信息"
        action="提交产品信息"
        fields={shipmentItemPriceFields}
        host={{ opened, fields: attributes?.map(getSimpleInputFormField) }}
        notice={opened.notice}
        {...sending}
      >
        {receivable && <NoticeBar content={warningOf(receivable)} />}
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({
  quantity: { paddingHorizontal: 20, paddingBottom: 15, fontSize: Fonts.size.small, color: Shades.pending },
});
