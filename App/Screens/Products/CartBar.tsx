import type { PropsWithChildren } from 'react';
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { type Sold, useCartEntries } from '@/Forms/productLine/cartEntries';
import { carts } from '@/Screens/Offers/carts';
import { useAppDispatch } from '@/Store/store';
import { Toast } from '@/Utilities/Toast';

type Props = PropsWithChildren<{
  chosen: readonly Sold[];
  fromSample?: boolean;
  /** Ends the choice: what lies in the cart needn't stay ticked. */
  onAdded: () => void;
}>;

/** Puts the chosen variants into the cart, for one of the four things that can be made of them. */
export function CartBar({ chosen, fromSample, onAdded, children }: Props) {
  const dispatch = useAppDispatch();
  const entriesOf = useCartEntries();
  return (
    <ScreenFooter>
      {Object.entries(carts).map(([kind, { title, add }]) => (
        <Button
          key={title}
          title={title}
          disabled={!chosen.length}
          onPress={() => {
            dispatch(add(entriesOf(chosen, { fromSample, isBought: kind === 'purchase' })));
            Toast.success('产品添加成功');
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
