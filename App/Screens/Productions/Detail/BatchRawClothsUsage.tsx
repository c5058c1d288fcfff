/*
 * Assigns raw cloth stock to a group of plans and sends the result as one batch. Two tabs work on
 * the same plans: in the first, one cloth and dye vat number hold for all of them, in the second
 * each plan has its own. Quantities and roll counts are kept per plan in both. The flag isShared
 * runs through drawing, checking and sending, and decides where the cloth and vat number are read
 * from. Plan figures stand in for what nobody has typed.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { NavBar } from '@/Components/NavBar';
import { SelectField } from '@/Components/Pickers/SelectField';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import type { FactoryStockFragment, ProductionCardFragment } from '@/Data/generated/graphql';
import { withData } from '@/Data/withData';
import { pagedOptions } from '@/Forms/queryOptions';
import { stockName, stockToTake } from '@/Forms/stockLine/stockTexts';
import { useSubmit } from '@/Forms/useSubmit';
import { batchCreateRawClothsUsages, fetchStockNow, rawClothsStocks } from '@/Screens/Factories/stockQueries';
import { usedOfStocks } from '@/Screens/Factories/takenOfStocks';
import { paramsOf } from '@/Store/navigation';
import { sendsHere } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { type Amount, typedIn } from '@/Utilities/amounts';
import { figure, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit, numberText } from '@/Utilities/numbers';
import type { plansToFeed } from '../plansToFeed';
import { usePlansNow } from '../usePlansNow';

/**
 * Names just the fields this screen reads or passes on, so a record from another query fits as
 * long as it has them.
 */
type PlanOrCard = Pick<
  ProductionCardFragment,
  | 'id'
  | 'sn'
  | 'status'
  | 'flowType'
  | 'quantity'
  | 'batchCount'
  | 'compressionRate'
  | 'quantityUnitLabel'
  | 'productVariant'
  | 'factory'
>;

export type PlansToFeed = {
  data: ReturnType<typeof plansToFeed<PlanOrCard>>;
  /** On the page of a plan: cloth is offered that lies at its factory, and first what it is made of. */
  production?: { id: string };
  factory?: { id: string } | null;
};

type Plan = PlansToFeed['data'][string];
type Stock = ReturnType<typeof stockOfFactory>;
/**
 * A missing field means that it was not touched, and the plan's own figure is used instead. The
 * quantity carries the unit it was typed in, because the cloth, and with it the unit, may be
 * changed afterwards.
 */
type Entry = { quantity?: Amount; batchCount?: string; dyeVatNumber?: string; stock?: Stock };

/** The same cloth lies at several factories. */
const stockOfFactory = (stock: FactoryStockFragment) => ({
  ...stockToTake(stock),
  label: `${stock.factory.name} - ${stockName(stock)}`,
});

/** What was typed, or else what the plan needs, in the unit of the cloth: open where nobody knows how much that is. */
const quantityOf = (plan: Plan, { quantity }: Entry, stock: Stock | undefined) =>
  typedIn(
    stock?.data.quantityUnitLabel,
    quantity ?? { value: plan.quantity || undefined, unit: plan.quantityUnitLabel },
  );

/** Puts raw cloth into one or several plans: the same for all, or another for each. */
export const BatchRawClothsUsage = withData(
  [rawClothsStocks, fetchStockNow, batchCreateRawClothsUsages],
  function BatchRawClothsUsage({ rawClothsStocks, stockNow, batchCreateRawClothsUsages, route }) {
    const { data } = paramsOf<'BatchRawClothsUsage'>(route);
    // The plans arrive keyed, and this order is used both for the cards and for the items sent.
    const plans = Object.values(data);
    // Keyed by plan id. What is typed here survives a change of tab, as both tabs read their
    // quantities and roll counts from it.
    const [entries, setEntries] = useState<Record<string, Entry>>({});
    // Kept apart from the entries, so that choosing one cloth for all does not overwrite the
    // cloths chosen plan by plan.
    const [shared, setShared] = useState<Pick<Entry, 'stock' | 'dyeVatNumber'>>({});
    const entryOf = ({ id }: Plan) => entries[id] ?? {};
    // Merges into the latest state, so editing one field keeps the others: { batchCount: '3' }
    // changed with { dyeVatNumber: '7' } becomes { batchCount: '3', dyeVatNumber: '7' }. Other
    // plans' entries stay as they are.
    const change = ({ id }: Plan, entry: Entry) =>
      setEntries((all) => ({ ...all, [id]: { ...all[id], ...entry } }));
    const { suits, feeding } = usePlansNow();
    // Spread into the shared picker and into those of the single plans, so they all offer the same
    // list and search.
    const stocks = {
      ...pagedOptions(rawClothsStocks, 'rawClothsStocks', stockOfFactory, 'rawClothNameCont'),
      label: '坯布',
      placeholder: '请选择坯布',
      // Lots of one cloth differ in the last letters of their names.
      filedStyle: 'vertical' as const,
    };

    // The one place where check, takes and typedOf learn which cloth counts; the cloth of the
    // other tab is ignored.
    const stockOf = (plan: Plan, isShared: boolean) => (isShared ? shared : entryOf(plan)).stock;
    // The quantity as a number in the unit of the chosen cloth. What cannot be given as a number
    // becomes 0, which the check below refuses.
    const typedOf = (plan: Plan, isShared: boolean) =>
      floatNumberToFixedInSubmit(quantityOf(plan, entryOf(plan), stockOf(plan, isShared))) ?? 0;

    // The flag given to submit reaches check, takes and send alike, so all three judge the tab
    // whose button was pressed.
    const { submit, submitting } = useSubmit({
      check: (isShared: boolean) => {
        // Written as a negated comparison so that NaN is refused along with 0 and negative
        // amounts. One such plan holds back the whole batch.
        if (plans.some((plan) => !(typedOf(plan, isShared) > 0))) return '请填写投坯数量';
        // Gives true when each plan has a cloth, and otherwise the message. It matters in the
        // second tab, where the button is shown before the cloths are chosen.
        return plans.every((plan) => stockOf(plan, isShared)) || '请选择坯布';
      },
      // The place, goods and unit are those of the chosen stock, not of the plan. The non-null
      // assertion relies on the check having found a cloth for each plan.
      takes: async (isShared) => {
        const fed = plans.map((plan) => {
          const { value: id, data } = stockOf(plan, isShared)!;
          const { factory: place, productVariant: goods, quantityUnitLabel: unit } = data;
          const by = typedOf(plan, isShared);
          return { plan, place, goods, id, by, amount: { value: by, unit, cloth: goods.product } };
        });
        // The three lookups do not depend on one another, so they run together; their answers are
        // flattened into a single list.
        return (await Promise.all([suits(fed), feeding(fed), usedOfStocks(fed, stockNow.ask)])).flat();
      },
      // Builds one item per plan. The cloth and vat number follow the tab, while the roll count
      // comes from the plan's entry in either case. An untouched count falls back to the plan's,
      // where 0 counts as not given; a field that was emptied stays empty, since ?? replaces only
      // null and undefined.
      send: (isShared) => {
        const items = plans.map((plan) => {
          const entry = entryOf(plan);
          const { stock, dyeVatNumber = '' } = isShared ? shared : entry;
          return {
            productionId: plan.id,
            rawClothsStockId: stock!.value,
            quantity: typedOf(plan, isShared),
            batchCount: floatNumberToFixedInSubmit(entry.batchCount ?? (plan.batchCount || undefined), 0),
            dyeVatNumber,
          };
        });
        return batchCreateRawClothsUsages({ variables: { input: { items } } });
      },
      success: '批量投坯成功',
      leave: route.key,
    });

    // Called as a plain function and not used as a component: a component defined in here would be
    // a new type on each render, and its inputs would be remounted and lose focus while typing.
    const draw = (isShared: boolean) => (
      <View style={{ flex: 1 }}>
        <KeyboardScrollView contentContainerStyle={{ padding: 10 }}>
          {isShared && plans.length > 0 && (
            <Card>
              <SelectField
                {...stocks}
                value={shared.stock}
                onChange={(stock) => setShared({ ...shared, stock: stock as Stock | undefined })}
              />
              <TextInputField
                label="缸号"
                placeholder="请输入缸号"
                value={shared.dyeVatNumber}
                onChange={(dyeVatNumber) => setShared({ ...shared, dyeVatNumber })}
              />
            </Card>
          )}
          {plans.map((plan) => {
            // The entry supplies the figures in both tabs, even where the cloth is shared.
            const entry = entryOf(plan);
            // Sets the unit shown beside the quantity and stored with it, so the same plan can
            // show another unit in the other tab.
            const stock = isShared ? shared.stock : entry.stock;
            return (
              <Card key={plan.id}>
                <Goods plan={plan} />
                {!isShared && (
                  <>
                    <SelectField
                      {...stocks}
                      value={entry.stock}
                      onChange={(chosen) => change(plan, { stock: chosen as Stock | undefined })}
                    />
                    <TextInputField
                      label="缸号"
                      placeholder="请输入缸号"
                      value={entry.dyeVatNumber}
                      onChange={(dyeVatNumber) => change(plan, { dyeVatNumber })}
                    />
                  </>
                )}
                <TextInputField
                  label="匹数"
                  placeholder="请填写匹数"
                  unit="匹"
                  keyboardType="number-pad"
                  value={entry.batchCount ?? numberText(plan.batchCount || undefined)}
                  onChange={(batchCount) => change(plan, { batchCount })}
                />
                <TextInputField
                  label="数量"
                  placeholder="请填写投坯数量"
                  unit={stock && unitFor(stock.data, 'quantity')}
                  keyboardType="numeric"
                  value={quantityOf(plan, entry, stock)}
                  onChange={(value) =>
                    change(plan, { quantity: { value, unit: stock?.data.quantityUnitLabel } })
                  }
                />
              </Card>
            );
          })}
        </KeyboardScrollView>
        {plans.length > 0 && (!isShared || shared.stock) && (
          <ScreenFooter>
            <Button
              title="投坯"
              busyTitle="提交中..."
              busy={submitting}
              onPress={sendsHere(() => submit(isShared))}
            />
          </ScreenFooter>
        )}
      </View>
    );
    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="批量投坯" />
        <SwipeTabs
          shared
          pages={[
            { id: 'shared', title: '单坯布投坯', page: draw(true) },
            { id: 'own', title: '多坯布投坯', page: draw(false) },
          ]}
        />
      </View>
    );
  },
);

/** What is made of the cloth. */
function Goods({ plan }: { plan: Plan }) {
  // A plan may lack a variant, so each read of it is optional and the gallery then gets an empty
  // list. The rows for title and factory give way to a falsy value when there is nothing to show.
  const { productVariant: variant } = plan;
  return (
    <View style={styles.goods}>
      <View style={styles.facts}>
        <Facts
          facts={[
            ['生产单号：', plan.sn],
            ['货号：', variant?.name],
            variant?.title && ['品名：', variant.title],
            [`${typeToLabel(variant?.variantTypeLabel) || '颜色'}：`, variant?.variantCode],
            ['坯布：', variant?.rawCloth?.name],
            plan.factory && ['工厂：', plan.factory.name],
            ['生产数量：', figure(plan, 'producedQuantity')],
          ]}
        />
      </View>
      <ImageGallery images={variant?.availableImages.map(({ url }) => url) ?? []} photoWidth={62} border />
    </View>
  );
}

const styles = StyleSheet.create({
  goods: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  facts: { flex: 1 },
});
