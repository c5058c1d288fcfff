/*
 * Draws a report as a coloured strip across the top of the screen that slides in from above its
 * edge. The colour and the icon follow from the report's type. A touch empties the `banner` store,
 * and with it the strip goes; a report marked `isOpen` lets touches through to what lies below
 * instead.
 */
import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import type { IconName } from '@/Images/icons';
import { isBrowser } from '@/Platform/platform';
import { Shades } from '@/Theme/Themes';
import type { Events } from '@/Utilities/events';
import { Icon } from '../Icon';
import { useScreenInsets } from '../ScreenInsets';
import { banner } from './banner';

type Report = Events['showDropdownAlert'];

const looks: Record<Report['type'], { color: string; icon: IconName }> = {
  success: { color: '#2FA86A', icon: 'tickCircle' },
  error: { color: '#E04F45', icon: 'closeCircle' },
  warn: { color: '#E58A1F', icon: 'alert' },
  info: { color: Shades.dashboardFigure, icon: 'info' },
};

/** A coloured report that drops from the top. */
export function AlertBanner({ report }: { report: Report }) {
  // One value for the life of the component, so that a render halfway through doesn't start the
  // slide anew.
  const [drop] = useState(() => new Animated.Value(0));
  const { top } = useScreenInsets();

  useEffect(() => {
    // A report may replace another that still hangs there with the value at 1. Without this step
    // it would run from 1 to 1 and appear without a drop.
    drop.setValue(0);
    Animated.timing(drop, { toValue: 1, duration: 180, useNativeDriver: !isBrowser }).start();
  }, [report]);

  const { color, icon } = looks[report.type];
  // At 0 the strip stands 80 above its place, at 0.5 it stands 40 above, at 1 it is there.
  const translateY = drop.interpolate({ inputRange: [0, 1], outputRange: [-80, 0] });
  return (
    <Animated.View style={[styles.place, report.isOpen && styles.open, { transform: [{ translateY }] }]}>
      <Pressable
        role="alert"
        onPress={() => banner.set(undefined)}
        style={[styles.banner, { paddingTop: 12 + top, backgroundColor: color }]}
      >
        <Icon name={icon} size={28} color="white" />
        <View style={styles.texts}>
          {!!report.title && <Text style={styles.title}>{report.title}</Text>}
          <Text style={styles.message}>{report.message}</Text>
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1000 },
  open: { pointerEvents: 'none' },
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 60,
    paddingBottom: 12,
    paddingHorizontal: 16,
    boxShadow: '0 4px 12px rgba(0, 0, 0, 0.15)',
  },
  texts: { flex: 1, gap: 2 },
  title: { color: 'white', fontSize: 16, fontWeight: 'bold' },
  message: { color: 'white', fontSize: 15, lineHeight: 21 },
});
