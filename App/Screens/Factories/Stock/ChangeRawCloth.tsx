/*
 * Form for correcting the quantity, the roll count or both of one stock, which is either a factory
 * stock or a loose one in a warehouse. The navigation type says which, and it decides both how the
 * current stock is asked about and under which id the change is sent. The user types figures
 * without a sign; the chosen reason supplies it, for the label beside the input as well as for the
 * values sent.
 */
import { StyleSheet, Text } from 'react-native';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { props, withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { notNegative } from '@/Forms/fields/notNegative';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { paramsOf } from '@/Store/navigation';
import { Fonts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure, unitFor } from '@/Utilities/figure';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { createRawClothsChange, fetchLooseStocksNow, fetchStockNow } from '../stockQueries';
import { takenOfLoose, takenOfStocks } from '../takenOfStocks';

/**
 * The sign is the direction in which the stock moves. Typing 5 under 减少库存 sends -5, under 增加库存 it
 * sends 5.
 */
const reasons = [
  { value: 'add_stock', label: '增加库存', sign: 1, color: '#db565e' },
  { value: 'reduce_stock', label: '减少库存', sign: -1, color: '#01b6ad' },
] as const;

type Values = {
  /**
   * The whole option is kept, not just its value, so sign and color are at hand wherever the form
   * is read.
   */
  reason: (typeof reasons)[number];
  note?: string;
  quantity?: string;
  batchCount?: string;
  changedAt: Date;
};

/** What the typed figure does to the stock. */
const signed = (reason?: Values['reason']) =>
  reason && <Text style={[styles.sign, { color: reason.color }]}>{reason.label.slice(0, 2)}</Text>;

const changeFields = defineForm<Values>()({
  composeGpl: [props<{ unit: string }>()],
  fields: [
    { name: 'reason', label: '调整原因', required: '请选择调整理由', type: 'buttons', options: reasons },
    {
      name: 'note',
      label: '具体原因',
      placeholder: '请输入具体原因',
      // The free text stays hidden until a reason has been chosen.
      showIf: ({ form }) => form.getFieldValue('reason'),
    },
    {
      name: 'quantity',
      label: '调整数量',
      placeholder: '请输入调整数量',
      rules: [notNegative('调整数量')],
      // The unit belongs to the opened stock, so it comes in through host and getProps instead of
      // being fixed here, as it is for the rolls.
      render: ({ input, form, getProps }) => (
        <TextInputField
          {...input}
          keyboardType="numeric"
          unit={getProps('unit')}
          extraLabel={signed(form.getFieldValue('reason'))}
        />
      ),
    },
    {
      name: 'batchCount',
      label: '调整匹数',
      placeholder: '请输入调整匹数',
      rules: [notNegative('调整匹数')],
      render: ({ input, form }) => (
        <TextInputField
          {...input}
          keyboardType="numeric"
          unit="匹"
          extraLabel={signed(form.getFieldValue('reason'))}
        />
      ),
    },
    { name: 'changedAt', label: '操作时间', type: 'date', required: true },
  ],
});

/** One cloth may lie in several warehouses, and there under several numbers. */
const placeOf = (warehouse: string, rawNum: string | null | undefined, quantity: string) =>
  [warehouse, rawNum, `现有 ${quantity}`].filter(Boolean).join(' ');

/** Corrects what a stock at a factory, or a loose one in a warehouse, is said to hold. */
export const ChangeRawCloth = withData(
  [createRawClothsChange, fetchStockNow, fetchLooseStocksNow],
  function ChangeRawCloth({ createRawClothsChange, stockNow, looseStocksNow, route }) {
    const { data: stock, type } = paramsOf<'ChangeRawCloth'>(route);
    const form = useForm<Values>({ changedAt: new Date() });
    const sending = useSubmit({
      form,
      // One of the two figures is enough. Both are still text here, so a typed "0" counts as
      // given.
      check: ({ quantity, batchCount }) => (quantity || batchCount ? undefined : '请输入调整数量或调整匹数'),
      // Two who find the same mistake would both correct it.
      takes: ({ reason, quantity }) => {
        // A correction of rolls alone takes no quantity, so there is nothing to compare with the
        // current stock.
        if (!quantity) return [];
        // Here by counts what leaves the stock, the reverse of the reason's sign: reducing by 5
        // gives 5, adding 5 gives -5.
        const use = { id: stock.id, by: -reason.sign * floatNumberToFixed(quantity), seen: stock.quantity };
        return type === 'warehouseStock'
          ? takenOfLoose({ ...use, variantId: stock.productVariant.id }, looseStocksNow.ask)
          : takenOfStocks([use], stockNow.ask);
      },
      send: ({ reason, note = '', changedAt, ...typed }) => {
        const { sign } = reason;
        // A missing or zero count is passed on as it is by the && below, since multiplying
        // undefined would give NaN; 3 rolls with a reducing reason become -3.
        const rolls = wholeNumber(typed.batchCount);
        // One mutation serves both kinds of stock: exactly one of the two id keys is set, by the
        // same type that chose the question in takes.
        return createRawClothsChange({
          variables: {
            input: {
              [type === 'warehouseStock' ? 'warehouseStockId' : 'rawClothsStockId']: stock.id,
              reason: reason.value,
              quantity: sign * floatNumberToFixed(typed.quantity),
              batchCount: rolls && sign * rolls,
              note,
              changedAt: formatDate(changedAt),
            },
          },
        });
      },
      success: '调整成功',
    });
    // Only a stock with a warehouse gets the notice. placeOf drops a missing rawNum, so no double
    // space is left between warehouse and quantity.
    return (
      <FormScreen
        inHeader
        title={`${stock.productVariant.name} - 调整`}
        action="完成"
        notice={stock.warehouse && placeOf(stock.warehouse.name, stock.rawNum, figure(stock, 'quantity'))}
        fields={changeFields}
        host={{ unit: unitFor(stock, 'quantity') }}
        {...sending}
      />
    );
  },
);

const styles = StyleSheet.create({ sign: { fontSize: Fonts.size.small } });
