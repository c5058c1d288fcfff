/*
 * Edits the financial unit, price, quantity and roll count of one purchase line and shows the
 * resulting total as the user types. The line comes from the route; `valuesOf` turns it into form
 * texts, and `inputOf` turns the texts back into mutation input. `worthOf` multiplies price by
 * quantity both for the total on screen and for the check before sending, so the two agree on what
 * is too much. What goes out is the unit plus the changed fields, without those that were emptied.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fetchQuantityUnitTypes } from '@/Data/enumQueries';
import type { PayableLineFragment, QuantityUnit } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { wellFormed } from '@/Forms/money/moneyFields';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, unitOption } from '@/Forms/recordOptions';
import { useEditForm, useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchPayableLines } from '@/Screens/Purchases/queries';
import { goBack, paramsOf } from '@/Store/navigation';
import { Colors, Shades } from '@/Theme/Themes';
import { unitFor } from '@/Utilities/figure';
import { floatNumberToFixed, numberText, OutOfCount } from '@/Utilities/numbers';
import { UpdateFinancialRawClothsReceptionItem } from '../queries';

/**
 * Numbers stay as text while they are edited, so an empty field can be told from a 0; `inputOf`
 * converts them.
 */
type Values = { unit: Choice; price?: string; quantity?: string; batchCount?: string };

/**
 * The unit options come from a query, but `currency` is a plain prop that the screen has to supply
 * through `host`.
 */
const PurchaseItemFinancialForm = defineForm<Values>()({
  composeGpl: [fetchQuantityUnitTypes, props<{ currency: string }>()],
  fields: [
    {
      name: 'unit',
      label: '单位',
      required: true,
      type: 'buttons',
      options: ({ getProps }) =>
        plainOptions(getProps('quantityUnitTypes'), enumOptions(getProps('quantityUnitTypes'))),
    },
    {
      name: 'price',
      label: '单价',
      type: 'number',
      rules: wellFormed('单价'),
      // The suffix is built from the chosen unit, which is why the field names `unit` in
      // `goesWith`. Before a unit is chosen, just the currency and the slash appear.
      unit: ({ form, getProps }) => ` ${getProps('currency')} / ${form.getFieldValue('unit')?.label ?? ''}`,
      goesWith: ['unit'],
    },
    {
      name: 'quantity',
      label: '布匹数量',
      placeholder: '请输入数量',
      type: 'number',
      rules: wellFormed('布匹数量'),
      countedIn: 'unit',
    },
    {
      name: 'batchCount',
      label: '匹数',
      placeholder: '请输入匹数',
      type: 'number',
      rules: wellFormed('匹数'),
    },
  ],
});

/**
 * `||` treats 0 like null: without a financial price the field starts with `detailPrice`, so a
 * line priced at 12.5 but not yet settled opens with 12.5. A stored quantity or roll count of 0 is
 * passed on as undefined.
 */
const valuesOf = (line: PayableLineFragment) => ({
  unit: line.financialUnitLabel ? unitOption(line.financialUnitLabel) : undefined,
  price: numberText(line.financialPrice || line.detailPrice),
  quantity: numberText(line.financialQuantity || undefined),
  batchCount: numberText(line.financialBatchCount || undefined),
});

/**
 * Empty text gives undefined, while the text "0" is truthy and gives the number 0.
 */
const numberOf = (text: string | undefined) => (text ? Number(text) : undefined);

/**
 * Also passed to `form.changes`, so comparing and sending use the same conversion. An empty price
 * becomes undefined and not 0.
 */
const inputOf = ({ unit, price, quantity, batchCount }: Partial<Values>) => ({
  financialUnit: unit?.value as QuantityUnit | undefined,
  financialPrice: price ? floatNumberToFixed(price, 5) : undefined,
  financialQuantity: numberOf(quantity),
  financialBatchCount: numberOf(batchCount),
});

/**
 * A missing factor counts as 0: 3.5 and 100 give 350, and 3.5 with no quantity gives 0.
 */
const worthOf = ({ price, quantity }: Partial<Values>) => Number(price || 0) * Number(quantity || 0);

const tooMuch = '金额不能超过1亿！';

/** What is payable for a line of a purchase. */
export const PurchaseItemFinancial = withData(
  [UpdateFinancialRawClothsReceptionItem, fetchPayableLines],
  function PurchaseItemFinancial({ updateFinancialRawClothsReceptionItem, payableLines, route }) {
    const { data: line, purchaseId } = paramsOf<'updatePurchaseItem'>(route);
    const form = useEditForm<Values, { line: PayableLineFragment | undefined }>(
      {
        line,
        refetch: async () => {
          // The line is loaded through its purchase and then picked out by id. If the purchase no
          // longer holds it, `line` is undefined and the form gets no values from it.
          const { rawClothsReception: purchase } = await payableLines.ask({ id: purchaseId });
          return { line: purchase?.items.find(({ id }) => id === line.id) };
        },
      },
      ({ line }) => line && valuesOf(line),
    );
    const currency = unitFor(line, 'amount') || '元';
    const [price, quantity] = [useFieldValue(form, 'price'), useFieldValue(form, 'quantity')];
    const worth = worthOf({ price, quantity });
    // Clearing a stored price or quantity makes the product 0, yet the stored value will stay. In
    // that case a note saying so replaces the total.
    const isEmptied = (!price && !!form.stored('price')) || (!quantity && !!form.stored('quantity'));
    const total = isEmptied ? '留空的单价和数量保持不变' : `共计 ${floatNumberToFixed(worth)} ${currency}`;
    const sending = useSubmit({
      form,
      // The answer is a message for a sum over the limit, false when there is nothing to send, and
      // true otherwise. A sum exactly at the limit passes.
      check: (values) => {
        if (worthOf(values) > OutOfCount) return tooMuch;
        const known = valuesOf(line);
        // Both the typed and the known values must lack price, quantity and roll count for the
        // form to count as empty; it then closes without sending. `known` includes a proposed
        // price, so a line with just a `detailPrice` is not empty.
        const isEmpty = [values, known].every((each) => !each.price && !each.quantity && !each.batchCount);
        if (isEmpty) goBack();
        return !isEmpty;
      },
      send: (values) => {
        const changes = Object.entries(form.changes(values, inputOf));
        // The order of the spreads matters. The unit goes along even if unchanged, then the price
        // is added if none was settled before, and the changed fields come last so that they win.
        // Nulls are dropped from the changes because sending them would overwrite what is stored.
        return updateFinancialRawClothsReceptionItem({
          variables: {
            input: {
              id: line.id,
              financialUnit: values.unit.value as QuantityUnit,
              // Nobody has agreed on a price that was only proposed.
              ...(!line.financialPrice && { financialPrice: inputOf(values).financialPrice }),
              // What was emptied stays as it was.
              ...Object.fromEntries(changes.filter(([, value]) => value !== null)),
            },
          },
        });
      },
      success: '更新成功',
    });
    return (
      <FormScreen
        inHeader
        title="财务粗码"
        action="保存"
        busyTitle="保存中..."
        fields={PurchaseItemFinancialForm}
        host={{ currency }}
        {...sending}
      >
        <View style={styles.totals}>
          <Text style={[styles.total, worth > OutOfCount && styles.tooMuch]}>
            {worth > OutOfCount ? tooMuch : total}
          </Text>
        </View>
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({
  totals: { marginBottom: 10, padding: 15, backgroundColor: Colors.snow },
  total: { fontSize: 16, color: Shades.granite },
  tooMuch: { color: Colors.fire },
});
