/*
 * Opens the picking screen for one line of a shipment, described by the page's own query:
 * `?token=t&line=1&shipment=2&variant=3` gives the session its token and the product its three
 * ids.
 */
import { Provider } from 'react-redux';
import { changeSession } from '@/Data/session';
import { PickingStorage } from '@/Screens/Picking/PickingStorage';
import { StoreNavigator } from '@/Shell/Navigator';
import store from '@/Store/store';

/**
 * A missing token becomes an empty string, while a missing id stays undefined.
 */
const { token = '', ...ids } = Object.fromEntries(new URLSearchParams(location.search));

void changeSession({ token });

const product = { id: ids.line, shipment: { id: ids.shipment }, productVariant: { id: ids.variant } };
/**
 * Replaces the route's params, since nobody navigates here with a product.
 */
const Picking = (screen: any) => (
  <PickingStorage {...screen} route={{ ...screen.route, params: { product } }} />
);

/** Picks rolls, as for a line of a shipment. */
export const PickRolls = () => (
  <Provider store={store}>
    <StoreNavigator routes={{ Picking: { getComponent: () => Picking } }} />
  </Provider>
);
