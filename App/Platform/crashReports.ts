import * as Sentry from '@sentry/react-native';

/** Tells the makers of the app about errors that nobody caught. */
export const crashReports = {
  setContext: (name: string, value: unknown) => Sentry.setExtra(name, value),

  /** For an error that was caught, so that the app goes on, but should not have happened. */
  report: (error: unknown) => {
    console.error(error);
    Sentry.captureException(error);
  },
};
