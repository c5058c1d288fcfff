import { DefaultTheme, NavigationContainer, type NavigationState } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { BackHandler, LogBox } from 'react-native';
import { onBackKey } from '@/Platform/backKey';
import { crashReports } from '@/Platform/crashReports';
import { displayName } from '@/Platform/displayName';
import { navChanged } from '@/Store/nav';
import { goBack, navigator, navigatorIsReady } from '@/Store/navigation';
import { backKey, cameBackTo, shownRoutes } from '@/Store/navigationRules';
import type { Routes } from '@/Store/routes';
import { useAppDispatch } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { Toast } from '@/Utilities/Toast';
import { makeStack } from './Stack';

// Route parameters carry callbacks and records: the routes are never restored after a restart.
LogBox.ignoreLogs(['Non-serializable values were found in the navigation state']);

const theme = { ...DefaultTheme, colors: { ...DefaultTheme.colors, background: Colors.background } };

type Props = {
  routes: Routes;
  /** The name of the screen that is shown at the start; without it, that is the first one. */
  start?: string;
};

/** The whole app as one stack of the given screens. */
export function StoreNavigator({ routes, start }: Props) {
  const [RootStack] = useState(() => makeStack(routes));
  const dispatch = useAppDispatch();
  const last = useRef<NavigationState>(undefined);
  useBackKey();

  const follow = (state = navigator.getRootState() as NavigationState) => {
    const before = last.current;
    last.current = state;
    dispatch(navChanged(state));
    crashReports.setContext('currentNav', shownRoutes(state).at(-1)?.name);
    if (before && cameBackTo('Work', before, state)) events.emit('backWork');
    events.emit('outdated');
  };

  return (
    <NavigationContainer
      ref={navigator}
      theme={theme}
      initialState={start ? { routes: [{ name: start }] } : undefined}
      documentTitle={{ formatter: () => displayName }}
      onReady={() => {
        follow();
        navigatorIsReady();
      }}
      onStateChange={follow}
    >
      <RootStack />
    </NavigationContainer>
  );
}

/** Registered around the navigator, so that it answers before the library's own listener. */
function useBackKey() {
  const hintAt = useRef(-Infinity);
  const press = () => {
    const answer = backKey(navigator.getRootState() as NavigationState, Date.now() - hintAt.current);
    if (answer === 'back') goBack();
    if (answer === 'hint') {
      hintAt.current = Date.now();
      Toast.short('再按一次退出应用');
    }
    if (answer === 'leave') BackHandler.exitApp();
    return answer !== 'leave' && answer !== 'system';
  };
  useEffect(() => onBackKey(press), []);
}
