import { StyleSheet, Text, View } from 'react-native';
import { ColorDot } from '@/Components/Display/ColorDot';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import type { ProductionCardFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { ColorSet, Colors, Fonts, Metrics, Shades } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { isOwnMake, type ProductionStatus } from '@/Utilities/productionSteps';
import { getTextWithPrefix, namesOf } from '@/Utilities/texts';
import { openPlan } from './openPlan';

type Props = Selection<ProductionCardFragment> & {
  data: ProductionCardFragment;
  /** Whether the company makes it itself. */
  self?: boolean;
  /** On the page of an order that is followed without its customer. */
  hideCustomer?: boolean;
  /** The status of all plans around it, which then goes without saying. */
  listed?: ProductionStatus;
  /** In the newer list, which tells less of the goods. */
  newer?: boolean;
};

/** How far the goods have come along the way that their variant sets. */
function progress({ outputOrderItem, currentProductionPreset }: ProductionCardFragment) {
  const presets = outputOrderItem?.productVariant.productionPresets ?? [];
  return `${presets.findIndex(({ id }) => id === currentProductionPreset?.id) + 1} / ${presets.length}`;
}

/** Who does the step that is under way; before and after that nobody has to. */
const assignment = ({ currentProcedure }: ProductionCardFragment, newer?: boolean) =>
  currentProcedure?.assignees.length
    ? (['已分配', 'green'] as const)
    : ([newer ? '未分配' : '待分配', 'orange'] as const);

type Fact = readonly [label: string, value: string | null | undefined];

/** Whose the goods are and who makes them: half of the card's width each, in up to four lines. */
const Facts = ({ facts }: { facts: readonly (Fact | false)[] }) => (
  <View style={styles.facts}>
    {facts.map(
      (fact) =>
        fact && (
          <Text key={fact[0]} numberOfLines={4} style={styles.fact}>
            <Text style={styles.name}>{fact[0]} </Text>
            {fact[1]}
          </Text>
        ),
    )}
  </View>
);

/** A production plan: what is made, how much of it, where and for whom. */
export function ProductionCard(props: Props) {
  const { data, self, hideCustomer, listed, newer, ...selection } = props;
  const seesCustomers = useSeesCustomers() && !hideCustomer;
  const { productVariant: variant, order, factoryPatternColor, currentProcedure: procedure } = data;
  const rolls = data.batchCount ? `${data.batchCount} 匹 ` : '';
  const isAssigned = listed === 'working' || listed === 'pending';
  return (
    <RecordCard
      {...selection}
      record={data}
      title={
        <View style={styles.title}>
          <ColorDot color={data.colorTag} />
          <Text numberOfLines={1} style={styles.number}>
            {data.sn}
          </Text>
        </View>
      }
      badges={[
        data.overdue && ['已延期', 'red'],
        (data.urgent || (newer && order?.urgent)) && ['紧急', 'red'],
        !listed && [typeToLabel(data.statusLabel), 'blue'],
        isAssigned && [...assignment(data, newer)],
        // Among those made outside: they are scheduled apart.
        listed && !self && isOwnMake(data) && ['内部生产'],
      ]}
      labelWidth="narrow"
      rows={[
        [
          ['货号', variant?.name],
          ['颜色', variant?.variantCode],
        ],
        !newer && [
          variant?.title && ['品名', variant.title],
          factoryPatternColor && ['工厂花号', factoryPatternColor.code],
        ],
        ['坯布', variant?.rawCloth?.name],
        ['生产详情', `${rolls}${figure(data, 'quantity')}`],
        !newer && data.note && ['备注', data.note],
      ]}
      images={variant?.availableImages}
      foot={[
        order && `订单号 ${order.orderNumber}`,
        data.creator?.name,
        data.dueAt && `${formatDate(data.dueAt)} 交付`,
      ]
        .filter(Boolean)
        .join('  ')}
      onPress={() => openPlan({ id: data.id, self })}
    >
      <View style={styles.box}>
        <Facts
          facts={[
            seesCustomers && ['客户', data.customerName],
            ['工厂', data.factoryName || '暂无'],
            ['生产类型', data.productionType?.name || '暂无'],
          ]}
        />
        <View style={styles.line} />
        <Facts
          facts={[
            ['负责人', namesOf(data.producers) || '暂无'],
            !newer && [
              '当前工序',
              procedure && procedure.procedureType.name + getTextWithPrefix(procedure.factory?.name),
            ],
            !newer && !!data.outputOrderItem && ['实时进度', progress(data)],
          ]}
        />
      </View>
    </RecordCard>
  );
}

const styles = StyleSheet.create({
  box: { flexDirection: 'row', gap: 10, padding: 10, borderRadius: 4, backgroundColor: Colors.background },
  line: { width: Metrics.hairlineWidth, backgroundColor: Colors.darkBorder },
  facts: { flex: 1, gap: 4 },
  fact: { fontSize: Fonts.size.small, lineHeight: 19, color: ColorSet.title },
  name: { color: Shades.smoke },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { flexShrink: 1, fontSize: 18, fontWeight: 'bold', color: ColorSet.title },
});
