import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { useNewest } from '@/Components/useNewest';
import { fetchCurrentStaffWithMobile } from '@/Data/currentStaffQueries';
import { readSession } from '@/Data/session';
import { fetchSplashScreens } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { crashReports } from '@/Platform/crashReports';
import { storage } from '@/Platform/storage';
import { createTrace } from '@/Screens/Staff/queries';
import { navigate, reset } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { BarText } from './BarText';
import { StoreNavigator } from './Navigator';
import { ShoppingCartButton } from './Overlays/ShoppingCartButton';
import { TodoBadge } from './Overlays/TodoBadge';
import { routes } from './routes';
import { traceOpening } from './traceOpening';
import { useKeptWork } from './useKeptWork';
import { useLookout } from './useLookout';
import { useRetry } from './useRetry';

/** Decides which screen follows the splash, and holds what lies over all screens. */
export const RootContainer = withData(
  [fetchCurrentStaffWithMobile, fetchSplashScreens, createTrace],
  function RootContainer({ currentStaffWithMobile, splashScreens, createTrace }) {
    const { viewer } = currentStaffWithMobile;
    const first = useAppSelector(({ nav }) => nav.routes[0]?.routeName);

    useLookout();
    useRetry(currentStaffWithMobile);
    useKeptWork(viewer);
    useEffect(() => crashReports.setUser(viewer ?? undefined), [viewer]);

    const started = useRef(false);
    const startUp = useNewest(async () => {
      if (started.current) return;
      started.current = true;
      // A phone whose storage fails must not stay on the splash.
      if (!(await storage.get('firstLaunch').catch(() => 'unknown'))) return reset('Swiper');
      // Without a sign-in, the first refused request of the main tabs leads to the login.
      reset('Root');
      if (viewer && (await readSession()).token) traceOpening(createTrace).catch(() => undefined);
    });
    useEffect(() => events.on('startUp', startUp), []);
    useEffect(() => {
      // Without reception, the first requests would hold the user on the splash until they are given up.
      const timer = setTimeout(startUp, 5000);
      return () => clearTimeout(timer);
    }, []);

    const loading = currentStaffWithMobile.loading || splashScreens.loading;
    const hasSplash = !!splashScreens.splashScreens?.nodes.length;
    useEffect(() => {
      if (first === 'Landing' && !loading && !hasSplash) void startUp();
    }, [first, loading, hasSplash]);

    return (
      <View style={styles.container}>
        <BarText />
        <StoreNavigator routes={routes} />
        <ShoppingCartButton onPress={() => navigate('ShoppingCart')} />
        {first === 'Root' && <TodoBadge />}
      </View>
    );
  },
);

const styles = StyleSheet.create({ container: { flex: 1, backgroundColor: Colors.background } });
