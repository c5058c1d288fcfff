import type { PropsWithChildren } from 'react';
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { useArriving } from '@/Data/connection/arriving';
import type { Sold } from '@/Forms/productLine/cartEntries';
import { carts } from '@/Screens/Cart/carts';
import { useAddToCart } from '@/Screens/Cart/useAddToCart';
import { useCartKinds } from '@/Screens/Cart/useCartKinds';

type Props = PropsWithChildren<{
  chosen: readonly Sold[];
  fromSample?: boolean;
  /** Ends the choice: what lies in the cart needn't stay ticked. */
  onAdded: () => void;
}>;

/** Puts the chosen variants into the cart, for one of the four things that can be made of them. */
export function CartBar({ chosen, fromSample, onAdded, children }: Props) {
  const addToCart = useAddToCart();
  // A price in dollars would be taken for one in yuan.
  const isArriving = useArriving();
  return (
    <ScreenFooter>
      {useCartKinds().map((kind) => (
        <Button
          key={kind}
          title={carts[kind].title}
          disabled={!chosen.length || isArriving}
          onPress={() => {
            addToCart(kind, chosen, fromSample);
            onAdded();
          }}
          style={barButton}
        />
      ))}
      {children}
    </ScreenFooter>
  );
}

/** For what else the bar offers. */
export const barButton = { paddingHorizontal: 0 } as const;
