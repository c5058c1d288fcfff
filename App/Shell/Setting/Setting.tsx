/*
 * Builds the signed-in user's page: profile, phone number and version, groups of rows that
 * navigate elsewhere, and the sign-out button. The rows are plain data, put together on every
 * render from the printer's name, the position and the user's role. `useScrolled` measures the
 * page and turns scrolling into the opacity of a title bar that lies above it. Both ways to sign
 * out, the button and the one given to AppSettings, go through `logout` with the same mutation.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Button } from '@/Components/Button';
import { SettingRow } from '@/Components/SettingRow';
import { applicationVersion } from '@/Data/connection/client';
import { fetchCurrentStaff } from '@/Data/currentStaffQueries';
import { hasRole } from '@/Data/permits';
import { signOutUser } from '@/Data/signInQueries';
import { withData } from '@/Data/withData';
import type { IconName } from '@/Images/icons';
import { getLongitudeAndLatitude } from '@/Platform/position';
import { useLinkedDevice } from '@/Scanning/Devices/linkedDevice';
import { navigate, type Params } from '@/Store/navigation';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts, Metrics } from '@/Theme/Themes';
import { useRetry } from '../useRetry';
import { logout } from './logout';
import { Profile } from './Profile';
import { useScrolled } from './useScrolled';

/**
 * `route` is also the React key of a row, and the first row's route is the key of its group, so no
 * route may occur twice within a group or open two groups.
 */
type Entry = { icon: IconName; text: string; route: string; value?: string; params?: Params };

/** The signed-in staff member's own page. */
export const Setting = withData(
  [fetchCurrentStaff, signOutUser],
  function Setting({ viewer: staff, signOutUser }) {
    const { viewer } = staff;
    useRetry(staff);
    const { top } = useSafeAreaInsets();
    const { printDeviceName } = useLinkedDevice();
    // Undefined until the phone has answered, and for good if it refuses; the StaffLocation row
    // then opens without params.
    const [position, setPosition] = useState<{ longitude: number; latitude: number }>();
    const { opacity, dymicHeight, scroll, onContentLayout } = useScrolled();

    // Asked once, when the page mounts. A failure is swallowed, since only one row makes use of
    // the result.
    useEffect(() => {
      getLongitudeAndLatitude().then(
        ([longitude, latitude]) => setPosition({ longitude, latitude }),
        () => undefined,
      );
    }, []);

    const forRoot: Entry[] = [
      { icon: 'location', text: '员工位置', route: 'StaffLocation', params: position },
      { icon: 'menu', text: '权限配置', route: 'PermissionSettings' },
      { icon: 'shield', text: '高级配置', route: 'SeniorSettings' },
    ];
    // No group may be empty, because the key below reads `group[0]!.route`. The rows for root are
    // therefore spread in as a whole group or not at all.
    const groups: Entry[][] = [
      [
        { icon: 'printer', text: '打印设备', route: 'DevicesManager', value: printDeviceName || '未连接' },
        { icon: 'ruler', text: '打印尺寸', route: 'PrintSizeSetting' },
        { icon: 'sound', text: '语音播报', route: 'VoiceBroadcastSetting' },
      ],
      [
        { icon: 'bell', text: '推送设置', route: 'NotificationManager' },
        { icon: 'document', text: '工厂留言板', route: 'FactoryBroadcasts' },
      ],
      ...(hasRole(viewer, 'root') ? [forRoot] : []),
      [
        {
          icon: 'settings',
          text: '设置',
          route: 'AppSettings',
          params: {
            appVersion: applicationVersion,
            // Lets AppSettings sign out without holding the mutation itself. Its `onSuccess` runs
            // after the server has agreed but before the session on the phone is closed.
            logout: (onSuccess?: () => void) => logout(signOutUser, onSuccess),
          },
        },
      ],
    ];
    // The content is measured in its own View, without the spacer below it, or the spacer would
    // add to the height from which it is computed. With a view of 700 and content of 760 the page
    // overflows by 60, so the spacer becomes 58 and the page can scroll 118; at an offset of 59
    // the bar is half opaque. The bar covers the top even while invisible, so `pointerEvents:
    // 'none'` must stay for touches to reach the profile beneath.
    return (
      <View style={FormScreenStyles.container}>
        <ScrollView {...scroll}>
          <View onLayout={onContentLayout}>
            <Profile staff={staff} />
            <View style={styles.group}>
              <SettingRow icon="phone" text="手机号" value={viewer?.mobile ?? ''} />
              <SettingRow icon="info" text="当前版本" value={applicationVersion} />
            </View>
            {groups.map((group) => (
              <View key={group[0]!.route} style={styles.group}>
                {group.map(({ icon, text, value, route, params }) => (
                  <SettingRow
                    key={route}
                    icon={icon}
                    text={text}
                    value={value}
                    onPress={() => navigate(route, params)}
                  />
                ))}
              </View>
            ))}
            <Button title="退出登录" look="ghost" onPress={() => logout(signOutUser)} style={styles.logout} />
          </View>
          <View style={{ height: dymicHeight }} />
        </ScrollView>
        <View aria-hidden style={[styles.bar, { paddingTop: top, opacity }]}>
          <Text style={styles.barTitle}>{viewer?.name}</Text>
        </View>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  group: { marginTop: 10, backgroundColor: Colors.snow },
  logout: { marginHorizontal: 15, marginVertical: 28 },
  bar: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    backgroundColor: Colors.snow,
    borderBottomWidth: Metrics.hairlineWidth,
    borderBottomColor: Colors.darkBorder,
    pointerEvents: 'none',
  },
  barTitle: { lineHeight: 45, fontSize: Fonts.size.medium, textAlign: 'center', color: Colors.black },
});
