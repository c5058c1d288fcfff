/*
 * Reads codes by camera or gun and opens what they stand for. Either reader hands its text to
 * `codes.read`; `find` then turns it into a route with params or recognises a desktop token, and
 * `take` navigates or opens the sign-in sheet. The promise that `take` returns tells when a code
 * is done with: after a record, once this screen has the focus again, and after a token not at
 * all. Further codes wait in the meantime.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, Text, View } from 'react-native';
import { Icon } from '@/Components/Icon';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { Touchable } from '@/Components/Touchable';
import { withData } from '@/Data/withData';
import type { Screen } from '@/Store/nav';
import { Colors, Shades } from '@/Theme/Themes';
import { CodeCamera } from '../Camera/CodeCamera';
import { useCodes } from '../Codes/useCodes';
import { GunListener } from '../Gun/GunListener';
import { DesktopSignIn } from './DesktopSignIn';
import { QrCodeScanStyles as styles } from './QrCodeScanStyles';
import { lookUps, placeOf, plainTargets } from './targets';

/**
 * Each `mode` is a key of `plainTargets`; `as const` keeps them literal, so that `setMode` accepts
 * them.
 */
const tabs = [
  { mode: 'normal', text: '普通', icon: 'scan' },
  { mode: 'stockPosition', text: '仓位', icon: 'warehouse' },
] as const;

/** What the login page of the desktop client shows as a QR code. */
const desktopToken = /^suolan-login-/;

/** Resolves once the screen is the one that the user sees. */
const returned = (navigation: Screen['navigation']) =>
  new Promise<void>((resolve) => {
    // A screen that has the focus already gets no further event for it, and the promise would stay
    // open.
    if (navigation.isFocused()) return resolve();
    // The listener removes itself at the first event. Otherwise each opened code would leave one
    // behind.
    const end = navigation.addListener('focus', () => {
      end();
      resolve();
    });
  });

/** Opens the record of any code that the company prints. */
export const QrCodeScan = withData(lookUps, function QrCodeScan({ navigation, ...found }) {
  // Matters only for codes without a kind; one such as `P$…` leads to its package under either
  // tab.
  const [mode, setMode] = useState<keyof typeof plainTargets>('normal');
  const [byGun, setByGun] = useState(false);
  // Once set, it shows the sign-in sheet and stops both readers.
  const [qrToken, setQrToken] = useState<string>();

  // The camera would hold up the way into this screen.
  const [ready, setReady] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setReady(true), 500);
    return () => clearTimeout(timer);
  }, []);

  const codes = useCodes(
    {
      any: {
        // The token is tested for first, since `placeOf` would treat it as a code to look up. It
        // is passed on as a plain string, by which `take` tells it from a place, which is a pair.
        find: async (text, { mode }) => (desktopToken.test(text) ? text : placeOf(text, mode, found)),
        take(place) {
          if (typeof place === 'string') {
            setQrToken(place);
            // Whatever the user decides, this screen is left.
            return new Promise(() => {});
          }
          const [route, params] = place;
          navigation.navigate(route, params);
          return returned(navigation);
        },
      },
    },
    { mode },
  );

  if (!ready) return <LoadingOverlay loading />;
  // With this false, camera and gun are unmounted rather than paused, so nothing is read behind
  // the sign-in sheet.
  const listening = codes.shown && !qrToken;
  return (
    <View style={styles.page}>
      <NavBar
        title={byGun ? '码枪监听中...' : '扫描二维码'}
        titleStyle={{ color: Colors.snow }}
        headerStyle={{ backgroundColor: byGun ? Colors.fire : Colors.black, borderBottomWidth: 0 }}
        leftIconColor={byGun ? Colors.snow : Colors.primary}
        rightElement={
          <TextButton
            title={byGun ? '普通模式' : '码枪模式'}
            color={byGun ? Colors.snow : Colors.primary}
            onPress={() => setByGun(!byGun)}
          />
        }
      />
      <View style={styles.content}>
        {listening && byGun && <GunListener onRead={codes.read} />}
        {listening && !byGun && <CodeCamera typing onRead={codes.read} style={styles.camera} />}
        {byGun && (
          <>
            <Icon name="barcode" size={96} color={Colors.steel} />
            <Text style={styles.hint}>您当前处于码枪模式</Text>
          </>
        )}
        {codes.waiting > 0 && <ActivityIndicator size="large" color={Colors.snow} style={styles.busy} />}
      </View>
      <View role="tablist" style={styles.bottomBar}>
        {tabs.map(({ text, icon, ...tab }) => {
          const color = tab.mode === mode ? Shades.azure : Colors.snow;
          return (
            <Touchable
              key={text}
              role="tab"
              selected={tab.mode === mode}
              onPress={() => setMode(tab.mode)}
              style={styles.tab}
            >
              <Icon name={icon} size={33} color={color} />
              <Text style={[styles.tabText, { color }]}>{text}</Text>
            </Touchable>
          );
        })}
      </View>
      <DesktopSignIn qrToken={qrToken} onClose={() => navigation.goBack()} />
    </View>
  );
});
