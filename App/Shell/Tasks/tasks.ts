import { takesHotUpdates } from '@/Platform/hotUpdate';
import orderDraft from '@/Store/Drafts/orderDraft';
import { startup } from '@/Store/startup';
import store, { keeper, startListening } from '@/Store/store';
import { events } from '@/Utilities/events';
import { hotUpdateSyncTask } from '../HotUpdate/hotUpdateSyncTask';
import { syncUpdate } from '../HotUpdate/syncUpdate';
import { getOrderOrgRelatedSource } from './orderDraftTasks';
import { startPush } from './pushTasks';

/** Starts what goes on behind the screens for the whole life of the app. */
export async function startTasks() {
  startListening({
    actionCreator: orderDraft.orderDraftOrgRelatedRequest,
    effect: (action, { dispatch }) => getOrderOrgRelatedSource(action, dispatch),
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

  await keeper.start();
  store.dispatch(startup());
}
