/*
 * Heads the screen of a variant with its pictures, its facts and three boxes of totals.
 * `VariantHead` decides by the height of the window whether the head simply stands or can be
 * folded to one line. `WholeHead` lays out the data and opens a modal for further details. Whether
 * prices show and how much was ordered come from the caller, while stock and shipments are read
 * from the variant.
 */
import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { withUnits } from '@/Components/Display/withUnits';
import { Icon } from '@/Components/Icon';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import type { ProductVariantDetailFragment } from '@/Data/generated/graphql';
import { Colors, Fonts, Shades, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { getTextWithPrefix } from '@/Utilities/texts';
import { ProductInfoModal } from './ProductInfoModal';
import { VariantPictures } from './VariantPictures';

type Props = {
  variant: ProductVariantDetailFragment;
  showsPrice: boolean;
  /** What was ordered of it in all, by length and by weight. */
  ordered: readonly string[];
};

/** From this height on a window has room for the head and some records below it. */
const roomy = 760;

/** What a variant is, what it sells for, and how much of it there is. On a small phone it folds, to make room. */
export function VariantHead(props: Props) {
  // Both hooks have to run before the early return, since their order must be the same on every
  // render, even when turning the phone moves the height across the limit. At 760 the whole head
  // shows without a toggle, at 759 it can fold. The state lives here, so a fold outlasts such a
  // turn.
  const [folded, setFolded] = useState(false);
  if (useWindowDimensions().height >= roomy) return <WholeHead {...props} />;
  const { name, variantCode } = props.variant;
  // Folding unmounts `WholeHead`, so its own state starts anew on unfolding. Open, the toggle is a
  // strip 20 high, which `hitSlop` widens to 36 for the finger. Folded, `styles.folded` comes
  // later in the array and raises the height to 44, which makes room for the name.
  return (
    <View style={styles.foldable}>
      {!folded && <WholeHead {...props} />}
      <Touchable
        label={folded ? '展开产品信息' : '收起产品信息'}
        expanded={!folded}
        onPress={() => setFolded(!folded)}
        hitSlop={folded ? undefined : { top: 8, bottom: 8 }}
        style={[styles.fold, folded && styles.folded]}
      >
        {folded && (
          <Text numberOfLines={1} style={styles.line}>
            {name + getTextWithPrefix(variantCode)}
          </Text>
        )}
        <Icon name={folded ? 'down' : 'up'} size={16} color={Colors.label} />
      </Touchable>
    </View>
  );
}

function WholeHead({ variant, showsPrice, ordered }: Props) {
  const [showsMore, setShowsMore] = useState(false);
  // A variant can have several prices, so each is formatted by itself and the texts are joined
  // with commas. No prices give an empty text.
  const priceList = (field: 'price' | 'lowestPrice') =>
    variant.prices.map((price) => figure(price, field)).join(', ');
  // Length and weight can't be added up, so they stay two values. Goods shipped by length alone
  // show a single line in the box.
  const shipped = [variant.shippedQuantityLengthInShipments, variant.shippedQuantityWeightInShipments];
  return (
    <View style={styles.head}>
      <View style={styles.top}>
        <VariantPictures variant={variant} />
        <View style={styles.lines}>
          <View style={styles.spread}>
            <Line label="货 号：" value={variant.name} />
            <Badge>{typeToLabel(variant.variantCategoryLabel)}</Badge>
          </View>
          <Line label="品 名：" value={variant.title} />
          <Line
            label="颜 色："
            value={`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode ?? ''}`.trim()}
          />
          <Line label="坯 布：" value={variant.rawCloth?.name} />
          <Line label="支持改色 ( 坯 )：" value={variant.draft ? '是' : '否'} />
          {showsPrice && <Line label="标准售价：" value={priceList('price')} />}
          {showsPrice && <Line label="最低售价：" value={priceList('lowestPrice')} />}
          <View style={styles.spread}>
            <Line label="起订量：" value={figure(variant, 'lowestQuantity')} />
            <TextButton title="更多" fontSize={Fonts.size.small} onPress={() => setShowsMore(true)} />
          </View>
        </View>
      </View>
      <View style={styles.boxes}>
        <Total title="当前库存" values={[figure(variant, 'quantityInStock')]} />
        <Total title="共计下单" values={ordered} />
        <Total title="共计出仓" values={shipped} />
      </View>
      <ProductInfoModal variant={variant} visible={showsMore} onClose={() => setShowsMore(false)} />
    </View>
  );
}

/**
 * Label and value are nested in one Text, so that they wrap as one paragraph. The shrinking in
 * `styles.line` lets a long value give way to the badge or button beside it.
 */
const Line = ({ label, value }: { label: string; value?: string | null }) => (
  <Text style={styles.line}>
    <Text style={styles.label}>{label}</Text>
    {withUnits(value)}
  </Text>
);

/**
 * Empty, null and missing values draw nothing, but the title and the minimum height remain, so the
 * boxes keep their places in the row. The `!!` matters for an empty string: React Native doesn't
 * accept a bare string outside of a Text.
 */
const Total = ({ title, values }: { title: string; values: readonly (string | null | undefined)[] }) => (
  <View style={styles.box}>
    <Text style={styles.boxTitle}>{title}</Text>
    {values.map(
      (value, index) =>
        !!value && (
          <Text key={index} numberOfLines={2} adjustsFontSizeToFit style={styles.total}>
            {value}
          </Text>
        ),
    )}
  </View>
);

const styles = StyleSheet.create({
  foldable: { backgroundColor: Colors.snow },
  fold: { height: 20, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  folded: { height: 44 },
  head: { padding: 12, gap: 10, backgroundColor: Colors.snow },
  top: { flexDirection: 'row', gap: 12 },
  lines: { flex: 1, gap: 3 },
  spread: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  line: { ...Texts.paragraph, flexShrink: 1 },
  label: { color: Colors.label },
  boxes: { flexDirection: 'row', gap: 8 },
  box: {
    flex: 1,
    minHeight: 62,
    gap: 2,
    padding: 8,
    alignItems: 'center',
    borderRadius: 6,
    backgroundColor: Shades.page,
  },
  boxTitle: { fontSize: 12, color: Colors.description },
  total: { ...Texts.text, textAlign: 'center' },
});
