import { QualityReportButton } from '@/Components/Display/QualityReportButton';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { OrderCardFragment } from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { orderLineRows } from './orderLineRows';

type Props = { item: OrderCardFragment['items'][number]; index: number; showCost: boolean };

/** A line of an order on its card, with the way to the quality report on the rolls made for it. */
export function OrderCardItem({ item, index, showCost }: Props) {
  const { productVariant: variant } = item;
  const cost = showCost && floatNumberToFixed(item.cost, 1);
  return (
    <RecordLine
      index={index}
      title={variant.name}
      rows={[...orderLineRows(item), cost && ['成本', figure(item, 'cost', cost)]]}
      images={variant.availableImages}
      side={<QualityReportButton itemId={item.id} itemType="OrderItem" />}
    />
  );
}
