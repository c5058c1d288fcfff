import type { ProductVariantFragment } from '@/Data/generated/graphql';
import type { Label } from '@/Utilities/labels';

type Named = Label & { name: string };

/** A line of an order or of an offer. */
export type ItemToPlan = {
  id: string;
  productVariant: ProductVariantFragment;
  quantity?: number | null;
  /** How much of a line is planned already. */
  productionQuantity?: number | null;
  quantityUnitLabel?: Named | null;
  batchCount?: number | null;
  meterWeight?: number | null;
  width?: number | null;
  widthUnitLabel?: Named | null;
  gramWeight?: number | null;
  gramWeightUnitLabel?: Named | null;
};
