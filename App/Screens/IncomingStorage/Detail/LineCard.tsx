/*
 * Draws the card of one reception line: pictures, name and facts of the goods on top, the caller's
 * own content underneath. It keeps no state and fetches nothing, so a change shows once the caller
 * passes new `data` or a new `picture`. Both the pictures and the naming of the goods are worked
 * out by the helpers in `goodsOf`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/Components/Display/Card';
import { ColorDot } from '@/Components/Display/ColorDot';
import { Facts } from '@/Components/Display/Facts';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import type { ReceptionItemFragment } from '@/Data/generated/graphql';
import { opens } from '@/Store/navigation';
import { Fonts, Texts } from '@/Theme/Themes';
import { goodsOf, picturesOf } from '../goodsOf';

type Props = {
  /**
   * `rawCloth` and `factoryPatternColor` may be missing; their entries among the facts are then
   * falsy values instead of pairs.
   */
  data: ReceptionItemFragment;
  /** Taken just now: shown before the server has it. */
  picture?: string;
  /** At the end of the title. */
  menu?: ReactNode;
  children: ReactNode;
};

/** The goods of a line, and below them what its reception tells of it. */
export function LineCard({ data, picture, menu, children }: Props) {
  // Read without a check, so every line needs a variant. While it is a draft, a button beside the
  // colour opens the form to change it.
  const variant = data.productVariant;
  // `kind` becomes the label of the colour row, so that label differs with the goods.
  const goods = goodsOf(variant);
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <ImageGallery images={picture ? [picture] : picturesOf(data)} photoWidth={50} />
        <View style={styles.texts}>
          <View style={styles.title}>
            <ColorDot color={data.colorTag} />
            <Text numberOfLines={1} style={styles.name}>
              {goods.name ?? '暂无'}
            </Text>
          </View>
          <Facts
            facts={[
              ['品名：', variant.title ?? '暂无'],
              [
                `${goods.kind}：`,
                <View key="color" style={styles.color}>
                  <Text numberOfLines={2} style={styles.value}>
                    {goods.color ?? '暂无'}
                  </Text>
                  {variant.draft && (
                    <TextButton
                      title="修改"
                      fontSize={Fonts.size.small}
                      onPress={opens('UpdateProductVariantForm', { data: variant })}
                    />
                  )}
                </View>,
              ],
              variant.rawCloth && ['坯布：', variant.rawCloth.name],
              data.factoryPatternColor && ['工厂花号：', data.factoryPatternColor.code],
              ['销售：', data.sellers.map(({ name }) => name).join(', ')],
            ]}
          />
        </View>
        {menu}
      </View>
      {children}
    </Card>
  );
}

/**
 * `flex: 1` gives the texts the width left between pictures and menu, and `flexShrink` lets a long
 * name shorten instead of pushing out of its row.
 */
const styles = StyleSheet.create({
  card: { marginHorizontal: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, marginBottom: 6 },
  texts: { flex: 1, gap: 6 },
  title: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  name: { ...Texts.name, flexShrink: 1 },
  color: { flex: 1, flexDirection: 'row', gap: 12 },
  value: { ...Texts.paragraph, flexShrink: 1 },
});
