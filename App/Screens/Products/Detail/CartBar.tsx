/*
 * Draws one button for each entry of `carts`, and a press dispatches the chosen variants to the
 * action behind it. The bar holds no selection of its own: it gets `chosen` from its owner and
 * calls `onAdded` when the entries have been dispatched.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { cartEntries, type Sold } from '@/Forms/cartEntries';
import shoppingCart from '@/Store/shoppingCart';
import { useAppDispatch } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { Toast } from '@/Utilities/Toast';

type Props = { chosen: readonly Sold[]; fromSample: boolean; onAdded: () => void };

/**
 * The keys are both the titles and the React keys of the buttons, and their order here is the
 * order on the screen.
 */
const carts = {
  询样: shoppingCart.addOfferItems,
  采购: shoppingCart.addPurchaseItems,
  下单: shoppingCart.addItems,
  出仓: shoppingCart.addShipmentItems,
};

/** Puts the chosen variants into the cart, for one of the four things that can be made of them. */
export function CartBar({ chosen, fromSample, onAdded }: Props) {
  const dispatch = useAppDispatch();
  // Added to the padding of 10, so that the buttons stay above the system's own area: an inset of
  // 34 gives 44.
  const { bottom } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingBottom: 10 + bottom }]}>
      {Object.entries(carts).map(([title, add]) => (
        <Button
          key={title}
          title={title}
          disabled={!chosen.length}
          onPress={() => {
            dispatch(add(cartEntries(chosen, fromSample)));
            Toast.success('产品添加成功');
            onAdded();
          }}
          style={styles.button}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 10, padding: 10, backgroundColor: Colors.snow },
  button: { flex: 1, paddingHorizontal: 4 },
});
