import { StyleSheet, Text, View } from 'react-native';
import { ColorDot } from '@/Components/Display/ColorDot';
import { RecordCard, type Selection } from '@/Components/Display/RecordCard';
import type { ProductionCardFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { getTextWithPrefix, namesOf } from '@/Utilities/texts';

type Props = Selection<ProductionCardFragment> & {
  data: ProductionCardFragment;
  /** Loads the list anew when the plan has changed on the screen that the card opens. */
  onRefetch?: () => unknown;
  /** Whether the company makes it itself. */
  self?: boolean;
  hideCustomer?: boolean;
};

/** How far the goods have come along the way that their variant sets. */
function progress({ outputOrderItem, currentProductionPreset }: ProductionCardFragment) {
  const presets = outputOrderItem?.productVariant.productionPresets ?? [];
  return `${presets.findIndex(({ id }) => id === currentProductionPreset?.id) + 1} / ${presets.length}`;
}

/** A production plan: what is made, how much of it, where and for whom. */
export function ProductionCard({ data, onRefetch, self, hideCustomer, ...selection }: Props) {
  const { productVariant: variant, order, factoryPatternColor, currentProcedure: procedure } = data;
  const rolls = data.batchCount ? `${data.batchCount} 匹 ` : '';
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
        [typeToLabel(data.statusLabel), 'blue'],
        data.overdue && ['已延期', 'red'],
        data.urgent && ['紧急', 'red'],
      ]}
      rows={[
        order && ['订单号', order.orderNumber],
        [
          ['货号', variant?.name],
          ['颜色', variant?.variantCode],
        ],
        [
          variant?.title && ['品名', variant.title],
          factoryPatternColor && ['工厂花号', factoryPatternColor.code],
        ],
        ['坯布', variant?.rawCloth?.name],
        ['工厂', data.factoryName || '暂无'],
        data.note && ['备注', data.note],
        ['生产详情', `${rolls}${floatNumberToFixed(data.quantity)} ${typeToLabel(data.quantityUnitLabel)}`],
        data.outputOrderItem && ['实时进度：', `${variant?.name} - ${progress(data)}`],
        !hideCustomer && ['客户', data.customerName],
        [
          ['生产类型', data.productionType?.name || '暂无'],
          ['负责人', namesOf(data.producers) || '暂无'],
        ],
        ['当前工序', procedure && procedure.procedureType.name + getTextWithPrefix(procedure.factory?.name)],
      ]}
      images={variant?.availableImages}
      foot={`${data.creator?.name ?? ''}  ${formatDate(data.dueAt)} 交付`.trim()}
      onPress={() => navigate('ProductionDetail', { data: { id: data.id, self, onRefetch } })}
    />
  );
}

const styles = StyleSheet.create({
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: { flexShrink: 1, fontSize: 18, fontWeight: 'bold', color: '#12161F' },
});
