/*
 * Shows the technology of the plan being drafted, with buttons that lead to its forms and a card
 * for each complete recipe group. Pressing a card opens the group for editing, and the bin removes
 * it from `planDraft` at once. Both find the group by its `place`, while the number on the card
 * comes from its position in the list that `groupsOf` gives.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Facts } from '@/Components/Display/Facts';
import { IconButton } from '@/Components/IconButton';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { navigate } from '@/Store/navigation';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { decimals, floatNumberToFixed } from '@/Utilities/numbers';
import { groupsOf, isCompleteGroup, type PlanValue, planDraft } from './planValue';

type Props = { values: PlanValue; isComplete: boolean };

/**
 * Gives a press handler, so `edit('weaveTech')` navigates when pressed and not while rendering.
 * The flag tells the form that it was opened from here and not as a stage of the wizard.
 */
const edit = (step: string) => () => navigate(step, { goBackAfterSubmit: true });

/** How the goods are made, and the ways to change that. */
export function PlanTechnology({ values, isComplete }: Props) {
  // `toSpliced` copies, so the list in `values` stays as it was: removing place 1 of three keeps 0
  // and 2. Without any groups the field stays undefined.
  const removeGroup = (place: number) =>
    planDraft.saveValues({ ...values, recipeGroups: values.recipeGroups?.toSpliced(place, 1) });
  return (
    <>
      <View style={styles.links}>
        <TextButton
          title="新增工艺"
          onPress={() => navigate(isComplete ? 'completeRecipeGroups' : 'recipeGroups')}
        />
      </View>
      {isComplete && (
        <View style={styles.links}>
          <TextButton title="修改和毛工艺" onPress={edit('cardingTech')} />
          <TextButton title="修改织造工艺" onPress={edit('weaveTech')} />
          <TextButton title="修改整理工艺" onPress={edit('finisheTech')} />
        </View>
      )}
      {groupsOf(values, isComplete).map(({ group, place }, index) => {
        // Skipped after counting, so numbers can have gaps: if the second of three isn't complete,
        // the cards read # 1 and # 3.
        if (!isCompleteGroup(group)) return null;
        const name = `# ${index + 1} ${group.name ?? ''}`.trim();
        return (
          <View key={place} style={styles.group}>
            <Touchable
              label={`编辑${name}`}
              onPress={() => navigate('completeRecipeGroups', { item: group, currentIndex: place })}
              style={styles.facts}
            >
              <Text style={styles.name}>{name}</Text>
              <Facts
                facts={[
                  ['组配比：', `${floatNumberToFixed(group.percentage, decimals.rate)} %`],
                  ['组耗：', `${floatNumberToFixed(group.loss, decimals.recipeWeight)} kg`],
                  ['毛条克重：', `${floatNumberToFixed(group.topWoolWeight)} g/米`],
                ]}
              />
            </Touchable>
            <IconButton
              name="ios-trash-outline"
              label={`删除${name}`}
              color={Colors.label}
              onPress={() => removeGroup(place)}
            />
          </View>
        );
      })}
    </>
  );
}

const styles = StyleSheet.create({
  links: {
    paddingVertical: 14,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-around',
    gap: 16,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  group: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    paddingVertical: 10,
    borderTopWidth: Metrics.hairlineWidth,
    borderTopColor: Colors.darkBorder,
  },
  facts: { flex: 1, gap: 6 },
  name: Texts.title,
});
