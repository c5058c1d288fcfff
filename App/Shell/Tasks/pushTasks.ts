/*
 * Ties the push service to the signed-in user and leads a tapped notification to its record. A
 * changed session and the service's second callback both end in setting or deleting the alias. A
 * tapped payload travels as a `ClickPush` event to the code that opens it, which first waits for
 * the main tabs.
 */
import { sendChange } from '@/Data/mutation';
import { readSession } from '@/Data/session';
import { push } from '@/Platform/push';
import { markNotificationAsRead } from '@/Screens/Todos/notificationQueries';
import { currentRoute, navigate, navigator, type Params, replace } from '@/Store/navigation';
import store from '@/Store/store';
import { events } from '@/Utilities/events';
import { fromJson } from '@/Utilities/fromJson';
import { goNotificationDetail, type PushNotification } from '@/Utilities/notifications';
import { wait } from '@/Utilities/wait';

const markAsRead = sendChange(markNotificationAsRead.document, {});

/** The push service allows no dashes in a name. */
const aliasOf = (userId: string) => userId.replaceAll('-', '_');

function takeNotificationsOf({ userId }: { userId: string }) {
  if (userId) push.setAlias(aliasOf(userId));
  else push.deleteAlias();
}

export function startPush() {
  events.on('userChanged', (session) => {
    takeNotificationsOf(session);
    if (session.userId) push.askToNotify();
  });
  // Listens before the service starts, so that a tap reported right at the start finds its
  // listener.
  events.on('ClickPush', openNotification);
  push.start(
    (payload) => events.emit('ClickPush', payload),
    () => void readSession().then(takeNotificationsOf),
  );
}

const isHome = () => navigator.isReady() && navigator.getRootState()?.routes[0]?.name === 'Root';

/** A tap may have started the app, and the first screens must have gone. */
async function homeIsOpen() {
  // Each round waits for one change of the store, unsubscribes and looks again. Changes that have
  // nothing to do with navigation cost only another look.
  while (!isHome()) {
    await new Promise<void>((resolve) => {
      const end = store.subscribe(() => {
        end();
        resolve();
      });
    });
  }
}

async function openNotification(text: string) {
  const notification: PushNotification | null | undefined = fromJson(text);
  if (!notification) return;
  await homeIsOpen();
  await wait(500);
  // The main tabs may have been left during the half second; then the tap opens nothing.
  if (isHome()) goNotificationDetail(notification, { navigate: show }, markAsRead);
}

/** Another record of the same kind may be open: it gives way. */
function show(name: string, params: Params) {
  if (currentRoute()?.name === name) replace(undefined, name, params);
  else navigate(name, params);
}
