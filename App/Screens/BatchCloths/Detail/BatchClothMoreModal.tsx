/*
 * Shows the less needed facts of a roll in a bottom sheet that its parent opens through the `ref`.
 * The facts are gathered as label and value, the empty ones are dropped, and the rest go to the
 * rows in the order they were written.
 */
import type { Ref } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { InfoRows } from '@/Components/Display/InfoRow';
import { BottomSheetModal, type Sheet } from '@/Components/Sheets/BottomSheetModal';
import type { FullBatchClothFragment } from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Props = { ref?: Ref<Sheet>; cloth: FullBatchClothFragment };

/** What else is known of a roll. */
export function BatchClothMoreModal({ ref, cloth }: Props) {
  const { unifieldActualValue, unifieldDeductValue, order } = cloth;
  // The keys are the labels the user reads. A measured value of 0 still reaches `figure`, as only
  // its type is tested, while a deduction of 0 leaves no row. The allocation state gives false for
  // a roll that is `pickable`, so it is told only when it differs from that.
  const facts: Record<string, string | number | null | undefined | false> = {
    入仓状态: typeToLabel(cloth.stockStatusLabel),
    配货状态: cloth.allocStatus !== 'pickable' && cloth.status,
    // Another one may hold it by now.
    生产订单: order?.orderNumber,
    缸号: cloth.dyeVat?.vatNum,
    卷号: cloth.dyeVat?.vatCount?.toString(),
    测量值: typeof unifieldActualValue === 'number' && figure(cloth, 'unifieldActualValue'),
    扣损值: !!unifieldDeductValue && figure(cloth, 'unifieldDeductValue'),
    布匹等级: cloth.qcLevel?.name,
    颜色标签: typeToLabel(cloth.colorTagLabel),
    业绩员工: cloth.employees.map(({ name }) => name).join('、'),
    质检机台: cloth.machineCode,
    备注: cloth.note,
  };
  const known = Object.entries(facts).filter(([, value]) => !!value);
  return (
    <BottomSheetModal ref={ref} title="更多信息" autoHeight leftButton="" rightButton="关闭">
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        <InfoRows rows={known} />
      </ScrollView>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0 },
  rows: { paddingHorizontal: 20, paddingBottom: 20 },
});
