import { BackHandler } from 'react-native';

/** The back key of Android phones. `answer` tells whether the app has dealt with a press; if not, the system does. */
export function onBackKey(answer: () => boolean) {
  const listener = BackHandler.addEventListener('hardwareBackPress', answer);
  return () => listener.remove();
}
