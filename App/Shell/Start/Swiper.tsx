import { useState } from 'react';
import { Platform, StyleSheet, useWindowDimensions, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Pager } from '@/Components/Pager';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { changeSession, readSession } from '@/Data/session';
import { withData } from '@/Data/withData';
import { ifIphoneX } from '@/Platform/notch';
import { storage } from '@/Platform/storage';
import { reset } from '@/Store/navigation';
import { Logo } from '@/Images/Logo';
import { startStyles } from './startStyles';

/** What the app does, shown once on each phone. */
export const Swiper = withData([fetchCurrentStaffSimple], function Swiper({ currentStaffSimple }) {
  const { width } = useWindowDimensions();
  const [page, setPage] = useState(0);

  async function enter() {
    const { token } = await readSession();
    if (token && currentStaffSimple.viewer) reset('Root');
    else {
      await changeSession({ token: '' });
      reset('LoginForm');
    }
    await storage.set('firstLaunch', 'launched');
  }

  return (
    <View style={startStyles.container}>
      <Pager index={page} onChange={setPage}>
        {[0, 1, 2, 3].map((number) => (
          <View key={number} style={[styles.page, { width }]}>
            <Logo size={150} />
            {number === 3 && <Button title="进入梭澜" onPress={enter} style={styles.enter} />}
          </View>
        ))}
      </Pager>
    </View>
  );
});

const notch = Platform.OS === 'ios' ? ifIphoneX(80, 20) : 0;

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', paddingTop: 60 + notch },
  enter: { marginTop: 40, minWidth: 200, borderRadius: 22 },
});
