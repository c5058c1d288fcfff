/*
 * Joins the slices into one Redux store and creates the app's single instance, with its keeper, as
 * soon as the module is loaded. An action passes the listener middleware first, then the default
 * middleware, and reaches the combined reducers through the restorable wrapper. Components read
 * and dispatch through the typed hooks at the end.
 */
import { combineReducers, configureStore, createListenerMiddleware } from '@reduxjs/toolkit';
import { useDispatch, useSelector } from 'react-redux';
import { crashReports } from '@/Platform/crashReports';
import { reducer as codepush } from './codepush';
import { reducer as commonDraft } from './Drafts/commonDraft';
import { reducer as customerFormDraft } from './Drafts/customerFormDraft';
import { reducer as factoryPatternFormDraft } from './Drafts/factoryPatternFormDraft';
import { reducer as incomingOrderDraft } from './Drafts/incomingOrderDraft';
import { reducer as orderDraft } from './Drafts/orderDraft';
import { reducer as orderFormDraft } from './Drafts/orderFormDraft';
import { reducer as outStorageOrderDraft } from './Drafts/outStorageOrderDraft';
import { reducer as preOrderFormDraft } from './Drafts/preOrderFormDraft';
import { reducer as productionFormDraft } from './Drafts/productionFormDraft';
import { reducer as purchaseRefundFormDraft } from './Drafts/purchaseRefundFormDraft';
import { reducer as rawClothsReceptionFormDraft } from './Drafts/rawClothsReceptionFormDraft';
import { reducer as receptionFormDraft } from './Drafts/receptionFormDraft';
import { reducer as refundDirectlyFormDraft } from './Drafts/refundDirectlyFormDraft';
import { reducer as refundFormDraft } from './Drafts/refundFormDraft';
import { reducer as shipmentFormDraft } from './Drafts/shipmentFormDraft';
import { reducer as strikeOffFormDraft } from './Drafts/strikeOffFormDraft';
import { createKeeper, restorable } from './keeper';
import { reducer as nav } from './nav';
import { reducer as printSetting } from './printSetting';
import { reducer as rawClothTransfer } from './rawClothTransfer';
import { reducer as shoppingCart } from './shoppingCart';
import { reducer as showSetting } from './showSetting';
import { reducer as stockCheck } from './stockCheck';
import { reducer as waitingCodes } from './waitingCodes';

/**
 * Each key here is the name under which selectors find that slice, and RootState is derived from
 * it, so a new slice needs no type of its own. Renaming a key moves its part of the state.
 */
export const reducers = combineReducers({
  nav,
  orderDraft,
  orderFormDraft,
  customerFormDraft,
  shipmentFormDraft,
  incomingOrderDraft,
  outStorageOrderDraft,
  strikeOffFormDraft,
  refundFormDraft,
  refundDirectlyFormDraft,
  codepush,
  shoppingCart,
  printSetting,
  showSetting,
  stockCheck,
  waitingCodes,
  factoryPatternFormDraft,
  receptionFormDraft,
  rawClothsReceptionFormDraft,
  productionFormDraft,
  commonDraft,
  purchaseRefundFormDraft,
  rawClothTransfer,
  preOrderFormDraft,
});

export type RootState = ReturnType<typeof reducers>;

/** Background tasks wait here for their actions. One that fails is reported and stops no other. */
const listeners = createListenerMiddleware({ onError: crashReports.report });
/**
 * The listener middleware lives outside createStore, so a task registered here hears the actions
 * of every store that createStore makes, and may be registered before any action is sent.
 */
export const startListening = listeners.startListening;

export function createStore() {
  const store = configureStore({
    reducer: restorable(reducers),
    // Records and functions travel in route parameters and in forms.
    middleware: (defaults) =>
      defaults({ serializableCheck: false, immutableCheck: false }).prepend(listeners.middleware),
  });
  // The keeper gets the state as it is right after the reducers' first run, when no other action
  // has reached the store: it holds the start values of the slices.
  return { store, keeper: createKeeper(store, store.getState()) };
}

const { store, keeper } = createStore();

export default store;
export { keeper };

/**
 * Bound to RootState, so that a selector's argument needs no annotation; the dispatch hook
 * likewise takes its type from the store, with what the middleware adds to it.
 */
export const useAppSelector = useSelector.withTypes<RootState>();
export const useAppDispatch = useDispatch.withTypes<typeof store.dispatch>();
