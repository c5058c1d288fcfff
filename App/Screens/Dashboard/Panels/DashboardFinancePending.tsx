/*
 * Shows one side of the open finance figures, receivable or payable, as a heading with an eye, an
 * amount and a count. The type prop picks the setting, the half of the data and the heading
 * together, so one component serves both sides. Pressing the heading dispatches the opposite of
 * the stored setting, and the component draws again from the store.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { Touchable } from '@/Components/Touchable';
import type { DashboardFinanceQuery } from '@/Data/generated/graphql';
import showSetting from '@/Store/showSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { Shades } from '@/Theme/Themes';
import { typeToLabel } from '@/Utilities/labels';
import { DashboardNumber } from './DashboardNumber';

type Props = { data?: DashboardFinanceQuery['dashboardFinance']; type: 'ReceivableItem' | 'PayableItem' };

const blue = Shades.dashboardFigure;

/** What is still open, behind an eye that hides the amount from those who look on. */
export function DashboardFinancePending({ data, type }: Props) {
  const dispatch = useAppDispatch();
  const isReceivable = type === 'ReceivableItem';
  const flag = isReceivable ? 'showReceivableItem' : 'showPayableItem';
  // Only a missing setting falls back to true, so an amount shows until it has been hidden; a
  // stored false survives the ?? and keeps the mask.
  const shown = useAppSelector(({ showSetting: { payload } }) => payload?.[flag] ?? true);
  // The empty object lets the destructuring work before data has come: the amount is then
  // undefined, which DashboardNumber draws as zero, and the count is 0.
  const { remainderAmount, remainderCount = 0 } = (isReceivable ? data?.receivable : data?.payable) ?? {};
  const title = isReceivable ? '待收款项' : '待付款项';
  return (
    <View style={styles.area}>
      <Touchable
        role="switch"
        checked={shown}
        label={`显示${title}`}
        onPress={() => void dispatch(showSetting.showSettingSuccess({ [flag]: !shown }))}
        style={styles.title}
      >
        <Text style={styles.text}>{`${title}(${typeToLabel(data?.currencyUnitLabel)})`}</Text>
        <Icon name={shown ? 'eye' : 'eyeOff'} size={20} color={blue} />
      </Touchable>
      {shown ? (
        <DashboardNumber amount={remainderAmount} color={blue} />
      ) : (
        <Text style={styles.masked}>******</Text>
      )}
      <Text style={styles.pill}>{`共计：${remainderCount} 条`}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center' },
  title: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
  text: { fontSize: 15, color: Shades.graphite },
  masked: { fontSize: 34, lineHeight: 42, color: blue },
  pill: {
    marginTop: 8,
    paddingVertical: 8,
    paddingHorizontal: 20,
    borderRadius: 18,
    overflow: 'hidden',
    backgroundColor: Shades.faintBlue,
    fontSize: 14,
    color: Shades.lead,
  },
});
