/*
 * Holds whether the sync dialog is open and returns a function that opens it along with the dialog
 * to render; what is chosen there runs through lendFirst and goes to the caller's take.
 */
import { useState } from 'react';
import type { Cart, CartItem } from '@/Store/shoppingCart';
import { Toast } from '@/Utilities/Toast';
import { lendFirst, type SharedField } from './carts';
import { SyncDialog } from './SyncDialog';

type Lending = {
  items: readonly CartItem[];
  fields: Partial<Record<SharedField, string>>;
  showsPrice: boolean;
  take: (lent: Cart) => void;
};

/** Lets the first item of a cart lend what was typed for it to all others. */
export function useLending({ items, fields, showsPrice, take }: Lending) {
  const [visible, setVisible] = useState(false);
  const lend = (chosen: readonly SharedField[]) => {
    const lent = lendFirst(items, chosen);
    take(lent);
    // The list must not be empty here. The first item matches its own price, so a difference means
    // another kept its own, such as 16.8 a metre beside 60 a kilo.
    const { price } = items[0]!;
    if (chosen.includes('price') && price && Object.values(lent).some((item) => item.price !== price))
      Toast.warn('单位不同的产品保留原来的单价');
  };
  return {
    open: () => setVisible(true),
    dialog: (
      <SyncDialog
        visible={visible}
        fields={showsPrice ? fields : { ...fields, price: undefined }}
        onClose={() => setVisible(false)}
        onSync={lend}
      />
    ),
  };
}
