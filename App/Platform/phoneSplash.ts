import { hide, preventAutoHideAsync } from 'expo-splash-screen';

/** The picture that the phone itself shows from the touch of the app's icon on. */
export const phoneSplash = {
  /** Keeps it until `end`, also when the app has drawn something. */
  hold: () => void preventAutoHideAsync().catch(console.warn),
  end: hide,
};
