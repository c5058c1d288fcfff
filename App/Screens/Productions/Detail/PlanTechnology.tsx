/*
 * Shows the technology of a plan in three tabs: blending, weaving and finishing. The table
 * `stages` holds the title, the heading and a function that makes the rows of each tab, so the
 * component just picks an entry by the tab's index and draws it. The blending tab is followed by
 * the recipe groups, which fold and unfold independently of each other. `hasTechnology` tells
 * callers whether a plan has anything to show here.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { InfoRows } from '@/Components/Display/InfoRow';
import { Icon } from '@/Components/Icon';
import { SegmentTabs } from '@/Components/Tabs/SegmentTabs';
import { Touchable } from '@/Components/Touchable';
import type { ProductionFragment, RecipeGroupFragment } from '@/Data/generated/graphql';
import { Colors, Texts } from '@/Theme/Themes';
import { decimals, floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { namesOf } from '@/Utilities/texts';

/**
 * Just the four fields that are read here, so any object that carries them will do.
 */
type Plan = Pick<ProductionFragment, 'cardingTech' | 'weaveTech' | 'finisheTech' | 'recipeGroups'>;

/**
 * One filled stage or one recipe group is enough. The `!!` also turns a length of 0 into false, so
 * callers get a true boolean.
 */
export const hasTechnology = (plan: Plan) =>
  !!(plan.cardingTech || plan.weaveTech || plan.finisheTech || plan.recipeGroups.length);

/**
 * Inside this function `decimals` is the parameter and hides the imported table of the same name.
 * The unit is added whatever the value is, so a caller that wants no text for an empty value has
 * to test it first, as `RecipeGroupTable` does.
 */
const amount = (value: Numeric, unit: string, decimals?: number) =>
  `${floatNumberToFixed(value, decimals)} ${unit}`;

/**
 * Values may be empty; the stages pass such rows on to `InfoRows` without filtering them.
 */
type Row = readonly [name: string, value: string | null | undefined];

/** Technology is told by the metre, also where the plan itself counts yards or kilograms. */
const stages: readonly { title: string; heading: string; rows: (plan: Plan) => Row[] }[] = [
  {
    title: '和毛工艺',
    heading: '基本信息',
    // A stage that was not filled in is null. The optional chaining lets its tab still be opened,
    // with its rows built from undefined values.
    rows: ({ cardingTech: tech }) => [
      ['混毛', amount(tech?.mixedWool, '次', 1)],
      ['散纤单耗', amount(tech?.looseFibreLoss, 'kg / 米', decimals.rate)],
      ['散纤总量', amount(tech?.looseFibreQuantity, 'kg', 1)],
      ['底丝单耗', amount(tech?.baseSilkLoss, 'kg / 米', 2)],
      ['底丝总量', amount(tech?.baseSilkQty, 'kg', 1)],
    ],
  },
  {
    title: '织造工艺',
    heading: '基本信息',
    // The empty list stands in for missing materials, so `namesOf` is given a list either way.
    // Cloth weight is in grams per metre here, whereas the blending stage counts kilograms per
    // metre.
    rows: ({ weaveTech: tech }) => [
      ['底丝名称及规格', namesOf(tech?.materials ?? [], '/')],
      ['坯布长度', amount(tech?.rawClothLength, '米', 1)],
      ['坯布重量要求', amount(tech?.rawClothWeigthCheck, 'g / 米', 1)],
      ['技术要求', tech?.techRequire],
    ],
  },
  {
    title: '整理工艺',
    heading: '技术要求',
    rows: ({ finisheTech: tech }) => [
      ['技术要求', tech?.techRequire],
      ['后整理工艺', namesOf(tech?.followProcedureTypes ?? [])],
    ],
  },
];

/** How the goods are blended, woven and finished. */
export function PlanTechnology({ plan }: { plan: Plan }) {
  // Shared by the tabs and the table of stages. The recipe groups are tied to index 0, so the
  // blending stage has to remain first in `stages`.
  const [index, setIndex] = useState(0);
  // The tabs are made from the same table, so an index they report has an entry.
  const { heading, rows } = stages[index]!;
  return (
    <View style={styles.page}>
      <View style={styles.tabs}>
        <SegmentTabs
          data={stages.map(({ title }) => ({ name: title }))}
          segmentIndex={index}
          onTabChange={setIndex}
        />
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        <Card>
          <Text style={Texts.title}>{heading}</Text>
          <InfoRows rows={rows(plan)} />
        </Card>
        {index === 0 &&
          plan.recipeGroups.map((group, at) => <RecipeGroupTable key={at} item={group} index={at} />)}
      </ScrollView>
    </View>
  );
}

/** One group of materials that go in together; its recipes show on demand. */
export function RecipeGroupTable({ item, index }: { item: RecipeGroupFragment; index: number }) {
  // Every group keeps its own state. The groups are keyed by their position, so the state stays
  // with the place in the list and not with a particular group.
  const [unfolded, setUnfolded] = useState(false);
  const { name, percentage, loss, topWoolWeight, recipes } = item;
  // Facts that are empty or 0 become falsy and are filtered out, so a group without a loss has no
  // line for it. A percentage of 40 reads 组配比：40 %.
  const heads = [
    name && `名称：${name}`,
    !!percentage && `组配比：${amount(percentage, '%')}`,
    !!loss && `组耗：${amount(loss, 'kg', decimals.recipeWeight)}`,
    !!topWoolWeight && `毛条克重：${amount(topWoolWeight, 'g/m')}`,
  ].filter(Boolean);
  // The label names what a press will do, not the present state: the first group, still folded, is
  // 工艺配比 1，展开. Positions count from 0, hence the added 1.
  return (
    <Card>
      <Touchable
        label={`工艺配比 ${index + 1}，${unfolded ? '收起' : '展开'}`}
        onPress={() => setUnfolded(!unfolded)}
        style={styles.head}
      >
        <View style={styles.number}>
          <Text style={styles.digit}>{index + 1}</Text>
        </View>
        <View style={styles.texts}>
          <Text style={Texts.title}>{`工艺配比 ( ${recipes.length} )`}</Text>
          {heads.map((text) => (
            <Text key={String(text)} style={Texts.paragraph}>
              {text}
            </Text>
          ))}
        </View>
        <Icon name={unfolded ? 'up' : 'down'} size={16} color={Colors.label} />
      </Touchable>
      {unfolded &&
        recipes.map((recipe) => {
          // An entry is a row or the falsy value its condition stopped at, which is why the type
          // lists false, 0, null, undefined and the empty string. An amount of 0 therefore leaves
          // no row.
          const rows: (Row | false | 0 | null | undefined | '')[] = [
            recipe.material && ['物料', recipe.material],
            recipe.percentage && ['配比', `${recipe.percentage} %`],
            // The server doesn't tell in which unit these two are.
            recipe.weight && ['重量', String(recipe.weight)],
            recipe.weightPerWarehouse && ['每仓重量', String(recipe.weightPerWarehouse)],
            recipe.warehouseCount && ['仓数', String(recipe.warehouseCount)],
            recipe.materialRecord?.color && ['颜色', recipe.materialRecord.color],
            recipe.loss && ['总重量', `${recipe.loss} kg`],
            recipe.density && ['仓数', amount(recipe.density, '%')],
            recipe.patternPercentage && [
              '每仓数量',
              amount(recipe.patternPercentage, 'kg', decimals.recipeWeight),
            ],
          ];
          // The predicate drops the falsy entries and also tells TypeScript that what is left are
          // rows, which a plain Boolean filter may not do.
          return (
            <View key={recipe.id} style={styles.recipe}>
              <InfoRows rows={rows.filter((row): row is Row => !!row)} />
            </View>
          );
        })}
    </Card>
  );
}

/**
 * A radius of 11 is half of the 22 by 22 box, which makes the number's background a circle.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  tabs: { padding: 10, paddingBottom: 0 },
  content: { padding: 10, paddingBottom: 30 },
  head: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  number: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: Colors.primary,
  },
  digit: { fontSize: 12, color: Colors.snow },
  texts: { flex: 1, gap: 2 },
  recipe: { marginTop: 10, paddingHorizontal: 10, borderRadius: 8, backgroundColor: Colors.background },
});
