/*
 * Draws one step of a plan as a card that folds: the head shows its number, name and state, the
 * body its facts, links and buttons. The card changes nothing in the plan itself; it calls the
 * `actions` it is given or opens another screen. What is offered follows from three things:
 * whether the step is completed, whether it is the current one of a plan being worked at, and
 * whether the viewer is only auditing. Changes are mostly wrapped in `sends` or `opens` with the
 * name of the operation or screen they lead to.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { DatePicker } from '@/Components/Dates/DatePicker';
import { Badges, type ToneBadge } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { type Fact, Facts } from '@/Components/Display/Facts';
import { Icon } from '@/Components/Icon';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { navigate, opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { formatDate, formatTime } from '@/Utilities/dates';
import { isFinished } from '@/Utilities/productionSteps';
import { namesOf } from '@/Utilities/texts';
import type { PlanStep, StepActions } from './useSteps';

type Props = {
  step: PlanStep;
  number: number;
  /** The first that is still open. */
  isCurrent: boolean;
  /** Whether the plan is being worked at. */
  isWorking: boolean;
  unit: string;
  /** Whether progress is recorded by who has done how much. */
  isDigital: boolean;
  /**
   * The amounts are handed on to the progress form, the id to the comments, and the whole to
   * `isFinished`.
   */
  plan: Pick<
    ProductionFragment,
    'id' | 'status' | 'quantity' | 'rawClothsUsagesBatchCount' | 'rawClothsUsagesQuantityCount'
  >;
  /**
   * Besides the handlers this carries `passNeedsPlace`, which decides whether the current step
   * keeps a button of its own for completing.
   */
  actions: StepActions;
  /** Who only approves the plan neither takes it on nor gives it to people. */
  isAuditing?: boolean;
};

/** One step of work: how far it is, who does it where, and what there is to do about it. */
export function ProcedureStep(props: Props) {
  const { step, plan, number, isCurrent, isWorking, unit, actions, isAuditing } = props;
  // Undefined until the head is touched, and so long the card follows `isCurrent`: when step 1 is
  // completed and step 2 becomes current, 1 folds and 2 unfolds by themselves. After a touch the
  // choice made by hand holds for as long as the card stays mounted.
  const [turned, setTurned] = useState<boolean>();
  const unfolded = turned ?? isCurrent;
  const isDone = step.status === 'completed';
  // A count of 0 or null drops out along with its unit: 3 rolls and no quantity give `3 匹`. With
  // neither, the text is empty and the row for it below is left out.
  const made = [
    step.producedBatchCount && `${step.producedBatchCount} 匹`,
    step.producedQuantity && `${step.producedQuantity} ${unit}`,
  ]
    .filter(Boolean)
    .join(' ');
  // An entry whose value is missing turns falsy instead of becoming a row with nothing in it. The
  // assignees need the test of their length, as an empty array is truthy. If no entry is left,
  // `Facts` isn't drawn at all.
  const facts: Fact[] = [
    step.assignees.length > 0 && ['操作人：', namesOf(step.assignees, '、')],
    step.factory && ['工厂：', step.factory.name],
    made && ['完成数量：', made],
    step.completedAt && [
      '完成时间：',
      [formatTime(step.completedAt), step.completer?.name].filter(Boolean).join('  '),
    ],
    step.expectCompletedAt && ['要求完成时间：', formatDate(step.expectCompletedAt)],
    step.productionRequirement && ['生产要求：', step.productionRequirement],
    step.procedureProblem && ['工艺问题：', step.procedureProblem],
  ];
  // Being current isn't enough: in a plan that isn't being worked at, the first open step gets the
  // badge for open steps and not the blue one.
  const isUnderWay = isCurrent && isWorking;
  // Once the goods are out, nobody waits for it any more.
  const open: ToneBadge = isFinished(plan) ? ['未完成', 'grey'] : ['待完成', 'orange'];
  // Shared by the form for new progress and the list of what was recorded, so that both get the
  // same step, kind and unit. `as const` keeps the two literal types; without it `productionMode`
  // would widen to string and no longer fit the parameters.
  const progress = {
    id: step.id,
    productionMode: props.isDigital ? ('digital' as const) : ('traditional' as const),
    quantityUnitLabel: unit,
  };
  // The amounts let the form ask before more is recorded than the plan allows. With 90 made of
  // 100, an entry of 20 by quantity comes to 110 and is questioned.
  const record = opens('UpdateProcedure', {
    ...progress,
    producedQuantity: step.producedQuantity,
    productionQuantity: plan.quantity,
    rawClothsUsagesBatchCount: plan.rawClothsUsagesBatchCount,
    rawClothsUsagesQuantityCount: plan.rawClothsUsagesQuantityCount,
  });
  // Whoever works at the current step moves the plan on with 切换工序, and 完成工序 joins it only if
  // `passNeedsPlace` is set. For another open step, or for an auditor, this is false and 完成工序
  // stands in its place. An auditor gets no button for recording progress either.
  const passes = isUnderWay && !isAuditing;

  return (
    <Card style={styles.card}>
      <Touchable
        label={`${step.procedureType.name}，${unfolded ? '收起' : '展开'}`}
        onPress={() => setTurned(!unfolded)}
        style={styles.head}
      >
        <View style={[styles.number, isDone && styles.done, isUnderWay && styles.underWay]}>
          <Text style={styles.digit}>{number}</Text>
        </View>
        <Text style={styles.name}>{step.procedureType.name}</Text>
        <Badges badges={[isDone ? ['已完成', 'green'] : isUnderWay ? ['进行中', 'blue'] : open]} />
        <Icon name={unfolded ? 'up' : 'down'} size={16} color={Colors.label} />
      </Touchable>
      {unfolded && (
        <View style={styles.body}>
          {facts.some(Boolean) && <Facts facts={facts} />}
          <View style={styles.links}>
            {isCurrent && !isAuditing && (
              <TextButton title="分配" onPress={sends('updateProcedure', () => actions.assign(step))} />
            )}
            <DatePicker
              title="要求完成时间"
              start={step.expectCompletedAt}
              onOk={(day) => void actions.setDay(step, day)}
            >
              {(open) => <TextButton title="要求完成时间" onPress={sends('updateProcedure', open)} />}
            </DatePicker>
            <TextButton
              title="生产要求"
              onPress={sends('updateProcedure', () => actions.write(step, 'productionRequirement'))}
            />
            <TextButton
              title="工艺问题"
              onPress={sends('updateProcedure', () => actions.write(step, 'procedureProblem'))}
            />
            <TextButton title="修改工厂" onPress={sends('updateProcedure', () => actions.moveTo(step))} />
            <TextButton
              title={step.comments.length ? `评论 ( ${step.comments.length} )` : '评论'}
              onPress={() => navigate('ProcedureComments', { id: step.id, productionId: plan.id })}
            />
            {(step.dyeVatProgresses.length > 0 || isDone) && (
              <TextButton
                title="进度记录"
                onPress={() =>
                  navigate('ProcedureProgressDetail', {
                    ...progress,
                    procedureTitle: step.procedureType.name,
                  })
                }
              />
            )}
            {isDone && step.trace && (
              <TextButton title="工序位置" onPress={() => navigate('ProcedureLocation', { ...step.trace })} />
            )}
            {isDone && isWorking && (
              <TextButton
                title="撤销"
                onPress={sends('deleteAllDyeVatProgresses', () => actions.reopen(step), { record: step })}
              />
            )}
          </View>
          {isWorking && !isDone && (
            <View style={styles.buttons}>
              {!isAuditing && <Button title="录入进度" look="ghost" onPress={record} style={styles.button} />}
              {(!passes || actions.passNeedsPlace) && (
                <Button
                  title="完成工序"
                  look="ghost"
                  onPress={sends('updateProcedure', () => actions.complete(step))}
                  style={styles.button}
                />
              )}
              {passes && (
                <Button
                  title="切换工序"
                  look="ghost"
                  onPress={sends('passProduction', actions.pass)}
                  style={styles.button}
                />
              )}
            </View>
          )}
        </View>
      )}
    </Card>
  );
}

/**
 * The circle is a 22 point square with a radius of half that. `done` and `underWay` come after
 * `number` in the style array, so their colour replaces its orange; a step that is neither keeps
 * it.
 */
const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: 10 },
  button: { flex: 1, paddingHorizontal: 4 },
  card: { marginBottom: 0, paddingHorizontal: 15, paddingVertical: 4 },
  head: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 10 },
  number: {
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 11,
    backgroundColor: '#FF9D63',
  },
  done: { backgroundColor: '#36C27D' },
  underWay: { backgroundColor: Colors.primary },
  digit: { fontSize: 12, color: Colors.snow },
  name: { flex: 1, fontSize: Fonts.size.regular, color: Texts.body.color },
  body: { gap: 14, paddingTop: 6, paddingBottom: 12 },
  links: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, rowGap: 18, paddingVertical: 6 },
});
