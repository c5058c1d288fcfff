/*
 * Holds the draft of goods leaving a factory and the fields for choosing stocks, and converts
 * between the form's values and the draft's lines. What is entered once for several stocks is
 * copied onto their lines, and taken off a line again when it is edited. The choice of stocks
 * depends on the draft, so factory and category have to be in it beforehand.
 */
import { type Choice, extendForm } from '@/Forms/defineForm';
import { notNegative } from '@/Forms/fields/notNegative';
import { allBeside, stockFields } from '@/Forms/stockLine/stockLineFields';
import { type StockLine, type StockLineValues, sharedUnit, stockLines } from '@/Forms/stockLine/stockLines';
import { stockToTake } from '@/Forms/stockLine/stockTexts';
import { flowDraft } from '@/Forms/wizard/flowDraft';
import { type LineValues, lineFields, lineSettings } from '@/Screens/IncomingStorage/lineFields';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

export type ExitValue = {
  factory_id?: Choice;
  warehouse_id?: Choice;
  variantCategory?: Choice;
  tracker_id?: Choice;
  noticerIds?: Choice[];
};

/** What is said once for all stocks that are chosen together. */
type Shared = Pick<LineValues, 'grossWeightIncrement' | 'netWeightDecrement' | 'convertCoefficient'> & {
  expectedDefectiveBatchCount?: string;
  dyeVatCount?: string;
  aliasName?: string;
};

type ExitLine = StockLine & Shared & Pick<StockLineValues, 'expectedDefectiveQuantity'>;
type Values = StockLineValues & Shared;

export const exitDraft = flowDraft<ExitValue, ExitLine>('orderDraft');

/**
 * The text about what is left comes after the spread, so it replaces an extraLabel that
 * stockToTake may bring.
 */
const whatLies = (stock: Parameters<typeof stockToTake>[0]) => ({
  ...stockToTake(stock),
  extraLabel: `( 剩余 ${figure(stock, 'quantity')}，${stock.batchCount} 匹 )`,
});

/**
 * A function, so that the label is read when it is needed and not when the module loads.
 */
const factory = () => exitDraft.now().values.factory_id?.label;
const names = { stocks: '缸号库存', quantity: '正品数量', batchCount: '正品匹数' };

/** The stocks are those of the factory and the kind of goods that the first step names by now. */
export const exitFields = extendForm(stockFields(names, { option: whatLies, factory }))<Values>()({
  composeGpl: lineSettings,
  mapToProps: (state) => {
    const { factory_id, variantCategory } = exitDraft.read(state).values;
    return { factoryId: factory_id?.value, variantCategory: variantCategory?.value };
  },
  fields: [
    {
      name: 'expectedDefectiveQuantity',
      label: '次品数量',
      type: 'number',
      rules: [notNegative('次品数量')],
      // A change of the flawed amount rewrites the good quantity, including one typed in before.
      onChange: ({ form, value }) =>
        form.setFieldsValue({ quantity: allBeside(form.getFieldsValue(), value) }),
      unit: ({ form }) => typeToLabel(sharedUnit(form.getFieldValue('stocks'))),
    },
    {
      name: 'expectedDefectiveBatchCount',
      label: '次品匹数',
      type: 'number',
      rules: [notNegative('次品匹数')],
    },
    { name: 'dyeVatCount', label: '分缸数', type: 'number', rules: [notNegative('分缸数')] },
    { name: 'aliasName', label: '款号' },
    lineFields.grossWeightIncrement,
    lineFields.netWeightDecrement,
    lineFields.convertCoefficient,
  ],
});

/** One line for each stock. */
export const exitLines = {
  ...stockLines,
  // With two stocks and dyeVatCount '3', both lines carry '3'. The stock's own part is spread last
  // and wins over a shared key of the same name.
  linesOf: ({ stocks, quantity, batchCount, ...shared }: Values): ExitLine[] =>
    stockLines.linesOf({ stocks, quantity, batchCount }).map((line) => ({ ...shared, ...line })),
  // The reverse of linesOf for a single line: what isn't named here counts as shared, so a new
  // shared key travels both ways by itself.
  valuesOf: ({ id, stock, productVariant, quantity, batchCount, ...shared }: ExitLine): Values => ({
    ...shared,
    ...stockLines.valuesOf({ id, stock, productVariant, quantity, batchCount }),
  }),
};
