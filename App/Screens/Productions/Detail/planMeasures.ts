import type { Fact } from '@/Components/Display/Facts';
import type { ProductionFragment } from '@/Data/generated/graphql';
import { getSettingDefaultValue, typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { quantityText } from '@/Utilities/rollQuantities';
import { getTextWithMark } from '@/Utilities/texts';

/** How exactly the goods of a plan have to turn out. */
export const measuresOf = (plan: ProductionFragment): Fact[] => [
  plan.meterWeight && ['克重要求：', `${floatNumberToFixed(plan.meterWeight)} g`],
  plan.gramWeight && ['克重：', quantityText(plan.gramWeight, getSettingDefaultValue(plan.gramWeightUnit))],
  plan.width && ['门幅：', quantityText(plan.width, getSettingDefaultValue(plan.widthUnit))],
  plan.grossHeight && ['毛高：', String(plan.grossHeight)],
  plan.moreOrLess && ['溢短装：', getTextWithMark(plan.moreOrLess, plan.moreOrLessMark, '%')],
  plan.ratedLossRate && ['坯布额定损耗率：', `${floatNumberToFixed(plan.ratedLossRate * 100)} %`],
  plan.meterWeightCheckRate && ['克重误差：', `${plan.meterWeightCheckRate} %`],
  plan.meterCheckRate && ['米数误差：', `${plan.meterCheckRate} %`],
  plan.colorTagLabel && ['颜色标签：', typeToLabel(plan.colorTagLabel)],
];
