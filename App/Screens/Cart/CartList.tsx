/*
 * Draws a cart as a scrolling list of cards, or a hint where to add products when it is empty.
 */
import { StyleSheet } from 'react-native';
import { KeyboardScrollView } from '@/Components/KeyboardScrollView';
import { ListEmptyView } from '@/Components/Lists/ListEmptyView';
import type { CartItem } from '@/Store/shoppingCart';
import { CartItemCard } from './CartItemCard';
import type { CartKind } from './carts';

type Props = {
  items: readonly CartItem[];
  kind: CartKind;
  showsPrice: boolean;
  /**
   * Handed on untouched to the memoised cards, so it should keep its identity between renders: a
   * new function each time would redraw all of them at every keystroke.
   */
  onChange: (kind: CartKind, item: CartItem) => void;
  onDelete: (kind: CartKind, item: CartItem) => void;
};

/** What was collected, each with what is wanted of it. */
export const CartList = ({ items, ...card }: Props) =>
  items.length ? (
    <KeyboardScrollView contentContainerStyle={styles.list}>
      {items.map((item) => (
        <CartItemCard key={item.id} item={item} {...card} />
      ))}
    </KeyboardScrollView>
  ) : (
    <ListEmptyView caption="还没有产品" text="在产品的列表或详情里添加" />
  );

const styles = StyleSheet.create({ list: { padding: 10, paddingBottom: 100 } });
