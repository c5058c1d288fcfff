/*
 * Connects actions and events with the tasks that answer them. A listener hears only what is
 * dispatched after its registration, so all of them are set up before `startup` is sent at the
 * end. Order drafts are filled within the dispatch, while requests for a customer stay open until
 * the server answers and can be cancelled.
 */
import { isAnyOf } from '@reduxjs/toolkit';
import Api from '@/Data/connection/Api';
import { takesHotUpdates } from '@/Platform/hotUpdate';
import orderDraft from '@/Store/Drafts/orderDraft';
import outStorageOrderDraft from '@/Store/Drafts/outStorageOrderDraft';
import { startup } from '@/Store/startup';
import store, { keeper, startListening } from '@/Store/store';
import { events } from '@/Utilities/events';
import { hotUpdateSyncTask } from '../HotUpdate/hotUpdateSyncTask';
import { syncUpdate } from '../HotUpdate/syncUpdate';
import { getOrderOrgRelatedSource } from './orderDraftTasks';
import { getOutStorageOrgRelatedSource } from './outStorageOrderDraftTasks';
import { startPush } from './pushTasks';

const { outStorageOrderDraftOrgRelatedRequest, clearDraft } = outStorageOrderDraft;

/** Starts what goes on behind the screens for the whole life of the app. */
export async function startTasks() {
  startListening({
    actionCreator: orderDraft.orderDraftOrgRelatedRequest,
    effect: (action, { dispatch }) => getOrderOrgRelatedSource(action, dispatch),
  });

  // One listener takes both actions, because cancelling reaches only earlier runs of the same
  // listener. A separate one for `clearDraft` could not stop a request.
  startListening({
    matcher: isAnyOf(outStorageOrderDraftOrgRelatedRequest, clearDraft),
    effect: (action, task) => {
      // Another customer was chosen, or the flow was left: nobody waits for the last answer anymore.
      task.cancelActiveListeners();
      if (!outStorageOrderDraftOrgRelatedRequest.match(action)) return;
      // Returned so that the run counts as active until the answers are in. Only then can a later
      // action cancel it, and a failure reach the listener's error handling.
      return getOutStorageOrgRelatedSource(Api, action, task);
    },
  });

  startListening({
    actionCreator: startup,
    effect: () => {
      if (takesHotUpdates()) void hotUpdateSyncTask(syncUpdate, { syncOnInterval: 60 });
    },
  });

  startPush();

  events.on('sessionChanged', ({ signedIn }) => {
    if (!signedIn) void keeper.openFor();
  });

  // `startup`, and with it the hot update task, waits until the keeper has started.
  await keeper.start();
  store.dispatch(startup());
}
