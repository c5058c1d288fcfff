/*
 * Draws one variant with its figures on the left and its pictures on the right, in one of two
 * modes that `checked` decides. While it is undefined, a touch opens the variant and the side
 * offers to add a picture. Once it is a boolean, both the texts and the check mark call `onCheck`.
 * The row keeps no state, so its owner has to pass the new `checked` back.
 */
import { StyleSheet, Text, View } from 'react-native';
import { CheckMark } from '@/Components/CheckMark';
import { Badges } from '@/Components/Display/Badges';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import type { ProductVariantRowFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Colors, Metrics, Texts } from '@/Theme/Themes';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed } from '@/Utilities/numbers';

export type ProductVariantRow = ProductVariantRowFragment;

type Props = {
  variant: ProductVariantRow;
  /**
   * Place in the list; it only decides whether a line is drawn above the row.
   */
  index: number;
  showCost: boolean;
  showPrice: boolean;
  /** Set while variants are being chosen: then a touch chooses this one. */
  checked?: boolean;
  /**
   * Gets the whole variant rather than its id, as the owner collects rows for the cart.
   */
  onCheck: (variant: ProductVariantRow) => void;
  onAddPicture: (id: string) => void;
};

/** One colour or pattern of the product: its stock, what is ordered and shipped, and its prices by permit. */
export function VariantRow(props: Props) {
  const { variant, index, showCost, showPrice, checked, onCheck, onAddPicture } = props;
  const { id, variantCode, rawCloth, defaultPrice, availableImages } = variant;
  // Compared with undefined because false has a meaning too: the row can be chosen but isn't yet.
  // A plain test of `checked` would make such a row open its variant.
  const isChoice = checked !== undefined;

  // A variant without a default price shows 0 in each of the price badges.
  const price = (name: 'cost' | 'price' | 'lowestPrice') => (defaultPrice ? figure(defaultPrice, name) : '0');

  // Used only while nothing is being chosen, so that a selection isn't interrupted by another
  // screen.
  const open = () => navigate('ProductVariantDetail', { data: { productVariantId: id } });
  // A missing or empty code is shown as 暂无, but the spoken labels of the buttons simply end
  // without it. Cost and prices depend on their own permits, so either can appear alone. The check
  // mark of 24 gets 12 more on each side, which makes an area of 48 by 48 to touch.
  return (
    <View style={[styles.row, index > 0 && styles.parted]}>
      <Touchable
        role={isChoice ? 'checkbox' : 'button'}
        checked={checked}
        onPress={isChoice ? () => onCheck(variant) : open}
        style={styles.texts}
      >
        <Line name={typeToLabel(variant.variantTypeLabel)} value={variantCode || '暂无'} strong />
        <Line name="坯布" value={rawCloth?.name} />
        <Badges
          badges={[
            [
              `库存 ${figure(variant, 'quantityInStock')}  |  ${floatNumberToFixed(variant.countInStock)} 匹`,
              'green',
            ],
          ]}
        />
        <Badges
          badges={[
            [`下单 ${figure(variant, 'quantityInOrders')}`, 'blue'],
            [`出仓 ${figure(variant, 'shippedQuantityInShipments')}`],
          ]}
        />
        {showCost && <Badges badges={[[`成本 ${price('cost')}`, 'orange']]} />}
        {showPrice && (
          <Badges
            badges={[
              [`标准售价 ${price('price')}`, 'orange'],
              [`最低售价 ${price('lowestPrice')}`, 'orange'],
            ]}
          />
        )}
      </Touchable>
      <View style={styles.side}>
        <ImageGallery images={availableImages.map(({ url }) => url)} photoWidth={40} />
        {isChoice ? (
          <Touchable
            label={`选择${variantCode ?? ''}`}
            role="checkbox"
            checked={checked}
            onPress={() => onCheck(variant)}
            hitSlop={12}
          >
            <CheckMark checked={checked} size={24} />
          </Touchable>
        ) : (
          <TextButton
            title="上传图片"
            label={`上传图片：${variantCode ?? ''}`}
            fontSize={12}
            onPress={sends('updateProductVariant', () => onAddPicture(id))}
          />
        )}
      </View>
    </View>
  );
}

/**
 * The weight is added last in the style array, so it wins over that of `value`; without `strong`
 * the array holds undefined there, which is ignored.
 */
const Line = ({ name, value, strong }: { name: string; value?: string | null; strong?: boolean }) => (
  <View style={styles.line}>
    <Text style={styles.name}>{name}</Text>
    <Text style={[styles.value, strong && styles.strong]}>{value}</Text>
  </View>
);

/**
 * The first row has no line above it, so lines appear just between rows. The side has a fixed
 * width of 76, wide enough for the picture of 40, and the texts take the rest.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingLeft: 15, backgroundColor: Colors.snow },
  parted: { borderTopWidth: Metrics.hairlineWidth, borderTopColor: Colors.darkBorder },
  texts: { flex: 1, gap: 6, paddingVertical: 12, paddingRight: 8 },
  line: { flexDirection: 'row' },
  name: { ...Texts.label, width: 46, lineHeight: 20 },
  value: { ...Texts.paragraph, flex: 1 },
  strong: { fontWeight: 'bold' },
  side: {
    width: 76,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 16,
    marginVertical: 12,
    borderLeftWidth: Metrics.hairlineWidth,
    borderLeftColor: Colors.darkBorder,
  },
});
