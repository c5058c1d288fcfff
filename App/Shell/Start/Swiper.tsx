/*
 * Shows four intro pictures that the user pages through, and leaves them by the button on the last
 * one. A single page index feeds both the pager and the row of dots, so a swipe and a tap on a dot
 * end in the same state. Leaving looks at the stored session and at the loaded staff record to
 * choose between the main tabs and the login.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { Pager } from '@/Components/Pager';
import { Touchable } from '@/Components/Touchable';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { changeSession, readSession } from '@/Data/session';
import { withData } from '@/Data/withData';
import { IntroPicture } from '@/Images/Intro/IntroPicture';
import { displayName } from '@/Platform/displayName';
import { ifIphoneX } from '@/Platform/notch';
import { isIos } from '@/Platform/platform';
import { storage } from '@/Platform/storage';
import { reset } from '@/Store/navigation';
import { Colors } from '@/Theme/Themes';
import { startStyles } from './startStyles';

/** What the app does, shown once on each phone. */
export const Swiper = withData([fetchCurrentStaffSimple], function Swiper({ currentStaffSimple }) {
  const { width } = useWindowDimensions();
  const { bottom } = useSafeAreaInsets();
  const [page, setPage] = useState(0);

  // A stored token is not enough to skip the login: the query must have given a viewer too.
  // Otherwise the token is emptied before the login opens. The mark in storage comes last, so if
  // reading or changing the session fails, the phone still counts as new and the intro comes again
  // at the next start.
  const enter = async () => {
    const { token } = await readSession();
    if (token && currentStaffSimple.viewer) reset('Root');
    else {
      await changeSession({ token: '' });
      reset('LoginForm');
    }
    await storage.set('firstLaunch', 'launched');
  };

  return (
    <View style={startStyles.container}>
      <Pager index={page} onChange={setPage}>
        {[0, 1, 2, 3].map((number) => (
          <View key={number} style={[styles.page, number === 1 && styles.wide]}>
            <IntroPicture page={number} windowWidth={width} />
            {number === 3 && <Button title={`进入${displayName}`} onPress={enter} style={styles.enter} />}
          </View>
        ))}
      </Pager>
      <View style={[styles.dots, { bottom: 6 + bottom }]}>
        {[0, 1, 2, 3].map((number) => (
          <Touchable
            key={number}
            label={`第 ${number + 1} 页`}
            selected={number === page}
            onPress={() => setPage(number)}
            style={styles.turn}
          >
            <View style={[styles.dot, number === page && styles.current]} />
          </Touchable>
        ))}
      </View>
    </View>
  );
});

/**
 * Added to the top padding of the pages. Where this gives 80, a page begins at 60 + 80 = 140 and
 * the wide one at 40 + 80 = 120; off iOS they begin at 60 and 40.
 */
const notch = isIos ? ifIphoneX(80, 20) : 0;

/**
 * The padding of `turn` makes a small dot easy to hit: 18 + 8 + 18 gives 44 points of height.
 */
const styles = StyleSheet.create({
  page: { alignItems: 'center', paddingTop: 60 + notch },
  wide: { alignItems: 'flex-end', paddingTop: 40 + notch },
  enter: { marginTop: 32, minWidth: 220, borderRadius: 22 },
  dots: { position: 'absolute', alignSelf: 'center', flexDirection: 'row' },
  turn: { paddingVertical: 18, paddingHorizontal: 4 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: Colors.frost },
  current: { width: 20, backgroundColor: Colors.primary },
});
