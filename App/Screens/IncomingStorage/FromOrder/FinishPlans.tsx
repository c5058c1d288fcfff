/*
 * Books goods that plans have made, or that lie in a factory's stock, in one of three ways: as
 * receptions, as factory stock, or as a transfer to another factory. Where the data has the status
 * 'working' the field `operate` decides the way; otherwise it is a reception. The way then governs
 * which fields are asked for, what the cards show, which screen completes a line and which
 * mutation is sent. Sending runs as named steps: codes first, then the goods, then the statuses of
 * the plans if all is finished. `takes` uses the same names to tell by which step a plan is left.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { fetchCurrentStaffWithCompany } from '@/Data/currentStaffQueries';
import type { CreateReceptionInput, QuantityUnit } from '@/Data/generated/graphql';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { type Choice, extendForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import type { Step } from '@/Forms/lastTry';
import { notFilledIn } from '@/Forms/productLine/LineToComplete';
import { useLinesToComplete } from '@/Forms/productLine/useLinesToComplete';
import { valuesIn } from '@/Forms/recordOptions';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import type { SentPlanLine } from '@/Screens/Factories/planLine';
import { factoriesGrouped } from '@/Screens/Factories/queries';
import { fetchStockNow } from '@/Screens/Factories/stockQueries';
import { takenOfStocks } from '@/Screens/Factories/takenOfStocks';
import { updateProductionStatuses } from '@/Screens/Productions/queries';
import { usePlansNow } from '@/Screens/Productions/usePlansNow';
import { navigate, paramsOf } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, numberText, wholeNumber } from '@/Utilities/numbers';
import { productionOperate } from '@/Utilities/optionConstants';
import { isOwnMake, type ProductionStatus, targetsOf } from '@/Utilities/productionSteps';
import { quantityText } from '@/Utilities/rollQuantities';
import {
  batchCreateRawClothsTransferFromProduction,
  batchCreateReceptionsFromProductionWithStock,
  batchPutIntoRawClothsStocks,
  createReceptionFromRawClothsStock,
} from '../changeQueries';
import { weightFacts } from '../lineFields';
import { factoriesOf, factoryOf, type Goods, stillToCome, vatOf } from './incomingGoods';
import { both, type Chosen, incomingInputs, takenOfPlan } from './incomingInput';
import type { IncomingLine } from './incomingLineFields';
import { type IncomingValues, incomingOrderFormDefinition } from './incomingOrderForm';
import { openIncomingLine } from './openIncomingLine';
import { useProductCodes } from './useProductCodes';

/** A plan, or what lies in a factory's stock. */
type FinishedGoods = Omit<Goods, 'productVariant'> & {
  /**
   * May be null here, unlike in `Goods`; such goods are left out of the list and can't be booked
   * on this screen.
   */
  productVariant: Goods['productVariant'] | null;
  status?: ProductionStatus;
  flowType?: string;
  parent?: { id: string; order?: { id: string } | null } | null;
};

export type GoodsToFinish = {
  data: {
    product: readonly FinishedGoods[];
    /** "working": there is a choice where the goods go; else they go into the warehouse. */
    status?: string;
    factory?: { id: string; name?: string } | null;
    /** The order that they share. */
    id?: string | null;
    orderItemId?: string | null;
    /** Numbers that the cloth of the plan had. */
    rawNums?: readonly string[];
    /** Ends the selection of which they are: what is booked can't be booked again. */
    booked?: () => unknown;
    checkedValues?: readonly string[];
  };
  /** The goods are taken from this stock at a factory. */
  rawClothsStockId?: string;
};

type Way = 'createReception' | 'createFactoryStock' | 'transferToFactory';
type Values = IncomingValues & { operate: Choice; isAutoReceive?: boolean; receiveFactoryId: Choice };

/** What each way asks for, and where its plans are once all of their goods have gone it. */
const ways = {
  createReception: {
    fields: ['isBilling', 'factoryId', 'warehouseId', 'trackerId', 'noticerIds', 'sellerId', 'notes'],
    step: 'ship',
  },
  createFactoryStock: { fields: [], step: 'finish' },
  transferToFactory: { fields: ['isAutoReceive', 'receiveFactoryId', 'noticerIds'], step: 'ship' },
} as const;

/**
 * Used both when a step is sent and when `takes` tells by which step a plan is left, so the two
 * can't drift apart. Receptions get their names in `receptionsOf` instead.
 */
const stepNames = { createFactoryStock: '工厂库存', transferToFactory: '转厂单' };

const finishFields = extendForm(incomingOrderFormDefinition)<Values>()({
  composeGpl: [fetchCurrentStaffWithCompany, props<{ isChosen: boolean }>()],
  layout: [
    ['operate', 'isBilling', 'factoryId', 'warehouseId', 'trackerId', 'isAutoReceive', 'receiveFactoryId'],
  ],
  fields: [
    {
      name: 'operate',
      isSent: false,
      label: '流转操作',
      required: true,
      type: 'buttons',
      options: productionOperate,
      showIf: ({ getProps }) => getProps('isChosen'),
    },
    {
      name: 'sellerId',
      label: '销售员',
      type: 'people',
      // An order has its own, and what comes from the company's own factory isn't sold yet.
      showIf: ({ form, getProps }) => {
        // Without a choice of ways this condition holds at once. With one, an order id hides the
        // field, and so does a factory that equals the company's own: own '3' and chosen '3' hide
        // it, while '4' shows it if there is no order. As long as the company isn't known, `own`
        // is undefined and no factory counts as own.
        const own = getProps('currentStaffWithCompany').viewer?.company?.defaultFactory?.id;
        const isOwn = !!own && form.getFieldValue('factoryId')?.value === own;
        return !getProps('isChosen') || (!getProps('data').id && !isOwn);
      },
    },
    { name: 'isAutoReceive', label: '自动签收', type: 'tick' },
    { name: 'receiveFactoryId', label: '接收工厂', required: true, type: 'person', of: factoriesGrouped },
  ],
});

/**
 * `operate` is left out so that it never ends up in `hidden`; otherwise the way couldn't be picked
 * or changed.
 */
const fieldNames = finishFields.fields.map(({ name }) => name).filter((name) => name !== 'operate');

/** Another factory gets no flawed goods apart, and lays them down under a number of its own. */
const sentOf = (line: IncomingLine): SentPlanLine => ({
  quantity: numberText(both(line.qty, line.expectedDefectiveQuantity) || null),
  quantityUnit: line.unit,
  batchCount: numberText(both(line.batchCount, line.expectedDefectiveBatchCount) || null),
  rawNum: line.dyeVatNumber,
});

/**
 * The way back from `sentOf`. The flawed amounts are set to undefined on purpose: they are already
 * within the quantity and batch count that were sent, and as this is spread over the old line,
 * leaving them out would keep the old ones and count them twice.
 */
const lineOf = (sent: SentPlanLine): IncomingLine => ({
  qty: sent.quantity,
  unit: sent.quantityUnit,
  batchCount: sent.batchCount,
  expectedDefectiveQuantity: undefined,
  expectedDefectiveBatchCount: undefined,
  dyeVatNumber: sent.rawNum,
});

/**
 * Flawed goods alone are enough, and so is a batch count without a quantity.
 */
const isEmpty = ({ line }: Chosen) =>
  !both(line.qty, line.expectedDefectiveQuantity) && !both(line.batchCount, line.expectedDefectiveBatchCount);

/** Books what plans have made: into a warehouse, into their factory's stock, or on to another factory. */
export const FinishPlans = withData(
  [
    fetchCurrencySetting,
    batchCreateReceptionsFromProductionWithStock,
    createReceptionFromRawClothsStock,
    batchPutIntoRawClothsStocks,
    batchCreateRawClothsTransferFromProduction,
    updateProductionStatuses,
    fetchStockNow,
  ],
  function FinishPlans({ currencySetting, stockNow, route, ...change }) {
    const { data, rawClothsStockId } = paramsOf<'CreateReceptionOrFactoryStockFromProduction'>(route);
    // Goods without an order of their own take that of `parent`; with neither, `order` is
    // undefined.
    const products = data.product.flatMap(({ productVariant, ...goods }) =>
      productVariant ? [{ ...goods, productVariant, order: goods.order ?? goods.parent?.order }] : [],
    );
    const isChosen = data.status === 'working';
    /** The goods as the forms for receptions have them. */
    const incoming = {
      id: data.id ?? undefined,
      orderItemId: data.orderItemId ?? undefined,
      products,
      factory: data.factory?.name ? { id: data.factory.id, name: data.factory.name } : undefined,
      split: !data.id,
    };
    const [factory, another] = factoriesOf(incoming);
    // Goods from several factories leave the field empty, even where `data.factory` is given.
    const known = another ? undefined : (incoming.factory ?? factory);
    // Stays false for goods from a stock, where the switch isn't shown, so `takeOn` runs for plans
    // only.
    const [isFinished, setFinished] = useState(false);
    const form = useForm<Values>({ factoryId: known && { value: known.id, label: known.name ?? '' } });
    const operate = useFieldValue(form, 'operate')?.value as Way | undefined;
    // Undefined while there is a choice and none was made: no further fields are asked for yet,
    // and the cards show the facts of a reception.
    const way = isChosen ? operate : 'createReception';
    const keepCodes = useProductCodes();
    const { toTakeOn, leaving } = usePlansNow();

    const { chosen, cards } = useLinesToComplete<(typeof products)[number], IncomingLine>({
      draft: 'incomingOrderDraft',
      all: products,
      facts: (goods, line) => {
        const unit = line?.unit.label ?? typeToLabel(goods.quantityUnitLabel);
        const left = stillToCome(goods, incoming).quantity;
        // What is left is counted in the unit of the goods, while the line may have been typed in
        // another, so the rest is shown with `own` and not with `unit`.
        const own = typeToLabel(goods.quantityUnitLabel);
        const missing = left ? `未填写  (剩余 ${floatNumberToFixed(left)} ${own})` : notFilledIn;
        if (way === 'transferToFactory') {
          const sent = line && sentOf(line);
          return [
            ['数量：', sent?.quantity ? `${sent.quantity} ${unit}` : missing],
            ['匹数：', sent?.batchCount || notFilledIn],
            ['坯号：', sent?.rawNum || notFilledIn],
          ];
        }
        return [
          ['颜色：', line?.code || goods.productVariant.variantCode || notFilledIn],
          ['正品数量：', line?.qty ? `${line.qty} ${unit}` : missing],
          ['次品数量：', quantityText(line?.expectedDefectiveQuantity, unit)],
          ['正品匹数：', line?.batchCount || notFilledIn],
          ['次品匹数：', line?.expectedDefectiveBatchCount || notFilledIn],
          ['分缸数：', line?.dyeVatCount || notFilledIn],
          ['缸号：', line?.dyeVatNumber || vatOf(goods) || notFilledIn],
          ['款号：', line?.aliasName || notFilledIn],
          ...weightFacts(line),
        ];
      },
      open: (opening) => {
        if (way === 'transferToFactory') {
          const { goods, line, onComplete } = opening;
          const left = stillToCome(goods, incoming);
          // That screen edits a `SentPlanLine`, so the line is converted on the way in and back
          // again in `onComplete`. A new line starts from what is still to come, not from the
          // whole of the plan.
          return navigate('CreateReceptionOrFactoryProductEdit', {
            goods: {
              ...goods,
              quantity: floatNumberToFixed(left.quantity),
              batchCount: floatNumberToFixed(left.batchCount),
              rawNums: data.rawNums,
            },
            line: line && sentOf(line),
            // The old line is spread first, so that what was typed for a reception, such as the
            // colour code, survives a change of way.
            onComplete: (sent) => onComplete({ ...line, ...lineOf(sent) }),
          });
        }
        const mode = way ?? 'createReceptionOrFactoryStockFromProduction';
        openIncomingLine(opening, incoming, form.getFieldValue('factoryId'), mode);
      },
    });

    /** The receptions that are made, by the names of their steps. */
    const receptionsOf = (values: Values) =>
      // What is made at home is there at once; the rest is on its way.
      [...Map.groupBy(chosen, (one) => isOwnMake(one.goods))].flatMap(([own, goods]) => {
        // The name has to tell the receptions apart. One group can make several inputs, so the ids
        // of order and factory are added: plan SC-1 with order 7 and factory 3 gives 'SC-1 7 3
        // 的入仓单'.
        const names = goods.map((one) => one.goods.sn ?? one.goods.productVariant.name).join('、');
        const origin = { ...incoming, flowType: own ? 'self' : 'outer' };
        return incomingInputs(values, goods, origin, currencySetting).map((input) => ({
          name: `${[names, input.orderId, input.factoryId].join(' ').trim()} 的入仓单`,
          input,
        }));
      });

    async function receive(values: Values, step: Step) {
      const send = (request: { variables: { input: CreateReceptionInput } }): Promise<unknown> =>
        rawClothsStockId
          ? change.createReceptionFromRawClothsStock(request)
          : change.batchCreateReceptionsFromProductionWithStock(request);
      for (const { name, input } of receptionsOf(values)) {
        // For goods from a stock, the id that the input carries as `productionId` is sent as
        // `rawClothsStockId`, and the link to the order item is cleared.
        const items = rawClothsStockId
          ? input.items.map(({ productionId, ...item }) => ({
              ...item,
              orderItemId: undefined,
              rawClothsStockId: productionId,
            }))
          : input.items;
        // Each reception is a step of its own and waits for the one before it, so an error leaves
        // the earlier ones made and the later ones unsent.
        await step(name, send, { input: { ...input, items } });
      }
    }

    /** The step by which the goods of a plan leave it. */
    const stepOf = (id: string, values: Values) =>
      way === 'createReception'
        ? receptionsOf(values).find(({ input }) => input.items.some((item) => item.productionId === id))?.name
        : stepNames[way!];

    // Good and flawed goods are sent apart here, unlike in `transfer`, and all lines go in a
    // single request.
    const keep = (step: Step) => {
      const items = chosen.map(({ goods, line }) => ({
        productionId: goods.id,
        quantity: floatNumberToFixed(line.qty),
        quantityUnit: line.unit.value as QuantityUnit,
        batchCount: wholeNumber(line.batchCount) ?? 0,
        defectiveQuantity: floatNumberToFixed(line.expectedDefectiveQuantity),
        defectiveBatchCount: wholeNumber(line.expectedDefectiveBatchCount) ?? 0,
        rawNum: line.dyeVatNumber,
      }));
      return step(stepNames.createFactoryStock, change.batchPutIntoRawClothsStocks, { input: { items } });
    };

    const transfer = ({ receiveFactoryId, isAutoReceive, noticerIds }: Values, step: Step) => {
      const items = chosen.map(({ goods, line }) => {
        // The cards use `sentOf` as well, so the user sees the same amounts that are booked.
        const { quantity, quantityUnit, batchCount, rawNum } = sentOf(line);
        return {
          productionId: goods.id,
          quantity: floatNumberToFixed(quantity),
          quantityUnit: quantityUnit.value as QuantityUnit,
          batchCount: wholeNumber(batchCount) ?? 0,
          rawNum,
          notifierIds: valuesIn(noticerIds),
        };
      });
      // With automatic receipt the goods count as arrived at the other factory at once; without it
      // they are only shipped.
      const status = isAutoReceive ? ('arrived' as const) : ('shipped' as const);
      return step(stepNames.transferToFactory, change.batchCreateRawClothsTransferFromProduction, {
        input: { toFactoryId: receiveFactoryId.value, status, items },
      });
    };

    /** Takes on the plans of which something has gone. */
    async function takeOn(step: Step) {
      // Plans whose goods go into the factory's stock are taken to 'finish'; those whose goods
      // leave the factory are taken to 'ship'.
      const next = ways[way!].step;
      // Only the plans in `moving` get a new status; `held` is handed back to be added to the
      // success message.
      const { moving, held } = await toTakeOn(
        chosen.map(({ goods }) => goods.id),
        next,
      );
      for (const input of targetsOf(moving, next)) {
        await step(`${input.status} 状态`, change.updateProductionStatuses, { input });
      }
      return held;
    }

    const sending = useSubmit({
      form,
      check: () => {
        if (!chosen.length) return '请先完善并选择产品';
        const empty = chosen.find(isEmpty);
        if (empty) return `请填写 ${empty.goods.productVariant.name} 的数量或匹数`;
        return true;
      },
      // Goods from a stock are compared with that stock, by the id from the route. Plans are
      // compared through `leaving`, each with the name of its step; `stepOf` finds that name with
      // the same `receptionsOf` that the sending uses, so both must be given the same values.
      takes: (values) =>
        rawClothsStockId
          ? takenOfStocks(
              chosen.map(({ goods, line }) => ({
                id: rawClothsStockId,
                by: line.qty,
                flawed: line.expectedDefectiveQuantity,
                typedIn: line.unit,
                seen: goods.remainQuantity,
              })),
              stockNow.ask,
            )
          : leaving(chosen.map((one) => ({ ...takenOfPlan(one), step: stepOf(one.goods.id, values) }))),
      send: async (values, step) => {
        // Codes come before any booking, one at a time, so an error in keeping one stops
        // everything while nothing is booked yet.
        for (const one of chosen)
          await keepCodes(one, factoryOf(one.goods, incoming, values.factoryId?.value), step);
        if (way === 'createFactoryStock') await keep(step);
        else if (way === 'transferToFactory') await transfer(values, step);
        else await receive(values, step);
        // Statuses move last: a booking that fails throws above, so no plan is taken on without
        // its goods being booked.
        return isFinished ? takeOn(step) : '';
      },
      // An empty `held` is filtered out: the message is then '提交成功', and otherwise '提交成功，'
      // followed by that text.
      success: (held) => ['提交成功', held].filter(Boolean).join('，'),
      callback: data.booked,
    });

    const Fields = createFormElement(form, finishFields);
    // Before a way is picked this list is empty, so every name in `fieldNames` is hidden and only
    // `operate` can show.
    const asked: readonly string[] = way ? ways[way].fields : [];
    return (
      <FormScreen
        title={isChosen ? '生产计划生产完毕' : '生产计划工厂出厂'}
        action="确认提交"
        isNext={chosen.length > 0}
        {...sending}
      >
        {!rawClothsStockId && (
          <View style={styles.finished}>
            <ToggleField label="全部生产完毕" checked={isFinished} onChange={setFinished} />
          </View>
        )}
        <Fields
          isChosen={isChosen}
          data={incoming}
          hidden={fieldNames.filter((name) => !asked.includes(name))}
          multiCurrency={false}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
        >
          {cards}
        </Fields>
      </FormScreen>
    );
  },
);

const styles = StyleSheet.create({ finished: { marginBottom: 10, backgroundColor: Colors.snow } });
