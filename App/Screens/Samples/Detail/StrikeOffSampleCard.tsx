/*
 * Renders one sampled item as a card: the variant's name, badges and pictures on top, a list of
 * facts below. It holds no state; what it shows comes from `item`, and its text button leads to
 * the form for the variant. Quantity and price are combined here into a total, while the unit is
 * left to `sampleUnit`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { Facts } from '@/Components/Display/Facts';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { StrikeOffItemFragment } from '@/Data/generated/graphql';
import { opens } from '@/Store/navigation';
import { Texts } from '@/Theme/Themes';
import { formatDate } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { sampleUnit } from '../sampleUnit';

/**
 * `mayEdit` alone doesn't bring up the edit button: the variant must also be a draft. The caller
 * decides on the right, since no permission is asked for here.
 */
type Props = { item: StrikeOffItemFragment; mayEdit: boolean };

/** What is sampled, and what was recorded of the sample. */
export function StrikeOffSampleCard({ item, mayEdit }: Props) {
  // This `price` is what the sampling costs, not the price of the cloth, which the variant carries
  // as its own `defaultPrice`.
  const { productVariant: variant, quantity, price, aliasName } = item;
  // A missing quantity or price counts as 0. With 2 sets at 120 the product is 240, and 4 is
  // passed as the number of places.
  const total = floatNumberToFixed((quantity ?? 0) * (price ?? 0), 4);
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <View style={styles.title}>
            <Text role="heading" style={styles.name}>
              {variant?.name ?? '暂无'}
            </Text>
            {!!variant?.draft && mayEdit && (
              <TextButton title="修改" onPress={opens('UpdateProductVariantForm', { data: variant })} />
            )}
          </View>
          <Badges
            badges={[
              [`坯布 ${variant?.rawCloth?.name ?? '暂无'}`, 'grey'],
              [`${typeToLabel(variant?.variantTypeLabel)} ${variant?.variantCode ?? '暂无'}`, 'blue'],
            ]}
          />
        </View>
        {item.availableImages.length > 0 && (
          <ImageGallery images={item.availableImages.map(({ url }) => url)} photoWidth={60} />
        )}
      </View>
      <Facts
        facts={[
          [
            '数量：',
            `${quantity ?? 0} ${sampleUnit(item, item.strikeOffType)}${aliasName ? `，款号 ${aliasName}` : ''}`,
          ],
          item.dueAt && ['生产打样时间：', formatDate(item.dueAt)],
          item.factoryPatternCode && ['工厂花号：', item.factoryPatternCode],
          item.code && ['打样编号：', item.code],
          price && ['加工费：', `${price} 元/套`],
          total && ['合计：', `${total} 元`],
          item.note && ['备注：', item.note],
          item.colorTagLabel && ['颜色标签：', item.colorTagLabel.zh_CN],
        ]}
      />
    </Card>
  );
}

/**
 * `flex: 1` gives the texts the width that the gallery leaves, or the whole row when there are no
 * pictures.
 */
const styles = StyleSheet.create({
  card: { margin: 10, gap: 12 },
  top: { flexDirection: 'row', gap: 10 },
  texts: { flex: 1, gap: 6 },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  name: Texts.name,
});
