/*
 * Shows the inspection report as one picture in a DocumentFrame, beside switches for what it may
 * contain. The item type in the route picks the list of switches. Their state is read from the
 * printSetting slice of the store, and flipping one dispatches the new value there, so screen and
 * store hold no separate copies.
 */
import { withData } from '@/Data/withData';
import { DocumentFrame } from '@/Forms/records/DocumentFrame';
import { paramsOf } from '@/Store/navigation';
import printSetting, { type Shown } from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { safeAddress } from '@/Utilities/safeAddress';
import { fetchQcReport } from '../queries';

/** What the report may show: the key under which this phone keeps the choice, its words, and whether it is on at first. */
type Choice = readonly [key: Shown, label: string, on?: boolean];

/**
 * A choice without a third member starts off, as these two do.
 */
const forAll: Choice[] = [
  ['needShowDyeVatMode', '缸号分组'],
  ['needAvgFpsPoints', '显示平均美标得分'],
];
/**
 * Stands apart from forAll because the list for OrderItem puts another entry between them.
 */
const picture: Choice = ['needPicture', '显示图片'];
const columns: Choice[] = [
  ['orderItem_vatNum', '显示缸号', true],
  ['orderItem_code', '显示布匹编号', true],
  ['orderItem_vatCount', '显示卷号', true],
  ['orderItem_qcLevel', '显示布匹等级', true],
  ['orderItem_fpsPoints', '显示美标得分', true],
  ['orderItem_unifieldLabelValue', '显示标注值', true],
  ['orderItem_unifieldActualValue', '显示测量值', true],
  ['orderItem_secondaryLabelValue', '显示副单位标注值', true],
  ['orderItem_width', '显示门幅', true],
  ['orderItem_gramWeight', '显示克重', true],
  ['orderItem_unifieldDeductValue', '显示扣损值', true],
  ['orderItem_defectsCount', '显示瑕疵', true],
  ['orderItem_defects', '显示瑕疵详情', true],
  ['orderItem_defectsTotal', '显示总扣分', true],
  ['orderItem_creator', '显示质检员', true],
  ['orderItem_completer', '显示业绩员工', true],
  ['orderItem_createdAt', '显示质检时间', true],
  ['orderItem_note', '显示备注'],
];

/**
 * The order here is the order of the switches on the screen. Any item type but OrderItem gets the
 * list under other.
 */
const choices: Record<'OrderItem' | 'other', Choice[]> = {
  OrderItem: [
    ['orderItem_orderByVatCount', '卷号排序', true],
    ...forAll,
    ['needWarehouseAttentions', '显示仓库注意事项'],
    picture,
    ['needCustomValues', '显示自定义属性'],
    ...columns,
  ],
  other: [...forAll, picture, ...columns],
};

/** What inspection has found on the rolls of one line. The server draws it anew for each choice. */
export const QualityReport = withData([fetchQcReport], function QualityReport({ qcReport: query, route }) {
  const { itemType } = paramsOf<'OrderItemBatchClothDocument'>(route);
  // A stored choice wins over the default, even a stored false: orderItem_width kept as false
  // stays off, and only a missing value falls back to its true. With || in place of ?? nobody
  // could turn such a column off.
  const kept = useAppSelector((state) => state.printSetting.payload);
  const dispatch = useAppDispatch();
  // The last one shows what was chosen before.
  const address = query.loading ? undefined : query.qcReport;
  return (
    <DocumentFrame
      title="质检报告"
      query={query}
      content={address ? { picture: safeAddress(address) } : undefined}
      name="QcReport-"
      switches={choices[itemType === 'OrderItem' ? itemType : 'other'].map(([key, label, on = false]) => ({
        label,
        checked: kept[key] ?? on,
        // The payload carries the one flipped key alone, not the whole set of choices.
        onChange: (now) => void dispatch(printSetting.printSettingSuccess({ [key]: now })),
      }))}
    />
  );
});
