/*
 * Puts the screens inside what they rely on: the insets, the store and the guard for taps. Notices
 * and the upgrade dialog stand beside the screens, within the same store and guard.
 */
import { useEffect, useState } from 'react';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { Notices } from '@/Components/Notices/Notices';
import { ScreenInsets } from '@/Components/ScreenInsets';
import { TapGuard } from '@/Platform/TapGuard';
import store from '@/Store/store';
import { RootContainer } from './RootContainer';
import { SystemBars } from './SystemBars';
import { findUpgrade, type Upgrade } from './Upgrade/findUpgrade';
import { UpgradeDialog } from './Upgrade/UpgradeDialog';

export function App() {
  const [upgrade, setUpgrade] = useState<Upgrade>();
  useEffect(() => {
    // Runs once, when the app mounts. A failed search is just logged, and as upgrade then stays
    // undefined, the app goes on without a dialog.
    findUpgrade().then(setUpgrade, console.warn);
  }, []);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <ScreenInsets>
        <Provider store={store}>
          <TapGuard>
            {upgrade && <UpgradeDialog {...upgrade} />}
            <SystemBars>
              <RootContainer />
            </SystemBars>
            <Notices />
          </TapGuard>
        </Provider>
      </ScreenInsets>
    </SafeAreaProvider>
  );
}
