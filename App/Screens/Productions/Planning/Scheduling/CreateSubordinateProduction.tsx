/*
 * Splits a production plan into cards and records the raw cloth put into them. On submit, check
 * and takes can stop or question the entry; send then stores the goods, makes the cards through
 * schedule or addCards, and last books the cloth under the ids of those cards. Which way is taken
 * depends on whether the plan was pending when the screen opened. Both ways go through step with a
 * correction beside the request, so that a retry after a later refusal changes the existing card
 * instead of making another.
 */
import { withData } from '@/Data/withData';
import { FormProgressBar } from '@/Forms/FormProgressBar';
import { FormScreen } from '@/Forms/FormScreen';
import type { Step } from '@/Forms/lastTry';
import { roughly, type Take, telling } from '@/Forms/takes';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { batchCreateRawClothsUsages, fetchStockNow } from '@/Screens/Factories/stockQueries';
import { usedOfStocks } from '@/Screens/Factories/takenOfStocks';
import { paramsOf } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { floatNumberToFixed, wholeNumber } from '@/Utilities/numbers';
import { isOwnMake } from '@/Utilities/productionSteps';
import { clothFor } from '../../plansToFeed';
import { updateProduction } from '../../queries';
import { type PlanNow, usePlansNow } from '../../usePlansNow';
import { createSubordinateProduction, createSubordinateProductionFirst } from '../queries';
import { cardFields, clothIn, type NewCards, onlyFirst, onlyLater } from './cardFields';
import type { PlansToSchedule } from './PendingProductionEdit';
import type { PlanToSchedule } from './schedulingFields';
import { useOpenGoods } from './useOpenGoods';
import { useStockNotice } from './useStockNotice';

/**
 * Where factory is given, it is preselected in the form.
 */
export type PlanToSplit = Pick<PlansToSchedule, 'factory' | 'callback'> & {
  id: string;
  /**
   * The plan as it was when the screen opened. Its status may be outdated by the time of
   * submitting, so the current state is asked for again through plansNow.
   */
  production: PlanToSchedule;
  /** In which the plan is counted, such as "米". */
  unit?: string;
};

/**
 * Turns what was typed into the part of a request that describes one card. An empty sn becomes
 * undefined and so drops out of the request; in the tests such a card of SC1 is then numbered
 * SC1-1.
 */
const cardOf = ({ producingQuantity, batchCount, sn, note }: NewCards) => ({
  quantity: floatNumberToFixed(producingQuantity),
  batchCount: wholeNumber(batchCount),
  sn: sn || undefined,
  note,
});

type Card = ReturnType<typeof cardOf>;
/**
 * factoryId and dueAt stand beside the card and not in it, because they are also written to the
 * plan itself.
 */
type FirstCard = { productionId: string; factoryId: string; dueAt?: string; subordinate: Card };

/**
 * The quantity on all new cards together: 30 on each of 2 cards gives 60. The count field is
 * hidden for a first card, so a missing count stands for one card.
 */
const onCards = ({ producingQuantity, count }: Pick<NewCards, 'producingQuantity' | 'count'>) =>
  floatNumberToFixed(producingQuantity) * (wholeNumber(count) || 1);

/** Gives parts of a plan cards of their own, with what is put into them. The first card schedules the plan. */
export const CreateSubordinateProduction = withData(
  [
    createSubordinateProductionFirst,
    createSubordinateProduction,
    updateProduction,
    batchCreateRawClothsUsages,
    fetchStockNow,
  ],
  function CreateSubordinateProduction({ route, ...change }) {
    const { id, production, unit, factory, callback } = paramsOf<'CreateSubordinateProduction'>(route);
    // Judged by the plan the screen was opened with, so it stays true for a retry even though the
    // first try has already scheduled the plan. That way the retry goes through schedule again and
    // finds its correction there.
    const isFirst = production.status === 'pending';
    const form = useForm<NewCards>({
      factoryId: factory && { value: factory.id, label: factory.factoryName ?? factory.name ?? '' },
      factoryPatternColor: production.factoryPatternColor?.code,
    });
    const notice = useStockNotice(form, production);
    const keepGoods = useOpenGoods(production);
    const { maySchedule, staysBehind, suits, splitting, plansNow } = usePlansNow();
    // Watched rather than read once, because the host below passes its id on to the fields and has
    // to follow each new choice.
    const chosenFactory = useFieldValue(form, 'factoryId');

    /** When something was refused after it, one card can still be corrected from here; more are on their own pages. */
    const correct = async (cards: readonly { id: string }[], { batchCount, ...card }: Card) => {
      // Two places are enough to tell exactly one card from none or several. An empty list is
      // refused as well, which addCards uses when the count was changed.
      const [only, another] = cards;
      if (!only || another) throw new Error('已经开卡，之后的修改请到各卡的详情页提交');
      // A cleared batchCount is sent as 0; as undefined it would drop out of the request and the
      // clearing would never reach the card.
      await change.updateProduction({
        variables: { input: { id: only.id, ...card, batchCount: batchCount ?? 0 } },
      });
    };

    /** A colleague may have scheduled the plan meanwhile: then this is a further card of it. */
    async function makeFirst({ variables }: { variables: { input: FirstCard } }) {
      // Asked again right before the request, as the plan may have changed since the form was
      // checked.
      const [now] = await plansNow([{ id }]);
      if (now?.status !== 'working') {
        const answer = await change.createSubordinateProductionFirst({ variables });
        return { schedules: true, card: answer.createSubordinateProductionFirst.production! };
      }
      // The plan already has its factory and day here, so only the card part of the input is used
      // and the rest is left out.
      const input = { parentId: id, ...variables.input.subordinate };
      const answer = await change.createSubordinateProduction({ variables: { input } });
      return { schedules: false, card: answer.createSubordinateProduction.productions[0]! };
    }

    const schedule = async (values: NewCards, step: Step) => {
      const given = { factoryId: values.factoryId.value, dueAt: values.dueAt && formatDate(values.dueAt) };
      const input = { productionId: id, ...given, subordinate: cardOf(values) };
      // The last argument runs on a retry, with what the first try returned as made. Say 50 was
      // saved, the cloth was refused and 60 is typed: the one card is changed to 60 and no second
      // one appears.
      const { card } = await step('生产计划', makeFirst, { input }, async (made) => {
        // Only a try that scheduled the plan itself may change its factory and day; otherwise they
        // were set by a colleague and stay as they are.
        if (made.schedules) await change.updateProduction({ variables: { input: { id, ...given } } });
        await correct([made.card], { ...(made.schedules && given), ...input.subordinate });
        return made;
      });
      return [card];
    };

    /**
     * The cards of a plan are made where it was scheduled. Whoever schedules it hears of those that a colleague has made
     * meanwhile: without a quantity on them, nothing else would tell.
     */
    function madeAt(factory: NewCards['factoryId'], now: PlanNow | undefined): Take {
      // A plan that wasn't found gives an empty list and so no news.
      const cards = now?.subordinates.map(({ sn }) => sn) ?? [];
      const news = cards.length ? `同事已为生产计划 ${now!.sn} 开卡：${cards.join('、')}` : undefined;
      // A pending plan may already name a factory without being bound to it, so only a working one
      // can refuse the choice.
      const isElsewhere = now?.status === 'working' && now.factory && now.factory.id !== factory.value;
      const refusal = isElsewhere && `生产计划 ${now.sn} 已安排在${now.factory!.name}生产，请改选该工厂`;
      return telling('factory', { step: '生产计划', refusal, news });
    }

    const addCards = async (values: NewCards, step: Step) => {
      const card = cardOf(values);
      // A count of zero or none is left out of the request.
      const input = { parentId: id, count: wholeNumber(values.count) || undefined, ...card };
      const answer = await step(
        '生产计划',
        change.createSubordinateProduction,
        { input },
        async (made, before) => {
          // The cards of the first try exist in the number typed then. If it has been changed
          // since, say from 1 to 2, no correction can match it, and the empty list makes correct
          // throw.
          const isSameCount = before.input.count === input.count;
          await correct(isSameCount ? made.createSubordinateProduction.productions : [], card);
          return made;
        },
      );
      return answer.createSubordinateProduction.productions;
    };

    /** As much cloth goes into new cards as they need, from all chosen stocks together. */
    function clothOf(cards: NewCards, now: PlanNow | undefined): Take {
      // The plan's own quantity is replaced by that of the new cards, so 2 cards of 30 metres are
      // measured against the cloth for 60 and not against that for the whole plan.
      const needed = clothFor({ ...production, quantity: onCards(cards) });
      const by = clothIn(cards).map(({ quantity: value, stock }) => ({
        value,
        unit: stock.quantityUnitLabel,
        cloth: stock.productVariant.product,
      }));
      const open = { left: needed || null, unit: now?.quantityUnitLabel, more: roughly(needed) };
      return { id: 'cloth', name: '新开卡所需坯布', by, ...open };
    }

    const sending = useSubmit({
      form,
      // Gives true or the text of the refusal. Without a chosen stock, some finds nothing and the
      // check passes.
      check: ({ rawClothsStock = [] }) =>
        !rawClothsStock.some(({ data }) => data!.batchCount < 0) ||
        '该产品的匹数库存不能为负数，请修改匹数或调整库存！',
      takes: async (values) => {
        const { factoryId, rawClothsStock = [] } = values;
        const plan = { id };
        // The questions don't depend on each other and are asked at once. The first answer is
        // taken out as now because madeAt and clothOf both need it; the others are lists that
        // flat() joins below.
        const [[now], ...told] = await Promise.all([
          plansNow([plan]),
          // Its status may have changed with a first try.
          maySchedule([{ id, sn: production.sn }], isOwnMake(production)),
          splitting([{ plan, amount: { value: onCards(values), unit: undefined }, step: '生产计划' }]),
          isFirst ? staysBehind([plan], factoryId) : [],
          suits(rawClothsStock.map(({ data }) => ({ plan, goods: data!.productVariant }))),
          usedOfStocks(
            clothIn(values).map(({ stock, quantity }) => ({ id: stock.id, by: quantity })),
            change.stockNow.ask,
          ),
        ]);
        return [...told.flat(), ...(isFirst ? [madeAt(factoryId, now)] : []), clothOf(values, now)];
      },
      // The order matters: the goods are stored before a card exists, and the cloth comes last
      // because it needs the ids of the cards.
      send: async (values, step) => {
        await keepGoods(values);
        const cards = await (isFirst ? schedule : addCards)(values, step);
        const ids = cards.map((card) => card.id);
        // One item for each chosen stock, not for each card. With 65 metres typed for two cards, a
        // single item names both ids, and the stock goes down by 65, not by 130.
        const items = clothIn(values).map(({ stock, quantity }) => ({
          // Several cards share what was typed.
          ...(ids.length > 1 ? { productionIds: ids } : { productionId: ids[0] }),
          rawClothsStockId: stock.id,
          quantity: floatNumberToFixed(quantity),
          batchCount: wholeNumber(values.rawClothsUsageBatchCount),
          dyeVatNumber: values.rawClothsDyeVatNumber,
        }));
        if (items.length) await change.batchCreateRawClothsUsages({ variables: { input: { items } } });
      },
      success: '更新成功',
      callback,
    });
    return (
      <FormScreen
        title="生产计划排单"
        action="提交排单"
        fields={cardFields}
        host={{
          plan: production,
          hidden: isFirst ? onlyLater : onlyFirst,
          unit,
          enableSetting: true,
          factoryId: chosenFactory?.value,
        }}
        notice={notice}
        {...sending}
      >
        <FormProgressBar total={2} current={1} />
      </FormScreen>
    );
  },
);
