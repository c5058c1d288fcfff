import { useOffers } from '@/Components/useOffers';
import { opens } from '@/Store/navigation';
import { cartKinds, carts } from './carts';

/** The carts of which the viewer may make a record. */
export function useCartKinds() {
  const offers = useOffers();
  return cartKinds.filter((kind) => offers(opens<string>(carts[kind].form)));
}
