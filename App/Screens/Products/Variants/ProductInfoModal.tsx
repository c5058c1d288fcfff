/*
 * Fills an information window for one variant: title and notes come from the product, the rows
 * from product, raw cloth and the variant itself. It holds no state, and whatever opens or closes
 * the window is passed straight through. Product and raw cloth may both be missing.
 */
import { type Info, InfoWindow } from '@/Components/Display/InfoWindow';
import type { ProductVariantDetailFragment } from '@/Data/generated/graphql';
import { formatTime } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

type Variant = ProductVariantDetailFragment;
type Props = { variant: Variant; visible: boolean; onClose: () => void };

/** What is known of the product and the raw cloth behind a variant. */
export function ProductInfoModal({ variant, ...window }: Props) {
  const { product } = variant;
  return (
    <InfoWindow
      {...window}
      title={product?.name || '暂无'}
      notes={[
        `品名：${product?.title || '暂无'}`,
        `${formatTime(product?.createdAt)}   ${product?.creator?.name ?? ''}`.trim(),
      ]}
      rows={rowsOf(variant)}
    />
  );
}

/**
 * An owner that is missing or has no properties gives an empty list, so the result can be spread
 * without a check.
 */
const propertiesOf = (owner: Pick<Variant, 'properties'> | null | undefined): Info[] =>
  (owner?.properties ?? []).map(({ name, value }) => [name, value || '暂无']);

/**
 * The order here is the order on the screen. Width and weight get a row only when they have a
 * value other than 0; the other fixed rows are handed on even if their value is undefined.
 */
function rowsOf(variant: Variant): Info[] {
  const { product, rawCloth } = variant;
  return [
    ['所属分类', product?.category?.name],
    ['英文名', product?.enName],
    ['规格', product?.specification],
    ['产品标签', product?.tags.map(({ name }) => name).join('、')],
    ...(product?.width ? [['门幅', figure(product, 'width')] as const] : []),
    ...(product?.gramWeight ? [['克重', figure(product, 'gramWeight')] as const] : []),
    ['成分', product?.compositionsNote],
    ['Comp', product?.compsNote],
    ['别名', product?.aliasName],
    ...propertiesOf(product),
    ['坯布密度', rawCloth?.density],
    ['坯布纱支', rawCloth?.yarnCount],
    ['坯布规格', rawCloth?.spec],
    ['坯布默认成品规格', rawCloth?.variantSpec],
    ...propertiesOf(variant),
  ];
}
