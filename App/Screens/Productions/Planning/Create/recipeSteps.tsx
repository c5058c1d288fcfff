/*
 * Provides the screens on which the recipe groups of a plan are put together. A group screen keeps
 * its recipes in local state and opens a recipe screen for each, which hands its result back
 * through callbacks in the route. Nothing reaches planDraft until the group is confirmed, and that
 * is refused unless the percentages add up to 100. In complete groups the weights depend on the
 * group's loss, so recipes are weighed again when shown, opened and saved.
 */
import { type ComponentType, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { type Fact, Facts } from '@/Components/Display/Facts';
import { TextButton } from '@/Components/TextButton';
import { useData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { Form } from '@/Forms/form';
import type { LineScreen } from '@/Forms/productLine/useLineStep';
import { whenOpened } from '@/Forms/queryOptions';
import { useAskUnsent } from '@/Forms/useAskUnsent';
import { useFieldValue, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { fetchFactoryTotalStock } from '@/Screens/Products/stockQueries';
import { leave, navigate } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { noop } from '@/Utilities/noop';
import { decimals, floatNumberToFixed, numberText } from '@/Utilities/numbers';
import {
  type CompleteRecipe as CompleteEntry,
  type CompleteGroup,
  type PlainRecipe,
  planDraft,
  type RecipeGroup,
} from './planValue';
import {
  completeRecipeFields,
  type GroupHead,
  groupFields,
  plainRecipeFields,
  type RecipeValues,
  ratioSum,
  totalWeight,
  weighed,
} from './recipeFields';

/** A recipe as it is entered: how much it takes of the group is reckoned. */
type Entered<R> = Omit<R, 'loss'>;

/**
 * Parameters of a recipe screen. Functions travel in them, so the screen works only when opened
 * from a group screen that is still there to hear them.
 */
type EntryRoute<R> = {
  recipe?: Entered<R>;
  /** Hears of each change to a new one: who goes back before it is complete finds it again. */
  onChange?: (recipe: Entered<R>) => void;
  onComplete: (recipe: R) => void;
};

/** The recipes of a group under way, one card each. */
function useRecipes<R extends { percentage?: string }>(
  start: readonly R[],
  step: string,
  factsOf: (recipe: R) => Fact[],
  around?: object,
) {
  // Keeps the list of the first render. The callers pass a fresh empty array at each render, so
  // comparing with start itself would report changes where there are none.
  const [before] = useState(start);
  const [recipes, setRecipes] = useState(before);
  // Asks only when the list differs from the first one and still holds something. Emptying it
  // after saving therefore ends the question as well.
  useAskUnsent(recipes !== before && recipes.length > 0 && `已填写的 ${recipes.length} 条配比`, '重新填写');
  // A ref, because typing in the recipe screen needs no new render here.
  const begun = useRef<Entered<R>>(undefined);
  // The values in around are those of the moment the screen opens; a later change of them doesn't
  // reach it.
  const open = (entry: EntryRoute<R>) => navigate(step, { ...entry, ...around });
  const add = () =>
    open({
      recipe: begun.current,
      onChange: (recipe) => {
        begun.current = recipe;
      },
      onComplete: (recipe) => {
        // Without this the next new recipe would start with the values of the one just added.
        begun.current = undefined;
        // Works on the current list rather than on recipes, because this is called from another
        // screen, possibly after the list has changed.
        setRecipes((all) => [...all, recipe]);
      },
    });
  // No onChange is given, so an edit that is broken off leaves the card as it was and doesn't mix
  // with a new recipe under way.
  const edit = (place: number) =>
    open({
      recipe: recipes[place],
      // with returns a copy and throws a RangeError for a place beyond the end, so the card has to
      // exist still when the edit completes.
      onComplete: (recipe) => setRecipes((all) => all.with(place, recipe)),
    });
  const sum = ratioSum(recipes);
  // refusal is the text that keeps the group from being saved, or undefined. An empty list has its
  // own message; 60 and 30 make 90, which is refused with that sum.
  return {
    recipes,
    setRecipes,
    add,
    refusal: !recipes.length ? '请先新增配比' : sum === 100 ? undefined : `配比合计应为 100%，目前是 ${sum}%`,
    cards: (
      <View style={styles.cards}>
        {recipes.map((recipe, place) => (
          <Card key={place}>
            <Facts facts={factsOf(recipe)} />
            <View style={styles.actions}>
              <TextButton title="编辑" onPress={() => edit(place)} />
              <TextButton danger title="删除" onPress={() => setRecipes((all) => all.toSpliced(place, 1))} />
            </View>
          </Card>
        ))}
        {recipes.length > 0 ? (
          <Text style={styles.sum}>{`配比合计 ${sum} %`}</Text>
        ) : (
          <Text style={styles.empty}>还没有配比，请点“新增配比”</Text>
        )}
        <Button title="新增配比" look="ghost" icon="ios-add-circle-outline" onPress={add} />
      </View>
    ),
  };
}

/**
 * place counts among all groups of the draft, including those of the other kind, as groupsOf gives
 * it. A place within the visible ones alone could replace the wrong group. Without a place the
 * group is added at the end.
 */
const saveGroup = (group: RecipeGroup, place?: number) => {
  // Read at the moment of saving, so that the spread below carries over the other values as they
  // are by now.
  const { values } = planDraft.now();
  const groups = values.recipeGroups ?? [];
  planDraft.saveValues({
    ...values,
    recipeGroups: place === undefined ? [...groups, group] : groups.with(place, group),
  });
};

/** Recipes of typed materials. */
export function RecipeGroups() {
  const { recipes, setRecipes, add, refusal, cards } = useRecipes<PlainRecipe>([], 'recipe', (recipe) => {
    const unit = recipe.unit?.label ?? '';
    return [
      ['物料类型：', recipe.materialTypeName ?? ''],
      ['物料：', recipe.material ?? ''],
      ['每仓重量：', `${recipe.weightPerWarehouse ?? ''} ${unit}`],
      ['仓数：', recipe.warehouseCount ?? ''],
      ['配比：', `${floatNumberToFixed(recipe.percentage, decimals.rate)} %`],
      ['总重量：', `${totalWeight(recipe)} ${unit}`],
    ];
  });
  // Opens the first recipe at once, as a new group has none. The empty list of dependencies keeps
  // it from opening again on the way back.
  useEffect(add, []);
  const { submit } = useSubmit({
    check: () => refusal,
    // The bare array is what marks the group as plain: isCompleteGroup looks for a data key.
    send: () => saveGroup(recipes),
    success: '新增工艺成功',
    // The screen stays open for another group, so it starts over with no recipes.
    leave: () => setRecipes([]),
  });
  return (
    <FormScreen title="新增工艺配比" action="确认工艺" submit={() => submit()}>
      {cards}
    </FormScreen>
  );
}

/**
 * Names each field with undefined, because a field that isn't mentioned would give setFieldsValue
 * nothing to clear.
 */
const blank = { name: undefined, percentage: undefined, loss: undefined, topWoolWeight: undefined };

/** Groups that share the fibre of a plush cloth, each with its materials. */
export function CompleteRecipeGroups({ route }: LineScreen) {
  // A new group comes without parameters; an edited one brings itself and its place in the draft.
  const { item, currentIndex } = (route.params ?? {}) as { item?: CompleteGroup; currentIndex?: number };
  const { data = [], ...head }: Partial<CompleteGroup> = item ?? {};
  const form = useForm<GroupHead>({ ...head, loss: numberText(head.loss) });
  // Watched, so that a new group percentage renders the cards again and recipes opened afterwards
  // get the new weight.
  const loss = useFieldValue(form, 'loss');
  const { recipes, setRecipes, refusal, cards } = useRecipes<CompleteEntry>(
    data,
    'completeRecipe',
    (entry) => {
      // Weighed for display only. The stored recipe keeps its former loss, by which weighed tells
      // typed amounts from reckoned ones. When the group goes from 80 to 100 kg, a recipe of 50 %
      // shows 50 instead of 40.
      const recipe = weighed(entry, loss);
      return [
        ['原材料：', recipe.materialTypeName?.label ?? ''],
        ['颜色：', recipe.color?.label ?? '暂无'],
        ['配比：', `${floatNumberToFixed(recipe.percentage, decimals.rate)} %`],
        ['总重量：', `${recipe.loss} kg`],
        ['仓数：', `${floatNumberToFixed(recipe.density)} %`],
        ['每仓数量：', `${floatNumberToFixed(recipe.patternPercentage)} kg`],
      ];
    },
    { groupLoss: loss },
  );
  // Compared with undefined, since the first group has place 0.
  const isEdit = currentIndex !== undefined;
  const { submit } = useSubmit<GroupHead, void>({
    form,
    check: () => refusal,
    // The recipes are weighed a last time with the loss that is submitted, so the saved group
    // agrees with itself even if its percentage changed after they were entered. The loss turns
    // from text back into a number.
    send: (group) =>
      saveGroup(
        {
          ...group,
          loss: Number(group.loss ?? 0),
          data: recipes.map((recipe) => weighed(recipe, group.loss)),
        },
        currentIndex,
      ),
    success: isEdit ? '编辑工艺成功' : '新增工艺成功',
    leave: () => {
      // An edited group is finished and its screen closes, while after a new one the emptied
      // screen waits for the next.
      if (isEdit) return leave(route.key);
      setRecipes([]);
      form.setFieldsValue(blank);
    },
  });
  const Fields = createFormElement(form, groupFields) as ComponentType<{ fibre?: string }>;
  return (
    <FormScreen title="新增工艺配比" action="确认工艺" submit={submit}>
      <Fields fibre={planDraft.now().values.looseFibreQuantity} />
      {cards}
    </FormScreen>
  );
}

/**
 * Makes the form once, on the first render, and keeps it. The onChange of that render stays in
 * use, which suits useRecipes because its callback writes to a ref. Each change reports the whole
 * set of values, complete or not.
 */
function useRecipeForm<V extends object>(recipe: V | undefined, onChange?: (recipe: V) => void) {
  const [form] = useState(() => {
    const made = new Form<V>(recipe);
    made.onFieldsChange = () => onChange?.(made.getFieldsValue() as V);
    return made;
  });
  return form;
}

/** One material of a plain group. */
export function Recipe({ route }: LineScreen) {
  const { recipe, onChange, onComplete } = route.params as EntryRoute<PlainRecipe>;
  const form = useRecipeForm(recipe, onChange);
  // The values can be handed over as they are, since a plain recipe has no reckoned weight to
  // convert.
  const { submit } = useSubmit<PlainRecipe, void>({ form, send: onComplete });
  const Fields = createFormElement(form, plainRecipeFields) as ComponentType<object>;
  return (
    <FormScreen title="新增配比" action="完成" submit={submit}>
      <Fields />
    </FormScreen>
  );
}

/** How much of the chosen material the plan's factory holds; nothing while that isn't known. */
function useStockNotice(form: Form<RecipeValues>) {
  const { factoryTotalStock: stock } = useData([whenOpened(fetchFactoryTotalStock)], {});
  const chosen = useFieldValue(form, 'materialTypeName');
  // Comes from the options of completeRecipeFields, and may be missing for a material that has no
  // variant.
  const productVariantId = chosen?.data?.productVariantId;
  const factoryId = planDraft.now().values.factoryId?.value;
  // Compares the variables of the query with the choice, so that the stock of the material chosen
  // before isn't shown for the new one.
  const isAsked = stock.variables.productVariantId === productVariantId;
  useEffect(() => {
    // Asks only with both ids known. A failure is swallowed because the notice is mere help: the
    // recipe can be completed without it.
    if (productVariantId && factoryId && !isAsked) stock.refetch({ productVariantId, factoryId }).catch(noop);
  }, [productVariantId]);
  const held = isAsked && !stock.loading && !stock.error ? stock.factoryTotalStock : undefined;
  return held
    ? `当前原材料 ${chosen!.label} 在工厂 ${held.factory?.name ?? ''} 的剩余库存为 ${held.quantityWithUnit}, ${held.batchCount} 匹`
    : undefined;
}

/** One material of a group that shares the fibre. */
export function CompleteRecipe({ route }: LineScreen) {
  const { recipe, groupLoss, onChange, onComplete } = route.params as EntryRoute<CompleteEntry> & {
    groupLoss?: string;
  };
  // The group's loss may have changed since the recipe was entered, so it is weighed before the
  // form takes it over. Without a recipe the form starts blank.
  const own = recipe && weighed(recipe, groupLoss);
  const form = useRecipeForm<RecipeValues>(own && { ...own, loss: numberText(own.loss) }, onChange);
  const notice = useStockNotice(form);
  const { submit } = useSubmit<RecipeValues, void>({
    form,
    // Turns the loss back into the number that a finished recipe holds; a missing one becomes 0.
    send: (values) => onComplete({ ...values, loss: Number(values.loss ?? 0) }),
  });
  const Fields = createFormElement(form, completeRecipeFields) as ComponentType<{ groupLoss?: string }>;
  // The form needs groupLoss as a prop as well, for the handler that reckons the weight again when
  // the percentage changes.
  return (
    <FormScreen title="新增配比" action="完成" submit={submit} notice={notice}>
      <Fields groupLoss={groupLoss} />
    </FormScreen>
  );
}

const styles = StyleSheet.create({
  cards: { paddingHorizontal: 10 },
  actions: { flexDirection: 'row', justifyContent: 'flex-end', gap: 40, marginTop: 10 },
  sum: { ...Texts.quiet, marginBottom: 10, textAlign: 'right' },
  empty: { ...Texts.quiet, marginVertical: 20, textAlign: 'center' },
});
