import type { PlanNowQuery, PlanTakenFragment, ProductVariantCategory } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { roughly, type Take, telling } from '@/Forms/takes';
import { type Amount, amountIn, amountText, less, type Unit } from '@/Utilities/amounts';
import { events } from '@/Utilities/events';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import {
  isFinished,
  isOwnMake,
  isPast,
  mayTake,
  type ProductionStatus,
  type ProductionStep,
} from '@/Utilities/productionSteps';
import { clothFor } from './plansToFeed';
import { fetchPlanNow } from './queries';

export type PlanNow = NonNullable<PlanNowQuery['production']>;

/** A plan as a list or a page has shown it. */
type PlanSeen = {
  id: string;
  sn?: string | null;
  status?: ProductionStatus;
  shippedQuantity?: Numeric;
  shippedBatchCount?: Numeric;
};

/** Refuses where a plan was voided since it was seen, or can no longer take a step that it could take then. */
function movedOn(seen: readonly PlanSeen[], now: readonly PlanNow[], step: ProductionStep) {
  for (const before of seen) {
    const plan = now.find(({ id }) => id === before.id);
    if (!plan) return `生产计划${before.sn ? ` ${before.sn} ` : ''}已作废，请返回后重试`;
    if (mayTake(before, step) && !mayTake(plan, step)) return standsAt(plan);
  }
  return undefined;
}

const standsAt = ({ sn, statusLabel }: PlanNow) =>
  `生产计划 ${sn} 目前为“${typeToLabel(statusLabel)}”，请返回后重试`;

const documentsOf = ({ receptions, shipments, rawClothsTransfers }: PlanNow) =>
  receptions.length + shipments.length + rawClothsTransfers.length;

/** Whether any of its goods has gone anywhere; those of a card may have left with its plan. */
export const hasLeft = (plan: PlanNow) =>
  documentsOf(plan) > 0 ||
  plan.shippedQuantity > 0 ||
  plan.shippedBatchCount > 0 ||
  (!!plan.scheduledFrom && isOut(plan));

/** What is taken of a plan, and how much there is of it: goods that leave it, also as rolls, and the cloth that it needs. */
const wholes = {
  shippedQuantity: ({ quantity }: PlanTakenFragment) => quantity,
  shippedBatchCount: ({ batchCount }: PlanTakenFragment) => batchCount,
  rawClothsUsagesQuantityCount: clothFor,
} as const;

type Taken = keyof typeof wholes;
type Related = PlanTakenFragment & {
  subordinates: readonly PlanTakenFragment[];
  scheduledFrom: (PlanTakenFragment & { subordinates: readonly PlanTakenFragment[] }) | null;
};

const sum = (plans: readonly PlanTakenFragment[], value: (plan: PlanTakenFragment) => number) =>
  plans.reduce((all, plan) => all + value(plan), 0);

/** As much of a plan as isn't on cards. */
const shareOf = (plan: PlanTakenFragment, cards: readonly PlanTakenFragment[], taken: Taken) =>
  floatNumberToFixed(wholes[taken](plan) - sum(cards, (card) => wholes[taken](card) || card[taken]));

/**
 * What may still be taken of a plan, or of a card, below 0 where more was taken already. They know of each other: what is on
 * cards is taken with them, and what was taken of the plan beside them, though it was theirs, is gone for the cards, too.
 * Without a quantity there is no end.
 */
export function leftOf({ subordinates: cards, scheduledFrom: from, ...plan }: Related, taken: Taken) {
  const restOf = (each: PlanTakenFragment, own: readonly PlanTakenFragment[] = []) =>
    floatNumberToFixed(shareOf(each, own, taken) - each[taken] + sum(own, (card) => card[taken]));
  const own = wholes[taken](plan) ? restOf(plan, cards) : undefined;
  if (!from || !wholes[taken](from)) return own;
  const share = shareOf(from, from.subordinates, taken);
  // Cards for a little more than was planned take it from nobody.
  const isRough = share < 0 && share >= -0.1 * wholes[taken](from);
  const beside = floatNumberToFixed(restOf(from, from.subordinates) - (isRough ? share : 0));
  // A little more than was planned is nobody's.
  if (own === undefined || beside >= -0.1 * Math.max(0, share)) return own ?? beside;
  const onCards = sum(from.subordinates, (card) => Math.max(0, restOf(card)));
  return Math.min(own, floatNumberToFixed(onCards + beside));
}

type Leaving = 'finish' | 'ship';

function isOut(plan: Related) {
  const left = leftOf(plan, 'shippedQuantity');
  return left !== undefined && left <= 0;
}

type Whole = PlanTakenFragment & { subordinates: readonly PlanTakenFragment[] };

const areOut = (whole: Whole) => (card: PlanTakenFragment) =>
  isOut({ ...card, subordinates: [], scheduledFrom: whole });

/** The cards for which a plan has to wait: their goods haven't left, not even with the plan itself. */
export const openCards = (whole: Whole, step: Leaving, taken: readonly string[] = []) =>
  whole.subordinates.filter(
    (card) => !taken.includes(card.id) && !isPast(card, step) && !(step === 'ship' && areOut(whole)(card)),
  );

/**
 * What is open of a plan by now, in its own unit. By itself it may have `own` left, beyond what was planned, or need `extra` on
 * top of it.
 */
function openIn(now: PlanNow, taken: Taken, { own = Number.NEGATIVE_INFINITY, extra = 0 } = {}) {
  const rest = leftOf(now, taken);
  const planned = rest === undefined ? undefined : floatNumberToFixed(rest + extra);
  const open = planned === undefined ? undefined : Math.max(planned, own);
  const unit: Unit = taken === 'shippedBatchCount' ? '匹' : now.quantityUnitLabel;
  const gone = { value: now[taken], unit };
  const left = open === undefined ? open : [{ value: open + gone.value, unit }, ...less([gone])];
  return { open, take: { left, unit, more: roughly(shareOf(now, now.subordinates, taken)) } };
}

type Named = { id: string; name: string };

/** What is put into a plan, and where it lies. */
type Feed = {
  plan: { id: string };
  place?: Named;
  goods?: Named & { variantCategory: ProductVariantCategory | null };
};

/** What a form takes of one plan. */
type Line = {
  plan: PlanSeen;
  amount: Amount;
  batchCount?: Numeric;
  /** Of what is put in: dye is no cloth. */
  variantCategory?: ProductVariantCategory;
  /** What a plan needs in all, where its own quantity doesn't tell: more may have been handed on to it. */
  needed?: Amount;
  /** See `Take`. */
  step?: string;
};

type Fed = Pick<PlanNow, 'sn' | 'factory' | 'rawClothsUsagesQuantityCount' | 'quantityUnitLabel'>;

/** What was put into a plan stays where it was made: whoever moves it has to hear of that. */
export const clothBehind = ({
  sn,
  factory,
  rawClothsUsagesQuantityCount: value,
  quantityUnitLabel: unit,
}: Fed) =>
  factory && value
    ? `${sn} 已在${factory.name}投坯 ${amountText({ value, unit })}，换厂后请核对投料记录`
    : undefined;

/** Whoever wants to know several things of a plan at once waits for one answer. */
const inOneBreath = new Map<string, Promise<PlanNowQuery>>();

/**
 * Looks how plans stand by now: colleagues work on the same ones, and what a screen was opened with may be an hour old. For
 * `useSubmit`, `leaving`, `feeding` and `splitting` tell what a form takes of them, and `maySchedule`, `staysBehind` and
 * `suits` what else there is to know before:
 *
 *     takes: () => leaving(chosen.map(({ goods, line }) => ({ plan: goods, amount: { value: line.qty, unit: line.unit } }))),
 */
export function usePlansNow() {
  const { planNow } = useData([fetchPlanNow], {});

  const lookUp = (id: string) => {
    const answer = inOneBreath.get(id) ?? planNow.ask({ id });
    inOneBreath.set(id, answer);
    queueMicrotask(() => inOneBreath.delete(id));
    return answer;
  };

  const plansNow = async (plans: readonly { id: string }[]) => {
    const ids = [...new Set(plans.map(({ id }) => id))];
    const answers = await Promise.all(ids.map(lookUp));
    return answers.flatMap(({ production }) => production ?? []);
  };

  /** Gives why one of the plans can't take that step any more. */
  function refusalOf(seen: readonly PlanSeen[], now: readonly PlanNow[], step: ProductionStep) {
    const ended = movedOn(seen, now, step);
    // The screens behind still show them as they were.
    if (ended) events.emit('changed');
    return ended;
  }

  /**
   * Those that still have to take that step, though colleagues take it, too; each plan with the last of its cards, and the cards
   * whose goods have left with their plan. One that has open cards waits for them, unless it `isMeant`: `held` says so.
   */
  async function toTakeOn(ids: readonly string[], step: Leaving, isMeant = false) {
    const due = (await plansNow(ids.map((id) => ({ id })))).filter((plan) => mayTake(plan, step));
    const holding = (plan: Whole) => (isMeant ? [] : openCards(plan, step, ids));
    const own = due.filter((plan) => !holding(plan).length);
    const wholes = own.flatMap(({ scheduledFrom: whole }) => {
      const isDone = !!whole && mayTake(whole, step) && !openCards(whole, step, ids).length;
      return isDone && isOut({ ...whole, scheduledFrom: null }) ? whole : [];
    });
    const cards = [...own, ...wholes].flatMap((plan) =>
      step === 'ship' ? plan.subordinates.filter((card) => mayTake(card, step) && areOut(plan)(card)) : [],
    );
    const moving = new Map([...own, ...wholes, ...cards].map((plan) => [plan.id, plan]));
    const held = due.flatMap((plan) => {
      const names = holding(plan).map(({ sn }) => sn);
      return names.length ? `生产计划 ${plan.sn} 还有未完成的卡：${names.join('、')}` : [];
    });
    return { moving: [...moving.values()], held: held.join('；') };
  }

  /** A plan that is made at home by now needs no factory, and one that a colleague has scheduled has its own. */
  async function maySchedule(seen: readonly PlanSeen[], own: boolean) {
    const now = await plansNow(seen);
    const turned = now.find((plan) => isOwnMake(plan) !== own);
    const refusal =
      movedOn(seen, now, 'schedule') ??
      (turned && `生产计划 ${turned.sn} 已切换为${own ? '外发' : '内部生产'}，请返回后重试`);
    return [telling('schedule', { refusal })];
  }

  /** Tells what stays behind where plans go to another factory. */
  async function staysBehind(plans: readonly { id: string }[], factory?: { value: string }) {
    const now = factory ? await plansNow(plans) : [];
    return now
      .filter((plan) => plan.factory?.id !== factory!.value)
      .map((plan) => telling(`${plan.id} factory`, { news: clothBehind(plan) }));
  }

  /** Tells of cloth that lies at another factory than makes the plan, or is another than it is made of. */
  async function suits(lines: readonly Feed[]) {
    const now = await plansNow(lines.map(({ plan }) => plan));
    const told = lines.flatMap(({ plan: { id }, place, goods }) => {
      const plan = now.find((each) => each.id === id);
      if (!plan) return [];
      const { sn, factory, productVariant } = plan;
      const cloth = productVariant?.rawCloth;
      const isElsewhere = factory && place && factory.id !== place.id;
      const isOther =
        cloth?.rawProductVariant &&
        goods?.variantCategory === 'raw' &&
        goods.id !== cloth.rawProductVariant.id &&
        goods.name !== cloth.name;
      return [
        isElsewhere ? `${sn} 在${factory.name}生产，所选产品在${place.name}` : [],
        isOther ? `${sn} 使用 ${cloth.name}，所选产品是 ${goods.name}` : [],
      ].flat();
    });
    return [telling('goods', { news: [...new Set(told)].join('\n') || undefined })];
  }

  const taking = async (lines: readonly Line[], take: (line: Line, now: PlanNow) => Take[]) => {
    const now = await plansNow(lines.map(({ plan }) => plan));
    return lines.flatMap((line) => {
      const plan = now.find(({ id }) => id === line.plan.id);
      if (plan) return take(line, plan);
      return telling(line.plan.id, { refusal: movedOn([line.plan], now, 'ship') });
    });
  };

  /** Goods leave a plan once. */
  const leaving = (lines: readonly Line[]) =>
    taking(lines, (line, now) => {
      const { subordinates: cards, scheduledFrom, qualityControlTask: inspected, productVariant } = now;
      const { plan: seen, step, batchCount } = line;
      const told = (taken: 'shippedQuantity' | 'shippedBatchCount', made?: number) => {
        const { open, take } = openIn(now, taken, { own: made });
        const since = now[taken] - Number(seen[taken] ?? now[taken]);
        // Nobody knows whether that was the plan's own, where it has cards.
        const isKnown = open !== undefined && !cards.length;
        return { ...take, seen: isKnown ? floatNumberToFixed(open + since) : undefined, step };
      };
      const made = Math.max(now.remainQuantity, (inspected?.completedQuantity ?? 0) - now.shippedQuantity);
      return [
        {
          ...told('shippedQuantity', cards.length || scheduledFrom ? undefined : made),
          id: now.id,
          name: `${now.sn} 未出厂数量`,
          by: [{ cloth: productVariant?.product, ...line.amount }],
          documents: documentsOf(now),
          refusal: isFinished(now) ? standsAt(now) : movedOn([seen], [now], 'ship'),
        },
        {
          ...told('shippedBatchCount'),
          id: `${now.id} rolls`,
          name: `${now.sn} 未出厂匹数`,
          by: batchCount,
          // Rolls are counted less carefully than metres: only those that a colleague has sent away are missed.
          isMeant: true,
        },
      ];
    });

  /** Cloth is put into a plan as it needs it. */
  const feeding = (lines: readonly Line[]) =>
    taking(lines, (line, now) => {
      const { amount, needed, variantCategory, plan } = line;
      const whole = needed && amountIn(now.quantityUnitLabel, needed);
      const extra = Math.max(0, (whole ?? 0) - clothFor(now));
      return [
        {
          ...openIn(now, 'rawClothsUsagesQuantityCount', { extra }).take,
          id: `${now.id} cloth`,
          name: `${now.sn} 未投坯数量`,
          by: variantCategory === 'material' ? 0 : [amount],
          // Nobody would see what is put into a plan that has ended.
          refusal: movedOn([plan], [now], 'finish'),
        },
      ];
    });

  /** Parts of a plan get cards of their own. */
  const splitting = (lines: readonly Line[]) =>
    taking(lines, ({ amount, step }, now) => [
      {
        ...openIn(now, 'shippedQuantity').take,
        id: `${now.id} cards`,
        name: `${now.sn} 未开卡数量`,
        by: [amount],
        step,
      },
    ]);

  return { plansNow, refusalOf, toTakeOn, maySchedule, staysBehind, suits, leaving, feeding, splitting };
}
