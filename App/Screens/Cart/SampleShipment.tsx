/*
 * Lets the user adjust samples that arrive in the route's params, then passes them to the shipment
 * form. The params only seed a local state; typing, removing and lending all work on that copy by
 * way of `setCart`. `send` checks the figures first, then asks whether a shipment may be replaced,
 * and navigates only when both let it pass.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { isPermitted } from '@/Data/permits';
import { productPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { stillLoading } from '@/Forms/stillLoading';
import { mayReplaceShipment } from '@/Screens/Shipments/mayReplaceShipment';
import { leave, navigate, paramsOf } from '@/Store/navigation';
import type { Cart, CartItem } from '@/Store/shoppingCart';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { dialog } from '@/Utilities/dialog';
import { Toast } from '@/Utilities/Toast';
import { CartList } from './CartList';
import { carts, problemIn } from './carts';
import { useLending } from './useLending';

/** The samples of an offer that are to be sent. What is changed here stays here: no cart holds them. */
export const SampleShipment = withData(
  [productPermission],
  function SampleShipment({ route, productPermission }) {
    const opened = paramsOf<'ShoppingCart'>(route);
    // The params are read on the first render only, so later edits aren't overwritten by them.
    // Without data the cart starts empty and both buttons are disabled.
    const [cart, setCart] = useState<Cart>(opened.data ?? {});
    // The order counts: syncing copies from the first item. Objects list integer-like ids in
    // ascending order, then the others as they were inserted.
    const items = Object.values(cart);
    const showsPrice = isPermitted(productPermission, 'view_price');

    // The updater form needs no `cart` from outside, so the function stays the same for the
    // memoised cards and two quick changes don't undo each other. The kind is ignored, as there is
    // just one cart here.
    const change = useCallback(
      (_: unknown, item: CartItem) => setCart((others) => ({ ...others, [item.id]: item })),
      [],
    );
    const remove = useCallback(async (_: unknown, { id }: CartItem) => {
      if (!(await dialog.confirm({ title: '请确认', message: '确定删除该项吗？', confirm: '确定' }))) return;
      // Works on the state as it is after the dialog has closed, not as it was when the trash icon
      // was pressed.
      setCart((others) => Object.fromEntries(Object.entries(others).filter(([key]) => key !== id)));
    }, []);
    const lending = useLending({
      items,
      fields: carts.shipment.shared,
      showsPrice,
      take: (lent) => setCart((others) => ({ ...others, ...lent })),
    });

    const send = async () => {
      // Loading is checked first because `showsPrice` can't be relied on before the permission has
      // come: the search for missing prices might be skipped. Samples sent free skip it on
      // purpose, but their numbers are still checked.
      const problem =
        stillLoading(productPermission.permission === undefined && productPermission) ??
        problemIn(items, 'shipment', showsPrice && !opened.free);
      if (problem) return Toast.fail(problem);
      const { free, exchangeRate, mainCurrencyUnit, offerId, customer } = opened;
      // A refusal ends here, before any navigation, and leaves the edited samples as they are.
      if (!(await mayReplaceShipment(Object.keys(cart), customer))) return;
      navigate('CreateShipmentWithoutOrder', {
        skipAddProduct: true,
        data: cart,
        batchCategory: 'samples',
        free,
        exchangeRate,
        mainCurrencyUnit,
        offerId,
        customer,
        // Nothing is left to be sent from here.
        callback: () => leave(route.key),
      });
    };

    return (
      <View style={FormScreenStyles.container}>
        <NavBar title="出仓单" />
        <CartList items={items} kind="shipment" showsPrice={showsPrice} onChange={change} onDelete={remove} />
        <ScreenFooter>
          <Button
            title="一键同步"
            look="ghost"
            disabled={!items.length}
            onPress={lending.open}
            style={styles.button}
          />
          <Button title="出仓" disabled={!items.length} onPress={send} style={styles.button} />
        </ScreenFooter>
        {lending.dialog}
      </View>
    );
  },
);

const styles = StyleSheet.create({ button: { paddingHorizontal: 0 } });
