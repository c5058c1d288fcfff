import { currentRoute, goBack, navigator, reset } from '@/Store/navigation';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { events } from '@/Utilities/events';
import { Toast } from '@/Utilities/Toast';
import type { Doubt } from './sentOnce';
import { changeSession, readSession } from './session';

/** Who sent the refused request: the token that it carried and the key of the screen's route. */
export type Sender = {
  token?: string;
  routeKey?: string;
  /** It only looks something up beside what the screen shows: who may not see that goes on working there. */
  aside?: boolean;
  /**
   * Loads by itself: who has just given away what he saw isn't told that he may not see it, and a sign-in that has ended
   * closes nothing yet.
   */
  isRenewal?: boolean;
  /** Whether the user for whom the screen was opened is still signed in. */
  isSignedIn?: () => boolean;
  /** What was in doubt when the screen was opened. */
  doubts?: readonly Doubt[];
};

/** Where nobody is signed in yet, or anymore. */
const withoutSignIn = ['Landing', 'Login', 'LoginForm', 'Swiper'];

async function endSession({ token }: Sender) {
  // A late answer to the last sign-in doesn't end the new one.
  if (token !== (await readSession()).token) return;
  void changeSession({ userId: '', companyId: '' });
  const shown = currentRoute()?.name ?? 'Landing';
  if (withoutSignIn.includes(shown)) return;
  events.emit('sessionChanged', { signedIn: false });
  reset('Login');
  // A new phone has never had a sign-in.
  if (token) Toast.warn('登录已失效，请重新登录');
}

/** Leaves the screen that asked for what it may not see, unless the user has left it already. */
function stepBack({ routeKey, aside }: Sender) {
  if (!routeKey || aside || currentRoute()?.key !== routeKey) return;
  const { routes, index } = navigator.getRootState()!;
  if (routes[index]!.name !== 'Root') goBack();
}

/** The server's number for too many requests. That passes in a moment. */
export const tooManyRequests = 20050;

/** The number of a change that the user himself has taken back when he was asked. */
export const notMeant = -1;

/** The refusals that the user knows of, so that no screen needs to tell him. */
export const toldRefusals: readonly number[] = [401, tooManyRequests, 40001, 40002, notMeant];

/** Shows why something failed, unless the user has been told already. */
export function tellFailure(error: unknown) {
  if (!toldRefusals.includes(getErrorMessageCode(error))) Toast.fail(getErrorMessage(error));
}

/** What the app itself does about a refusal; the screen that sent the request gets the error in any case. */
export function refused(code: number | undefined, sender: Sender) {
  switch (code) {
    case 401:
      // What loads by itself throws no typed form away: the next step that the user takes leads to the sign-in.
      if (!sender.isRenewal) void endSession(sender);
      break;
    case tooManyRequests:
      Toast.short('请求次数太多');
      break;
    case 40001:
      if (!sender.isRenewal) {
        Toast.fail('您暂无权限查看该详情，请联系管理员开设相关权限。');
        stepBack(sender);
      }
      events.emit('rightRefused');
      break;
    case 40002:
      Toast.fail('您暂无权限进行操作，请联系管理员开设相关权限。');
      events.emit('rightRefused');
      break;
  }
}
