/*
 * Draws a preorder as a card for a list, with its kind and total quantity on top and its lines in
 * the part that unfolds. A tap opens the detail page by id. The status sets the colour of the
 * badge and also which number of days stands beside each line.
 */
import { Badges } from '@/Components/Display/Badges';
import { RecordCard } from '@/Components/Display/RecordCard';
import { RecordLine } from '@/Components/Display/RecordLine';
import type { PreorderCardFragment } from '@/Data/generated/graphql';
import { useSeesCustomers } from '@/Data/sight';
import { navigate } from '@/Store/navigation';
import { formatTime } from '@/Utilities/dates';
import { typeToLabel } from '@/Utilities/labels';
import { getFactoryPatternName } from '@/Utilities/texts';

type Props = {
  data: PreorderCardFragment;
};

/** Stock that is kept for a customer, and for how long. */
export function PreorderCard({ data: preorder }: Props) {
  // Decides the title: whoever may not see customers gets the preorder's number, and so does
  // everyone when the customer has no name.
  const seesCustomers = useSeesCustomers();
  const { id, status, items, customer, creator } = preorder;
  // While picking, a line with a holdInterval of 10 shows 10 天. Once completed, its remainderDays
  // count instead, so 3 left show 3 天, and a missing value shows 0 天.
  const isPicking = status === 'picking';
  return (
    <RecordCard
      record={preorder}
      title={(seesCustomers && customer?.name) || preorder.number}
      badges={[[typeToLabel(preorder.statusLabel), isPicking ? 'blue' : 'green']]}
      rows={[
        ['类别：', typeToLabel(preorder.variantCategoryLabel)],
        ['数量：', preorder.totalQuantities.join(', ')],
      ]}
      images={items.flatMap(({ productVariant }) => productVariant.availableImages[0] ?? [])}
      unfolds={{
        count: items.length,
        products: true,
        // A variant with a colour is told by the colour's code, and one without by its factory
        // pattern. The row for the raw cloth appears only if the variant has one.
        draw: () =>
          items.map(({ id: lineId, productVariant: variant, holdInterval, remainderDays }, index) => (
            <RecordLine
              key={lineId}
              index={index}
              title={variant.name}
              rows={[
                ['品名：', variant.title],
                variant.color
                  ? ['色号：', variant.color.code]
                  : ['花号：', getFactoryPatternName(variant.factoryPattern)],
                variant.rawCloth && ['坯布：', variant.rawCloth.name],
              ]}
              images={variant.availableImages}
              side={<Badges badges={[[`${(isPicking ? holdInterval : remainderDays) ?? 0} 天`, 'orange']]} />}
            />
          )),
      }}
      foot={`${formatTime(preorder.createdAt)} ${creator?.name ?? ''}`}
      onPress={() => navigate('PreorderDetail', { id })}
    />
  );
}
