import { navigate } from '@/Store/navigation';
import shoppingCart, { type Cart, type Origin } from '@/Store/shoppingCart';
import store from '@/Store/store';
import { dialog } from '@/Utilities/dialog';
import { takenFrom } from './carts';

/**
 * Opens the cart with nothing but the goods of an offer or a sample. Those that the user has collected himself go only if he
 * says so: what was taken from another document is there again with one touch.
 */
export async function orderAtOnce(origin: Origin, cart: Cart) {
  const held: Cart = store.getState().shoppingCart.items;
  const lost = Object.values(held).filter(({ id, origin }) => !origin && !cart[id]).length;
  const message = `选样车里的 ${lost} 款待下单产品将被替换。`;
  if (lost && !(await dialog.confirm({ message, confirm: '替换' }))) return;
  store.dispatch(shoppingCart.removeAllItems());
  store.dispatch(shoppingCart.addItems(takenFrom(origin, cart)));
  navigate('ShoppingCart', { defaultSelectedTab: 2 });
}
