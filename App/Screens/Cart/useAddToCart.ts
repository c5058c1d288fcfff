import { type Sold, useCartEntries } from '@/Forms/productLine/cartEntries';
import { isRepeated } from '@/Platform/TapGuard';
import store from '@/Store/store';
import { Toast } from '@/Utilities/Toast';
import { type CartKind, carts } from './carts';

/** Puts variants into one of the carts. What lies there already keeps all that was typed for it. */
export function useAddToCart() {
  const entriesOf = useCartEntries();
  return (kind: CartKind, variants: readonly Sold[], fromSample?: boolean) => {
    const { items, add } = carts[kind];
    const held = store.getState().shoppingCart[items];
    const further = variants.filter(({ id }) => !held[id]);
    if (!further.length) {
      // The first tap of a double one has just added it.
      if (!isRepeated()) Toast.fail(kind === 'offer' ? '产品已在询样单中' : '产品已在购物车中');
      return;
    }
    store.dispatch(add(entriesOf(further, { fromSample, isBought: kind === 'purchase' })));
    Toast.success('产品添加成功');
  };
}
