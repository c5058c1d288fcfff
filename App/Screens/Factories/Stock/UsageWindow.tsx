/*
 * Shows a modal form for taking an amount of cloth from stock and hands the result to the caller
 * through onTake as one line per stock. It works in two modes: with isLoose a single warehouse
 * stock is chosen, otherwise either the fixed factory stock or one or more factory stocks picked
 * in the form. The field definitions read these same props to decide what to show, and linesOf
 * follows the same order to turn the form values back into lines. On submitting, the check builds
 * the lines, refuses those without a quantity and asks about overdrawn factory stocks, and send
 * builds them once more for the caller.
 */
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { FullScreenModal } from '@/Components/Sheets/FullScreenModal';
import { ModalHeader } from '@/Components/Sheets/ModalHeader';
import { TextButton } from '@/Components/TextButton';
import type { WarehouseStocksQuery } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { ConvertedField } from '@/Forms/fields/ConvertedField';
import { notNegative } from '@/Forms/fields/notNegative';
import { pagedOptions } from '@/Forms/queryOptions';
import { sharedUnit } from '@/Forms/stockLine/stockLines';
import {
  type StockToMove,
  stockName,
  stockOption,
  stockToTake,
  variantName,
  whatIsLeft,
} from '@/Forms/stockLine/stockTexts';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { sendsHere } from '@/Store/press';
import { type Amount, typedIn } from '@/Utilities/amounts';
import { figure } from '@/Utilities/figure';
import { fetchWarehouseStocks } from '../queries';
import { rawClothsStocks } from '../stockQueries';

type LooseStock = NonNullable<WarehouseStocksQuery['warehouseStocks']>['nodes'][number];

type Figures = { quantity: string; batchCount?: string; dyeVatNumber?: string };

/** What is taken of one stock, at a factory or loose in a warehouse. */
export type UsageLine = Figures & { stock: Choice<StockToMove | LooseStock> };

/**
 * While the form is open the quantity is an amount with a unit, whereas a finished line holds a
 * bare string in the unit of its stock. The choices for the two modes sit in separate fields, and
 * isLoose decides which of them linesOf reads.
 */
type Values = Omit<Figures, 'quantity'> & {
  quantity?: Amount;
  stocks?: Choice<StockToMove>[];
  loose?: Choice<LooseStock>;
};

type Host = {
  /**
   * UsageWindow sets this constant itself, and Props leaves it out so that callers need not pass
   * it.
   */
  enableSetting: true;
  /** Whether the goods lie loose in a warehouse. */
  isLoose: boolean;
  /** The stock that all is taken of. */
  fixed?: StockToMove;
  /** The id of the goods that the plan goes on with, as long as nothing is taken down. */
  wanted?: string;
};

const looseOption = (stock: LooseStock) => ({
  value: stock.id,
  label: `${stock.warehouse.name} - ${variantName(stock.productVariant)}`,
  ...whatIsLeft(stock),
});

const usageFields = defineForm<Values>()({
  composeGpl: [rawClothsStocks, fetchWarehouseStocks, props<Host>()],
  defaults: {
    // Preselects the factory stock whose product variant has the wanted id. It searches just the
    // rows that the query holds at that moment and takes the first match, so a second stock of the
    // same variant stays unselected. Without a wanted id or a match the result is false instead of
    // a list.
    stocks: ({ rawClothsStocks, wanted }) => {
      const stocks = rawClothsStocks.rawClothsStocks?.nodes;
      const own = wanted && stocks?.find(({ productVariant }) => productVariant.id === wanted);
      return !!own && [stockToTake(own)];
    },
  },
  fields: [
    {
      name: 'stocks',
      label: '请选择产品',
      placeholder: '请选择产品',
      required: true,
      // With a fixed stock there is nothing to choose: the heading names the stock, and linesOf
      // takes it from the props instead of from this field.
      showIf: ({ getProps }) => !getProps('isLoose') && !getProps('fixed'),
      type: 'choices',
      options: ({ getProps }) =>
        pagedOptions(getProps('rawClothsStocks'), 'rawClothsStocks', stockToTake, 'rawClothNameCont'),
    },
    {
      name: 'loose',
      label: '仓库库存',
      placeholder: '请选择仓库库存',
      required: true,
      showIf: ({ getProps }) => getProps('isLoose'),
      type: 'choice',
      options: ({ getProps }) =>
        pagedOptions(getProps('warehouseStocks'), 'warehouseStocks', looseOption, 'rawClothNameCont'),
    },
    {
      name: 'quantity',
      label: '使用数量',
      placeholder: '请输入使用数量',
      required: true,
      rules: [notNegative('使用数量')],
      // The unit shown beside the quantity follows the goods. A fixed stock comes first, then the
      // loose stock chosen, and failing both the chosen factory stocks are asked for their common
      // unit. A single stock is wrapped as a list of one so that sharedUnit gets the same shape
      // either way.
      render: ({ input, form, getProps }) => {
        const only = getProps('fixed') ?? form.getFieldValue('loose')?.data;
        const unit = sharedUnit(only ? [{ data: only }] : form.getFieldValue('stocks'));
        return <ConvertedField {...input} unit={unit} />;
      },
    },
    {
      name: 'batchCount',
      label: '匹数',
      placeholder: '请输入匹数',
      type: 'number',
      rules: [notNegative('匹数')],
    },
    { name: 'dyeVatNumber', label: '缸号', placeholder: '请输入缸号' },
  ],
});

/** Asks before more is used of stocks at a factory than lies there. */
function overdrawn(action: string, uses: readonly { stock: StockToMove; quantity: string }[]) {
  // This looks at the roll count that the stock has now, not at the rolls entered in the form.
  // Returning a string makes it a plain message, unlike the question returned below, which the
  // user can confirm.
  if (uses.some(({ stock }) => stock.batchCount < 0))
    return '该产品的匹数库存不能为负数，请修改匹数或调整库存！';
  // The quantity of a use is a string, hence the conversion, and linesOf has already put it in the
  // unit of its stock, so the two figures compare directly. Taking exactly what is left is no
  // shortage: with 100 in stock, 100 passes and 100.5 is asked about.
  const short = uses.filter(({ stock, quantity }) => stock.quantity < Number(quantity));
  const said = short.map(({ stock, quantity }) => {
    const [taken, left] = [figure(stock, 'quantity', quantity), figure(stock, 'quantity')];
    return `${action}数量 ${taken} 已超过 ${stockName(stock)} 当前在厂库存 ${left}，`;
  });
  // Gives true when no stock falls short, otherwise one question for all that do. Each piece of
  // text ends in a comma, so that the pieces join into a single sentence.
  return (
    !short.length || {
      title: '提醒',
      message: `您当前的${said.join('')}确认继续操作？注：继续操作后该产品的工厂在库库存将变成负数。`,
      confirm: '确认',
    }
  );
}

type Props = Omit<Host, 'enableSetting'> & {
  /** "投料" or "投坯". */
  action: string;
  /** The line that is changed. */
  line?: UsageLine;
  /** How much is proposed. */
  needed?: Amount;
  /**
   * The window has no visible state of its own, so it stays open until the parent stops rendering
   * it, also after the lines have been handed over here.
   */
  onTake: (lines: UsageLine[]) => void;
  onLeave: () => void;
};

/** Takes down what is used of one stock, or the same of several. */
export const UsageWindow = withData([props<Props>()], function UsageWindow(given) {
  const { action, line, needed, onTake, onLeave, isLoose, fixed, wanted } = given;
  // A line being changed is turned back into form values: its string quantity regains the unit of
  // its stock, and the stock goes into the field for the current mode, as a list for factory
  // stocks. For a new line the proposed amount is filled in if it has a value, otherwise the
  // quantity starts empty.
  const form = useForm<Values>(
    line
      ? {
          ...line,
          quantity: { value: line.quantity, unit: line.stock.data?.quantityUnitLabel },
          [isLoose ? 'loose' : 'stocks']: isLoose ? line.stock : [line.stock],
        }
      : { quantity: needed?.value ? needed : undefined },
  );
  /** A line for each stock, in its own unit. */
  const linesOf = ({ loose, stocks = [], quantity, ...figures }: Values) =>
    (isLoose ? [loose!] : fixed ? [stockOption(fixed)] : stocks).map((stock) => ({
      ...figures,
      stock,
      quantity: (quantity && typedIn(stock.data?.quantityUnitLabel, quantity)) ?? '',
    }));

  const { submit } = useSubmit<Values, void>({
    form,
    check: (values) => {
      const lines = linesOf(values);
      // linesOf gives an empty string when no amount was typed or it could not be expressed in the
      // unit of a stock, and one such line is enough to stop here. The string "0" is not empty and
      // passes.
      if (lines.some(({ quantity }) => !quantity)) return { at: 'quantity', message: '请输入使用数量' };
      // A choice without data says nothing about what is left, so it is skipped in the comparison
      // but still becomes a line. The cast also covers loose stocks, which is harmless only as
      // long as overdrawn is not called for them.
      const uses = lines.flatMap(({ stock: { data }, quantity }) =>
        data ? { stock: data as StockToMove, quantity } : [],
      );
      // Loose goods are accepted at once, without a question about taking more than is left.
      return isLoose || overdrawn(action, uses);
    },
    send: (values) => onTake(linesOf(values)),
    leave: false,
  });
  const Fields = createFormElement(form, usageFields);
  return (
    <FullScreenModal visible onLeave={onLeave}>
      <ModalHeader
        title="添加产品"
        onLeave={onLeave}
        right={<TextButton title="完成" onPress={sendsHere(submit)} />}
      />
      <KeyboardScrollView>
        {fixed && (
          <ListHeading>
            {`${stockName(fixed)} ( 剩余 ${figure(fixed, 'quantity')}，${fixed.batchCount} 匹 )`}
          </ListHeading>
        )}
        <Fields enableSetting isLoose={isLoose} fixed={fixed} wanted={wanted} />
      </KeyboardScrollView>
    </FullScreenModal>
  );
});
