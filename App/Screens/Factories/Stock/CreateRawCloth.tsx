/*
 * Collects lines of goods in local state and books them together on one production plan. The plan
 * is either handed over on opening, or typed or scanned here, in which case it may be known by
 * number only until something needs its id. UsageWindow supplies new or changed lines through
 * take, which keeps each stock from being listed beside itself. On submitting, pending codes are
 * awaited first, then the stocks and the plan are asked about anew, and the send turns each line
 * into one item.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { Button } from '@/Components/Button';
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import { ListHeading } from '@/Components/Lists/ListHeading';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { withData } from '@/Data/withData';
import { useAskUnsent } from '@/Forms/useAskUnsent';
import { useSubmit } from '@/Forms/useSubmit';
import { readCode } from '@/Scanning/Codes/parseCode';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { fetchProductionJustId } from '@/Scanning/Opening/lookUpQueries';
import { fetchPlansNumbered } from '@/Screens/Productions/queries';
import { usePlansNow } from '@/Screens/Productions/usePlansNow';
import { paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { type Amount, less, restIn } from '@/Utilities/amounts';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixedInSubmit, wholeNumber } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { fetchRawClothsStock } from '../queries';
import { batchCreateRawClothsUsages, fetchStockNow } from '../stockQueries';
import { usedOfStocks } from '../takenOfStocks';
import { type UsageLine, UsageWindow } from './UsageWindow';

/**
 * Serves both the question to the plan and the deduction of listed lines from what the plan still
 * needs. The unit goes along because lines may be counted differently from the plan.
 */
const amountOf = ({ quantity: value, stock: { data } }: UsageLine): Amount => ({
  value,
  unit: data?.quantityUnitLabel,
  cloth: data?.productVariant.product,
});

/** A plan that was typed is known by its number alone. */
type Plan = { id?: string; sn: string };

/** Books what a production plan uses of goods at a factory, or of loose ones in a warehouse. */
export const CreateRawCloth = withData(
  [batchCreateRawClothsUsages, fetchProductionJustId, fetchPlansNumbered, fetchRawClothsStock, fetchStockNow],
  function CreateRawCloth({
    batchCreateRawClothsUsages,
    productionJustId,
    plansNumbered,
    rawClothsStock,
    stockNow,
    route,
  }) {
    // The production in the parameters, when there is one, fixes the plan: scanning and typing are
    // then not offered, and chosenPlan returns it at once.
    const opened = paramsOf<'CreateRawCloth'>(route);
    const { production } = opened;
    const needed = production?.rawClothsUsageQuantity;
    // The queried stock goes before the one handed over, which may be older. With neither, the
    // title shows the action alone and the window gets no fixed stock.
    const fixed = rawClothsStock.rawClothsStock ?? opened.data;
    // Decides the id key of the sent items and whether factory stocks are asked about, so both
    // have to go by this one flag.
    const isLoose = opened.stockMode === 'warehouseStock';
    const action = opened.mode === 'onlyRaw' ? '投坯' : '投料';

    const [lines, setLines] = useState<readonly UsageLine[]>([]);
    // With no lines the argument is false, as there is nothing to lose by leaving.
    useAskUnsent(lines.length > 0 && `已添加的 ${lines.length} 个产品`, '重新填写');
    /** The line that is being changed, or a new one. */
    const [entered, setEntered] = useState<{ line?: UsageLine } | undefined>({});
    const [plan, setPlan] = useState<Plan>({ sn: '' });
    // Submitting waits for codes, and a code taken meanwhile changes the plan. The later steps
    // therefore ask planNow() instead of reading the plan their own render closed over.
    const planNow = useNewest(() => plan);

    // Turns scanned or typed text into a plan, and throws with a message for the user when the
    // code is of another kind or its plan can't be found.
    const planOf = async (text: string): Promise<Plan | undefined> => {
      const { kind, id = '' } = (await readCode(text)) ?? {};
      // Text without a kind is taken for a plan number and not looked up here; if nothing could be
      // read, the number is empty.
      if (!kind) return { sn: id };
      if (kind !== 'Production') throw new Error('这不是生产计划的编号');
      // This production shadows the one from the parameters; it is the plan that was just looked
      // up.
      const { production } = await productionJustId.ask({ id, deleted: false });
      if (!production) throw new Error('抱歉，没有找到相关生产计划！');
      return production;
    };
    // The newest code counts: they are taken in the order in which they were read.
    const codes = useCodes({ any: { find: planOf, take: setPlan } }, { repeat: 0 });

    // Puts the lines from the window into the list, in place of the changed line or at the end.
    // With A, B, C listed and B changed into D, others is A, C and at is 1, which gives A, D, C.
    const take = (taken: UsageLine[]) => {
      const { line: changed } = entered ?? {};
      const others = lines.filter((line) => line !== changed);
      // Compares with the other lines only, so a changed line may keep its own stock. The list
      // below uses the stock's id as row id and relies on it being unique.
      const isListed = ({ stock }: UsageLine) => others.some((other) => other.stock.value === stock.value);
      const listed = taken.filter(isListed);
      const added = taken.filter((line) => !isListed(line));
      if (listed.length)
        Toast.short(`${listed.map(({ stock }) => stock.label).join('、')} 已添加过，请编辑原来的`);
      // Everything the change brought is listed already, so the old line stays; going on would
      // remove it without a replacement.
      if (changed && !added.length) return setEntered(undefined);
      const at = changed ? lines.indexOf(changed) : others.length;
      setLines([...others.slice(0, at), ...added, ...others.slice(at)]);
      setEntered(undefined);
    };

    const { suits, feeding } = usePlansNow();
    // The given plan comes first, then one already found with its id, and last the typed number,
    // which is read like a code because it may be one.
    const chosenPlan = async () =>
      production ?? (planNow().id ? planNow() : await planOf(planNow().sn)) ?? planNow();
    /** A plan that was typed by its number has to be found first. */
    async function knownPlan() {
      const { id, sn } = await chosenPlan();
      if (id) return { id, sn };
      const { productions } = await plansNumbered.ask({ snCont: sn });
      // The search can return plans whose number merely resembles the typed one, so only an exact
      // match counts. Without one the result is undefined.
      return productions.nodes.find((each) => each.sn === sn);
    }
    const { submit, submitting } = useSubmit({
      check: async () => {
        // Has to come before the plan is read: a code still being looked up would otherwise be
        // missed, or the previous plan used.
        await codes.settled();
        return !!production || !!planNow().sn || '请输入或扫描生产计划';
      },
      // Who has added a line was asked about what lay there then.
      takes: async () => {
        // The quantity in seen is the one the line held when it was added, which lets a change
        // since then be noticed.
        const uses = lines.map(({ stock: { value: id, data }, quantity: by }) => ({
          id,
          by,
          seen: data?.quantity,
          isMeant: true,
        }));
        // Undefined when the typed number matches no plan. The two plan questions are then left
        // out, while send still passes the number on.
        const known = await knownPlan();
        const place = rawClothsStock.rawClothsStock?.factory;
        // Built even without a known plan: spreading undefined adds nothing, and the result is
        // then not used.
        const fed = lines.map((line) => ({
          // A plan takes cloth only while it is worked at.
          plan: { ...known!, status: 'working' as const },
          place,
          goods: line.stock.data?.productVariant,
          amount: amountOf(line),
          variantCategory: line.stock.data?.productVariant.variantCategory,
          needed: production?.whole,
        }));
        // The questions run side by side, each answering with a list, and flat joins these into
        // one.
        const told = await Promise.all([
          isLoose ? [] : usedOfStocks(uses, stockNow.ask),
          ...(known ? [suits(fed), feeding(fed)] : []),
        ]);
        return told.flat();
      },
      send: async () => {
        const { id, sn } = await chosenPlan();
        // The id is preferred; a plan known by number alone is sent as productionSn.
        const ofPlan = id ? { productionId: id } : { productionSn: sn };
        // Every item repeats the plan, as the input has no common place for it. A roll count of 0
        // or none is left out.
        const items = lines.map(({ stock, quantity, batchCount, dyeVatNumber }) => ({
          ...ofPlan,
          [isLoose ? 'warehouseStockId' : 'rawClothsStockId']: stock.value,
          quantity: floatNumberToFixedInSubmit(quantity)!,
          batchCount: wholeNumber(batchCount) || undefined,
          dyeVatNumber,
        }));
        return batchCreateRawClothsUsages({ variables: { input: { items } } });
      },
      success: `${action}成功`,
      leave: route.key,
    });

    const title = fixed ? `${fixed.productVariant.name} - ${action}` : action;
    // Typing replaces the whole plan with a bare number, which drops the id of an earlier scan;
    // otherwise the new number would be booked on the old plan.
    return (
      <View style={FormScreenStyles.container}>
        {production ? (
          <NavBar title={title} />
        ) : (
          <>
            <ScanNavBar codes={codes} title={title} />
            <ScanInput
              codes={codes}
              placeholder="手动输入生产计划"
              keyboardType="default"
              value={plan.sn}
              onChangeText={(sn) => setPlan({ sn })}
            />
          </>
        )}
        <PaginatedList
          data={lines.map((line) => ({ ...line, id: line.stock.value, line }))}
          noRefresh
          empty={{ caption: '还没有添加产品', text: `点“新增${action}”添加` }}
          ListHeaderComponent={
            lines.length ? <ListHeading>{`${action}产品 ( ${lines.length} )`}</ListHeading> : undefined
          }
          renderItem={({ line, stock, quantity, batchCount, dyeVatNumber }) => (
            <GoodsLineCard
              name={stock.label}
              badges={[]}
              images={stock.data?.productVariant.availableImages ?? []}
              values={{
                '数量：': stock.data && figure(stock.data, 'quantity', quantity),
                '匹数：': `${wholeNumber(batchCount) ?? 0} 匹`,
                '缸号：': dyeVatNumber,
              }}
              small={{
                // The line itself is handed over, not a copy, because take finds it again by
                // identity.
                编辑: () => setEntered({ line }),
                删除: () => setLines(lines.filter((other) => other !== line)),
              }}
            />
          )}
        />
        <ScreenFooter>
          <Button
            title={`确认${action}`}
            disabled={!lines.length}
            busy={submitting}
            onPress={sendsHere(() => submit())}
          />
          <Button title={`新增${action}`} look="ghost" disabled={submitting} onPress={() => setEntered({})} />
        </ScreenFooter>
        {entered && (
          <UsageWindow
            action={action}
            isLoose={isLoose}
            fixed={fixed}
            wanted={lines.length ? undefined : opened.productVariantId}
            line={entered.line}
            needed={
              needed && { ...needed, value: restIn(needed.unit, [needed, ...less(lines.map(amountOf))]) }
            }
            onTake={take}
            onLeave={() => setEntered(undefined)}
          />
        )}
      </View>
    );
  },
);
