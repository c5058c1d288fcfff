/*
 * Draws one roll as a card of labelled rows; pressing the card opens the roll's own page, which is
 * found by its code.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { RecordCard } from '@/Components/Display/RecordCard';
import type { BaseBatchClothFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

type Props = { item: BaseBatchClothFragment };

/** A finished roll of an order. */
export function OrderBatchClothCard({ item }: Props) {
  // The badge takes its words and its colour from different fields: the words from
  // `qcStatusLabel`, with 正常 where that yields none, the colour from `qcStatus`. The `!!` turns a
  // count of 0 or null into `false`, so 剪样 shows only for a roll with a count.
  const { code, qcStatus, dividedToCount } = item;
  return (
    <RecordCard
      record={item}
      rows={[
        [
          '编号',
          <View key="code" style={styles.code}>
            <Text style={styles.text}>{code}</Text>
            <Badges
              badges={[
                [typeToLabel(item.qcStatusLabel) || '正常', qcStatus === 'normal' ? 'blue' : 'orange'],
                !!dividedToCount && ['剪样', 'green'],
              ]}
            />
          </View>,
        ],
        ['入仓时间', formatDate(item.createdAt)],
        ['数量', figure(item, 'unifieldLabelValue')],
        ['位置', item.stockFullName],
      ]}
      onPress={() => navigate('BatchClothDetail', { code })}
    />
  );
}

/**
 * Wrapping lets the badges drop below a long code.
 */
const styles = StyleSheet.create({
  code: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', gap: 6 },
  text: { ...Texts.body, lineHeight: 21 },
});
