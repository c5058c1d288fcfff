/*
 * Loads the signed-in user and the splash screens, decides which screen comes first, and then
 * draws the navigator with the overlays above it. Until that decision is made nothing is drawn,
 * though the hooks for background work already run. The overlays come after the navigator, so they
 * lie on top of it, and being outside its screens they follow the store to know when to show.
 */
import { useEffect } from 'react';
import { View } from 'react-native';
import { fetchCurrentStaffWithMobile } from '@/Data/currentStaffQueries';
import { readSession } from '@/Data/session';
import { fetchSplashScreens } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { crashReports } from '@/Platform/crashReports';
import { navigate } from '@/Store/navigation';
import { useAppSelector } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { BarText } from './BarText';
import { Codepush } from './HotUpdate/Codepush';
import { isDownloading } from './HotUpdate/syncUpdate';
import { StoreNavigator } from './Navigator';
import { ShoppingCartButton } from './Overlays/ShoppingCartButton';
import { TodoBadge } from './Overlays/TodoBadge';
import { Rights } from './Rights';
import { routes } from './routes';
import { useFirstScreen } from './Start/useFirstScreen';
import { traceOpening } from './traceOpening';
import { useKeptWork } from './useKeptWork';
import { useLookout } from './useLookout';
import { useRetry } from './useRetry';

/** Opens the first screen, and holds what lies over all screens. */
export const RootContainer = withData(
  [fetchCurrentStaffWithMobile, fetchSplashScreens],
  function RootContainer({ currentStaffWithMobile, splashScreens }) {
    const { viewer } = currentStaffWithMobile;
    // Undefined until the navigator has reported its first state.
    const first = useAppSelector(({ nav }) => nav.routes[0]?.routeName);
    const updating = useAppSelector(isDownloading);

    useLookout();
    useRetry(currentStaffWithMobile);
    useKeptWork(viewer);
    // Signing out passes undefined, so later reports no longer carry the former user.
    useEffect(() => crashReports.setUser(viewer ?? undefined), [viewer]);

    const loading = currentStaffWithMobile.loading || splashScreens.loading;
    const hasSplash = !!splashScreens.splashScreens?.nodes.length;
    // The opening is traced only for a known user whose session holds a token, and a failure there
    // is dropped so that it can't hold up the start.
    const start = useFirstScreen({ loading, hasSplash }, async () => {
      if (viewer && (await readSession()).token) traceOpening().catch(() => undefined);
    });
    // The navigator reads `start` once, when it mounts, so it mustn't be drawn before the choice
    // is made.
    if (!start) return null;

    // The badge is mounted only over Root, so its to-dos aren't asked for on the screens before
    // sign-in.
    return (
      <View style={FormScreenStyles.container}>
        <BarText />
        <Rights>
          <StoreNavigator routes={routes} start={start} />
        </Rights>
        <ShoppingCartButton onPress={() => navigate('ShoppingCart')} />
        {first === 'Root' && <TodoBadge />}
        {updating && <Codepush />}
      </View>
    );
  },
);
