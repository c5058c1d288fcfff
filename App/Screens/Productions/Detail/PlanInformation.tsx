/*
 * Draws the scrolling information page of one production plan. The goods card comes first with its
 * badges, figures and small actions, then the procedure steps, then the agreed facts with pictures
 * and the spread, and custom fields when there are some. The flags worked out at the top decide
 * which rows, captions and actions appear, so permission, kind of plan and audit mode are settled
 * there and not in the markup. The plan is a prop and is not changed here: edits go through other
 * screens or through the step actions, and a pull calls `reload`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import { RefreshControl } from '@/Components/Lists/RefreshControl';
import { usePull } from '@/Components/Lists/usePull';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { isOn, isPermitted } from '@/Data/permits';
import { digitalProductionSetting } from '@/Data/settingQueries';
import { props, withData } from '@/Data/withData';
import { CustomFieldValues } from '@/Forms/customFields/CustomFieldValues';
import { navigate, opens } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { formatDate, formatTime } from '@/Utilities/dates';
import { figure, unitFor } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { isFinished, isOwnMake } from '@/Utilities/productionSteps';
import { namesOf } from '@/Utilities/texts';
import { OrderedQuantities } from './OrderedQuantities';
import { PlanSpread } from './PlanSpread';
import { ProcedureStep } from './ProcedureStep';
import { measuresOf } from './planMeasures';
import { productionPermission } from './queries';
import type { StepActions } from './useSteps';

type Props = {
  plan: ProductionFragment;
  /**
   * Passed on to the steps as it is; nothing on this page calls it directly.
   */
  actions: StepActions;
  /**
   * Takes away the small actions that edit the product, the quantity and the attentions, and is
   * handed on to the steps. Left out, it counts as not auditing.
   */
  isAuditing?: boolean;
  /** Loads the plan anew when the page is pulled down. */
  reload: () => Promise<unknown>;
};

/**
 * Shares are fractions: 0.05 is first multiplied to 5 and then rounded, so the decimals kept are
 * those of the percentage. A share that is null, undefined or 0 comes back as it is, without a
 * percent sign, which is why the rows below test the share before they use this.
 */
const inPercent = (share: number | null | undefined) => share && `${floatNumberToFixed(share * 100)} %`;

/** What is made, how far it is, and all that was agreed about it. */
export const PlanInformation = withData(
  [productionPermission, fetchCurrentStaffWithRole, digitalProductionSetting, props<Props>()],
  function PlanInformation({ plan, actions, isAuditing, reload, productionPermission, ...data }) {
    // The variant, the order and the order line may be missing, so their uses below are guarded.
    // `procedures` is read as a list without a check.
    const { productVariant: variant, order, orderItem, procedures } = plan;
    // One flag governs all that tells of the order: the link to it, the changes of its quantity,
    // its number and the customer.
    const showOrder = isPermitted(productionPermission, 'view_order_info');
    // Withholds nothing but the link. A tracker who may view order information still reads the
    // order number and the customer below. A viewer without a role counts as not being a tracker.
    const mayOpenOrder = data.currentStaffWithRole.viewer?.role?.name !== 'tracker';
    // A missing variant or unit type counts as length. The flag picks both the label quantity and
    // its unit further down, so number and unit have to keep following the same flag.
    const isLong = (variant?.unitType ?? 'length') === 'length';
    const label = isLong ? plan.labelLengthQuantity : plan.labelWeightQuantity;
    // The first step in list order that isn't completed, so the order of `procedures` matters:
    // after completed, completed, a third step with another status is the current one. A finished
    // plan has no current step, even if one of its steps was never completed. The steps below are
    // compared with this very object, not by id.
    const current = isFinished(plan) ? undefined : procedures.find(({ status }) => status !== 'completed');
    /** A part of a plan. */
    const isCard = !!plan.scheduledFrom;
    const { refreshing, onRefresh } = usePull(reload);
    // Whether the list of quantity changes is open beneath the goods card. The small action that
    // toggles it needs the order permission and at least one change.
    const [showsChanges, setShowsChanges] = useState(false);

    return (
      <ScrollView
        contentContainerStyle={styles.page}
        refreshControl={<RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      >
        <GoodsLineCard
          name={variant?.name ?? plan.sn}
          title={variant?.title}
          badges={[
            [typeToLabel(plan.statusLabel), 'blue'],
            [typeToLabel(plan.flowTypeLabel)],
            plan.overdue && ['已延期', 'red'],
            plan.urgent && ['紧急', 'red'],
          ]}
          images={variant?.availableImages ?? []}
          values={{
            // Cards of one plan have all else in common.
            [isCard ? '卡号' : '生产单号']: plan.sn,
            [typeToLabel(variant?.variantTypeLabel) || '颜色']: variant?.variantCode,
            坯布: variant?.rawCloth?.name,
            生产数量: [plan.batchCount && `${plan.batchCount} 匹`, figure(plan, 'quantity')]
              .filter(Boolean)
              .join(' '),
            工厂: isOwnMake(plan) ? undefined : plan.factoryName,
            工厂花号: plan.factoryPatternColor?.code,
            交付时间: plan.dueAt && formatDate(plan.dueAt),
          }}
          small={{
            ...(showOrder &&
              mayOpenOrder &&
              order && { 查看订单: () => navigate('OrderDetail', { data: { id: order.id } }) }),
            ...(showOrder &&
              orderItem?.quantityChanges.length && {
                // The caption is a computed key, so the same action reads as opening or as folding
                // depending on the state. Where the condition before it fails, false, 0 or
                // undefined is spread, which adds no key and so no action.
                [showsChanges ? '收起数量变更' : '下单数量变更']: () => setShowsChanges(!showsChanges),
              }),
            ...(variant &&
              !isAuditing && {
                编辑产品: opens('UpdateProductVariantForm', { data: variant }),
              }),
            ...(!isAuditing &&
              !isFinished(plan) && {
                修改数量: opens('UpdateProductionQuantity', { production: plan }),
                注意事项: opens('UpdateProductionAttentions', { id: plan.id }),
              }),
          }}
        />
        {showsChanges && orderItem && <OrderedQuantities line={orderItem} />}
        <View style={styles.steps}>
          {procedures.map((step, index) => (
            <ProcedureStep
              // A step that has become the current one unfolds, and the one before folds.
              key={`${step.id} ${step === current}`}
              step={step}
              number={index + 1}
              isCurrent={step === current}
              isWorking={plan.status === 'working'}
              unit={unitFor(plan, 'quantity')}
              isDigital={isOn(data.digitalProductionSetting)}
              plan={plan}
              actions={actions}
              isAuditing={isAuditing}
            />
          ))}
        </View>
        <Card style={styles.card}>
          <Facts
            facts={[
              showOrder && order && ['订单号：', order.orderNumber],
              showOrder && plan.customer && ['客户：', plan.customer.name],
              plan.productionType && ['生产类型：', plan.productionType.name],
              plan.producers.length > 0 && ['负责人：', namesOf(plan.producers, '、')],
              label > 0 && ['入仓标签数量：', `${floatNumberToFixed(label)} ${isLong ? '米' : '公斤'}`],
              plan.yieldRate && ['成品率：', inPercent(plan.yieldRate)],
              plan.lossRate && ['耗损率：', inPercent(plan.lossRate)],
              ...measuresOf(plan),
              plan.factoryAttentions.length > 0 && ['工厂注意事项：', namesOf(plan.factoryAttentions, '；')],
              plan.note && ['备注：', plan.note],
              [isCard ? '开卡时间：' : '创建时间：', formatTime(plan.createdAt)],
              plan.creator && [isCard ? '开卡人：' : '创建人：', plan.creator.name],
            ]}
          />
          {plan.images.length > 0 && <ImageGallery images={plan.images.map(({ url }) => url)} />}
          <PlanSpread plan={plan} />
        </Card>
        {plan.optionalInputs.length > 0 && (
          <Card style={styles.card}>
            <Text style={Texts.title}>自定义信息</Text>
            <CustomFieldValues values={plan.optionalInputs} />
          </Card>
        )}
      </ScrollView>
    );
  },
);

/**
 * The page has no padding at its sides; the steps and the cards bring a margin of 10 themselves.
 * `paddingBottom` overrules the vertical padding at the lower end, which leaves 30 there.
 */
const styles = StyleSheet.create({
  page: { paddingVertical: 10, paddingBottom: 30 },
  steps: { gap: 8, marginHorizontal: 10, marginBottom: 10 },
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
});
