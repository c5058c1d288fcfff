/*
 * Shows the carts of the store as tabs and turns the open one into the form of a record. The
 * `carts` table supplies the store key, actions and form of each kind, so one path serves them
 * all, while `given` and `mayReplace` hold what differs. Cards dispatch their changes, and the
 * selector brings them back as new items. `create` checks the figures, then looks for deleted
 * variants, then puts the question of the kind; each step can stop it before it navigates. A route
 * of type "shipment" gets `SampleShipment` instead.
 */
import { useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/Components/Button';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { SwipeTabs } from '@/Components/Tabs/SwipeTabs';
import { TextButton } from '@/Components/TextButton';
import { isPermitted } from '@/Data/permits';
import { fetchCurrencySetting, productPermission } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { stillLoading } from '@/Forms/stillLoading';
import { mayReplaceOrder } from '@/Screens/Orders/mayReplaceOrder';
import { mayReplaceShipment } from '@/Screens/Shipments/mayReplaceShipment';
import type { Screen } from '@/Store/nav';
import { sends, sentBehind } from '@/Store/press';
import shoppingCart, { type Cart, type CartItem } from '@/Store/shoppingCart';
import store, { useAppDispatch, useAppSelector } from '@/Store/store';
import orderListStyles from '@/Theme/orderListStyles';
import { sumIn } from '@/Utilities/amounts';
import { dialog } from '@/Utilities/dialog';
import { noop } from '@/Utilities/noop';
import { floatNumberToFixed } from '@/Utilities/numbers';
import { Toast } from '@/Utilities/Toast';
import { showWork } from '@/Utilities/working';
import { CartList } from './CartList';
import { type CartKind, cartKinds, carts, enteredAgain, nameOf, originOf, problemIn } from './carts';
import { fetchSampleStock, fetchStandingVariants } from './queries';
import { SampleShipment } from './SampleShipment';
import { useCartKinds } from './useCartKinds';
import { useLending } from './useLending';

/** What was collected for offers, purchases, orders and shipments, and the way to each of them. */
const Carts = withData(
  [productPermission, fetchStandingVariants, fetchSampleStock, fetchCurrencySetting],
  function Carts({ productPermission, standingVariants, sampleStock, currencySetting, navigation, route }) {
    const dispatch = useAppDispatch();
    const held = useAppSelector((state) => state.shoppingCart);
    // An index into `cartKinds`, not into the tabs that this user sees: 2 means the order cart
    // even where it is the first tab shown. An index out of range falls back to offers.
    const { defaultSelectedTab = 0 } = route.params ?? {};
    const mine = useCartKinds();
    // Who may make no record any more still finds what lies there.
    const kinds = mine.length ? mine : cartKinds;
    const [chosen, setOpen] = useState<CartKind>(cartKinds[defaultSelectedTab] ?? 'offer');
    // Worked out at each render, so the choice holds again as soon as its kind is available.
    // `kinds` can't be empty, since it falls back to the full list; that is what the `!` rests on.
    const open = kinds.includes(chosen) ? chosen : kinds[0]!;

    const { title, form, add, clear, shared } = carts[open];
    const cart = held[carts[open].items];
    const items = Object.values(cart);
    // The first item that has an origin speaks for the whole cart; it is undefined when none has
    // one.
    const origin = originOf(items);
    const showsPrice = isPermitted(productPermission, 'view_price');

    // The kind comes from the card and not from `open`, because the pages of the other tabs hold
    // cards with the same callback.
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

    // Functions, so that parameters are built only for the form being opened. Call only the one
    // for `open`: `items`, `cart`, `origin` and `clear` all belong to that cart.
    const given: Record<CartKind, () => object | undefined> = {
      offer: () => undefined,
      // Each line carries the variant twice, spread into the line itself and nested as
      // `productVariant`.
      purchase: () => ({
        variantCategory: 'finished',
        items: items.map((item) => ({ ...item, productVariant: item })),
        callback: () => dispatch(clear()),
      }),
      // The order form gets the cart as a map by id, whereas the shipment form gets an array.
      // Without an origin the five values are undefined.
      order: () => {
        const { customer, strikeOff, offerId, exchangeRate, mainCurrencyUnit } = origin ?? {};
        const values = { customer, strikeOff, offerId, exchangeRate, mainCurrencyUnit };
        return { skipAddProduct: true, data: cart, ...values };
      },
      // A single item taken from a sample marks the whole shipment as one of samples.
      shipment: () => ({
        skipAddProduct: true,
        data: items,
        isSample: items.some(({ fromSample }) => fromSample),
        callback: () => dispatch(clear()),
      }),
    };
    /** A colleague may have deleted what has lain here for a while: no record could be made of it. */
    const areAllThere = async () => {
      // `perPage` equals the number of ids so that the answer fits on one page; with a shorter
      // page, the variants beyond it would pass for deleted. `showWork` is called at once, and
      // what it returns runs when the request ends either way.
      const answer = await standingVariants
        .ask({ skuIds: Object.keys(cart), perPage: items.length })
        .catch(noop)
        .finally(showWork('加载中...'));
      const isGone = ({ id }: CartItem) =>
        !answer!.productVariants.nodes.some((variant) => variant.id === id);
      // A failed request leaves `answer` undefined and counts as nothing gone, so a bad connection
      // doesn't block the user. It also guards the `answer!` in `isGone`.
      const gone = answer ? items.filter(isGone) : [];
      if (!gone.length) return true;
      const names = gone.map(nameOf).join('、');
      const message = `${names} 已被删除，不能再${title}。`;
      if (await dialog.confirm({ title: '产品已删除', message, confirm: '移出' }))
        dispatch(
          shoppingCart.removeSomeItems(
            gone.map(({ id }) => id),
            open,
          ),
        );
      // False even after the items were taken out: the user sees the shortened cart and has to
      // press again.
      return false;
    };
    /** Whether more samples are wanted than can be cut off, and the user wants them all the same. */
    const mayExceedStock = async () => {
      // A failure isn't swallowed here as it is in `areAllThere`: it rejects, and `create` doesn't
      // get to the form.
      const { productVariants } = await sampleStock
        .ask({ skuIds: Object.keys(cart), perPage: items.length })
        .finally(showWork('加载中...'));
      const isShort = ({ id, quantity, quantityUnit }: CartItem) => {
        const stock = productVariants.nodes.find(
          (variant) => variant.id === id,
        )?.sampleQuantitiesInStockDetail;
        const rolls = stock?.totalUnifieldQuantitySummary.arrayData ?? [];
        // Reshapes stock into amounts with a unit, as `sumIn` takes them: type "m" with value 5
        // becomes value 5 with unit value "m". A variant without stock details gives an empty
        // list.
        const cutOff = rolls.map(({ type, value }) => ({ value, unit: { value: type, label: '' } }));
        // Both sides are in the item's own unit. Wanting exactly what is there, 5 of 5, isn't
        // short.
        return floatNumberToFixed(quantity) > sumIn(quantityUnit, cutOff).sum;
      };
      const message = '当前样品库存数量低于输入的询样数量，请确认是否继续！';
      return !items.some(isShort) || dialog.confirm({ title: '确认操作', message, confirm: '确定' });
    };

    /** Whether what was added to the goods of an offer is priced in its currency, too. */
    const mayMixPrices = () => {
      const currency = origin?.mainCurrencyUnit;
      // Items without an origin didn't come from an offer or sample, so their price may be meant
      // in another currency.
      const added = items.filter((item) => !item.origin);
      // Nothing to ask when the origin names no currency, when it is the company's main one, or
      // when nothing was added. An offer in dollars with one added item, where the main currency
      // is yuan, does lead to the question.
      if (!currency || currency.value === currencySetting.mainCurrencyUnit?.val || !added.length) return true;
      const names = added.map(nameOf).join('、');
      const message = `${names}不在询样单中，请确认单价也是${currency.label}。`;
      return dialog.confirm({ title: `订单以${currency.label}计价`, message, confirm: '继续' });
    };

    const create = sends(sentBehind[form], async () => {
      const problem =
        stillLoading(productPermission.permission === undefined && productPermission) ??
        problemIn(items, open, showsPrice);
      if (problem) return Toast.fail(problem);
      // Comes before the questions below, so that they aren't asked about a cart that still has to
      // shrink.
      if (!(await areAllThere())) return;
      // For orders the currency question comes first, and a no to it skips `mayReplaceOrder`.
      const mayReplace = {
        order: async (ids: string[]) => (await mayMixPrices()) && mayReplaceOrder(ids, origin?.customer),
        shipment: mayReplaceShipment,
        offer: mayExceedStock,
        purchase: null,
      };
      // Compared with false on purpose: purchases have no question and yield undefined, which has
      // to let them pass.
      if ((await mayReplace[open]?.(Object.keys(cart))) === false) return;
      navigation.navigate(form, given[open]());
    });
    const lending = useLending({ items, fields: shared, showsPrice, take: (lent) => dispatch(add(lent)) });

    return (
      <View style={orderListStyles.container}>
        <NavBar
          title="选样车"
          rightElement={items.length > 0 && <TextButton title="一键清空" onPress={empty} />}
        />
        <SwipeTabs
          initialId={open}
          onOpen={setOpen}
          pages={kinds.map((kind) => {
            const own = Object.values(held[carts[kind].items]);
            return {
              id: kind,
              title: `${carts[kind].title} (${own.length})`,
              page: (
                <CartList
                  items={own}
                  kind={kind}
                  showsPrice={showsPrice}
                  onChange={change}
                  onDelete={remove}
                />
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
                callback: (entry: Cart) => {
                  // Read from the store when the entry arrives. The `cart` of the render that
                  // opened the screen would lack whatever was added since, and `enteredAgain`
                  // would then lose details such as a note.
                  const { [carts[open].items]: now } = store.getState().shoppingCart;
                  dispatch(add(enteredAgain(now, entry)));
                },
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
            onPress={lending.open}
            style={styles.button}
          />
          <Button title={title} disabled={!items.length} onPress={create} style={styles.button} />
        </ScreenFooter>
        {lending.dialog}
      </View>
    );
  },
);

/** The carts, or the samples of an offer that are to be sent. */
export const ShoppingCart = (screen: Screen) =>
  screen.route.params?.type === 'shipment' ? <SampleShipment {...screen} /> : <Carts {...screen} />;

const styles = StyleSheet.create({
  button: { paddingHorizontal: 0 },
});
