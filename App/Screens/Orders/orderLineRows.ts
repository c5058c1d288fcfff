import type { OrderCardFragment } from '@/Data/generated/graphql';
import { figure } from '@/Utilities/figure';
import { typeToLabel } from '@/Utilities/labels';

/** What cards tell of each line of an order. */
export const orderLineRows = ({
  productVariant: variant,
  ...item
}: OrderCardFragment['items'][number]): [label: string, value: string | null | undefined][] => [
  ['品名', variant.title || '-'],
  ['数量', figure(item, 'quantity')],
  ['坯布', variant.rawCloth?.name],
  [typeToLabel(variant.variantTypeLabel), variant.variantCode],
];
