/*
 * Feeds raw cloth into several production plans with one request. The first tab uses one stock and
 * one dye vat number for all plans, the second asks for both per plan. Quantity and number of
 * rolls belong to the plan on either tab, so what is typed on one also shows on the other. Fields
 * left alone show values proposed from the plan, and the same function that proposes a quantity is
 * used for showing, checking and sending it. The active tab's flag goes through submit to the
 * check and the request.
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
import { batchCreateRawClothsUsages, rawClothsStocks } from '@/Screens/Factories/stockQueries';
import type { plansToFeed } from '@/Screens/Productions/plansToFeed';
import { goBack, paramsOf } from '@/Store/navigation';
import { screen } from '@/Theme/screenParts';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixedInSubmit, numberText, wholeNumber } from '@/Utilities/numbers';

export type PlansToFeed = {
  /**
   * The plans come as a record, one entry for each, and the screen reads only its values.
   */
  data: ReturnType<typeof plansToFeed<ProductionCardFragment>>;
  refetch?: () => unknown;
};

type Plan = PlansToFeed['data'][string];
type Stock = ReturnType<typeof stockOfFactory>;
/**
 * A missing field means that nobody has touched it and the plan's value is proposed. An empty
 * string means that it was cleared, and it stays empty.
 */
type Entry = { quantity?: string; batchCount?: string; dyeVatNumber?: string; stock?: Stock };

/** The same cloth lies at several factories. */
const stockOfFactory = (stock: FactoryStockFragment) => ({
  ...stockToTake(stock),
  label: `${stock.factory.name} - ${stockName(stock)}`,
});

/** Proposed is what the plan needs, in its own unit: of cloth that is kept in another one nobody can tell. */
function quantityOf(plan: Plan, { quantity }: Entry, stock: Stock | undefined) {
  // Only undefined falls through to the proposal; with a plain truth test a cleared field would
  // fill itself again.
  if (quantity !== undefined) return quantity;
  // A plan of 100 m proposes 100 while no stock is chosen or the stock is kept in metres. With a
  // stock kept in kilograms the field is empty until somebody fills it. A plan quantity of 0
  // proposes nothing either.
  const isSameUnit = !stock || stock.data.quantityUnitLabel.name === plan.quantityUnitLabel.name;
  return isSameUnit ? numberText(plan.quantity || undefined) : undefined;
}

/** Puts raw cloth into one or several plans: the same for all, or another for each. */
export const BatchRawClothsUsage = withData(
  [rawClothsStocks, batchCreateRawClothsUsages],
  function BatchRawClothsUsage({ rawClothsStocks, batchCreateRawClothsUsages, route }) {
    const { data, refetch } = paramsOf<'BatchRawClothsUsage'>(route);
    const plans = Object.values(data);
    // What was typed, by plan id. A plan without an entry counts as untouched.
    const [entries, setEntries] = useState<Record<string, Entry>>({});
    const [shared, setShared] = useState<Pick<Entry, 'stock' | 'dyeVatNumber'>>({});
    const entryOf = ({ id }: Plan) => entries[id] ?? {};
    // Merges only the fields handed in, so a new dye vat number keeps the stock already chosen.
    // Working from the latest state keeps changes that follow closely upon each other.
    const change = ({ id }: Plan, entry: Entry) =>
      setEntries((all) => ({ ...all, [id]: { ...all[id], ...entry } }));
    // Both tabs spread these options into their pickers. The label and placeholder come after the
    // paged options and so win over any given there.
    const stocks = {
      ...pagedOptions(rawClothsStocks, 'rawClothsStocks', stockOfFactory, 'rawClothNameCont'),
      label: '坯布',
      placeholder: '请选择坯布',
    };

    const { submit, submitting } = useSubmit<boolean, unknown>({
      check: (isShared) => {
        // The stock matters even for checking the quantity, because its unit decides whether the
        // plan's quantity may stand in for a missing one.
        const stockOf = (plan: Plan) => (isShared ? shared.stock : entryOf(plan).stock);
        // Written as not greater than zero, so that an empty field, zero, a negative number and
        // NaN are all refused.
        const isMissing = (plan: Plan) =>
          !((floatNumberToFixedInSubmit(quantityOf(plan, entryOf(plan), stockOf(plan))) ?? 0) > 0);
        // One plan without a quantity stops them all, since they go in a single request.
        // Quantities are asked for before the cloth.
        if (plans.some(isMissing)) return '请填写投坯数量';
        // True lets the form go on; otherwise the text is the complaint. On the shared tab every
        // plan looks at the same stock.
        return plans.every(stockOf) || '请选择坯布';
      },
      send: (isShared) => {
        const items = plans.map((plan) => {
          const entry = entryOf(plan);
          // Only the stock and the dye vat number change their source with the tab; quantity and
          // rolls are read from the plan's own entry below. The check has already refused a
          // missing stock, which the assertion on its value relies on.
          const { stock, dyeVatNumber = '' } = isShared ? shared : entry;
          return {
            productionId: plan.id,
            rawClothsStockId: stock!.value,
            quantity: floatNumberToFixedInSubmit(quantityOf(plan, entry, stock))!,
            batchCount: wholeNumber(entry.batchCount ?? plan.batchCount) ?? undefined,
            dyeVatNumber,
          };
        });
        return batchCreateRawClothsUsages({ variables: { input: { items } } });
      },
      success: '批量投坯成功',
      refetch,
      leave: route.key,
    });

    // Called as a function, not used as a component: a component defined in here would be a new
    // type on each render, and its inputs would be mounted anew and lose the focus while typing.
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
            const entry = entryOf(plan);
            // The quantity field takes its unit and its proposal from this stock, so choosing
            // another cloth may change both, though not a quantity typed by hand.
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
                  unit={typeToLabel(stock?.data.quantityUnitLabel)}
                  keyboardType="numeric"
                  value={quantityOf(plan, entry, stock)}
                  onChange={(quantity) => change(plan, { quantity })}
                />
              </Card>
            );
          })}
        </KeyboardScrollView>
        {plans.length > 0 && (!isShared || shared.stock) && (
          <ScreenFooter>
            <Button title="投坯" busyTitle="提交中..." busy={submitting} onPress={() => submit(isShared)} />
          </ScreenFooter>
        )}
      </View>
    );
    // On the shared tab the submit button waits for a stock to be chosen. On the other tab it is
    // there from the start, and the check names what is missing.
    return (
      <View style={screen}>
        <NavBar title="批量投坯" leftClick={goBack} />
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
  // The variant may be missing, so its facts are read with care and the gallery falls back to no
  // pictures. A title or factory that is absent gives an empty entry instead of a label without a
  // value.
  const { productVariant: variant } = plan;
  const unit = typeToLabel(plan.quantityUnitLabel);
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
            ['生产数量：', `${plan.producedQuantity} ${unit}`],
          ]}
        />
      </View>
      <ImageGallery
        images={variant?.availableImages.map(({ url }) => url) ?? []}
        photoWidth={62}
        photoHeight={62}
        border
      />
    </View>
  );
}

const styles = StyleSheet.create({
  goods: { flexDirection: 'row', gap: 10, paddingHorizontal: 20 },
  facts: { flex: 1 },
});
