/*
 * Draws the head of a staff member's page: avatar, role, a badge for employed or left, and a
 * wrapping grid of facts. The facts are first gathered as pairs of label and value, pairs that
 * don't apply are dropped, and what remains is drawn in one pass.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { Avatar } from '@/Components/Pictures/Avatar';
import type { EmployeeQuery } from '@/Data/generated/graphql';
import { roleText } from '@/Data/permits';
import { Colors, Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';

/**
 * The query may answer with null, which is taken out here, so a caller has to check before
 * rendering the head.
 */
export type Employee = NonNullable<EmployeeQuery['employee']>;

/**
 * `Partial` makes a lookup possibly undefined, which forces the fallback for values not listed
 * here.
 */
const genders: Partial<Record<string, string>> = { male: '男', female: '女' };

/** Who somebody is, and how to reach them. */
export function EmployeeHead({ employee }: { employee: Employee }) {
  const { gender, confirmedAt, leftAt } = employee;
  // A confirmation date wins: with both dates only the day of joining is shown. With neither,
  // `since` is falsy and its row goes.
  const since = confirmedAt
    ? ['入职时间：', formatDate(confirmedAt)]
    : leftAt && ['离职时间：', formatDate(leftAt)];
  // Only whole rows are filtered out, so a missing department keeps its label beside an empty
  // value. A gender that `genders` doesn't list is shown as it came. The labels are also the React
  // keys and must differ.
  const rows = [
    ['性别：', gender ? (genders[gender] ?? gender) : '未知'],
    ['代号：', employee.code],
    ['英文名：', employee.enName],
    ['所属部门：', employee.department?.name],
    since,
    ['联系方式：', employee.mobile],
    ['定金金额：', employee.unusedDepositAmount],
  ].filter((row) => !!row);
  return (
    <View style={styles.head}>
      <View style={styles.top}>
        <Avatar url={employee.avatar} size={60} />
        <View style={styles.who}>
          <Text style={styles.label}>角色：</Text>
          <Text style={styles.role}>{roleText(employee.role)}</Text>
        </View>
        <Badge backgroundColor={leftAt ? Colors.grey : Colors.primary}>{leftAt ? '离 职' : '在 职'}</Badge>
      </View>
      <View style={styles.rows}>
        {rows.map(([label, value]) => (
          <View key={label} style={styles.row}>
            <Text style={styles.label}>{label}</Text>
            <Text style={styles.value}>{value}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  head: { paddingHorizontal: 15, paddingVertical: 12, gap: 10, backgroundColor: Colors.snow },
  top: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  who: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  role: { ...Texts.largeLink, flex: 1 },
  rows: { flexDirection: 'row', flexWrap: 'wrap' },
  // What needs more than half of the width has a line of its own.
  row: { minWidth: '50%', flexDirection: 'row', paddingRight: 6, paddingVertical: 3 },
  label: { fontSize: 13, lineHeight: 20, color: Colors.label },
  value: { flexShrink: 1, fontSize: 13, lineHeight: 20, color: Colors.content },
});
