/*
 * Lays out the data of a product in a head with names, tags and pictures, a section of properties
 * and a second section that unfolds. Apart from the tags, the data is brought into pairs of name
 * and value, which `Section` and `Line` draw alike. `pricesOf` adds its pairs to the properties
 * according to the permits. The only state is whether the second section is open.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges } from '@/Components/Display/Badges';
import { Icon } from '@/Components/Icon';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import type { ProductQuery } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { Colors, Fonts, Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

type Props = {
  product: NonNullable<ProductQuery['product']>;
  /** What the label is printed for: the product that the screen was opened with. */
  productId?: string;
  showCost: boolean;
  showPrice: boolean;
};

/**
 * Values may be missing, so the sections can list fields straight from the query; `Line` deals
 * with the gap.
 */
type Lines = readonly (readonly [name: string, value: string | null | undefined])[];

/**
 * Without a default price there are no lines. With both permits there are three, the cost standing
 * between the standard and the lowest price; with the permit for costs alone, just the cost.
 */
function pricesOf({ product: { defaultPrice }, showCost, showPrice }: Props): Lines {
  if (!showCost || !defaultPrice) return [];
  // `as const` keeps this a pair. Otherwise it would be inferred as an array of any length, which
  // doesn't fit `Lines`.
  const cost = ['成本价', figure(defaultPrice, 'cost')] as const;
  if (!showPrice) return [cost];
  return [
    ['标准售价', figure(defaultPrice, 'price')],
    cost,
    ['最低售价', figure(defaultPrice, 'lowestPrice')],
  ];
}

/**
 * A missing or empty value becomes a space, so the name still has a text beside it and the line
 * stays in place.
 */
const Line = ({ name, value }: { name: string; value?: string | null }) => (
  <View style={styles.line}>
    <Text style={styles.label}>{name}</Text>
    <Text style={styles.value}>{value || ' '}</Text>
  </View>
);

/**
 * The index is part of the key because names may repeat: a product's own properties are free to
 * share a name with each other.
 */
const Section = ({ title, lines }: { title: string; lines: Lines }) => (
  <View style={styles.section}>
    <Text style={styles.sectionTitle}>{title}</Text>
    {lines.map(([name, value], index) => (
      <Line key={`${index} ${name}`} name={name} value={value} />
    ))}
  </View>
);

/** What a product is called, made of and sold for; what is seldom asked for unfolds. */
export function ProductInformation(props: Props) {
  const { product, productId = '' } = props;
  // Closed at first. The second section isn't mounted until it is opened, and it is dropped again
  // when closed.
  const [open, setOpen] = useState(false);
  // Drawn in this order under the product's number. A missing name keeps its line with a blank
  // value.
  const names = { 品名: product.title, 别名: product.aliasName, 英文名: product.enName };

  // Properties are added to the unfolding section only with both a name and a value: `flatMap`
  // turns a complete one into one pair and an incomplete one into nothing. The fixed lines above
  // them are always listed, even when blank.
  return (
    <>
      <View style={styles.head}>
        <View style={styles.names}>
          <Text selectable style={styles.number}>
            {product.name}
          </Text>
          {Object.entries(names).map(([name, value]) => (
            <Line key={name} name={name} value={value} />
          ))}
          <View style={styles.line}>
            <Text style={styles.label}>标签</Text>
            <View style={styles.tags}>
              <Badges badges={product.tags.map(({ name }) => [name, 'blue'])} />
            </View>
          </View>
        </View>
        <View style={styles.side}>
          <ImageGallery images={product.images.map(({ url }) => url)} photoWidth={62} />
          <TextButton
            title="打印不干胶"
            fontSize={Fonts.size.small}
            onPress={() => navigate('ProductPrintSettingSubmit', { attachedModel: 'Product', productId })}
          />
        </View>
      </View>
      <Section
        title="产品属性"
        lines={[
          ['产品所属', product.category?.name],
          ['门幅', figure(product, 'width')],
          ['克重', figure(product, 'gramWeight')],
          ['库存预警', figure(product, 'stockAlertThreshold')],
          ['产品成分', product.compositionsNote],
          ['产品 comp', product.compsNote],
          ['规格', product.specification],
          ...pricesOf(props),
        ]}
      />
      {open && (
        <Section
          title="更多信息"
          lines={[
            ['创建人', product.creator?.name],
            ['创建时间', formatTime(product.createdAt)],
            ['密度', product.density],
            ['备注', product.note],
            ...product.properties.flatMap(({ name, value }) =>
              name && value ? [[name, value] as const] : [],
            ),
          ]}
        />
      )}
      <Touchable expanded={open} onPress={() => setOpen(!open)} style={styles.toggle}>
        <Text style={styles.toggleText}>{open ? '收起更多信息' : '展开更多信息'}</Text>
        <Icon name={open ? 'up' : 'down'} size={14} color={Colors.primary} />
      </Touchable>
    </>
  );
}

/**
 * Labels share a width of 74, so the values of all sections begin at the same place. The tags have
 * a minimum height of 20, the line height of a label, so the row keeps its height without tags.
 */
const styles = StyleSheet.create({
  head: { flexDirection: 'row', gap: 10, padding: 15, backgroundColor: Colors.snow },
  names: { flex: 1, gap: 6 },
  number: { marginBottom: 4, fontSize: 22, fontWeight: 'bold', color: Colors.content },
  line: { flexDirection: 'row' },
  label: { ...Texts.label, width: 74, lineHeight: 20 },
  value: { ...Texts.paragraph, flex: 1 },
  tags: { flex: 1, minHeight: 20 },
  side: { alignItems: 'center', gap: 18 },
  section: {
    gap: 6,
    marginTop: 10,
    paddingHorizontal: 15,
    paddingVertical: 12,
    backgroundColor: Colors.snow,
  },
  sectionTitle: { ...Texts.name, marginBottom: 2 },
  toggle: {
    height: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    backgroundColor: Colors.snow,
  },
  toggleText: Texts.link,
});
