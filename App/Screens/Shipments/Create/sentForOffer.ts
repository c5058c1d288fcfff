/*
 * Finds the lines of a new shipment whose product variant was already sent for the same offer. The
 * query brings the offered items along with the offer's shipments. sentAgain matches the new lines
 * against both by variant id, then hands takenOfNeeds the offered quantities as needs and the
 * shipped items as what is gone.
 */
import type { SentForOfferQuery } from '@/Data/generated/graphql';
import { graphql } from '@/Data/graphql';
import { query } from '@/Data/query';
import { quantityOf, variantOf } from '@/Forms/productLine/lineTotals';
import type { ProductLine } from '@/Forms/productLine/ProductLine';
import { unitOption } from '@/Forms/recordOptions';
import type { Take } from '@/Forms/takes';
import { takenOfNeeds } from '@/Screens/Orders/takenOfNeeds';

/** The goods of an offer, and what has been sent of them. */
export const fetchSentForOffer = query({
  property: 'sentForOffer',
  document: graphql(`
    query sentForOffer($id: ID!) {
      offer(id: $id) {
        id
        items { id quantity quantityUnitLabel { ...label } productVariant { id } }
        shipments {
          id status
          items { id quantity quantityUnitLabel { ...label } productVariant { id product { ...soldProduct } } }
        }
      }
    }
  `),
  start: 'onDemand',
});

/** Goods that were sent for their offer before: two people may answer the same customer. */
export function sentAgain(lines: readonly ProductLine[], { offer }: SentForOfferQuery): Take[] {
  // Every status but 'rejected' counts as sent. Without an offer the list is empty, so no line
  // below can match.
  const sent = (offer?.shipments ?? [])
    .filter(({ status }) => status !== 'rejected')
    .flatMap(({ items }) => items);
  // A line stays when its variant is both in the offer and in an earlier shipment. With 5 of A and
  // 3 of B offered and only A sent, lines for A and B leave one pair, whose need is 5.
  const again = lines.flatMap((line) => {
    const productVariant = variantOf(line);
    const isSame = (item: (typeof sent)[number]) => item.productVariant.id === productVariant?.value;
    const wanted = offer?.items.find((item) => item.productVariant?.id === productVariant?.value);
    if (!productVariant || !wanted || !sent.some(isSame)) return [];
    const { id, unit } = line;
    const { quantity, quantityUnitLabel } = wanted;
    const need = { id, productVariant, quantity, unit: quantityUnitLabel && unitOption(quantityUnitLabel) };
    return { need, line: { id, productVariant, quantity: quantityOf(line), unit } };
  });
  // Both lists have the same length and order, and a need carries the id of its line.
  return takenOfNeeds(
    '待寄样数量',
    again.map(({ line }) => line),
    again.map(({ need }) => need),
    sent,
  );
}
