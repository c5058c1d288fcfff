/*
 * Arranges a listed product in a `RecordCard`: number and title on top, measures and quantities in
 * the middle, creator and time at the foot. Whatever belongs to choosing is passed through to the
 * card untouched, so the list decides how a touch and a check work.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { RecordCard, RecordTitle, type Selection } from '@/Components/Display/RecordCard';
import { withUnits } from '@/Components/Display/withUnits';
import type { ProductsQuery } from '@/Data/generated/graphql';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

/**
 * Taken from the query's own result, so a field can be used here only once the query asks for it.
 */
export type ListedProduct = ProductsQuery['products']['nodes'][number];

type Props = Selection<ListedProduct> & { product: ListedProduct; onPress?: () => void };

/** A product among others: its measures, and how much of it is ordered, on its way and in stock. */
export function ProductCard({ product, onPress, ...selection }: Props) {
  const { name, title, note, creator, createdAt } = product;
  const width = figure(product, 'width');
  const gramWeight = figure(product, 'gramWeight');
  // Missing quantities count as 0 and a missing title as a dash. The foot joins only what exists,
  // so without a creator it is the time alone, with no separator before it. The note is tested as
  // a boolean, as an empty one would otherwise land in the view as a bare string.
  return (
    <RecordCard
      {...selection}
      record={product}
      title={
        <>
          <RecordTitle>{name}</RecordTitle>
          <Text style={styles.text}>{`品名 ${title || '-'}`}</Text>
        </>
      }
      images={product.images}
      foot={[creator?.name, formatTime(createdAt)].filter(Boolean).join('  ·  ')}
      onPress={onPress}
    >
      <View style={styles.badges}>
        <Text style={styles.text}>{withUnits(`门幅：${width}  |  克重：${gramWeight}`)}</Text>
        <Badges
          badges={[
            [`下单 ${product.inOrdersQuantity || 0}`, 'blue'],
            [`采购 ${product.inPurchaseQuantity || 0}`, 'orange'],
          ]}
        />
        <Badges
          badges={[
            [`出仓 ${product.inShipmentQuantity || 0}`],
            [`在库 ${product.inStockQuantity || 0}  |  ${product.inStockBatchCount} 匹`, 'green'],
          ]}
        />
        {!!note && <Badges badges={[[`备注 ${note}`]]} />}
      </View>
    </RecordCard>
  );
}

const styles = StyleSheet.create({
  text: Texts.quietParagraph,
  badges: { gap: 6 },
});
