import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { fetchCurrentStaffWithMobile } from '@/Data/currentStaffQueries';
import { fetchSplashScreens } from '@/Data/staffQueries';
import { withData } from '@/Data/withData';
import { storage } from '@/Platform/storage';
import { reset } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { events } from '@/Utilities/events';
import { StoreNavigator } from './Navigator';
import { routes } from './routes';
import { useKeptWork } from './useKeptWork';

/** Decides which screen follows the splash, and holds what lies over all screens. */
export const RootContainer = withData(
  [fetchCurrentStaffWithMobile, fetchSplashScreens],
  function RootContainer({ currentStaffWithMobile, splashScreens }) {
    const started = useRef(false);
    useKeptWork(currentStaffWithMobile.viewer);

    async function startUp() {
      if (started.current) return;
      started.current = true;
      reset((await storage.get('firstLaunch')) ? 'Root' : 'Swiper');
    }

    useEffect(() => events.on('startUp', startUp), []);

    const loading = currentStaffWithMobile.loading || splashScreens.loading;
    const hasSplash = !!splashScreens.splashScreens?.nodes.length;
    useEffect(() => {
      if (!loading && !hasSplash) void startUp();
    }, [loading, hasSplash]);

    return (
      <View style={styles.container}>
        <StoreNavigator routes={routes} />
      </View>
    );
  },
);

const styles = StyleSheet.create({ container: { flex: 1, backgroundColor: Colors.background } });
