/*
 * Shows the four carts as tabs and turns the open one into an offer, purchase, order or shipment.
 * The items live in the store, keyed by id, and every edit, removal or sync is dispatched there;
 * the screen itself keeps just the open tab and whether the sync dialog shows. What differs
 * between the kinds comes from the carts table, looked up by the open tab, and from the params
 * that each form expects. Creating first asks whether an unfinished form may be replaced, then
 * navigates with those params.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { TextButton } from '@/Components/TextButton';
import { isPermitted } from '@/Data/permits';
import { productPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { useOpener } from '@/Forms/records/useOpener';
import { mayReplaceOrder } from '@/Screens/Orders/mayReplaceOrder';
import { mayReplaceShipment } from '@/Screens/Shipments/mayReplaceShipment';
import { hasScreen } from '@/Store/navigation';
import shoppingCart, { type CartItem } from '@/Store/shoppingCart';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import orderListStyles from '@/Theme/orderListStyles';
import { dialog } from '@/Utilities/dialog';
import { Toast } from '@/Utilities/Toast';
import { type CartKind, cartKinds, carts, lendFirst, type SharedField } from '../carts';
import { CartItemCard } from './CartItemCard';
import { SyncDialog } from './SyncDialog';

/** What was collected for offers, purchases, orders and shipments, and the way to each of them. */
export const ShoppingCart = withData(
  [productPermission],
  function ShoppingCart({ productPermission, navigation, route }) {
    const dispatch = useAppDispatch();
    const held = useAppSelector((state) => state.shoppingCart);
    // Whatever else the opener sent is kept in brought, from which an order takes its customer,
    // offer and currency.
    const { defaultSelectedTab = 0, refetch, ...brought } = route.params ?? {};
    // The tab arrives as an index into cartKinds; one outside the list falls back to the offers.
    const [open, setOpen] = useState<CartKind>(cartKinds[defaultSelectedTab] ?? 'offer');
    const [syncs, setSyncs] = useState(false);

    // Whoever opened the cart tells what is in it.
    useEffect(useOpener(refetch).tellLater, []);

    // Taken anew for the open tab on each render, so the footer, the sync and the emptying all act
    // on the cart in view.
    const { title, form, add, clear, shared } = carts[open];
    const cart = held[carts[open].items];
    const items = Object.values(cart);
    const showsPrice = isPermitted(productPermission, 'view_price');

    // The card passes its own kind, so the callback doesn't depend on the open tab and keeps its
    // identity when the tab changes. Adding under an id that is already there is how an item is
    // changed.
    const change = useCallback(
      (kind: CartKind, item: CartItem) => void dispatch(carts[kind].add({ [item.id]: item })),
      [dispatch],
    );
    const remove = useCallback(
      async (kind: CartKind, { id }: CartItem) => {
        if (await dialog.confirm({ title: '请确认', message: '确定删除该项吗？', confirm: '确定' }))
          dispatch(shoppingCart.removeSomeItems([id], kind));
      },
      [dispatch],
    );
    const empty = async () => {
      if (await dialog.confirm({ title: `确认清空${title}列表吗？` })) dispatch(clear());
    };

    // Functions, so that only the params of the open kind are built, and not before the button is
    // pressed.
    const given: Record<CartKind, () => object | undefined> = {
      offer: () => undefined,
      // A cart item is itself a product variant with the typed values beside it, so it serves both
      // as the line and as the line's productVariant.
      purchase: () => ({
        variantCategory: 'finished',
        items: items.map((item) => ({ ...item, productVariant: item })),
        callback: () => dispatch(clear()),
      }),
      // Unlike a shipment, an order takes the cart as the record keyed by id, and its callback is
      // the opener's refetch instead of emptying the cart.
      order: () => {
        const { customer, strikeOff, offerId, exchangeRate, mainCurrencyUnit } = brought;
        const values = { customer, strikeOff, offerId, exchangeRate, mainCurrencyUnit };
        return { skipAddProduct: true, data: cart, callback: refetch, ...values };
      },
      // One item taken from a sample makes the whole shipment a sample.
      shipment: () => ({
        skipAddProduct: true,
        data: items,
        isSample: items.some(({ fromSample }) => fromSample),
        callback: () => dispatch(clear()),
      }),
    };
    const create = async () => {
      const mayReplace = {
        order: mayReplaceOrder,
        shipment: mayReplaceShipment,
        offer: null,
        purchase: null,
      };
      // Only a plain false stops here. Offers and purchases have no check, so the optional call
      // yields undefined and the form opens at once.
      if ((await mayReplace[open]?.(Object.keys(cart))) === false) return;
      navigation.navigate(form, given[open]());
    };
    // Copies the chosen fields of the first item to the others. The sync button is disabled while
    // the cart is empty, which is why items[0] can be relied on below.
    const sync = (fields: readonly SharedField[]) => {
      const synced = lendFirst(items, fields);
      dispatch(add(synced));
      const { price } = items[0]!;
      // Compares the results with the first price: if that is 12 and an item counted in another
      // unit still has 30, the user is told that it kept its own.
      if (fields.includes('price') && price && Object.values(synced).some((item) => item.price !== price))
        Toast.warn('单位不同的产品保留原来的单价');
    };

    return (
      <View style={orderListStyles.container}>
        <NavBar
          title="选样车"
          leftClick={navigation.goBack}
          rightElement={items.length > 0 && <TextButton title="一键清空" onPress={empty} />}
        />
        <SwipeTabs
          initialId={open}
          onOpen={setOpen}
          pages={cartKinds.map((kind) => {
            // Each tab reads its own cart, since all the titles show a count, not just that of the
            // open one.
            const own = Object.values(held[carts[kind].items]);
            return {
              id: kind,
              title: `${carts[kind].title} (${own.length})`,
              page: own.length ? (
                <KeyboardScrollView contentContainerStyle={styles.list}>
                  {own.map((item) => (
                    <CartItemCard
                      key={item.id}
                      item={item}
                      kind={kind}
                      showsPrice={showsPrice}
                      onChange={change}
                      onDelete={remove}
                    />
                  ))}
                </KeyboardScrollView>
              ) : (
                <ListEmptyView />
              ),
            };
          })}
        />
        <ScreenFooter>
          <Button
            title="添加产品"
            look="ghost"
            onPress={() =>
              navigation.navigate('ShoppingCartCreateProduct', {
                // Uses the add of the tab that was open when the button was pressed, so the new
                // product lands in that cart.
                callback: (entry: Parameters<typeof add>[0]) => dispatch(add(entry)),
                batchCategory: open === 'offer' ? 'samples' : undefined,
                isBought: open === 'purchase',
              })
            }
            style={styles.button}
          />
          <Button
            title="一键同步"
            look="ghost"
            disabled={!items.length}
            onPress={() => setSyncs(true)}
            style={styles.button}
          />
          {hasScreen(form) && (
            <Button title={title} disabled={!items.length} onPress={create} style={styles.button} />
          )}
        </ScreenFooter>
        <SyncDialog
          visible={syncs}
          fields={showsPrice ? shared : { ...shared, price: undefined }}
          onClose={() => setSyncs(false)}
          onSync={sync}
        />
      </View>
    );
  },
);

const styles = StyleSheet.create({
  list: { padding: 10, paddingBottom: 100 },
  button: { paddingHorizontal: 0 },
});
