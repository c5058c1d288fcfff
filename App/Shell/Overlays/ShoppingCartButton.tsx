/*
 * Draws a floating button over the screens while two conditions hold: the current route or its
 * parent is one where products are chosen, and at least one of four carts has an entry. Both come
 * from the store, so the button appears and goes without being told. Where it leads is up to the
 * caller.
 */
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Touchable } from '@/Components/Touchable';
import { CartPicture } from '@/Images/CartPicture';
import { useAppSelector } from '@/Store/store';
import { getCurrentRoute, getParentRoute } from '@/Utilities/routes';

const shownOn = ['Work', 'Products', 'ProductVariantList', 'ProductDetail', 'ProductVariantDetail'];

type Props = { onPress: () => void };

/** Leads to the cart from where products are chosen, while something lies in it. */
export function ShoppingCartButton({ onPress }: Props) {
  // The tab bar is 60 plus this inset high, so the button at 70 plus the inset floats 10 above it.
  const { bottom } = useSafeAreaInsets();
  const fits = useAppSelector(
    ({ nav }) => shownOn.includes(getCurrentRoute(nav)) || shownOn.includes(getParentRoute(nav)),
  );
  // The selector returns a boolean, so a change within a filled cart doesn't draw the button
  // again.
  const filled = useAppSelector(({ shoppingCart: { items, offerItems, shipmentItems, purchaseItems } }) =>
    [items, offerItems, shipmentItems, purchaseItems].some((cart) => Object.keys(cart).length > 0),
  );
  if (!fits || !filled) return null;
  return (
    <Touchable label="购物车" onPress={onPress} style={[styles.button, { bottom: 70 + bottom }]}>
      <CartPicture />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { position: 'absolute', right: 20, borderRadius: 28 },
});
