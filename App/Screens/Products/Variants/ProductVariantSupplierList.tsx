/*
 * Shows the suppliers' offers for a variant as record cards, and a press opens the supplier. The
 * rows are handed in by the caller and not queried here.
 */
import { RecordCard } from '@/Components/Display/RecordCard';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import type { ProductVariantDetailFragment } from '@/Data/generated/graphql';
import { navigate } from '@/Store/navigation';
import { formatDate } from '@/Utilities/dates';
import { figure } from '@/Utilities/figure';

type Offer = ProductVariantDetailFragment['productVariantSuppliers'][number];

/** From whom a variant can be bought, and under which names they know it. */
export const ProductVariantSupplierList = ({ data }: { data: readonly Offer[] }) => (
  <PaginatedList data={data} renderItem={drawOffer} noRefresh endSpace={130} />
);

/**
 * May stand below its first mention, because it is read only when the list renders, after the
 * module has run. As a module constant it keeps one identity.
 */
const drawOffer = (offer: Offer) => (
  <RecordCard
    record={offer}
    rows={[
      ['日期：', formatDate(offer.date)],
      ['供应商：', offer.supplier.name],
      ['供应商品号：', offer.productCode],
      ['供应商品名：', offer.productName],
      ['价格：', figure(offer, 'price')],
    ]}
    onPress={() => navigate('SupplierDetail', { supplierId: offer.supplier.id })}
  />
);
