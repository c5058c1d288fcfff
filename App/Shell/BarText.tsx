import { StatusBar } from 'react-native';
import { isIos } from '@/Platform/platform';
import { useAppSelector } from '@/Store/store';
import { getCurrentRoute } from '@/Utilities/routes';

/** These reach up behind an iPhone's status bar in blue; elsewhere it lies on white. */
const blue = ['Setting', 'result'];

/** Keeps the time and the battery readable above each screen. */
export function BarText() {
  const onBlue = useAppSelector(({ nav }) => blue.includes(getCurrentRoute(nav)));
  return <StatusBar barStyle={isIos && !onBlue ? 'dark-content' : 'light-content'} />;
}
