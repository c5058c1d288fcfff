import { NoAnswer } from '@/Data/RequestError';
import { signOut } from '@/Data/session';
import type { signOutUser } from '@/Data/signInQueries';
import { reset } from '@/Store/navigation';
import { dialog } from '@/Utilities/dialog';
import { getErrorMessage } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';

type SignOutUser = NonNullable<(typeof signOutUser)['gives']>;

/**
 * Asks first, then signs the user out on the server and on this phone. Once the server has agreed, `onSuccess` can still
 * change this user's drafts, which the phone then puts away until the next sign-in.
 */
export async function logout(signOutUser: SignOutUser, onSuccess?: () => void) {
  const sure = await dialog.confirm({
    title: '退出登录',
    message: '确定要退出登录吗？',
    confirm: '确定退出',
  });
  if (!sure) return;
  try {
    await signOutUser({ variables: { input: {} } });
  } catch (error) {
    return Toast.fail(
      error instanceof NoAnswer ? '网络中断，还没有退出登录，请重试' : getErrorMessage(error),
    );
  }
  Toast.success('登出成功');
  onSuccess?.();
  await signOut();
  reset('Login');
}
