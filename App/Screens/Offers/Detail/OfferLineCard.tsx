/*
 * Draws one line of an offer as a card, working for a variant as well as for a whole product,
 * which has no variant. Names, pictures and the tap target come from the variant if there is one
 * and from the product otherwise, and amounts go through offered so that whole products get their
 * own unit.
 */
import { GoodsLineCard } from '@/Components/Display/GoodsLineCard';
import type { OfferItemFragment } from '@/Data/generated/graphql';
import { productPermission } from '@/Data/settingQueries';
import { useIsPermitted } from '@/Data/sight';
import { navigate } from '@/Store/navigation';
import { figure, linePrice } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';
import { floatNumberToFixed, type Numeric } from '@/Utilities/numbers';
import { namesOf } from '@/Utilities/texts';
import { offered } from './offerLine';

type Props = {
  /**
   * The variant decides what kind of line it is; without one, the line is for a whole product.
   */
  item: OfferItemFragment;
  /** The fields that the company has added to the lines of offers. */
  attrs: readonly { id: string; name: string }[];
  onEdit: () => void;
  onDelete: () => void;
};

/** What is offered, for how much, and what there is of it to cut samples from. */
export function OfferLineCard({ item, attrs, onEdit, onDelete }: Props) {
  const showsPrice = useIsPermitted(productPermission, 'view_price');
  const { product, productVariant: variant } = item;
  const line = offered(item);
  // Gives false for viewers without the price permission and for a missing amount. The test is
  // against null, so a price of 0 is still shown.
  const price = (amount: Numeric) => showsPrice && amount != null && linePrice(line, amount);
  // Prefers the variant's page; a line with neither variant nor product does nothing when tapped.
  const open = () => {
    if (variant) navigate('ProductVariantDetail', { data: { productVariantId: variant.id } });
    else if (product) navigate('ProductDetail', { productId: product.id });
  };
  return (
    <GoodsLineCard
      name={(variant ?? product)?.name ?? ''}
      title={(variant ?? product)?.title}
      badges={[
        variant && [`${typeToLabel(variant.variantTypeLabel)} ${variant.variantCode ?? ''}`.trim(), 'grey'],
      ]}
      images={variant?.availableImages ?? product?.images ?? []}
      values={{
        单价: price(item.price),
        大货价格: price(item.bulkPrice),
        数量: figure(line, 'quantity'),
        起订量: item.lowestQuantity != null && figure(line, 'lowestQuantity'),
        税点: `${floatNumberToFixed(item.taxRate)} %`,
        样品库存: variant?.sampleCloths.totalUnifieldQuantitySummary?.format,
        仓储仓库: variant && namesOf(variant.sampleWarehouses.slice(0, 3), ', '),
        别名: (variant?.product ?? product)?.aliasName,
        备注: item.note,
        ...Object.fromEntries(
          attrs.map(({ id, name }) => [
            name,
            item.customValues.find(({ customAttr }) => customAttr.id === id)?.value || '暂无',
          ]),
        ),
      }}
      small={{ 编辑: onEdit, 作废: onDelete }}
      onPress={open}
    />
  );
}
