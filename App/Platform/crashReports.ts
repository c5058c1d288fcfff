import * as Sentry from '@sentry/react-native';
import { runningUpdate } from './hotUpdate';
import { CRASH_REPORT_DSN } from './settings';

/** Tells the makers of the app about errors that nobody caught. */
export const crashReports = {
  start() {
    Sentry.init({
      dsn: CRASH_REPORT_DSN,
      enabled: !!CRASH_REPORT_DSN,
      ...(runningUpdate && { release: `${runningUpdate.appVersion}-codepush:${runningUpdate.label ?? ''}` }),
    });
  },

  /** Whose app it is that fails; nobody's after a sign-out. */
  setUser(user?: { id: string; name: string; mobile?: string | null }) {
    Sentry.setUser(user ? { id: user.id, username: user.name, mobile: user.mobile } : null);
  },

  setContext: (name: string, value: unknown) => Sentry.setExtra(name, value),

  /** For an error that was caught, so that the app goes on, but should not have happened. */
  report: (error: unknown) => {
    console.error(error);
    Sentry.captureException(error);
  },
};
