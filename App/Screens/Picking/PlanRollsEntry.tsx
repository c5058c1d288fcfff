/*
 * Puts scanned rolls into a production plan in one of two modes: rework returns them to the
 * factory, the other uses up raw cloth. useCollected looks codes up and gathers the rolls, and
 * GatheredRolls shows them and sends them together. Both ways of sending go through surely with
 * the same test, which fetches the plan anew to see whether the rolls are on it. A roll that is
 * made by hand is sent on its own, but passes through the same gathered list.
 */
import type { ProductionFragment } from '@/Data/generated/graphql';
import { surely } from '@/Data/surely';
import { withData } from '@/Data/withData';
import { useActions } from '@/Forms/records/useActions';
import { variantName } from '@/Forms/stockLine/stockTexts';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { findPickingCloth } from '@/Screens/BatchCloths/queries';
import {
  batchCancelReturnFromProduction,
  createRawClothsUsage,
  fetchProductionBatchCloths,
  returnBatchClothToFactory,
} from '@/Screens/Productions/queries';
import { usePlansNow } from '@/Screens/Productions/usePlansNow';
import { amountOfRoll } from '@/Utilities/rollQuantities';
import { useNewest } from '@/Utilities/useNewest';
import { GatheredRolls, type MakeRoll } from './GatheredRolls';

export type PlanToFill = { production: ProductionFragment };

/**
 * One shared list keeps its identity from render to render while the plan has no rolls to give; a
 * literal inside the component would be a new array each time.
 */
const none: readonly never[] = [];

/** Puts scanned rolls into a plan: those that it is to mend, or raw cloth that it uses up. */
export const PlanRollsEntry = withData(
  [
    fetchProductionBatchCloths,
    findPickingCloth,
    returnBatchClothToFactory,
    batchCancelReturnFromProduction,
    createRawClothsUsage,
  ],
  function PlanRollsEntry({ productionBatchCloths: query, findCloth, route, ...change }) {
    const { production: plan } = route.params as PlanToFill;
    const { id } = plan;
    const given = query.production?.batchCloths ?? none;
    const { act } = useActions({ routeKey: route.key, busy: '处理中...' });
    const { feeding } = usePlansNow();
    // The route's name picks the mode, and with it the change that is sent, the wording and
    // whether rolls can be made by hand.
    const isRework = route.name === 'ProductionBatchClothRework';
    // What a customer sent back to be mended is held for just that.
    const takesHeld = isRework && !!plan.refund;
    // The first reason that applies is the one told: a picked roll that is also out of stock is
    // refused as not in the warehouse. With no reason the chain ends in false.
    const gathered = useCollected({
      find: async (code) => (await findCloth.ask({ code })).batchCloth,
      // At the end, the server would name one of them at a time.
      refuse: ({ stockStatus, allocStatus }) =>
        (stockStatus !== 'in_stock' && '该布匹不在仓库') ||
        (allocStatus === 'picked' && '该布匹已配货') ||
        (allocStatus === 'holding' && !takesHeld && '该布匹已预占'),
      given,
    });
    // Tells whether a send has arrived. All the codes must be on the plan, so two of three count
    // as not arrived; if the fetch gives no production, the set is empty and no code is found.
    const areThere = async (codes: readonly string[]) => {
      const there = new Set((await query.refetch()).production?.batchCloths.map(({ code }) => code));
      return codes.every((code) => there.has(code));
    };
    const codesOf = (rolls: readonly { code: string }[]) => rolls.map(({ code }) => code);
    const mend = (codes: readonly string[]) => ({
      input: { productionId: id, items: codes.map((batchClothCode) => ({ batchClothCode })) },
    });

    const takeBack = useNewest((code: string) => {
      const batchCloths = [{ productionId: id, batchClothCodes: [code] }];
      return void act({
        send: () => change.batchCancelReturnFromProduction({ variables: { input: { batchCloths } } }),
        success: '取消配货成功',
      });
    });
    // The order matters: the new roll is added to the gathered list before it is returned to the
    // factory and removed only after that. If the change throws, the removal isn't reached and the
    // roll stays in the list. When create gives no roll, nothing is looked up or sent.
    const mendNew: MakeRoll = async (create) => {
      const roll = await create();
      if (!roll) return roll;
      // Were it refused now, it would be a roll that nobody sees: it waits among the others instead.
      const { batchCloth } = await findCloth.ask({ code: roll.code });
      if (batchCloth) gathered.add([batchCloth]);
      await change.returnBatchClothToFactory({ variables: mend([roll.code]) });
      gathered.remove(roll.code);
      return roll;
    };

    const scanned = useNewest(() => gathered.rolls);
    /** Codes don't tell what is on a roll: it may be something else than what the plan works on. */
    function asksForOthers() {
      // There is no question without something to compare with: a plan without a variant, or one
      // outside rework whose variant names no raw cloth.
      const { productVariant: goods } = plan;
      const cloth = isRework ? undefined : goods?.rawCloth;
      if (!goods || !(isRework || cloth)) return undefined;
      // A roll fits if it is of the plan's own variant or, outside rework, if it is raw and has
      // the same raw cloth id. In rework cloth is undefined, so only the variant counts.
      const others = scanned().filter(({ variantCategory, productVariant: { id: own, rawCloth } }) => {
        const isCloth = !!cloth && variantCategory === 'raw' && rawCloth?.id === cloth.id;
        return !isCloth && own !== goods.id;
      });
      // One row of the message for each variant name. Three rolls of a kind, the first with code
      // A1, become "A1 等 3 匹 是" and the name; for a single roll the middle part is false and
      // filtered out.
      const kinds = Map.groupBy(others, ({ productVariant }) => variantName(productVariant));
      const told = Array.from(kinds, ([name, [first, ...more]]) =>
        [first!.code, more.length > 0 && `等 ${more.length + 1} 匹`, `是 ${name}`].filter(Boolean).join(' '),
      );
      if (!told.length) return undefined;
      const title = cloth ? `该计划使用 ${cloth.name}` : `该计划返修 ${variantName(goods)}`;
      return { title, message: told.join('\n'), confirm: '仍要提交' };
    }

    // What both modes share; the two returns below add their own change and what the rolls take.
    const common = { line: plan, given, gathered, check: asksForOthers, routeKey: route.key };
    if (isRework)
      return (
        <GatheredRolls
          {...common}
          verb="返修"
          cloth={plan.productVariant?.product}
          hint="请扫描要返修的布匹"
          // What is mended comes back.
          takes={() => []}
          send={(rolls) =>
            surely(change.returnBatchClothToFactory, mend(codesOf(rolls)), () => areThere(codesOf(rolls)))
          }
          sent="返修成功！"
          onTakeBack={takeBack}
          byLength={{ title: '手动创建', make: mendNew, doubt: false }}
        />
      );
    return (
      <GatheredRolls
        {...common}
        verb="投坯"
        title="投放坯布细码"
        hint="请扫描要投放的坯布"
        takes={(rolls) =>
          feeding(rolls.map((roll) => ({ plan, amount: amountOfRoll(plan.quantityUnitLabel, roll) })))
        }
        send={(rolls) => {
          // This change goes by ids while the test for arrival goes by codes, so a gathered roll
          // must carry both.
          const input = { productionId: id, batchClothIds: rolls.map((roll) => roll.id) };
          return surely(change.createRawClothsUsage, { input }, () => areThere(codesOf(rolls)));
        }}
        sent="投放坯布细码成功！"
      />
    );
  },
);
