/*
 * Lists rolls that were recommended for picking, for reading only: the cards have no press
 * handler. The rolls come complete in the route's params, and each becomes a card with code,
 * quality state, date of entry, quantity and place. Nothing is fetched here, so the list is told
 * not to offer a refresh.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { Card } from '@/Components/Display/Card';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { NavBar } from '@/Components/NavBar';
import type { BaseBatchClothFragment } from '@/Data/generated/graphql';
import type { Screen } from '@/Store/nav';
import { paramsOf } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

/**
 * The value is a `Text` nested in the label's `Text`, so both flow and wrap as one run. It
 * inherits size and line height from the label and overrides only the colour, for which `color`
 * beats the default when given.
 */
function Fact({ label, value, color }: { label: string; value?: string | null; color?: string }) {
  return (
    <Text style={styles.label}>
      {label}
      <Text style={[styles.value, color ? { color } : undefined]}>{value}</Text>
    </Text>
  );
}

/**
 * `||` is used for the badge, so an empty label falls back to 正常 just as a missing one does. The
 * quantity is the one value set in the primary colour.
 */
function RecommendedClothCard({ cloth }: { cloth: BaseBatchClothFragment }) {
  return (
    <Card style={styles.card} bodyStyle={styles.lines}>
      <View style={styles.line}>
        <Fact label="编号：" value={cloth.code} />
        <Badge>{typeToLabel(cloth.qcStatusLabel) || '正常'}</Badge>
      </View>
      <View style={styles.line}>
        <Fact label="入仓时间：" value={formatDate(cloth.createdAt)} />
        <Fact label="数量：" value={figure(cloth, 'unifieldLabelValue')} color={Colors.primary} />
      </View>
      <Fact label="位置：" value={cloth.stockFullName} />
    </Card>
  );
}

/** The rolls that the server would pick for a line of a transfer. */
export function RecommendBatchCloth({ route }: Screen) {
  // If the route carries no data, the list is empty instead of the page failing.
  const cloths: readonly BaseBatchClothFragment[] =
    paramsOf<'RecommendBatchCloth'>(route).data?.batchCloths ?? [];
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="推荐配货细码" />
      <PaginatedList data={cloths} noRefresh renderItem={(cloth) => <RecommendedClothCard cloth={cloth} />} />
    </View>
  );
}

/**
 * Labels may shrink, so that two facts side by side wrap within the card instead of pushing each
 * other out.
 */
const styles = StyleSheet.create({
  card: { marginTop: 10, marginBottom: 0, marginHorizontal: 10, paddingHorizontal: 15 },
  lines: { gap: 10 },
  line: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center', gap: 10 },
  label: { flexShrink: 1, fontSize: Fonts.size.regular, lineHeight: 20, color: Colors.label },
  value: { color: Colors.content },
});
