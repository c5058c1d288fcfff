import { storage } from '@/Platform/storage';
import type { FilterEntry } from './filterEntries';

// Once a product is chosen in one bar, the other one offers the colours or patterns of that product.

type Kind = 'color' | 'factoryPattern';

/** Under these titles, what a product comes in is on offer. */
const titlesOfProduct: Record<Kind, string> = { color: '色号', factoryPattern: '花色' };

/** What is offered under one of these titles depends on what is chosen under another. */
const linkedTitles = ['货号或品名', ...Object.values(titlesOfProduct)];

export const isProductTitle = (title: string) => ['货号或品名', '货号/品名', '货号-品名'].includes(title);

type Chosen = {
  productId: string | null;
  /** The entries on which the bars stand. */
  titles: readonly [first: string, second: string];
};

export const isLinked = ({ titles: [first, second], productId }: Chosen) =>
  !!productId && first !== second && linkedTitles.includes(first) && linkedTitles.includes(second);

/** Further pages of colours are those of this product, also in other pickers of the screen. */
export const rememberProduct = (id: string) => void storage.set('productIdAboutColor', id);

/** What the entries offer of products. Their queries are narrowed here, unless the screen does that itself. */
export function offersOfProduct(
  entries: readonly FilterEntry[],
  refetch?: (kind: Kind, productId: string) => void,
) {
  const queriesOf = (kind: Kind) =>
    entries.flatMap((entry) =>
      entry.dropDownTitle === titlesOfProduct[kind] && 'pagination' in entry && entry.pagination?.offerNext
        ? entry.pagination
        : [],
    );
  const all = [...queriesOf('color'), ...queriesOf('factoryPattern')];
  return {
    exist: !!refetch || all.length > 0,
    /** Narrows what the entries offer to the chosen product. */
    narrow(now: Chosen) {
      if (!isLinked(now)) return;
      const kind = now.titles.includes(titlesOfProduct.color) ? 'color' : 'factoryPattern';
      const productId = now.productId!;
      if (refetch) refetch(kind, productId);
      else for (const query of queriesOf(kind)) query.offerNext!({ productId });
      rememberProduct(productId);
    },
    lift() {
      rememberProduct('');
      for (const query of all) if (query.variables?.productId) query.offerNext!({ productId: null });
    },
  };
}
